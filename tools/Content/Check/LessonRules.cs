/*
 * Ties the tables to what the guide's lessons count on: what certain quests bring, which entry
 * comes first in a list, and whom the hero meets at certain stands. Check holds these demands as
 * fixed numbers, so renumbering such a row in the tables needs the same change here. Its local
 * functions follow the links between the tables; Rewards and Hands both end in Brings, which
 * reports what is lacking.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>When a lesson of the guide speaks of a thing, the hero must have it, or find it on the list that is open.</summary>
internal static class LessonRules
{
    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        Rewards("10005", ["21000"]);
        Rewards("10290", ["33004", "32001"]);
        // The needed things are derived: stand 11172 leads to a person, to the first entry of that
        // person's list, and to the materials of its recipe. If a link is missing, the recipe is
        // null and counts as empty.
        Rewards("10063", Materials(tables.data_equipment.GetValueOrDefault(MakeList("11172").FirstOrDefault(""))?.GetData(DataEquipment.DataHeader.RECIPE)));
        Hands("10291", Materials(tables.data_item.GetValueOrDefault("3050")?.GetData(DataItem.DataHeader.recipe)));

        First("Parameter.csv", "zhenqi_item", tables.GetDataParameter().GetData(DataParameter.DataHeader.zhenqi_item), "32001");
        First("cfg_user.csv", "SKILL", tables.GetDataDefaultUser().GetData(DataDefaultUser.DataHeader.SKILL), "10201");
        First("Life.csv", "SERIAL", string.Join(';', tables.data_life.Keys), "101");
        // The pattern fits exactly four entries with 3050 at the end; the first three may be
        // anything.
        if (MakeList("29001") is not [_, _, _, "3050"])
            content.Report.Stop("Mapevent.csv", "29001", "NPCID", "The list of this furnace needs four recipes, and 3050 as the last.");
        if (tables.data_teach.GetValueOrDefault(PersonAt("10101")?.GetData(Person.TEACH) ?? "")?.GetData(DataTeach.DataHeader.SKILL1) != "10202")
            content.Report.Stop("Mapevent.csv", "10101", "NPCID", "The first lesson of this teacher has to be 10202.");

        // A stand without a known person is skipped; only a person with another RELATIONSHIP is
        // reported.
        foreach (var (stand, school) in new[] { ("11402", "8"), ("11406", "6"), ("11410", "2"), ("11414", "7") })
            if (PersonAt(stand) is { } teacher && teacher.GetData(Person.RELATIONSHIP) != school)
                content.Report.Stop(teacher, Person.RELATIONSHIP, $"has to be {school}: the first greeting is learned here.");

        // The order of the rows in the table decides who is among the first three. Only quest
        // numbers of up to five characters count: 10290 does, 102900 does not.
        var partners = tables.data_npc.Where(npc => npc.Value.GetInt(Person.QUEST) > 0 && npc.Value.GetData(Person.QUEST).Length <= 5).Select(npc => npc.Key);
        if (!partners.Take(3).Contains("12101"))
            content.Report.Stop("Npc.csv", "12101", "QUEST", "She has to be among the first three partners: the lesson points at that part of the list.");

        void Rewards(string quest, IEnumerable<string> things) =>
            Brings(quest, Quest.REWARD, row => tables.ItemsOf(row.GetData(Quest.REWARD)), things);

        void Hands(string quest, IEnumerable<string> things) =>
            Brings(quest, Quest.GETITEM, row => ListCell.Entries(row.GetData(Quest.GETITEM), ':'), things);

        void Brings(string quest, Quest column, Func<DataQuest, Entry[]> given, IEnumerable<string> things)
        {
            // An unknown quest is passed over without a report.
            if (!tables.data_task.TryGetValue(quest, out var row))
                return;
            // Except compares sets of numbers, so a thing needed twice is reported once, and
            // amounts are not compared.
            foreach (var thing in things.Except(given(row).Select(entry => entry[0])))
                content.Report.Stop(row, column, $"does not bring {thing}, which the next lesson needs.");
        }

        // An empty list has no first entry and is reported like a wrong one.
        void First(string file, string column, string list, string id)
        {
            if (ListCell.Ids(list).FirstOrDefault() != id)
                content.Report.Stop(file, "", column, $"The first of these has to be {id}.");
        }

        // Goes from the stand to its NPCID and on to the person; a missing link gives null, which
        // the callers have to expect.
        DataNPC? PersonAt(string stand) => tables.data_npc.GetValueOrDefault(tables.data_mapEvemt.GetValueOrDefault(stand)?.GetData(Event.NPCID) ?? "");

        string[] MakeList(string stand) =>
            ListCell.Ids(tables.data_npcmake.GetValueOrDefault(PersonAt(stand)?.GetData(Person.make) ?? "")?.GetData(DataNPCMake.DataHeader.make) ?? "");
    }

    private static IEnumerable<string> Materials(string? recipe) => ListCell.Entries(recipe ?? "").Select(entry => entry[0]);
}
