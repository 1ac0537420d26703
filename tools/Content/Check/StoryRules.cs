using Mofeng.Rules.Tables;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// Plays all tasks from a new role on: with everything beside the road before each step of the main story, and with the main story
/// alone, so that what its ending takes away from the others is seen too. Each time two heroes do it, who choose differently.
/// </summary>
internal static class StoryRules
{
    private const int Main = 1, Bounty = 3;

    /// <summary>With the reward of each of these a lesson begins, and a talk would lie over it.</summary>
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

    /// <summary>One task at a time: what is open now may close with the next one, as the two ends of a choice do.</summary>
    /// <returns>All tasks that were possible at some time.</returns>
    private static (HashSet<DataQuest> Reached, StoryHero Hero) Play(GameContent content, List<DataQuest> all, bool mainFirst, Func<IEnumerable<DataQuest>, DataQuest> choose)
    {
        var hero = new StoryHero(content);
        var walk = new StoryWalk(content, hero);
        var left = all.ToList();
        var reached = new HashSet<DataQuest>();
        while (true)
        {
            // Some tasks are done by doing others.
            foreach (var quest in left.Where(IsMain))
                hero.TakeIfItWaits(quest);
            var possible = left.Where(quest => hero.ObstacleTo(quest) is null).ToList();
            // Who hurries through the story comes back for the rest when it is over.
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
            // Whoever has done something beside the road might as well have left it.
            if (!mainFirst && Lessons.Contains(content.KeyOf(next)) && all.Find(quest => quest != next && (!IsMain(quest) || left.Contains(quest))
                && hero.IsOfferedBy(quest, next.GetData(Quest.ENDNPC))) is { } talk)
                content.Report.Stop(talk, Quest.SERIAL, $"is offered in the breath in which {content.KeyOf(next)} is handed in, and lies over the lesson that begins there.");
        }

        return (reached, hero);
    }

    /// <summary>One broken task closes all that follow it: only the first is named. Where tasks wait for each other in a circle, the circle is.</summary>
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
