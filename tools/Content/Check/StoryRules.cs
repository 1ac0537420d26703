using Mofeng.Rules.Tables;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// Plays all tasks from a new role on, in two orders: first with all side tasks before each step of the main story, then with the main
/// story alone, to see which other tasks its end closes. Each order is played twice, with different choices.
/// </summary>
internal static class StoryRules
{
    private const int Main = 1, Bounty = 3;

    /// <summary>After these tasks a lesson of the guide begins. A talk that opens at the same time would cover it.</summary>
    private static readonly HashSet<string> Lessons = ["10005", "10063", "10091", "10290", "10291", "10294", "10295", "10296", "10297"];

    public static void Check(GameContent content)
    {
        var all = content.Tables.data_task.Values.Where(quest => quest.GetInt(Quest.TYPE) != Bounty).ToList();
        if (Tell(false, "can never be finished"))
            Tell(true, "is lost to whoever follows the main story first");

        bool Tell(bool mainFirst, string what)
        {
            var (reached, hero) = Play(content, all, mainFirst, Enumerable.First);
            if (reached.Count < all.Count)
                reached.UnionWith(Play(content, all, mainFirst, Enumerable.Last).Reached);
            foreach (var (quest, fault) in Causes(content, hero, [.. all.Except(reached)]))
                content.Report.Stop(quest, Quest.SERIAL, $"{what}: {fault}");
            return reached.Count == all.Count;
        }
    }

    /// <summary>Plays the tasks one by one. With each task others may close, for instance the other side of a choice.</summary>
    /// <returns>All tasks that were possible at some time.</returns>
    private static (HashSet<DataQuest> Reached, StoryHero Hero) Play(GameContent content, List<DataQuest> all, bool mainFirst, Func<IEnumerable<DataQuest>, DataQuest> choose)
    {
        var hero = new StoryHero(content);
        var walk = new StoryWalk(content, hero);
        var left = all.ToList();
        var reached = new HashSet<DataQuest>();
        while (true)
        {
            // Some tasks of the story have the goal to finish other tasks. They are taken first, so that the others can be done.
            foreach (var quest in left.Where(IsMain))
                hero.TakeIfItWaits(quest);
            var possible = left.Where(quest => hero.ObstacleTo(quest) is null).ToList();
            // A player who hurries through the main story does the remaining tasks after its end.
            if (!mainFirst || !left.Exists(IsMain))
                reached.UnionWith(possible);
            if (mainFirst && left.Find(IsMain) is { } ahead && !left.Exists(quest => IsMain(quest) && hero.IsOffered(quest)))
            {
                content.Report.Stop(ahead, Quest.SERIAL, "stands still: no main task can be taken, and the player is told that the story has ended.");
                return ([.. all], hero);
            }

            if (possible.Count == 0)
                break;
            var next = choose(possible.GroupBy(quest => IsMain(quest) == mainFirst ? 0 : hero.IsAwaited(quest) ? 1 : 2).MinBy(group => group.Key)!);
            reached.Add(next);
            if (!mainFirst)
                foreach (var (called, map) in hero.InTwoPlaces(next))
                    content.Report.Stop(called, DataMapEvent.DataHeader.NPCID, $"stands there while {content.KeyOf(next)} runs, and on map {map} as well.");
            if (!mainFirst && IsMain(next))
                foreach (var (below, partner) in walk.Follow(next))
                    content.Report.Stop(below, DataMapEvent.DataHeader.START_X, $"Whoever is here stands below the hero, who talks with {content.KeyOf(partner)} while {content.KeyOf(next)} runs: it looks as if he stood on that head.");
            hero.Finish(next);
            left.Remove(next);
            // The player may also have left out side tasks that are done here, so they count as still on offer.
            if (!mainFirst && Lessons.Contains(content.KeyOf(next)) && all.Find(quest => quest != next && (!IsMain(quest) || left.Contains(quest))
                && hero.IsOfferedBy(quest, next.GetData(Quest.ENDNPC))) is { } talk)
                content.Report.Stop(talk, Quest.SERIAL, $"is offered in the breath in which {content.KeyOf(next)} is handed in, and lies over the lesson that begins there.");
        }

        return (reached, hero);
    }

    /// <summary>
    /// If a task cannot be done, all tasks after it are closed, too. Only the first one is named. Where tasks wait for each other in a
    /// circle, the circle is named.
    /// </summary>
    private static IEnumerable<(DataQuest Quest, string Fault)> Causes(GameContent content, StoryHero hero, List<DataQuest> lost)
    {
        var causes = lost.Where(quest => !hero.AwaitedBy(quest, lost).Any()).ToList();
        foreach (var quest in causes)
            yield return (quest, hero.ObstacleTo(quest) ?? "it was possible only for a while.");
        foreach (var quest in lost)
            if (Circle.Through(quest, from => hero.AwaitedBy(from, lost)) is { } circle)
            {
                yield return (quest, $"{string.Join(" waits for ", circle.Select(content.KeyOf))}.");
                yield break;
            }
    }

    private static bool IsMain(DataQuest quest) => quest.GetInt(Quest.TYPE) == Main;
}
