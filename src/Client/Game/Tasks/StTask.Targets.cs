using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataTARGET.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>Counts the goals of the tasks that the hero has taken: each method here is called for one kind of event.</summary>
public sealed partial class StTask
{
    private static readonly BpTaskStatus[] UnderWay = [BpTaskStatus.Ing, BpTaskStatus.Tendtarge];

    /// <summary>The hero has fought a duel with this person.</summary>
    public void Fought(BpNPC opponent, bool isWon) => Advance((target, row) =>
    {
        if ((row.Kind != BpTargetType.Zhandou || !isWon) && row.Kind != BpTargetType.FightOnce)
            return;
        if (opponent.MapEventID != row.GetData(TARGETID))
            return;
        target.Progress++;
        if (target.Progress >= row.Count)
            Finish(target, row);
    });

    /// <summary>
    /// The bag has changed. If the hero no longer has enough of a thing, the goal that asks for it is open again, unless the task could be handed in
    /// already and he does not wear the thing.
    /// </summary>
    public void RecountGoods()
    {
        var isOpenAgain = WaitAtGates();
        Advance(static (target, row) =>
        {
            if (row.Kind == BpTargetType.Huode)
                Recount(target, row);
        });
        if (isOpenAgain)
            Game.TasksMoved?.Invoke(true);
    }

    /// <summary>The hero has finished another task.</summary>
    public void Finished(BpTask task) => Advance((target, row) =>
    {
        if (row.Kind == BpTargetType.Huode)
            Recount(target, row);
        if (row.Kind == BpTargetType.Completetask && target.Status != BpTargetStatus.Done && ListCell.Ids(row.GetData(TARGETID), '|').Contains(Key(task.Id)))
            Finish(target, row);
    });

    /// <summary>The hero has walked up to this person.</summary>
    /// <returns>The first task that he can hand in to this person now.</returns>
    public BpTask? Met(BpNPC npc)
    {
        var ready = Reach(npc, BpTargetType.Movetoendnpc);
        if (ready is null)
            TellHindrance(npc);
        return ready;
    }

    /// <summary>The hero has talked to this person.</summary>
    /// <inheritdoc cref="Met"/>
    public BpTask? TalkedWith(BpNPC npc) => Reach(npc, BpTargetType.Duihua);

    /// <summary>The hero has used this thing, or taken what was in it.</summary>
    public void WorkedAt(BpNPC npc) => Reach(npc, BpTargetType.Zhixing);

    /// <summary>The hero stands on a cell.</summary>
    public void ArrivedAt(string map, int x, int y)
    {
        if (!Game.GetUser().Task.Select(Key).Select(Game.GetTask).Any(static task => task?.Targrt.Any(IsPlace) == true))
            return; // this is called for each cell of his way, so it must be quick
        Advance((target, row) =>
        {
            if (row.Kind != BpTargetType.Daoda || target.Status == BpTargetStatus.Done || row.GetData(TARGETMAP) is not ("" or "0") and var wanted && wanted != map)
                return;
            if (ListCell.Single(row.GetData(TARGETID)) is { Count: 2 } cell && (cell.Int(0), cell.Int(1)) == (x, y))
                Finish(target, row);
        });

        static bool IsPlace(BpTarget target) =>
            target.Status != BpTargetStatus.Done && Tables.GetDataTARGET(Key(target.Id))?.Kind == BpTargetType.Daoda;
    }

    /// <summary>Whether a task sends the hero to this person, but only after another goal that is still open.</summary>
    public bool IsToCome(string mapEvent) =>
        Game.GetUser().Task.Select(Key).Select(Game.GetTask).Any(task =>
            task is { Status: BpTaskStatus.Ing } && task.Targrt.Any(target => target.TargetId == mapEvent && IsToCome(target, task)));

    /// <summary>
    /// Whether a bounty that the hero has taken asks for this person. Then he is on the map, wherever the story would place him.
    /// </summary>
    public bool IsHunted(string mapEvent) =>
        Game.GetUser().Task.Select(Key).Select(Game.GetTask).Any(task =>
            task is { Type: BpTaskType.Xuanshang, Status: BpTaskStatus.Ing, Targrt: [{ Status: not BpTargetStatus.Done } target, ..] } && target.TargetId == mapEvent);

    private BpTask? Reach(BpNPC npc, BpTargetType wanted) => Advance((target, row) =>
    {
        if (row.Kind == wanted && target.Status != BpTargetStatus.Done && row.GetData(TARGETID) == npc.MapEventID)
            Finish(target, row);
    }, npc.MapEventID);

    /// <summary>
    /// Passes an event to all goals of all tasks that are under way. A bounty has one goal and ends with it; any other task has to be
    /// handed in to a person.
    /// </summary>
    private BpTask? Advance(Action<BpTarget, DataTARGET> look, string? endsAt = null)
    {
        BpTask? ready = null;
        var isChanged = false;
        var taken = Game.GetUser().Task;
        foreach (var id in taken.ToArray()) // a copy, since a bounty that ends leaves the list
        {
            if (!taken.Contains(id) || Game.GetTask(Key(id)) is not { } task || !UnderWay.Contains(task.Status))
                continue;
            // A bounty whose goods are in the bag already is ready to be handed in as soon as it is taken. There is no person to hand it to,
            // so it ends here. Other tasks in that state wait for their person.
            var isBounty = task.Type == BpTaskType.Xuanshang;
            if (!isBounty && task.Status != BpTaskStatus.Ing)
                continue;
            var waiting = task.Targrt.Count(target => IsToCome(target, task));
            foreach (var target in isBounty ? task.Targrt.Take(1) : task.Targrt)
                if (Tables.GetDataTARGET(Key(target.Id)) is { } row && !IsToCome(target, task))
                    look(target, row);
            isChanged |= waiting != task.Targrt.Count(target => IsToCome(target, task));

            if (isBounty && task.Targrt is [{ Status: BpTargetStatus.Done }, ..])
            {
                task.Status = BpTaskStatus.Done;
                UpdateTaskStatus(task);
                Finished(task);
                isChanged = true;
            }
            else if (!isBounty && CheckTarget(task))
            {
                isChanged = true;
                if (endsAt is not null && Tables.GetDataQuest(Key(id))?.GetData(DataQuest.DataHeader.ENDNPC) == endsAt)
                    ready ??= task;
            }
        }

        if (taken.Count > 0 || isChanged)
            Game.TasksMoved?.Invoke(isChanged);
        return ready;
    }

    /// <summary>
    /// Whether a goal is closed because it comes after another one of the same task, which the hero has not reached yet. Until then nothing
    /// counts for it.
    /// </summary>
    private static bool IsToCome(BpTarget target, BpTask task) =>
        IsLeft(target) && Tables.GetDataTARGET(Key(target.Id))!.GetInt(AFTER) is not 0 and var before && task.Targrt.Any(one => one.Id == before && IsLeft(one));

    private static void Recount(BpTarget target, DataTARGET row)
    {
        target.Progress = Game.Bag.Count(row.GetData(TARGETID));
        if (target.Progress >= row.Count)
            Finish(target, row);
        else
            target.Status = BpTargetStatus.Ing;
    }

    private static void Finish(BpTarget target, DataTARGET row)
    {
        if (target.Status != BpTargetStatus.Done)
            Log.Info("完成了" + row.GetData(DESC));
        target.Status = BpTargetStatus.Done;
        target.Progress = row.Count;
    }
}
