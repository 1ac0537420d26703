/*
 * Checks people, their gifts and shops, and the opponents of the two ladders. The stands of all
 * maps are first grouped by NPCID; from this lookup CheckPerson learns where a person can be met,
 * and CheckLadders makes sure that an opponent can be met nowhere. CheckPerson holds rules for
 * anybody and then, past an early return, those for partners alone. Gifts and shops are judged row
 * by row, without regard to who uses them.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Gift = Mofeng.Rules.Tables.DataGift.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;
using Shop = Mofeng.Rules.Tables.DataSell.DataHeader;

namespace Mofeng.Content.Check;

internal static class PeopleRules
{
    /// <summary>Partners have gift numbers of five digits. A longer one is for people who take gifts but never join the hero.</summary>
    private const int PartnerDigits = 5;

    public static void Check(GameContent content)
    {
        var stands = content.Tables.data_mapEvemt.Values.ToLookup(stand => stand.GetData(Event.NPCID));
        // The lookup yields an empty list for a person whom no map holds, so his own rules still
        // run.
        foreach (var (id, person) in content.Tables.data_npc)
            CheckPerson(id, person, stands[id].ToList(), content);
        foreach (var gift in content.Tables.data_gift.Values)
            CheckGift(gift, content.Report);
        foreach (var shop in content.Tables.data_sell.Values)
            CheckShop(shop, content.Report);
        CheckLadders(stands, content);
    }

    private static void CheckPerson(string id, DataNPC person, List<DataMapEvent> stands, GameContent content)
    {
        var report = content.Report;
        if (id.Length != 5)
            report.Stop(person, Person.SERIAL, "needs exactly five digits: copies of a person get a sixth.");
        if (person.GetInt(Person.ATTACk) == 1 && person.GetData(Person.ATK_Skill).Length == 0)
            report.Stop(person, Person.ATK_Skill, "is empty, but this person fights back.");
        if (person.GetInt(Person.RELATIONSHIP) == 0)
            report.Stop(person, Person.RELATIONSHIP, "has to be 9999 for somebody without a school.");
        if (person.GetInt(Person.ATTACk) != 1 && stands.Find(stand => stand.GetInt(Event.SORT) is <= 102 or 502 && stand.GetInt(Event.DROP) > 0) is { } rich)
            report.Stop(rich, Event.DROP, "is never given: this person does not fight back (ATTACk 0).");

        var gift = person.GetData(Person.QUEST);
        if ((person.GetInt(Person.SHOWINFO) == 1 || gift.Length > 1) && content.References.Asset("body/Body_", person.GetData(Person.imgbody)) is { } missing)
            report.Stop(person, Person.imgbody, missing);
        // The rest is for partners. A gift number of six digits leaves here, so the picture, which
        // people who only take gifts need too, has to be checked before.
        if (gift is "" or "0" || gift.Length > PartnerDigits)
            return;

        if (stands.Count == 0)
            report.Stop(person, Person.QUEST, "makes this person a partner, but nobody can meet him on any map.");
        if (content.Tables.data_gift.TryGetValue(gift, out var likes) && likes.GetData(Gift.attr_add).Length == 0)
            report.Stop(likes, Gift.attr_add, $"is empty, but partner {id} has to give something when joining.");

        var levels = ListCell.Entries(person.GetData(Person.LIKEREWARD)).Select(entry => entry.Int(0)).ToList();
        // Each level is held against the one before: 2, 4, 7 passes, while 2, 3 stops because 3 is
        // below 2 + 2. A single level has no neighbour and passes.
        if (levels.Count == 0 || levels.Zip(levels.Skip(1)).Any(pair => pair.Second < pair.First + 2))
            report.Stop(person, Person.LIKEREWARD, "A partner needs rewards whose levels rise by 2 or more.");
    }

    private static void CheckGift(DataGift gift, Report report)
    {
        // An item's column is followed by that of its answer, hence the step of 2 and item + 1. A
        // new column between them would shift the pairs.
        for (var item = Gift.ITEM1; item <= Gift.ITEM5; item += 2)
        {
            var answer = ListCell.Single(gift.GetData(item + 1), ';');
            // The count is tested first, as answer[1] exists only with two parts. A slot without
            // an item may hold anything.
            if (gift.GetInt(item) > 0 && (answer.Count != 2 || answer.Int(0) < 1 || answer[1].Length == 0))
                report.Stop(gift, item + 1, "has to be the favour for one piece, ';' and the answer.");
        }
    }

    private static void CheckShop(DataSell shop, Report report)
    {
        var seen = new HashSet<string>();
        // Three columns belong to a ware: the goods come first, the price two further on.
        for (var item = Shop.ITEM1; item <= Shop.ITEM6; item += 3)
        {
            // Only the part before ':' counts as the goods, so "31001:1" and "31001:5" are the
            // same ware sold twice.
            var goods = ListCell.Single(shop.GetData(item), ':')[0];
            if (goods.Length == 0)
                continue;
            if (!seen.Add(goods))
                report.Stop(shop, item, "is sold in this shop already.");
            if (shop.GetData(item + 2).Length == 0)
                report.Stop(shop, item + 2, "The price is missing.");
        }
    }

    /// <summary>The game remembers a victory by the person's number, so a person may stand in only one of the ladders.</summary>
    private static void CheckLadders(ILookup<string, DataMapEvent> stands, GameContent content)
    {
        var masters = content.Tables.data_BiwuNpc.Values.Select(row => row.GetData(DataBiwuNpc.DataHeader.npcid)).ToHashSet();
        // Holds the opponent of the previous row, so the floors have to stand in rising order. A
        // person who returns two floors later passes.
        var below = "";
        foreach (var floor in content.Tables.data_tower.Values)
        {
            var npc = floor.GetData(DataTower.DataHeader.NPC);
            if (masters.Contains(npc) || stands.Contains(npc))
                content.Report.Stop(floor, DataTower.DataHeader.NPC, "can also be met outside the tower. Give the floor a person of its own.");
            if (npc == below)
                content.Report.Stop(floor, DataTower.DataHeader.NPC, "is the opponent of the floor below, too.");
            below = npc;
        }

        var title = 0;
        foreach (var master in content.Tables.data_BiwuNpc.Values)
        {
            if (stands.Contains(master.GetData(DataBiwuNpc.DataHeader.npcid)))
                content.Report.Stop(master, DataBiwuNpc.DataHeader.npcid, "also stands on a map. Give the ladder a person of its own.");
            // Equal titles pass. The measure moves on even after a fault: with 5, 3, 4 only the 3
            // is reported.
            if (master.GetInt(DataBiwuNpc.DataHeader.shili) < title)
                content.Report.Stop(master, DataBiwuNpc.DataHeader.shili, "is a lower title than that of the weaker master before.");
            title = master.GetInt(DataBiwuNpc.DataHeader.shili);
        }
    }
}
