/*
 * Collects from the game and server tables which things can be had under which name, and answers
 * questions about that. The constructor does all the filling: it first notes the ways to hidden
 * places, which AddPlace needs, and then goes through stands, tasks, waters, shops and rewards.
 * Names lead to things in _byName; what can be had at a place again and again is also kept in
 * _byPlace. Afterwards the sets are only read: NamedIn finds known names in a text, and the other
 * questions look up a name, place or thing.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;
using Shop = Mofeng.Rules.Tables.DataSell.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Which person, map, place or page gives a thing, by the names that players read.</summary>
internal sealed class Givers
{
    /// <summary>The number of the money "contribution to a school" in the shop tables.</summary>
    private const int Merit = 3;

    /// <summary>
    /// Two columns are meant: Way and Stall are compared with SORT of a stand, the other three with
    /// MIAN of a place.
    /// </summary>
    private const int Way = 301, Stall = 600, School = 3, HiddenPlace = 4, Trial = 5;

    /// <summary>
    /// From a name to things. People, maps, places, groups of places and pages share these keys, so
    /// things of two givers with the same name fall into one set.
    /// </summary>
    private readonly Dictionary<string, HashSet<string>> _byName = [];
    /// <summary>
    /// From the SERIAL of a place to things, filled only by calls of AddPlace with lasts set.
    /// </summary>
    private readonly Dictionary<string, HashSet<string>> _byPlace = [];
    /// <summary>
    /// The other way round than the two above: from a thing to the names of people.
    /// </summary>
    private readonly Dictionary<string, HashSet<string>> _sellers = [];

    /// <summary>By the number of a hidden place, the place from which a way leads there.</summary>
    private readonly Dictionary<string, DataNode> _before = [];

    public Givers(GameContent content)
    {
        var (tables, server) = (content.Tables, content.Server);
        // This must be complete before the first AddPlace, or things of a hidden place would not
        // be credited to the place before it. If several ways lead to one hidden place, the last
        // one read counts.
        foreach (var way in tables.data_mapEvemt.Values.Where(static stand => stand.GetInt(Event.SORT) == Way))
            if (tables.NodeOf(way.GetData(Event.MAPID)) is { } before && EndOf(way, tables) is { } end && end.GetInt(DataNode.DataHeader.MIAN) == HiddenPlace)
                _before[end.GetData(DataNode.DataHeader.SERIAL)] = before;
        foreach (var stand in tables.data_mapEvemt.Values)
            AddStand(stand, tables);
        AddTasks(tables);
        foreach (var water in tables.data_Fishing.Values)
        {
            // Only the first part of an entry is used, as a reward bag that Inside opens.
            var fish = Sources.Inside(tables, [.. ListCell.Entries(water.GetData(DataFishing.DataHeader.getlist)).Select(static entry => entry[0])]).ToList();
            Add("江里", fish);
            AddPlace(water.GetData(DataFishing.DataHeader.map), tables, fish, lasts: true);
        }

        // The money of the first price decides for the whole shop.
        var stores = tables.data_sell.Values.Where(static shop => ListCell.Single(shop.GetData(Shop.PRICEL1), ':').Int(0) == Merit).Select(Goods).ToList();
        // Only what all these shops sell goes under the common name: from {a, b} and {b, c} just b
        // is left. Aggregate without a seed throws on an empty list, hence the test.
        if (stores.Count > 0)
            Add(Stores, stores.Aggregate(static (all, store) => [.. all.Intersect(store)]));
        Add("引魂塔",
        [
            .. Sources.Inside(tables, [.. tables.data_tower.Values.SelectMany(static floor => new[] { floor.GetData(DataTower.DataHeader.REWARD), floor.GetData(DataTower.DataHeader.FREWARD) })]),
            .. tables.data_TowerShop.Values.Select(static row => ListCell.Single(row.GetData(DataTowerShop.DataHeader.item), ':')[0]),
        ]);
        Add("名人榜", Sources.Inside(tables, [.. tables.data_BiwuNpc.Values.Select(static master => master.GetData(DataBiwuNpc.DataHeader.REWARD))]));
        foreach (var row in tables.data_SWShop.Values)
        {
            List<string> goods = [ListCell.Single(row.GetData(DataShengWangShop.DataHeader.item), ':')[0]];
            var map = row.GetData(DataShengWangShop.DataHeader.mapid);
            AddPlace(map, tables, goods, lasts: true);
            // The goods belong to the map, so each person with a stall on it is credited with them
            // too.
            foreach (var stall in tables.data_mapEvemt.Values.Where(stand => stand.GetInt(Event.SORT) == Stall && stand.GetData(Event.MAPID) == map))
                Add(tables.data_npc[stall.GetData(Event.NPCID)].GetData(DataNPC.DataHeader.NAME), goods);
        }
        // A school whose task is missing adds an empty bag id instead of breaking off the list.
        Add("出师", Sources.Inside(tables, [.. tables.date_school.Values.Select(school => tables.data_task.GetValueOrDefault(school.GetData(DataSchool.DataHeader.chushi))?.GetData(Quest.REWARD) ?? "")]));
        // This and the next three are pages, not places: they can be found by name, but IsFoundAt
        // does not know them.
        Add("竞技商铺", server.RankShop.Values.Select(static row => row.GetData(DataRankShop.DataHeader.goods)));
        Add("珍宝阁", server.PremiumShop.Values.Select(static row => row.GetData(DataPremiumShop.DataHeader.goods)));
        Add("签到", server.SignIn.Values.SelectMany(static day => ListCell.Entries(day.GetData(DataSignIn.DataHeader.rewards), ':')).Select(static entry => entry[0]));
        Add("活动", server.ActivityStep.Values.SelectMany(static step => ListCell.Entries(step.GetData(DataActivityStep.DataHeader.rewards), ':')).Select(static entry => entry[0]));
    }

    /// <summary>The name that players read for things that the shops of all schools sell.</summary>
    public const string Stores = "各派库房";

    /// <summary>The names that a text mentions. A name that stands there only as a part of a longer name is left out.</summary>
    public IReadOnlyList<string> NamedIn(string text)
    {
        var found = _byName.Keys.Where(name => text.Contains(name, StringComparison.Ordinal)).ToList();
        // Names are compared with each other: if "AB" and "ABC" are both found, only "ABC" stays.
        return [.. found.Where(name => !found.Exists(longer => longer != name && longer.Contains(name, StringComparison.Ordinal)))];
    }

    public bool Gives(string name, string thing) => _byName.GetValueOrDefault(name)?.Contains(thing) == true;

    /// <summary>Whether the hero can get this thing at this place again and again.</summary>
    public bool IsFoundAt(string place, string thing) => _byPlace.GetValueOrDefault(place)?.Contains(thing) == true;

    /// <summary>The people who sell this thing for coins or ingots.</summary>
    public IEnumerable<string> SellersOf(string thing) => _sellers.GetValueOrDefault(thing) ?? [];

    /// <summary>
    /// Credits a person with drops, things made, thanks and goods, and the map with all of these
    /// but the thanks. A stand whose person is unknown adds nothing.
    /// </summary>
    private void AddStand(DataMapEvent stand, GameTables tables)
    {
        if (!tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var person))
            return;
        var name = person.GetData(DataNPC.DataHeader.NAME);
        var drops = Sources.Inside(tables, [stand.GetData(Event.DROP)]).ToList();
        var made = ListCell.Ids(tables.data_npcmake.GetValueOrDefault(person.GetData(DataNPC.DataHeader.make))?.GetData(DataNPCMake.DataHeader.make) ?? "");
        // Here the bag is the second part of an entry, not the first.
        var thanks = Sources.Inside(tables, [.. ListCell.Entries(person.GetData(DataNPC.DataHeader.LIKEREWARD)).Select(static entry => entry[1])]);
        Add(name, [.. drops, .. made, .. thanks]);
        // Drops depend on whether the fight can be repeated; things made and goods are always
        // entered as lasting.
        AddPlace(stand.GetData(Event.MAPID), tables, drops, Lasts(stand));
        AddPlace(stand.GetData(Event.MAPID), tables, made, lasts: true);

        if (!tables.data_sell.TryGetValue(person.GetData(DataNPC.DataHeader.SELL), out var shop))
            return;
        var goods = Goods(shop);
        Add(name, goods);
        AddPlace(stand.GetData(Event.MAPID), tables, goods, lasts: true);
        // Shops for merit are left out of the sellers, though their goods are already entered
        // under the person and the place.
        if (ListCell.Single(shop.GetData(Shop.PRICEL1), ':').Int(0) != Merit)
            foreach (var thing in goods)
                Set(_sellers, thing).Add(name);
    }

    /// <summary>Whether the person can be fought again and again. One who leaves for good, or comes only during a task, is fought once.</summary>
    private static bool Lasts(DataMapEvent stand) => stand.GetData(Event.OUT1) is "" or "0"
        && (ListCell.Entries(stand.GetData(Event.COME2), ':') is { Length: 0 } or [{ Count: 1 }] || ListCell.Entries(stand.GetData(Event.COME2), ':').Any(static state => state[2] is "1" or "2"));

    /// <summary>
    /// Follows the way from its person to the Tp row, from there to the map and its place. A
    /// missing link gives null, and the constructor then skips the way.
    /// </summary>
    private static DataNode? EndOf(DataMapEvent way, GameTables tables) =>
        tables.data_npc.TryGetValue(way.GetData(Event.NPCID), out var thing) && tables.data_tp.TryGetValue(thing.GetData(DataNPC.DataHeader.Tp), out var end)
            ? tables.NodeOf(end.GetData(DataTP.DataHeader.MAP)) : null;

    private void AddTasks(GameTables tables)
    {
        var givers = OfferRules.Givers(tables);
        foreach (var (id, quest) in tables.data_task)
        {
            List<string> things =
            [
                .. Sources.Inside(tables, [quest.GetData(Quest.REWARD)]),
                .. ListCell.Entries(quest.GetData(Quest.GETITEM), ':').Select(static entry => entry[0]),
            ];
            // Whoever offers the task and whoever ends it are both credited. The same stand may
            // come twice, which changes nothing in a set.
            foreach (var stand in givers[id].Append(tables.data_mapEvemt.GetValueOrDefault(quest.GetData(Quest.ENDNPC))).OfType<DataMapEvent>())
            {
                Add(tables.data_npc.GetValueOrDefault(stand.GetData(Event.NPCID))?.GetData(DataNPC.DataHeader.NAME) ?? "", things);
                // Not lasting, so a reward makes the names of the place known as givers but never
                // answers IsFoundAt.
                AddPlace(stand.GetData(Event.MAPID), tables, things, lasts: false);
            }
        }
    }

    /// <summary>
    /// Enters things under the names of the map, its place and, for a school or trial, the group.
    /// Without a map row or a place nothing is entered.
    /// </summary>
    private void AddPlace(string map, GameTables tables, IReadOnlyCollection<string> things, bool lasts)
    {
        if (!tables.data_map.TryGetValue(map, out var row) || tables.NodeOf(map) is not { } place)
            return;
        Add(row.GetData(DataMap.DataHeader.NAME), things);
        Add(place.GetData(DataNode.DataHeader.NAME), things);
        Add(place.GetInt(DataNode.DataHeader.MIAN) switch { School => "八大门派", Trial => "试炼", _ => "" }, things);
        if (!lasts)
            return;
        Set(_byPlace, place.GetData(DataNode.DataHeader.SERIAL)).UnionWith(things);
        // Goes back one step only, and only by number: the name of the place before is not
        // credited.
        if (_before.TryGetValue(place.GetData(DataNode.DataHeader.SERIAL), out var before))
            Set(_byPlace, before.GetData(DataNode.DataHeader.SERIAL)).UnionWith(things);
    }

    private void Add(string name, IEnumerable<string> things)
    {
        // Drops the empty names that callers pass when a person or group is missing. A name of one
        // character is dropped too; NamedIn would find it inside other words.
        if (name.Length > 1)
            Set(_byName, name).UnionWith(things);
    }

    /// <summary>
    /// Returns the set that the dictionary itself holds, new if need be, so whatever the caller
    /// adds to it is stored.
    /// </summary>
    private static HashSet<string> Set(Dictionary<string, HashSet<string>> sets, string key)
    {
        if (!sets.TryGetValue(key, out var set))
            sets.Add(key, set = []);
        return set;
    }

    /// <summary>
    /// Keeps the things alone, without price or money; callers test the money themselves.
    /// </summary>
    private static List<string> Goods(DataSell shop) => [.. Ware.Of(shop).Select(static ware => ware.Thing)];
}
