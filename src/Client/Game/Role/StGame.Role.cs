using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// Loads a role when the player enters it. Money, goods and abilities come from the server. Where the hero is and what he has done is
/// decided by this machine and comes from its files, or from the server's copy when they are missing.
/// </summary>
public sealed partial class StGame
{
    private const int EnteredRole = 2;

    /// <summary>Fills the role in memory with <see cref="tempClientData"/>.</summary>
    /// <param name="flag">
    /// The data holds the whole role. If false, the part that this machine decides has been read from its files already.
    /// </param>
    /// <returns>False when the data holds no role. Then the game goes back to the login.</returns>
    public bool SetUserData(bool flag)
    {
        var role = tempClientData;
        ClearAllButStory();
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
        IsRoleReady = true;
        LoadItemData();
        TakeSkills(role);
        TakeLifeSkills(role);
        LoadGridData();
        Letters.Begin(role.Reward?.RewardCount ?? 0);
        Bag.Sort();
        SetRolepoint(false, false);
        if (bp_user.Name.Length == 0)
        {
            Tips.Show("账号数据异常！");
            ClearRoleDAta();
            Scenes.GoTo(GameScene.FirstUIforGame);
            return false;
        }

        Saving.AskForOwed();
        StartWatch();
        Breakthroughs.AskForWeakness();
        Loadouts.Keep();
        new StTask().DropUnknown();
        new StTask().SettleSchools();
        new StTask().AskForMissing();
        StTask.KeepDiary();
        Lesson.Resume();
        ShowAnew(Stale.Title); // the hero may have learned something since the files were written
        ReportRole(EnteredRole);
        if (role.Field != SyncDataField.Part)
        {
            // The files are the newest copy from now on. The server gets a copy with a higher edition, or else it would send its older one
            // next time.
            Saving.Edition = StoryEdition.After(role.Version);
            Saving.Now();
            Saving.SendCopy();
        }

        return true;
    }

    /// <summary>Takes over those fields of the role's record that the server decides.</summary>
    public void SetBpuserData()
    {
        if (tempClientData.User?.BpUser is not { } server)
            return;
        RoleFields.TakeFromServer(bp_user, server);
        Loaduserbagdata();
    }

    public void SetBpuserData(BpUser data) => bp_user = data.Clone();

    /// <summary>Fills in again what the tables say of the equipment that the hero wears: they may have changed since he put it on.</summary>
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

    /// <summary>After a lost link, takes over <see cref="tempClientData"/> into the role that is in play.</summary>
    public void ReloginDAta()
    {
        var role = tempClientData;
        _triesLeft = Tries;
        IsRoleReady = false;
        TakeToday(role);
        SetBpuserData();
        listBagData.Clear();
        TakeBag(role);
        Smithy.Clear();
        if (role.Skill is not null)
            listSkill.Clear();
        TakeSkills(role);
        listWorkSkill.Clear();
        TakeLifeSkills(role);
        TakeEarlierLives(role);
        TakePrestige(role);
        Letters.Begin(role.Reward?.RewardCount ?? 0);
        Bag.Sort();
        IsRoleReady = true;
        Loadouts.Keep();
        Prowess.CountAnew();
        ShowAnew(Stale.Money | Stale.Goods | Stale.Title | Stale.Arts);
        Action_RefreshRewardBtn?.Invoke();
    }

    private void ReportRole(int occasion) => AndroidSDK.GetSinagle().Role(
        KeyOf(bp_user.Id), bp_user.Name, 0, KeyOf(bp_user.Gold), occasion, playerdata.serverid, playerdata.serverName);
}
