/*
 * Checks what arriving on a map and walking past people lead to: requests to the rest of the game,
 * the hero's cell, the cover and the direction mark. A test writes its conditions into the user or
 * the tables, enters through _game.Enter or MapGame.Walker.Init, and lets time run with Play where
 * the effect comes later. Requests are read from _game.Asked, while the hero, the user, the tables
 * and the walker are static members of MapGame. xUnit runs the tests of one collection one after
 * another, so they do not change this static state at the same time.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.Map;

/// <summary>What happens when the hero arrives on a map, and when he walks past people.</summary>
[Collection(GameCollection.Name)]
public sealed class ArrivalTests : IDisposable
{
    private const string Child = "10103"; // she stands at cell 13 9

    private readonly MapGame _game = new();

    /// <summary>
    /// With an empty limit the hero stops even for action "0", which asks for nothing. The limit
    /// "1:10001:3" alone lets him walk on to 11 8, but with ";3:0" added he stops again, so the
    /// first part alone does not decide.
    /// </summary>
    [Theory]
    [InlineData("3:10001", "", "take 10001")]
    [InlineData("2:10001", "", "finish 10001")]
    [InlineData("1", "", "hear,fight 10103")]
    [InlineData("0", "", "")]
    [InlineData("3:10001", "1:10001:3", "")]
    [InlineData("3:10001", "1:10001:3;3:0", "take 10001")]
    public void Somebody_on_the_way_stops_the_hero(string action, string limit, string asked)
    {
        MapGame.Change(Child, DataMapEvent.DataHeader.STOPGO, action);
        MapGame.Change(Child, DataMapEvent.DataHeader.STOPLIMIT_1, limit);
        MapGame.Tables.GetDataNPC(Child)!.data[(int)DataNPC.DataHeader.STOP] = "1";
        _game.Enter(16, 8);
        _game.Tap(11, 8);
        _game.Play(3);
        Assert.Equal(asked, string.Join(',', _game.Asked));
        // His way runs along row 8 from x = 16 to x = 11, and 13 8 is the cell right below hers.
        Assert.Equal(limit == "1:10001:3" ? (11, 8) : (13, 8), MapGame.Hero);
        Assert.Equal(limit != "1:10001:3", _game.currentElement == MapGame.At(13, 9));
    }

    /// <summary>
    /// The two stand at 13 9 and 13 7, so the hero has both beside him when he reaches 13 8.
    /// </summary>
    [Fact]
    public void Of_two_who_challenge_the_hero_at_once_one_fights()
    {
        const string Head = "10100";
        foreach (var (who, y) in new[] { (Child, "9"), (Head, "7") })
        {
            // The talk is emptied, so no "hear" is expected before the fight.
            foreach (var (column, cell) in new[]
            {
                (DataMapEvent.DataHeader.START_X, "13"), (DataMapEvent.DataHeader.START_Y, y),
                (DataMapEvent.DataHeader.STOPGO, "1"), (DataMapEvent.DataHeader.TALK, ""),
            })
                MapGame.Change(who, column, cell);
            MapGame.Tables.GetDataNPC(who)!.data[(int)DataNPC.DataHeader.STOP] = "1";
        }

        _game.Enter(15, 8);
        _game.Tap(11, 8);
        _game.Play(2);
        Assert.Equal(["fight " + Child], _game.Asked);
    }

    [Fact]
    public void The_newcomer_is_spoken_to()
    {
        MapGame.User.Guide = 1;
        MapGame.User.Task.Add(10001);
        MapGame.Walker.Init(MapGame.Place);
        // The talk must not begin within Init itself, only once time has run.
        Assert.Empty(_game.Asked);
        _game.Play(1.2);
        Assert.Equal(["talk to " + Child], _game.Asked);
        Assert.Empty(MapGame.User.Task);
    }

    [Fact]
    public void After_a_duel_the_talk_goes_on()
    {
        _game.Enter(13, 8);
        Assert.Empty(_game.Asked);
        // This is set once only: the arrival that is refused below must keep it, or the third one
        // would have nobody to return to.
        MapGame.User.Duijuduishou = 10103;
        _game.AcceptsWalking = false; // the main scene has to open a page first
        _game.Enter(13, 8);
        Assert.Empty(_game.Asked);
        _game.AcceptsWalking = true;
        _game.Enter(13, 8);
        Assert.Equal(["return to " + Child], _game.Asked);
    }

    /// <summary>
    /// Neither call names a cell, so the walker takes it from the row of the place: the FIRST
    /// columns the first time, the PLAYER columns after that.
    /// </summary>
    [Fact]
    public void The_first_visit_begins_elsewhere_than_the_next()
    {
        var row = MapGame.Tables.GetDataNode("2001")!;
        MapGame.Walker.Init(MapGame.Place);
        Assert.Equal((row.GetInt(DataNode.DataHeader.FIRST_X), row.GetInt(DataNode.DataHeader.FIRST_Y)), MapGame.Hero);
        MapGame.Walker.Init(MapGame.Place);
        Assert.Equal((row.GetInt(DataNode.DataHeader.PLAYER_X), row.GetInt(DataNode.DataHeader.PLAYER_Y)), MapGame.Hero);
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(12, 17)]
    public void A_saved_place_that_is_gone_gives_way_to_the_nearest(int x, int y)
    {
        _game.Enter(x, y);
        // A cell whose cross has its default value is no place to stand.
        Assert.NotEqual(default, MapGame.At(MapGame.Hero.Item1, MapGame.Hero.Item2).grid.cross);
        // The saved cell must follow the hero to the new one.
        Assert.Equal(MapGame.Hero, (MapGame.User.CurrentContentX, MapGame.User.CurrentContentY));
    }

    /// <summary>
    /// The steps build on each other, as each takes away what the one before fell back on: first
    /// the map, then all maps of the town, then those of the village's place, after which only the
    /// world map is left.
    /// </summary>
    [Fact]
    public void A_map_that_is_gone_gives_way_to_the_first_of_its_place_or_to_the_village()
    {
        var town = MapGame.Game.listnode["2003"];
        MapGame.User.CurrentMapName = "20099";
        MapGame.Walker.Init(town, 13, 8, isReturn: true);
        Assert.Equal(("20031", 2003), (MapGame.User.CurrentMapName, MapGame.User.Guanka));

        town.Maps.Clear();
        MapGame.Walker.Init(town);
        Assert.Equal((MapGame.Village, 2001), (MapGame.User.CurrentMapName, MapGame.User.Guanka));
        Assert.Empty(_game.Asked);

        MapGame.Place.Maps.Clear();
        MapGame.Walker.Init(MapGame.Place);
        Assert.Equal(["world map"], _game.Asked);
        // A cover left here would take the taps.
        Assert.False(MapGame.Game.Element.Find("Mask").Active);
    }

    [Fact]
    public void The_cover_takes_taps_until_the_map_shows_through_or_is_gone()
    {
        var (cover, sheet) = (MapGame.Game.Element.Find("Mask"), MapGame.Game.Element.Find("Sheet"));
        MapGame.Walker.Init(MapGame.Place);
        Assert.True(cover.Active);
        _game.Play(0.7);
        // The cover goes before the sheet, so taps get through while the sheet is still there.
        Assert.Equal((false, true), (cover.Active, sheet.Active));
        _game.Play(0.4);
        Assert.False(sheet.Active);

        MapGame.Walker.Init(MapGame.Place);
        MapGame.Game.Scenes.City.Active = false; // the map is hidden for a fight before the cover has gone
        // No time runs between hiding the map and this check, so the cover has to go at once.
        Assert.False(cover.Active);
    }

    [Fact]
    public void The_way_out_of_hidden_places_leads_to_where_they_were_entered()
    {
        var (temple, fort) = (MapGame.Game.listnode["2061"], MapGame.Game.listnode["2062"]);
        MapGame.Walker.Init(MapGame.Place);
        // Entering the temple twice, or the fort from the temple, keeps 2001 as the way back
        // instead of a hidden place. An ordinary place sets it to 0.
        foreach (var (place, back) in new[] { (temple, 2001), (temple, 2001), (fort, 2001), (MapGame.Place, 0) })
        {
            MapGame.Walker.Init(place, place.Maps[0], (15, 8));
            Assert.Equal((place.Id, back), (MapGame.User.Guanka, MapGame.User.LastGuanqia));
        }
    }

    [Fact]
    public void The_mark_leads_to_the_task_s_goal()
    {
        _game.Enter(13, 8);
        var mark = MapGame.Game.Scenes.City.Find("People/Player/Direction");
        var walker = MapGame.Walker;
        var wooden = MapGame.Tables.GetDataMapEvemt("10125")!;
        Assert.True(walker.UpdateDirection(wooden));
        // Atan2 takes the height first: 4 up and 13 to the right give about 17.1 degrees.
        Assert.Equal(Math.Atan2(4, 13) * 180 / Math.PI, mark.Rotation, 0.001);

        walker.UpdateDirection((13, 9));
        Assert.False(mark.Active); // the hero stands beside the goal already

        var task = MapGame.Game.GetTask("10014")!; // this task ends in another place, so the mark points to the ferry landing
        task.Status = BpTaskStatus.Tendtarge;
        walker.UpdateDirection(task);
        Assert.True(mark.Active);
        Assert.Equal(Math.Atan2(-1, 15) * 180 / Math.PI, mark.Rotation, 0.001);

        // The goal of this task is to finish another one. The mark leads to the person who offers that, and then to where it goes on.
        var choice = new BpTask { Id = 10124, Status = BpTaskStatus.Ing, Targrt = { new BpTarget { Id = 101241 } } };
        // The goal is given the same person as above, 10125, so the same angle is expected.
        var goal = MapGame.Tables.GetDataTARGET("101241")!.data;
        (goal[(int)DataTARGET.DataHeader.TARGETGROUP], goal[(int)DataTARGET.DataHeader.TARGETMAP], goal[(int)DataTARGET.DataHeader.TARGETNPC]) = ("2001", MapGame.Village, "10125");
        walker.UpdateDirection(choice);
        Assert.Equal(Math.Atan2(4, 13) * 180 / Math.PI, mark.Rotation, 0.001);
        // The task passed in stays the same; only the state of 10121 turns the mark to about -3.8
        // degrees.
        MapGame.SetTask(10121, BpTaskStatus.Tendtarge);
        walker.UpdateDirection(choice);
        Assert.Equal(Math.Atan2(-1, 15) * 180 / Math.PI, mark.Rotation, 0.001);

        walker.UpdateDirection(new BpTask { Id = 10124, Status = BpTaskStatus.Ing }); // a task without a goal on any map
        Assert.False(mark.Active);
        // The mark is shown again first, or the check after the null would prove nothing.
        walker.UpdateDirection(choice);
        Assert.True(mark.Active);
        walker.UpdateDirection((BpTask?)null);
        Assert.False(mark.Active);
    }

    /// <summary>
    /// xUnit makes a new instance for each case, so this ends the game of one case only.
    /// </summary>
    public void Dispose() => _game.Dispose();
}
