namespace Mofeng.Client.Game;

/// <summary>Sets up a role that has no story yet: a new role, or a hero who begins a new life.</summary>
public sealed partial class StGame
{
    private const int NewRole = 1;

    /// <summary>
    /// Begins the story of a new role. The server has just made it, and it is in <see cref="bptempuser"/> and <see cref="bptempskill"/>.
    /// </summary>
    public void CreatRole()
    {
        ADCount = new PlayerDataDailyChange();
        zairujianghu();
        ReportRole(NewRole);
    }

    /// <summary>Begins the new life of a hero, in the village where all begin.</summary>
    public void BeginAnew(BpUser reborn)
    {
        reborn.CurrentNode = reborn.CurrentContentX = reborn.CurrentContentY = reborn.CurrentTask = 0;
        reborn.Guanka = FirstPlace;
        bptempuser = reborn.Clone();
        zairujianghu();
    }

    /// <summary>Begins the story for the role in <see cref="bptempuser"/>.</summary>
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
        bptempskill.Clear(); // they belong only to this role
        IsRoleReady = true;
        StartWatch();
        SendMessageGetDailyDoData();
    }

    /// <summary>Empties the role in memory, except for its own record and for what the server sends without a request.</summary>
    public void ClearClientData()
    {
        ClearAllButStory();
        bptask.Clear();
        listnode.Clear();
        listSchool.Clear();
        listNPC.Clear();
        ListUnlockData.Clear();
        Saving.Edition = 0;
    }

    /// <summary>
    /// Empties what the server sends again each time the player enters a role, and ends what the hero was about. The story stays: it may just
    /// have been read from the files of this machine.
    /// </summary>
    private void ClearAllButStory()
    {
        IsRoleReady = false;
        listItem.Clear();
        listBagData.Clear();
        listSkill.Clear();
        listWorkSkill.Clear();
        listMyMap.Clear();
        listPopularity = new Popularity();
        foreach (var room in Element.Components.OfType<Room>())
            room.Clear();
        ChargeCardInfo = new ChargeCard();
        first_map = true;
        showButtonList = false;
        (Fight, Outcome) = (null, null);
        currentTrialInfo = null;
        currentDifficulty = null;
        (duanzaoid, duanzaoitemid) = (1, 0);
    }
}
