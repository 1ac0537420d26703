namespace Mofeng.Client.Game;

/// <summary>Sets up a role that has no story yet: one that the server has just made, or one that begins anew.</summary>
public sealed partial class StGame
{
    private const int NewRole = 1;

    /// <summary>Begins with <see cref="bptempuser"/>, whom the server has just made, and <see cref="bptempskill"/>.</summary>
    public void CreatRole()
    {
        ADCount = new PlayerDataDailyChange();
        zairujianghu();
        ReportRole(NewRole);
    }

    /// <summary>Lets a reborn hero begin where everybody does.</summary>
    public void BeginAnew(BpUser reborn)
    {
        reborn.CurrentNode = reborn.CurrentContentX = reborn.CurrentContentY = reborn.CurrentTask = 0;
        reborn.Guanka = FirstPlace;
        bptempuser = reborn.Clone();
        zairujianghu();
    }

    /// <summary>Lets <see cref="bptempuser"/> begin his story anew.</summary>
    public void zairujianghu()
    {
        ClearClientData();
        LoadTaskData();
        LoadItemData();
        LoadNodeData();
        LoadSkillData();
        LoadWorkSkill();
        LoadSchoolData();
        LoadGridData();
        LoadUnlockdata();
        bp_user = bptempuser.Clone();
        Loadouts.Trim();
        loadShengwangDonate();
        bp_user.Guide = Lesson.NobodyMet;
        bp_user.Mingwangceng.AddRange(Tables.data_BiwuNpc.Select(_ => 0));
        bp_user.TitleName = 1;
        TakeSkills(bptempskill);
        bptempskill.Clear(); // the next new role brings its own
        Thegameopen = false;
        StartWatch();
        SendMessageGetDailyDoData();
    }

    /// <summary>Empties the role in memory. Only its own record and what the server tells by itself stay.</summary>
    public void ClearClientData()
    {
        ClearGoods();
        bptask.Clear();
        listnode.Clear();
        listSchool.Clear();
        listNPC.Clear();
        ListUnlockData.Clear();
        _edition = 0;
    }

    /// <summary>Empties what the server tells anew each time a role is entered.</summary>
    private void ClearGoods()
    {
        Thegameopen = true;
        listItem.Clear();
        listBagData.Clear();
        listSkill.Clear();
        listWorkSkill.Clear();
        listMyMap.Clear();
        listPopularity = new Popularity();
        RewardCount = 0;
        _letters.Clear();
        _livedTasks.Clear();
        _paidToday.Clear();
        Friends.Clear();
        Breakthroughs.Clear();
        PracticeSeats.Clear();
        ChargeCardInfo = new ChargeCard();
        first_map = true;
        showButtonList = false;
        (Fight, Outcome) = (null, null);
        currentTrialInfo = null;
        currentDifficulty = null;
        _paidTasks.Clear();
        ClearForge();
        ClearContests();
    }
}
