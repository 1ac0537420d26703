namespace Mofeng.Client.Game;

/// <summary>
/// Takes over the parts of a role that come from a file or from the server. They hold only what the hero has changed; all else is as in the
/// tables. Parts that the tables no longer know are dropped.
/// </summary>
public sealed partial class StGame
{
    /// <summary>
    /// Takes over what holds for one day: how many adverts the player has watched, which tasks were paid, and how long the month card still runs.
    /// </summary>
    /// <param name="role">Null if the message about a new day holds no data, which today's server never sends: then the counts begin at 0, and the month card stays.</param>
    private void TakeToday(ClientData? role)
    {
        PaidTasks.TakeToday(role);
        if (role is null)
        {
            ADCount = new();
            return;
        }

        if (role.PlayerDataDailyChange is { } today)
            ADCount = today.Clone();
        ChargeCardInfo = role.ChargeInfo?.ChargeCard?.Clone() ?? new ChargeCard();
    }

    /// <summary>Takes over the part of the role that this machine decides, from the copy that the server keeps.</summary>
    private void TakeStory(ClientData role)
    {
        if (role.User?.BpUser is { } user)
            bp_user = user.Clone();
        Loaduserbagdata();
        bptask.Clear();
        listnode.Clear();
        listSchool.Clear();
        listNPC.Clear();
        if (role.Task is null)
            LoadTaskData();
        TakeTasks(role);
        TakePeople(role);
        TakeSchools(role);
        TakePlaces(role);
        TakeUnlocks(role);
    }

    private void TakeTasks(ClientData role)
    {
        if (role.Task is not { } tasks)
            return;
        LoadTaskData();
        foreach (var task in tasks.BpTask)
            if (bptask.ContainsKey(KeyOf(task.Id)))
                bptask[KeyOf(task.Id)] = task.Clone();
    }

    private void TakePlaces(ClientData role)
    {
        if (role.Node is not { } places)
            return;
        LoadNodeData();
        foreach (var place in places.BpNode)
        {
            if (!listnode.TryGetValue(KeyOf(place.Id), out var fresh))
                continue;
            var known = place.Clone();
            // The maps of a place come from the tables: an old copy would not have those that a newer version of the game has added.
            known.Maps.Clear();
            known.Maps.AddRange(fresh.Maps);
            listnode[KeyOf(place.Id)] = known;
        }
    }

    private void TakeSchools(ClientData role)
    {
        foreach (var school in role.School?.BpSchool ?? [])
            listSchool[KeyOf(school.Id)] = school.Clone();
        LoadSchoolData();
    }

    private void TakePeople(ClientData role)
    {
        if (role.Npc is not { } people)
            return;
        listNPC.Clear();
        foreach (var npc in people.BpNpc)
            listNPC.Add(KeyOf(npc.Id), npc.Clone());
    }

    private void TakeUnlocks(ClientData role)
    {
        LoadUnlockdata();
        foreach (var known in role.UnlockTool)
            foreach (var function in ListUnlockData.Where(function => function.Id == known.Id))
                function.IsUnlock = known.IsUnlock;
    }

    private void TakeEarlierLives(ClientData role)
    {
        PaidTasks.TakeEarlierLives(role);
        Friends.TakeGifts(role);
    }

    private void TakePrestige(ClientData role)
    {
        loadShengwangDonate();
        var regions = listPopularity.PopularityInfo;
        foreach (var known in role.PlayerDataInfo?.Popularity?.PopularityInfo ?? [])
            for (var i = 0; i < regions.Count; i++)
                if (regions[i].MapId == known.MapId)
                    regions[i] = known.Clone();
    }

    private void TakeBag(ClientData role)
    {
        foreach (var entry in role.Bag?.BpBagData ?? [])
            Bag.Add(entry.Clone());
    }

    private void TakeSkills(ClientData role)
    {
        LoadSkillData();
        TakeSkills(role.Skill?.BpSkill ?? []);
    }

    private void TakeSkills(IEnumerable<BpSkill> learned)
    {
        foreach (var known in learned)
            if (GetSkill(KeyOf(known.Serial)) is { } skill)
                (skill.Level, skill.Exp, skill.Tupo) = (known.Level, known.Exp, known.Tupo);
    }

    private void TakeLifeSkills(ClientData role)
    {
        LoadWorkSkill();
        foreach (var known in role.WorkSkill)
            if (GetWorkSkillByID(KeyOf(known.Id)) is { } skill)
                (skill.Level, skill.Exp, skill.NextExp) = (known.Level, known.Exp, known.NextExp);
    }
}
