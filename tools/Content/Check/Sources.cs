/*
 * Works out which things a hero can come by, as a set of ids. Of and Lasting gather ids from
 * different tables, and Of takes in the whole result of Lasting and adds what may come only once.
 * Both end in Spread, which repeats crafting, unpacking and taking apart until nothing new
 * appears. Inside turns bags into things by way of their drop groups, and RoomRules uses it too.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>All things that a hero can get. Lists that only show what a place is known for, and prices, do not count.</summary>
internal static class Sources
{
    /// <summary>
    /// Drops of stands with this SORT count in Of but not in Lasting.
    /// </summary>
    private const int Gone = 201;

    /// <summary>Everything that people give, sell, drop or make, even if only once.</summary>
    public static HashSet<string> Of(GameContent content)
    {
        var tables = content.Tables;
        // Lasting is spread already, but has to be spread again with the rest: a recipe may need
        // one thing from a shop and another from a reward.
        return Spread(tables,
        [
            .. Lasting(content),
            .. tables.data_task.Values.SelectMany(quest => ListCell.Entries(quest.GetData(Quest.GETITEM), ':')).Select(entry => entry[0]),
            .. Inside(tables,
            [
                .. tables.data_task.Values.Select(quest => quest.GetData(Quest.REWARD)),
                .. tables.data_mapEvemt.Values.Select(stand => stand.GetData(Event.DROP)),
                .. tables.data_npc.Values.SelectMany(person => ListCell.Entries(person.GetData(DataNPC.DataHeader.LIKEREWARD))).Select(entry => entry[1]),
                .. tables.data_tower.Values.Select(floor => floor.GetData(DataTower.DataHeader.FREWARD)),
                .. tables.data_BiwuNpc.Values.Select(master => master.GetData(DataBiwuNpc.DataHeader.REWARD)),
                .. content.Server.Mail.Values.Select(mail => mail.GetData(DataMail.DataHeader.bag)),
                .. content.Server.GiftCode.Values.Select(code => code.GetData(DataGiftCode.DataHeader.bag)),
            ]),
            .. content.Server.ActivityStep.Values.SelectMany(step => ListCell.Entries(step.GetData(DataActivityStep.DataHeader.rewards), ':')).Select(entry => entry[0]),
        ]);
    }

    /// <summary>Things that the hero can get again and again, so that other things can be made of them.</summary>
    public static HashSet<string> Lasting(GameContent content)
    {
        var (tables, server) = (content.Tables, content.Server);
        // Shop cells and reward entries can hold more than the id, so they are cut at the colon
        // and only the first part is kept. The goods columns are taken whole.
        return Spread(tables,
        [
            .. tables.data_sell.Values.SelectMany(shop => shop.data).Select(cell => ListCell.Single(cell, ':')[0]),
            .. tables.data_TowerShop.Values.Select(row => ListCell.Single(row.GetData(DataTowerShop.DataHeader.item), ':')[0]),
            .. tables.data_SWShop.Values.Select(row => ListCell.Single(row.GetData(DataShengWangShop.DataHeader.item), ':')[0]),
            .. server.PremiumShop.Values.Select(row => row.GetData(DataPremiumShop.DataHeader.goods)),
            .. server.RankShop.Values.Select(row => row.GetData(DataRankShop.DataHeader.goods)),
            .. server.SignIn.Values.SelectMany(day => ListCell.Entries(day.GetData(DataSignIn.DataHeader.rewards), ':')).Select(entry => entry[0]),
            .. Inside(tables,
            [
                .. tables.data_mapEvemt.Values.Where(stand => stand.GetInt(Event.SORT) != Gone).Select(stand => stand.GetData(Event.DROP)),
                .. tables.data_tower.Values.Select(floor => floor.GetData(DataTower.DataHeader.REWARD)),
                .. tables.data_Fishing.Values.SelectMany(place => ListCell.Entries(place.GetData(DataFishing.DataHeader.getlist))).Select(entry => entry[0]),
            ]),
        ]);
    }

    /// <summary>Adds what can be made of things, what packs hold and what pieces fall into.</summary>
    private static HashSet<string> Spread(GameTables tables, HashSet<string> things)
    {
        // The recipes do not change during the rounds, so they are looked up once. A thing without
        // a recipe stays in the list with null and is not made.
        var made = tables.data_npcmake.Values.SelectMany(row => ListCell.Ids(row.GetData(DataNPCMake.DataHeader.make))).Distinct()
            .Select(thing => (Thing: thing, Recipe: Recipe.Of(int.TryParse(thing, out var id) ? id : 0, tables))).ToList();
        // Each round can open the way for the next: ore gives a bar, the bar a sword, and the
        // sword taken apart a gem. The set only grows and the tables are finite, so at last a
        // round adds nothing and the loop ends. An empty set skips it.
        for (var before = 0; before != things.Count;)
        {
            before = things.Count;
            things.UnionWith(made.Where(one => one.Recipe?.Item.All(material => things.Contains($"{material.Id}")) == true).Select(one => one.Thing));
            // The bags are read into a list first, and the next statement ends in ToList, because
            // a HashSet must not grow while it is being enumerated.
            things.UnionWith(Inside(tables, [.. things.SelectMany(thing => BagsOf(thing, tables))]));
            things.UnionWith(things.Select(thing => tables.data_equipment.GetValueOrDefault(thing)).OfType<DataEquipment>()
                .SelectMany(piece => Group(tables, piece.GetData(DataEquipment.DataHeader.remake_group))).ToList());
        }

        return things;
    }

    /// <summary>
    /// Yields the bag that a piece of equipment falls into and the one that a pack opens, for
    /// example bag 7 for the effect 51|7. Inside later drops ids that have no bag.
    /// </summary>
    private static IEnumerable<string> BagsOf(string thing, GameTables tables)
    {
        const string Pack = "51";
        if (tables.data_equipment.TryGetValue(thing, out var piece))
            yield return piece.GetData(DataEquipment.DataHeader.fenjie);
        if (tables.data_item.TryGetValue(thing, out var item) && ListCell.Single(item.GetData(DataItem.DataHeader.EFFECT)) is { Count: > 1 } effect && effect[0] == Pack)
            yield return effect[1];
    }

    /// <summary>Everything that these bags can hold.</summary>
    public static IEnumerable<string> Inside(GameTables tables, IReadOnlyCollection<string> bags) =>
        from id in bags.Distinct()
        let bag = tables.data_itembag.GetValueOrDefault(id)
        where bag is not null
        from @group in ListCell.Entries(bag.GetData(DataItemBag.DataHeader.DROPRND)).Select(entry => entry[0]).Append(bag.GetData(DataItemBag.DataHeader.DROPITEM))
        from thing in Group(tables, @group)
        select thing;

    /// <summary>
    /// A group that the table does not know gives nothing instead of an error.
    /// </summary>
    private static IEnumerable<string> Group(GameTables tables, string id) =>
        tables.data_dropGroup.TryGetValue(id, out var group) ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).Select(entry => entry[0]) : [];
}
