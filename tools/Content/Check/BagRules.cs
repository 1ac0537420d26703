/*
 * Checks bags, the rows that list what is given or asked for, against the way they are used. Check
 * first looks at the chances in every bag, then gathers the bags that serve as prices through
 * Prices and tests each in CheckPrice against the rules of the page that asks for it. After that
 * come the bags used as rewards: who may let a hero join a school, what a result page can show,
 * what would be lost unseen. Last, it follows packs into their contents to find circles. Findings
 * go to the shared report and do not end the run.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Bag = Mofeng.Rules.Tables.DataItemBag.DataHeader;
using Gear = Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// Checks the rows of itembag.csv, which are rewards or prices. What a price may contain depends on the page that asks for it.
/// </summary>
internal static class BagRules
{
    /// <summary>
    /// How a page takes payment. ItemsOnly and IngotsOnly each have a test of their own in
    /// CheckPrice; Anything leaves the mix of money and things free.
    /// </summary>
    private enum Pay { Anything, ItemsOnly, IngotsOnly }

    /// <summary>
    /// Where is put into the messages, so it has to read well after "the price of". MostItems is
    /// the number of things the page has room for.
    /// </summary>
    private sealed record Price(string Bag, string Where, Pay Pay = Pay.Anything, int MostItems = 5);

    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        // A chance of 0.3 passes, while 1 and 30 are reported, since from 1 upwards only 100 is
        // accepted.
        foreach (var bag in tables.data_itembag.Values)
            foreach (var entry in ListCell.Entries(bag.GetData(Bag.DROPRND)))
                if (entry.Float(1) is >= 1 and not 100)
                    content.Report.Stop(bag, Bag.DROPRND, "has a chance that is no fraction: 0.3 is 30 %, and only 100 is certain.");

        // Ids without a row are left out first, so the lookup in the loop cannot fail. Many rows
        // share a bag; it is checked once for each way of paying, which keeps the same message
        // from coming again and again.
        foreach (var price in Prices(tables).Where(price => tables.data_itembag.ContainsKey(price.Bag)).DistinctBy(price => (price.Bag, price.Pay)))
            CheckPrice(tables.data_itembag[price.Bag], price, content);

        CheckSchools(content);
        CheckDrops(content);
        CheckPacks(content);
    }

    /// <summary>
    /// Each table that asks for a price adds its bags here, and a new kind of price has to be added
    /// too, or CheckPrice never sees it. A cell of the breakthrough table can name several bags,
    /// hence the inner list.
    /// </summary>
    private static IEnumerable<Price> Prices(GameTables tables) =>
    [
        .. tables.data_BagExpand.Values.Select(row => new Price(row.GetData(DataBagExpand.DataHeader.cost), "a step of the bag", Pay.IngotsOnly)),
        .. tables.data_equipment.Values.SelectMany(row => new Price[]
        {
            new(row.GetData(Gear.growcost), "strengthening"),
            new(row.GetData(Gear.remake_cost), "recasting"),
            new(row.GetData(Gear.xilian_cost1), "a reroll with stones", Pay.ItemsOnly),
            new(row.GetData(Gear.xilian_cost2), "a reroll with ingots", Pay.IngotsOnly),
        }),
        .. tables.data_skill.Values.Select(row => new Price(row.GetData(DataSkill.DataHeader.BUY_NEED), "a lesson")),
        .. tables.data_skillcost.Values.SelectMany(row => ListCell.Ids(row.GetData(DataSkillCost.DataHeader.Cost)))
            .Select(bag => new Price(bag, "a breakthrough", Pay.ItemsOnly, 3)),
        .. tables.data_jingmaitupo.Values.Select(row => new Price(row.GetData(DataJingmaiTupo.DataHeader.COST), "a meridian", Pay.ItemsOnly, 4)),
        .. tables.date_liangongunlock.Values.Select(row => new Price(row.GetData(DataLiangongUnlock.DataHeader.cost), "a practice place")),
        .. tables.data_mapEvemt.Values.Select(row => new Price(row.GetData(DataMapEvent.DataHeader.XIAOHAO), "a way or a find")),
    ];

    private static void CheckPrice(DataItemBag bag, Price price, GameContent content)
    {
        var report = content.Report;
        if (bag.GetData(Bag.DROPRND).Length > 0)
            report.Stop(bag, Bag.DROPRND, $"has to be empty: this bag is the price of {price.Where}.");
        if (bag.GetData(Bag.GONGXIAN).Contains('|'))
            report.Stop(bag, Bag.GONGXIAN, $"lets the hero join a school, but this bag is the price of {price.Where}.");

        // Only the certain contents count, as random drops have been refused above. A bag without
        // a known drop group gives an empty array, which ItemsOnly then reports.
        var items = content.Tables.ItemsOf(price.Bag);
        if (items.Select(item => item[0]).FirstOrDefault(content.Tables.data_equipment.ContainsKey) is { } piece)
            report.Stop(bag, Bag.DROPITEM, $"asks for the piece of equipment {piece}. Prices take things that stack ({price.Where}).");
        if (items.Length > price.MostItems)
            report.Stop(bag, Bag.DROPITEM, $"asks for {items.Length} things; the page of {price.Where} shows {price.MostItems}.");

        var coin = bag.GetInt(Bag.COIN) > 0;
        var gold = bag.GetInt(Bag.GOLD) > 0;
        if (price.Pay == Pay.ItemsOnly && (coin || gold || items.Length == 0))
            report.Stop(bag, Bag.DROPITEM, $"The price of {price.Where} is paid in things only, no money.");
        // Ingots are the GOLD cell: it has to be above 0, with no COIN and no things beside it.
        if (price.Pay == Pay.IngotsOnly && (coin || !gold || items.Length > 0))
            report.Stop(bag, Bag.GOLD, $"The price of {price.Where} is paid in ingots only.");
    }

    private static void CheckSchools(GameContent content)
    {
        // A '|' in GONGXIAN marks a bag that lets the hero join a school. The ids of all task
        // rewards are gathered into a set, and such a bag has to be among them.
        var rewards = content.Tables.data_task.Values.Select(row => row.GetData(DataQuest.DataHeader.REWARD)).ToHashSet();
        foreach (var (id, bag) in content.Tables.data_itembag)
            if (bag.GetData(Bag.GONGXIAN).Contains('|') && !rewards.Contains(id))
                content.Report.Stop(bag, Bag.GONGXIAN, "lets the hero join a school. Only the reward of a task can do that.");
    }

    private static void CheckDrops(GameContent content)
    {
        var tables = content.Tables;
        foreach (var row in tables.data_mapEvemt.Values.Where(row => row.GetInt(DataMapEvent.DataHeader.SORT) is <= 102 or 502))
            if (tables.data_itembag.TryGetValue(row.GetData(DataMapEvent.DataHeader.DROP), out var bag))
            {
                // Every random entry is counted as if it dropped, because the page has to hold the
                // largest result: 3 random entries and 2 certain things make 5 and are reported.
                var kinds = ListCell.Ids(bag.GetData(Bag.DROPRND)).Length + tables.ItemsOf(row.GetData(DataMapEvent.DataHeader.DROP)).Length;
                if (kinds > 4)
                    content.Report.Stop(row, DataMapEvent.DataHeader.DROP, $"can give {kinds} things; the result page shows 4.");
            }

        // Pairs each bag with the words for its use. These words are also compared further down,
        // so "a favour reward" has to stay the same in both places.
        var silent = tables.data_npc.Values.SelectMany(row => ListCell.Entries(row.GetData(DataNPC.DataHeader.LIKEREWARD))).Select(entry => (entry[1], "a favour reward"))
            .Concat(tables.data_Fishing.Values.SelectMany(row => ListCell.Entries(row.GetData(DataFishing.DataHeader.getlist))).Select(entry => (entry[0], "a catch")))
            .Concat(content.Server.Mail.Values.Select(row => (row.GetData(DataMail.DataHeader.bag), "a mail")))
            .Concat(content.Server.RivalGroup.Values.Select(row => (row.GetData(DataRivalGroup.DataHeader.mail), "a mail")));
        foreach (var (id, where) in silent.Distinct())
        {
            if (!tables.data_itembag.TryGetValue(id, out var bag))
                continue;
            if (bag.GetInt(Bag.yongqi) > 0)
                content.Report.Stop(bag, Bag.yongqi, $"would be lost: this bag is {where}, which gives no courage.");
            if (where == "a favour reward" && bag.GetData(Bag.DROPRND).Length > 0)
                content.Report.Stop(bag, Bag.DROPRND, "has to be empty: a favour reward shows exactly what it gives.");
        }
    }

    /// <summary>Finds packs that contain themselves: the player could open them again and again without end.</summary>
    private static void CheckPacks(GameContent content)
    {
        // The contents are worked out once for each item and kept as lists, since the search for
        // circles below may visit the same item many times.
        var inside = content.Tables.data_item.ToDictionary(item => item.Key, item => Contents(item.Value, content.Tables).ToList());
        // Things that are not in the item table have no contents, so a path ends there.
        foreach (var (id, item) in content.Tables.data_item)
            if (Circle.Returns(id, key => inside.GetValueOrDefault(key, [])))
                content.Report.Stop(item, DataItem.DataHeader.EFFECT, "opens a pack that leads back to this one.");
    }

    private static IEnumerable<string> Contents(DataItem item, GameTables tables)
    {
        var effect = ListCell.Single(item.GetData(DataItem.DataHeader.EFFECT));
        if (effect[0] != "51" || !tables.data_itembag.TryGetValue(effect[1], out var bag))
            return [];
        // Random entries and DROPITEM both name drop groups, and the groups name the items.
        // Chances are ignored: a pack that holds itself only now and then is still a circle.
        return ListCell.Entries(bag.GetData(Bag.DROPRND)).Select(entry => entry[0]).Append(bag.GetData(Bag.DROPITEM))
            .Select(group => tables.data_dropGroup.GetValueOrDefault(group)).OfType<DataDropGroup>()
            .SelectMany(group => ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM))).Select(entry => entry[0]);
    }
}
