/*
 * Fills the role's lists from the real game tables and checks what the loaders make of single rows
 * and of entries that were there before. The tables belong to one shared instance, and each Load
 * method of the game copies from it into the lists of the role. So a test changes a cell or puts
 * in an old entry first, then loads, and reads the result through the game's getters.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>The lists of all items, tasks, places and arts, as they are filled for a new role.</summary>
[Collection(GameCollection.Name)]
public sealed class CatalogueTests : IDisposable
{
    private const string Pill = "32001", Knife = "21000", Village = "2001";

    private readonly WaitingGame _game = new();

    /// <summary>
    /// The tables are read for each case, since tests write into rows of the shared instance.
    /// </summary>
    public CatalogueTests() => Tables.ReadFolder(GameContent.Tables);

    private static GameTables Tables => StResource.GetInstance();

    private StGame Game => _game.Game;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The number of entries asked for decides how many effects are looked at, from the front.
    /// "21|0" is one entry, so of 23 and 24 only 23 becomes an attribute. In the second case the
    /// one look falls on 50, and none is left for 24.
    /// </summary>
    [Theory]
    [InlineData("23|5;24|6", "21|0", new[] { 23, 24 }, new[] { 23 })]
    // The first effect teaches an art, so it is no attribute, but it counts as one of the two.
    [InlineData("50|10201;24|6", "21|0", new[] { 50, 24 }, new int[0])]
    [InlineData("23|5;24|6", "", new[] { 23, 24 }, new int[0])]
    [InlineData("", "21|0", new int[0], new int[0])]
    public void An_item_gives_as_many_attributes_as_it_asks_for(string effect, string asked, int[] effects, int[] attributes)
    {
        // Both cells must be changed before LoadItemData, which reads them.
        var row = Tables.data_item[Pill];
        (row.data[(int)DataItem.DataHeader.EFFECT], row.data[(int)DataItem.DataHeader.REQATTR]) = (effect, asked);
        Game.LoadItemData();
        var pill = Game.GetItem(Pill)!;
        Assert.Equal(BpItemType.Item, pill.Type);
        Assert.Equal(effects, Names(pill.Effect));
        Assert.Equal(attributes, Names(pill.Attribute));
    }

    [Theory]
    [InlineData("21|0", true)]
    [InlineData("", false)]
    public void A_piece_gives_all_or_nothing(string asked, bool gives)
    {
        // One entry asked for is enough for a piece to give both effects as attributes, where a
        // pill would give only the first.
        var row = Tables.data_equipment[Knife];
        (row.data[(int)DataEquipment.DataHeader.EFFECT], row.data[(int)DataEquipment.DataHeader.REQATTR]) = ("23|5;24|6", asked);
        Game.LoadItemData();
        var knife = Game.GetItem(Knife)!;
        Assert.Equal((BpItemType.Equipment, 2, gives ? 2 : 0), (knife.Type, knife.Effect.Count, knife.Attribute.Count));
    }

    [Fact]
    public void What_is_loaded_twice_is_there_once()
    {
        Load();
        // The records are taken between the two loads, so a doubled or changed entry after the
        // second one makes them differ.
        var once = RoleRecords.Of(Game);
        Load();
        Assert.Equal(once, RoleRecords.Of(Game));
    }

    [Fact]
    public void A_known_place_keeps_its_story_and_gets_the_maps_of_today()
    {
        // The old entry has a story and a map with the number 5. The story must survive the
        // loading, while the map gives way to the three from the table. 2002 has no entry yet and
        // is therefore new.
        Game.listnode[Village] = new BpNode { Id = 2001, Desc = ":10001", Maps = { new BpMap { Id = 5 } } };
        Game.LoadNodeData();
        var village = Game.GetNode(Village)!;
        Assert.Equal((":10001", false), (village.Desc, village.Isfirst));
        Assert.Equal([20011, 20012, 20013], village.Maps.Select(map => map.Id));
        Assert.True(Game.GetNode("2002")!.Isfirst);
    }

    [Fact]
    public void The_bag_is_sorted_by_its_cells()
    {
        // "a" and "c" share cell 4 and must keep the order in which they were put in, so the
        // sorting has to be stable.
        foreach (var (name, cell) in new[] { ("a", 4), ("b", 1), ("c", 4), ("d", 0) })
            Game.listBagData[name] = new BpBagData { GridIndex = cell };
        Game.DictonarySort();
        Assert.Equal(["d", "b", "a", "c"], Game.GetBagData().Keys);
    }

    /// <summary>
    /// Runs the loaders in the same order each time, so that two snapshots can be compared.
    /// </summary>
    private void Load()
    {
        Game.LoadTaskData();
        foreach (var bounty in Game.GetTask().Values)
            (bounty.Status, bounty.Ctime) = (BpTaskStatus.Non, ""); // lets the boards draw their bounties anew
        Game.LoadItemData();
        Game.LoadNodeData();
        Game.LoadSkillData();
        Game.LoadWorkSkill();
        Game.LoadSchoolData();
        Game.LoadUnlockdata();
        Game.loadShengwangDonate();
    }

    /// <summary>
    /// The names are turned into numbers, because the cases above give them as plain integers.
    /// </summary>
    private static IEnumerable<int> Names(IEnumerable<BpAttribute> attributes) => attributes.Select(attribute => (int)attribute.Name);
}
