/*
 * Enters the first map through MapGame and checks which people and plants stand on its cells and
 * which marks the small map gets. The tests change tables before Enter, and tasks also afterwards,
 * followed by a call that updates the map. MapGame's members are static, so the shared collection
 * keeps these tests from running beside others that use it. Whether first_map is set before Enter
 * decides if picked plants return.
 */
using Mofeng.Client.World.Map;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Client.StartUp;

namespace Mofeng.Tests.Client.World.Map;

/// <summary>Who stands on the first map, by the real tables.</summary>
[Collection(GameCollection.Name)]
public sealed class PeopleTests : IDisposable
{
    private const string Herbs = "26002";

    /// <summary>
    /// xUnit builds a new instance for each test and each theory row, so every one starts with its
    /// own MapGame and disposes of it.
    /// </summary>
    private readonly MapGame _game = new();

    [Fact]
    public void The_story_moves_people()
    {
        _game.Enter(13, 8);
        Assert.Contains("10100", MapGame.People);
        Assert.DoesNotContain("28001", MapGame.People);
        Assert.Equal("10100", MapGame.At(17, 10).CurrentNpc?.MapEventID);

        MapGame.SetTask(10005, BpTaskStatus.Done);
        MapGame.SetTask(10105, BpTaskStatus.Ing);
        // The changed tasks are applied to the map already entered, without a second Enter.
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.DoesNotContain("10100", MapGame.People);
        // The cell's own flag must be cleared as well, not only the entry in the list of people.
        Assert.False(MapGame.At(17, 10).npc);
        Assert.Contains("28001", MapGame.People);
    }

    [Fact]
    public void Herbs_grow_on_open_cells_of_their_area_each_on_its_own()
    {
        for (int visit = 0; visit < 20; visit++)
        {
            MapGame.Game.first_map = true;
            _game.Enter(26, 14);
            var cells = Cells(Herbs);
            // Cells counts cells, not copies: two herbs on one cell would give 3 here.
            Assert.Equal(4, cells.Count);
            // The area is 5 by 2 cells, and the hero's own cell (26, 14) must stay free, which
            // leaves at most 9.
            Assert.All(cells, cell => Assert.True(cell.x is >= 24 and <= 28 && cell.y is 14 or 15 && cell.grid.cross != default && cell != MapGame.At(26, 14)));
        }
    }

    [Fact]
    public void A_picked_herb_stays_away_until_the_hero_comes_anew()
    {
        _game.Enter(13, 8);
        var cell = Cells(Herbs)[0];
        MapGame.Walker.DestroyGrid(cell, MapGame.Tables.GetDataNPC("25003")!);
        // A refresh straight after the picking must not put the herb back.
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.Equal(3, Cells(Herbs).Count);

        _game.Enter(13, 8); // the same map again, as after a fight
        Assert.Equal(3, Cells(Herbs).Count);

        // The flag is the only difference from the entry before, and it brings the count from 3
        // back to 4.
        MapGame.Game.first_map = true;
        _game.Enter(13, 8);
        Assert.Equal(4, Cells(Herbs).Count);
    }

    [Fact]
    public void More_copies_than_free_cells_leave_the_rest_out()
    {
        MapGame.Change(Herbs, DataMapEvent.DataHeader.SHULIANG, "40");
        _game.Enter(13, 8);
        // Only 10 cells exist for 40 copies. At least 5 shows that the raised number took effect,
        // as the usual count is 4.
        Assert.InRange(Cells(Herbs).Count, 5, 10);
    }

    [Fact]
    public void Places_that_share_an_opponent_number_his_copies_through()
    {
        MapGame.Change("10127", DataMapEvent.DataHeader.COME2, "0");
        MapGame.Change("10127", DataMapEvent.DataHeader.NPCID, "25003");
        _game.Enter(13, 8);
        // Keys are the opponent's id with a running number: four herbs and the one at 10127 give 0
        // to 4. The length test drops a bare "25003".
        Assert.Equal(["250030", "250031", "250032", "250033", "250034"], MapGame.Game.listNPC.Keys.Where(id => id.StartsWith("25003") && id.Length > 5).Order());
        Assert.Equal((1, 4), (Cells("10127").Count, Cells(Herbs).Count));
    }

    [Theory]
    [InlineData("", "", true)]
    [InlineData("1:10001:1", "0", false)]
    [InlineData("1:10001:1", "1:10002:2", true)]
    [InlineData("1:10001:1", "1:10002:1", false)]
    public void Who_leaves_goes_when_all_reasons_hold(string first, string second, bool stays)
    {
        // In the last three rows the first reason is the same and the second decides: "0" does not
        // hold him back, an unmet one does. With both empty he stays.
        MapGame.Change("10103", DataMapEvent.DataHeader.OUT1, first);
        MapGame.Change("10103", DataMapEvent.DataHeader.OUT2, second);
        _game.Enter(13, 8);
        Assert.Equal(stays, MapGame.People.Contains("10103"));
    }

    [Fact]
    public void Marks_follow_the_hero_s_tasks()
    {
        _game.Enter(13, 8);
        var head = MapGame.At(17, 10);
        var walker = MapGame.Walker;
        Assert.Contains(new MINIMAPICON((28, 7), SubScriptType.ChuanSongZhen), walker.InitMiniMap());
        // The hero's mark comes last in the list.
        Assert.Equal(new MINIMAPICON((13, 8), SubScriptType.ZhuJue), walker.InitMiniMap()[^1]);

        MapGame.User.Task.Add(10001);
        foreach (var (status, mark) in new[] { (BpTaskStatus.Ing, SubScriptType.Nonwanc), (BpTaskStatus.Tendtarge, SubScriptType.Zhuxianwanc) })
        {
            MapGame.SetTask(10001, status);
            // Called after each change of status, before the marks are read again; the mark at the
            // head's cell must then follow the task.
            walker.IUpdateNPCListUI();
            Assert.Contains(new MINIMAPICON((head.x, head.y), mark), walker.InitMiniMap());
        }
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Null entries in elements never equal a place, so they drop out here. The list is a snapshot;
    /// call again after the map changes.
    /// </summary>
    private static List<Element> Cells(string place) =>
        [.. MapGame.Walker.elements.Cast<Element?>().Where(cell => cell?.CurrentNpc?.MapEventID == place).Select(cell => cell!)];
}
