using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// Brings a role from the server into memory. The server decides over money, goods and abilities; where the hero is and
/// what he has done is this machine's own, and comes from its files or, when they are missing, from the server's copy.
/// </summary>
public sealed partial class StGame
{
    private const int EnteredRole = 2;

    /// <summary>Lays <see cref="tempClientData"/> into the role in memory.</summary>
    /// <param name="flag">It is the whole role. Otherwise the role's own part has been read from its files.</param>
    /// <returns>False when there is no role in it. Then the player is on his way back to the login.</returns>
    public bool SetUserData(bool flag)
    {
        var role = tempClientData;
        ClearGoods();
        ActivityData.Clear();
        ActivityData.AddRange(role.Activity);
        TakeToday(role);
        if (flag)
            TakeStory(role);
        else
            SetBpuserData();
        TakeEarlierLives(role);
        TakePrestige(role);
        TakeBag(role);
        Thegameopen = false;
        LoadItemData();
        TakeSkills(role);
        TakeLifeSkills(role);
        LoadGridData();
        TakeWaiting(role);
        DictonarySort();
        SetRolepoint(false, false);
        if (bp_user.Name.Length == 0)
        {
            ShowTips("账号数据异常！");
            ClearRoleDAta();
            SetScene(GameScene.FirstUIforGame);
            return false;
        }

        AskForOwed();
        StartWatch();
        Breakthroughs.AskForWeakness();
        Loadouts.Keep();
        new StTask().DropUnknown();
        new StTask().SettleSchools();
        new StTask().AskForMissing();
        StTask.KeepDiary();
        Lesson.Resume();
        RefreshTitlename(); // the files may be older than what the hero has learned since
        ReportRole(EnteredRole);
        if (role.Field != SyncDataField.Part)
        {
            // From now on the files here are the newest, and the server must know it. Else it would send its older copy next time.
            _edition = StoryEdition.After(role.Version);
            Save();
            SendAllcliendData(true);
        }

        return true;
    }

    /// <summary>Takes what the server decides over the role's own record.</summary>
    public void SetBpuserData()
    {
        if (tempClientData.User?.BpUser is not { } server)
            return;
        RoleFields.TakeFromServer(bp_user, server);
        Loaduserbagdata();
    }

    public void SetBpuserData(BpUser data) => bp_user = data.Clone();

    /// <summary>Describes the worn pieces anew: the tables may have changed since they were put on.</summary>
    public void Loaduserbagdata()
    {
        foreach (var piece in bp_user.Item)
        {
            piece.NumBag = 1;
            if (!piece.Describe(Tables))
                Log.Error($"A worn piece is unknown: {piece.Id}");
        }

        SendMessageGetDailyDoData();
    }

    /// <summary>Lays <see cref="tempClientData"/> over the role in play, which has come back after a lost link.</summary>
    public void ReloginDAta()
    {
        var role = tempClientData;
        _triesLeft = Tries;
        Thegameopen = true;
        TakeToday(role);
        SetBpuserData();
        listBagData.Clear();
        TakeBag(role);
        XilianAttData.Clear(); // the server tells of those that still wait
        if (role.Skill is not null)
            listSkill.Clear();
        TakeSkills(role);
        listWorkSkill.Clear();
        TakeLifeSkills(role);
        TakeEarlierLives(role);
        TakePrestige(role);
        TakeWaiting(role);
        DictonarySort();
        Thegameopen = false;
        Loadouts.Keep();
        ShowAnew(Stale.Money | Stale.Goods | Stale.Title | Stale.Arts);
        Action_RefreshRewardBtn?.Invoke();
    }

    private void ReportRole(int occasion) => AndroidSDK.GetSinagle().Role(
        KeyOf(bp_user.Id), bp_user.Name, 0, KeyOf(bp_user.Gold), occasion, playerdata.serverid, playerdata.serverName);
}
