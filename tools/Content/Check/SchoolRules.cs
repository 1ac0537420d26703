/*
 * Follows the links between schools, tasks, map stands and people, and reports a school or a
 * joining task where they do not fit. Check first looks at each school except 0: whether a reward
 * joins it, whether its greeting brings something and where its chushi task ends. Then it passes
 * each task that joins a school to CheckGate, which compares the givers of that task with the
 * goals of the story.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Every school can be joined, greeted and left.</summary>
internal static class SchoolRules
{
    private const int Main = 1, Running = 3;

    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        // A reward counts only if its GONGXIAN has exactly two parts, and the first is the school:
        // 3|50 lets school 3 be joined.
        var joined = tables.data_task.Values.Select(quest => tables.data_itembag.GetValueOrDefault(quest.GetData(DataQuest.DataHeader.REWARD))).OfType<DataItemBag>()
            .Select(bag => ListCell.Single(bag.GetData(DataItemBag.DataHeader.GONGXIAN))).Where(entry => entry.Count == 2).Select(entry => entry[0]).ToHashSet();
        foreach (var (id, school) in tables.date_school.Where(school => school.Key != "0"))
        {
            if (!joined.Contains(id))
                content.Report.Stop(school, DataSchool.DataHeader.SERIAL, "cannot be joined: no task has a reward with GONGXIAN " + id + "|n.");
            if (school.GetInt(DataSchool.DataHeader.qingan) < 1)
                content.Report.Stop(school, DataSchool.DataHeader.qingan, "is missing: what the daily greeting brings.");

            // A missing link on the way from task to stand to person ends in null, which differs
            // from the id, so a broken chain is reported like a wrong person.
            var end = tables.data_mapEvemt.GetValueOrDefault(tables.data_task.GetValueOrDefault(school.GetData(DataSchool.DataHeader.chushi))?.GetData(DataQuest.DataHeader.ENDNPC) ?? "");
            if (tables.data_npc.GetValueOrDefault(end?.GetData(DataMapEvent.DataHeader.NPCID) ?? "")?.GetData(DataNPC.DataHeader.RELATIONSHIP) != id)
                content.Report.Stop(school, DataSchool.DataHeader.chushi, "has to be a task that ends at a person of this school.");
        }

        foreach (var quest in tables.data_task.Values.Where(quest => Apprenticeship.JoinedBy(quest, tables) is not null))
            CheckGate(quest, content);
    }

    /// <summary>
    /// If the story sends the hero to the keeper of a school's gate, the keeper speaks about the story and does not take him into the
    /// school meanwhile.
    /// </summary>
    private static void CheckGate(DataQuest joining, GameContent content)
    {
        var tables = content.Tables;
        var keepers = OfferRules.Givers(tables)[content.KeyOf(joining)].Select(content.KeyOf).ToHashSet();
        foreach (var scene in tables.data_task.Values.Where(static quest => quest.GetInt(Quest.TYPE) == Main))
            if (ListCell.Ids(scene.GetData(Quest.TARGET), ':').Select(tables.data_target.GetValueOrDefault).OfType<DataTARGET>()
                    .Any(goal => keepers.Contains(goal.GetData(DataTARGET.DataHeader.TARGETID))) && !IsShutDuring(content.KeyOf(scene)))
                content.Report.Stop(joining, Quest.SERIAL, $"is offered in the middle of a scene of the story: {content.KeyOf(scene)} leads to the same person. It needs 1:{content.KeyOf(scene)}:1;1:{content.KeyOf(scene)}:2.");

        // One column is enough, but each of its clauses must name this scene in a state other than
        // 3. For scene 7, 1:7:1;1:7:2 shuts the offer, while 1:7:1;1:8:2 does not, because its
        // second clause says nothing of scene 7.
        bool IsShutDuring(string scene) => StoryHero.Conditions.Select(column => joining.GetData(column).Split(';'))
            .Any(clauses => Array.TrueForAll(clauses, clause => clause.StartsWith($"1:{scene}:", StringComparison.Ordinal) && clause != $"1:{scene}:{Running}"));
    }
}
