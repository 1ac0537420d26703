using Mofeng.Rules.Tables;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Plays all tasks from a new role on, and reports those that never come within reach.</summary>
internal static class StoryRules
{
    private const int Main = 1, Bounty = 3;

    public static void Check(GameContent content)
    {
        var hero = new StoryHero(content);
        var left = content.Tables.data_task.Values.Where(quest => quest.GetInt(Quest.TYPE) != Bounty).ToList();
        var reached = new HashSet<DataQuest>();

        // One task at a time: what is open now may close with the next one, as the two ends of a choice do. The main line
        // goes last, because it is what changes the world.
        while (true)
        {
            var possible = left.Where(quest => hero.ObstacleTo(quest) is null).ToList();
            reached.UnionWith(possible);
            var next = possible.MinBy(quest => quest.GetInt(Quest.TYPE) == Main);
            if (next is null)
                break;
            hero.Finish(next);
            left.Remove(next);
        }

        // One broken task closes all that follow it. Only where the tasks wait for each other in a circle, the first is named.
        var lost = left.Except(reached).ToList();
        var causes = lost.Where(quest => !hero.WaitsForOneOf(quest, lost)).ToList();
        foreach (var quest in causes.Count > 0 ? causes : lost.Take(1))
        {
            var fault = "can never be finished: " + hero.ObstacleTo(quest);
            if (quest.GetInt(Quest.TYPE) == Main)
                content.Report.Stop(quest, Quest.SERIAL, fault);
            else
                content.Report.Warn(quest, Quest.SERIAL, fault);
        }
    }
}
