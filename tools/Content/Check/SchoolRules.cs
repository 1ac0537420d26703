using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

/// <summary>Every school can be joined, greeted and left.</summary>
internal static class SchoolRules
{
    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        var joined = tables.data_task.Values.Select(quest => tables.data_itembag.GetValueOrDefault(quest.GetData(DataQuest.DataHeader.REWARD))).OfType<DataItemBag>()
            .Select(bag => ListCell.Single(bag.GetData(DataItemBag.DataHeader.GONGXIAN))).Where(entry => entry.Count == 2).Select(entry => entry[0]).ToHashSet();
        foreach (var (id, school) in tables.date_school.Where(school => school.Key != "0"))
        {
            if (!joined.Contains(id))
                content.Report.Stop(school, DataSchool.DataHeader.SERIAL, "cannot be joined: no task has a reward with GONGXIAN " + id + "|n.");
            if (school.GetInt(DataSchool.DataHeader.qingan) < 1)
                content.Report.Stop(school, DataSchool.DataHeader.qingan, "is missing: what the daily greeting brings.");

            var end = tables.data_mapEvemt.GetValueOrDefault(tables.data_task.GetValueOrDefault(school.GetData(DataSchool.DataHeader.chushi))?.GetData(DataQuest.DataHeader.ENDNPC) ?? "");
            if (tables.data_npc.GetValueOrDefault(end?.GetData(DataMapEvent.DataHeader.NPCID) ?? "")?.GetData(DataNPC.DataHeader.RELATIONSHIP) != id)
                content.Report.Stop(school, DataSchool.DataHeader.chushi, "has to be a task that ends at a person of this school.");
        }
    }
}
