/*
 * Turns the people on the present map and the hero's tasks into marks for the small map.
 * InitMiniMap builds a finished list from the peopled cells, while OpponentMarks is a lazy query
 * that looks at cells and tasks only when it is enumerated, with AsksToBeat judging each goal.
 * Both rely on the grid and tasks that the rest of the class keeps.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Map;

public sealed partial class MyAStar
{
    /// <summary>The marks of the small map as the tasks stand now. The hero's own mark comes last, over all others.</summary>
    public List<MINIMAPICON> InitMiniMap()
    {
        var marks = new List<MINIMAPICON>();
        foreach (var cell in PeopledCells)
        {
            var npc = cell.CurrentNpc!;
            if (Tables.GetDataNPC(KeyOf(npc.CfgId)) is not { } row || Tables.GetDataMapEvemt(npc.MapEventID) is not { } place)
                continue;
            // Unlike MarkOf, which settles on one mark, this loop can add several for the same
            // cell; later ones follow in the list.
            Add((SubScriptType)row.GetInt(DataNPC.DataHeader.MAKETYPE));
            if (place.Kind is NPCType.SendOther or NPCType.SendWorld)
                Add(SubScriptType.ChuanSongZhen);
            var ending = TasksEndingAt(npc).ToList();
            foreach (var task in ending.Where(task => task.Status == BpTaskStatus.Ing))
                Add(checktalkandendnpc(task) ? DoneMark(task) : SubScriptType.Nonwanc);
            if (stTask.CheckTaskToList_1(npc).Count > 0)
                Add(SubScriptType.Zhixian);
            if (stTask.CheckTaskToList(npc) is not null)
                Add(SubScriptType.Zhuxian);
            // Tasks ready to be handed in come after offers, so their marks follow those of the
            // same person.
            foreach (var task in ending.Where(task => task.Status == BpTaskStatus.Tendtarge))
                Add(DoneMark(task));

            void Add(SubScriptType mark) => marks.Add(new MINIMAPICON((cell.x, cell.y), mark));
        }

        marks.Add(new MINIMAPICON((currentX, currentY), SubScriptType.ZhuJue));
        return marks;
    }

    /// <summary>A mark for each person on this map whom the hero must beat for one of his tasks.</summary>
    public IEnumerable<MINIMAPICON> OpponentMarks() =>
        from cell in PeopledCells
        let task = User.Task.Select(static id => Game.GetTask(KeyOf(id))).FirstOrDefault(task => task is { Status: BpTaskStatus.Ing } && task.Targrt.Any(goal => AsksToBeat(goal, cell.CurrentNpc!)))
        where task is not null
        select new MINIMAPICON((cell.x, cell.y), DoneMark(task));

    /// <summary>
    /// Progress counts even before the status changes: with a Count of 3, progress 2 still asks for
    /// a fight, 3 no longer does.
    /// </summary>
    private static bool AsksToBeat(BpTarget goal, BpNPC npc) =>
        goal.Status != BpTargetStatus.Done && Tables.GetDataTARGET(KeyOf(goal.Id)) is { } row &&
        goal.Progress < row.Count &&
        row.Kind is BpTargetType.Zhandou or BpTargetType.FightOnce &&
        ListCell.Ids(row.GetData(DataTARGET.DataHeader.TARGETNPC)).Contains(npc.MapEventID);
}
