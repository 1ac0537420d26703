using Mofeng.Duels.Heroes;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Drive;

/// <summary>The state of a hero who has just come to a main task of the story. It is the same hero with whom ./duel measures.</summary>
/// <param name="Done">The main tasks that he has done, and what he has answered on the way.</param>
/// <param name="Hero">What he can, wears and has saved.</param>
internal sealed record Arrival(IReadOnlySet<int> Done, Wanderer Hero, GameTables Tables)
{
    public static Arrival? At(int task, GameTables tables)
    {
        var done = new HashSet<int>();
        foreach (var (next, hero) in Wanderer.Travel(tables))
        {
            var id = next.GetInt(DataQuest.DataHeader.SERIAL);
            if (id == task)
                return new(done, hero, tables);
            done.Add(id);
            done.UnionWith(Answers(next, tables));
        }

        return null;
    }

    /// <summary>Where a main task waits for one of several answers, each of which is a task of its own, he has given the first.</summary>
    private static IEnumerable<int> Answers(DataQuest task, GameTables tables) =>
        ListCell.Ids(task.GetData(DataQuest.DataHeader.TARGET), ':').Select(id => tables.data_target.GetValueOrDefault(id))
            .Where(static target => target?.Kind == BpTargetType.Completetask)
            .Select(static target => int.Parse(ListCell.Ids(target!.GetData(DataTARGET.DataHeader.TARGETID), '|').First()));

    /// <summary>The functions that have opened on the way.</summary>
    public IReadOnlySet<int> Open =>
        Tables.data_Unlock.Values.Where(function => ListCell.Single(function.GetData(DataUnlock.DataHeader.need), ':') is { Count: > 1 } need && Done.Contains(need.Int(1)))
            .Select(function => function.GetInt(DataUnlock.DataHeader.ID)).ToHashSet();

    public int Gold => Rewards.Sum(reward => reward.Gold);

    /// <summary>The things that tasks have given him. Manuals are left out, since he has read them.</summary>
    public IEnumerable<BpItem> Things => Rewards.SelectMany(reward => reward.Item).Where(thing =>
        Tables.data_item.TryGetValue($"{thing.Id}", out var item) && ListCell.Single(item.GetData(DataItem.DataHeader.EFFECT)).Int(0) != ItemEffects.Manual);

    private IEnumerable<BpItemBag> Rewards => Done.Select(task => PriceBag.Of(Tables.data_task[$"{task}"].GetData(DataQuest.DataHeader.REWARD), Tables));
}
