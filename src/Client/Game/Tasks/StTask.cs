using System.Globalization;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>
/// The rules of tasks. This class keeps no data: the records belong to the role, and their meaning is in the tables. This file tells which
/// person offers which task; taking, doing and handing in have files of their own.
/// </summary>
public sealed partial class StTask
{
    private static readonly DataQuest.DataHeader[] Limits = [LiMITL_TASK, LiMITL_ITEM, LiMITL_TASK2, LiMITL_TASK3, LiMITL_TASK4];

    private static StGame Game => StGame.GetInstance();

    private static StNetworkController Link => StNetworkController.GetInstance();

    private static GameTables Tables => StResource.GetInstance();

    /// <summary>Whether a condition of the tables is true for the role in play.</summary>
    public bool Check(string _string) => Condition.Holds(_string, Game);

    /// <summary>Whether the hero may take this task now.</summary>
    public bool CheckTask(DataQuest dataTask)
    {
        var cell = dataTask.GetData(LiMITL_SEX);
        if (!int.TryParse(cell, CultureInfo.InvariantCulture, out var sex))
            Log.Info($"{dataTask.GetData(SERIAL)} {cell}");
        if (sex != 0 && sex != (int)Game.GetUser().Sex + 1)
        {
            Log.Info("性别限制无法接取");
            return false;
        }

        return Array.TrueForAll(Limits, limit => Check(dataTask.GetData(limit))) && Apprenticeship.IsOpen(dataTask, Game.GetUser().Menpai, Tables);
    }

    /// <summary>Whether the hero can see this person and talk to him.</summary>
    public bool CheckNpc(BpNPC npc) =>
        Tables.GetDataMapEvemt(npc.MapEventID) is { } place &&
        Check(place.GetData(DataMapEvent.DataHeader.LIMIT_QUEST)) && Check(place.GetData(DataMapEvent.DataHeader.LIMIT_ITEM));

    /// <summary>The most important task that this person has for the hero.</summary>
    public BpTask? CheckTaskToList(BpNPC? npc) => Offers(npc, DataQuestList.DataHeader.QUEST1).FirstOrDefault();

    /// <summary>The other tasks that this person has for the hero.</summary>
    public List<BpTask> CheckTaskToList_1(BpNPC? npc) => [.. Offers(npc, DataQuestList.DataHeader.QUEST2)];

    /// <summary>Whether it is worth talking to this person: he has a task for the hero, or a task asks for this talk.</summary>
    public bool HasNews(BpNPC npc) =>
        CheckTaskToList(npc) is not null || CheckTaskToList_1(npc).Count > 0 || IsAsked(npc, BpTargetType.Duihua);

    /// <summary>Whether a task asks for a fight with this person now.</summary>
    public bool IsToFight(BpNPC npc) => IsAsked(npc, BpTargetType.Zhandou, BpTargetType.FightOnce);

    /// <summary>Whether a task sends the hero to this plant or thing to gather something.</summary>
    public bool IsToGather(BpNPC npc) =>
        OpenGoals.Any(goal => goal.Row.GetData(DataTARGET.DataHeader.TARGETNPC) == npc.MapEventID);

    /// <summary>The numbers of the things that tasks send the hero to get from this person.</summary>
    public IEnumerable<string> WantedFrom(BpNPC npc) =>
        from goal in OpenGoals
        where goal.Row.Kind == BpTargetType.Huode && goal.Row.GetData(DataTARGET.DataHeader.TARGETNPC) == npc.MapEventID
        select goal.Row.GetData(DataTARGET.DataHeader.TARGETID);

    /// <summary>Where the next task of the main story begins; empty when the hero can take none now.</summary>
    public string CheckTask_zhuxian() => NextQuest()?.GetData(GETMAP) ?? "";

    private DataQuest? NextQuest()
    {
        foreach (var (id, task) in Game.GetTask())
            if (task is { Status: BpTaskStatus.Non, Type: BpTaskType.Zhuxian } && Tables.GetDataQuest(id) is { } quest && CheckTask(quest))
                return quest;
        return null;
    }

    /// <summary>The finished tasks that the hero can hand in to this person.</summary>
    public List<BpTask> UpdateTask(BpNPC npc) =>
    [
        .. from id in Game.GetUser().Task
           let task = Game.GetTask(Key(id))
           where task is { Status: BpTaskStatus.Tendtarge } && Tables.GetDataQuest(Key(id))?.GetData(ENDNPC) == npc.MapEventID
           select task,
    ];

    /// <summary>Whether a task asks for one of these kinds of goal with this person now.</summary>
    private static bool IsAsked(BpNPC npc, params BpTargetType[] kinds) =>
        OpenGoals.Any(goal => goal.Row.GetData(DataTARGET.DataHeader.TARGETID) == npc.MapEventID && kinds.Contains(goal.Row.Kind) && !IsToCome(goal.Target, goal.Task));

    /// <summary>The goals that are still open in the tasks that the hero has taken.</summary>
    private static IEnumerable<(BpTask Task, BpTarget Target, DataTARGET Row)> OpenGoals =>
        from id in Game.GetUser().Task
        let task = Game.GetTask(Key(id))
        where task is { Status: BpTaskStatus.Ing }
        from target in task.Targrt
        where IsLeft(target)
        let row = Tables.GetDataTARGET(Key(target.Id))
        where row is not null
        select (task, target, row);

    private IEnumerable<BpTask> Offers(BpNPC? npc, DataQuestList.DataHeader list) =>
        npc is null || Tables.GetDataMapEvemt(npc.MapEventID)?.GetData(DataMapEvent.DataHeader.TASK) is not { } errands ||
        errands is "" or "0" || Tables.GetDataQuestList(errands) is not { } offered
            ? []
            : from id in ListCell.Ids(offered.GetData(list), ':')
              let task = Game.GetTask(id)
              where task is { Status: BpTaskStatus.Non } && Tables.GetDataQuest(id) is { } quest && CheckTask(quest)
              select task;

    private static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);
}
