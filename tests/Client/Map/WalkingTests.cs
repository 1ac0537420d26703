/*
 * Sends the hero over small maps by taps, keys and commands, and checks the cell he ends on, whom
 * he meets and how the walk looks. A test builds its own MapGame, on the usual map or on one drawn
 * with strings, calls Enter with a starting cell, gives input and lets time pass with Play or
 * single ticks of the stage. In a drawing the last string is row 5 and its first character column
 * 9; '.' is open and '#' closed. Meetings are read from game.Asked, which records them as text.
 */
using System.Numerics;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Map;

/// <summary>
/// The hero, the walker and the stage are reached through static members of MapGame, so these tests
/// must not run beside others of the collection. Each test disposes its game through using.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class WalkingTests
{
    [Fact]
    public void Every_cell_takes_six_steps_however_far_from_the_origin()
    {
        using var game = new MapGame(new DrawnMap(new string('.', 60), new string('.', 60)));
        game.Enter(9, 5);
        game.Tap(68, 6);
        // From column 9 to column 68 there are 59 columns at six steps each, 354 steps; the loop
        // itself counts 356.
        var steps = 0;
        for (; MapGame.Hero != (68, 6); steps++)
            game.Play(Clock.FixedStep);
        // Two steps fewer: the first one finds the way, and the hero counts as there when he reaches the edge of the last cell.
        Assert.Equal(6 * 59, steps - 2);
    }

    [Fact]
    public void The_way_to_somebody_ends_beside_him_and_the_two_meet_once()
    {
        using var game = new MapGame();
        game.Enter(13, 8);
        game.Tap(17, 10);
        // Three seconds are more than the way needs, so a second meeting would show up in the list
        // below.
        game.Play(3);
        Assert.Equal(1, Math.Abs(MapGame.Hero.Item1 - 17) + Math.Abs(MapGame.Hero.Item2 - 10));
        Assert.Equal(["meet 10100"], game.Asked);
        // The cell stored for the user must have followed the hero to where he stopped.
        Assert.Equal(MapGame.Hero, (MapGame.User.CurrentContentX, MapGame.User.CurrentContentY));
    }

    [Theory]
    [InlineData(16, 7, 16, 10)]
    [InlineData(18, 12, 18, 10)]
    [InlineData(17, 7, 17, 9)] // a way to the other side would be as short, so the hero goes to this one
    public void Of_equally_short_ways_to_somebody_the_one_to_his_side_is_taken(int x, int y, int endX, int endY)
    {
        using var game = new MapGame();
        game.Enter(x, y);
        game.Tap(17, 10);
        game.Play(3);
        Assert.Equal((endX, endY), MapGame.Hero);
        Assert.Equal(["meet 10100"], game.Asked);

        // The hero turns to the person whom he has walked to. Figures further down on the map are drawn over those above.
        var people = MapGame.Game.Scenes.City.Find("People");
        // At x = 18 he stands to the right of the person at x = 17 and looks left, which is the
        // mirrored picture; at 16 and 17 it is not mirrored.
        Assert.Equal(endX > 17, people.Find<Image>("Player/Body").Mirrored);
        var heights = people.Children.Select(static figure => figure.Position.Y).ToList();
        Assert.Equal(heights.OrderDescending(), heights);
    }

    /// <summary>A house stands to the right of this person.</summary>
    [Theory]
    [InlineData(16, 8, 12, 9)]
    [InlineData(13, 6, 13, 8)]
    [InlineData(13, 11, 12, 9)] // above her the hero's feet would cover her head
    public void Where_the_nearer_side_of_somebody_is_closed_the_hero_walks_round_to_the_other(int x, int y, int endX, int endY)
    {
        using var game = new MapGame();
        game.Enter(x, y);
        // She stands at (13, 9). From (16, 8) the cell (14, 9) would be nearest, but the house
        // closes it, so he ends at (12, 9).
        game.Tap(13, 9);
        game.Play(3);
        Assert.Equal((endX, endY), MapGame.Hero);
        Assert.Equal(["meet 10103"], game.Asked);
    }

    [Fact]
    public void A_tap_is_answered_in_its_own_frame()
    {
        using var game = new MapGame(new DrawnMap("........."));
        game.Enter(9, 5);
        // The pointer is used directly here, to decide exactly which frame sees the press and
        // which the release.
        var stage = MapGame.Game.Stage;
        var place = stage.Camera.ToCanvas(MyAStar.Centre(12, 5));
        stage.Pointer.Press(place);
        stage.Tick(1 / 60.0);
        stage.Pointer.Release(place);
        stage.Tick(1 / 60.0);
        // The goal must be marked by the same tick that sees the release, without a further frame.
        Assert.True(MapGame.Game.Scenes.City.Find("Goal").Active);
        stage.Tick(1 / 30.0);
        Assert.Equal((10, 5), MapGame.Hero);
    }

    /// <summary>The mouse follows the hero while it clicks.</summary>
    [Theory]
    [InlineData(45, 0)]
    [InlineData(-30, 30)]
    [InlineData(0, -45)]
    public void A_click_counts_though_the_mouse_slides_and_the_view_moves(float right, float up)
    {
        using var game = new MapGame(new DrawnMap([.. Enumerable.Repeat(new string('.', 60), 20)]));
        game.Enter(9, 15);
        var stage = MapGame.Game.Stage;
        game.Tap(68, 15);
        game.Play(2);
        // Eight clicks aim four columns ahead of the walking hero, in turn at rows 12 and 18. The
        // point inside the cell moves from -0.4 to 0.3, so that no lucky spot decides.
        for (var click = 0; click < 8; click++)
        {
            var (x, y) = (MapGame.Hero.Item1 + 4, 12 + (click % 2 * 6));
            var place = stage.Camera.ToCanvas(MyAStar.Centre(x, y) + new Vector2(0.1f * click - 0.4f, 0.3f));
            // Kept to prove below that the view has really moved during the click; if it stood
            // still, the case would test nothing.
            var before = stage.Camera.Position;
            stage.Pointer.Press(place);
            stage.Tick(1 / 60.0);
            // The slide is spread over six frames, a sixth of the way in each, as a hand would do
            // it.
            for (var step = 1; step <= 6; step++)
            {
                stage.Pointer.Move(place + (new Vector2(right, up) * step / 6));
                stage.Tick(1 / 60.0);
            }

            stage.Pointer.Release(place + new Vector2(right, up));
            stage.Tick(1 / 60.0);
            Assert.NotEqual(before, stage.Camera.Position);
            // What counts is the cell under the pointer at the press, not the one under it at the
            // release, when both mouse and view have moved.
            Assert.Equal(MyAStar.Centre(x, y), MapGame.Game.Scenes.City.Find("Goal").Position);
            game.Play(0.3);
        }
    }

    [Fact]
    public void Somebody_who_has_come_to_stand_where_the_hero_stands_can_be_met()
    {
        using var game = new MapGame();
        // Cell (17, 10) belongs to person 10100. The hero starts on it, and a tap on his own cell
        // has to bring the meeting without a walk.
        game.Enter(17, 10);
        game.Tap(17, 10);
        game.Play(0.2);
        Assert.Equal(["meet 10100"], game.Asked);
        // After the meeting he must also be able to leave the shared cell.
        game.Tap(16, 10);
        game.Play(0.5);
        Assert.Equal((16, 10), MapGame.Hero);
    }

    [Fact]
    public void A_new_goal_takes_over_at_the_next_cell()
    {
        using var game = new MapGame(new DrawnMap(".........", "........."));
        game.Enter(9, 5);
        game.Tap(17, 5);
        game.Play(0.3);
        // The column he has reached depends on the time played, so it is read here and not written
        // down as a number.
        var (x, _) = MapGame.Hero;
        game.Tap(9, 6);
        game.Play(Clock.FixedStep);
        // One step after the new tap he is still in the same cell: he neither jumps back nor drops
        // the step he has begun.
        Assert.Equal((x, 5), MapGame.Hero);
        game.Play(2);
        Assert.Equal((9, 6), MapGame.Hero);
    }

    [Fact]
    public void A_place_that_cannot_be_reached_is_told()
    {
        using var game = new MapGame(new DrawnMap("..#."));
        game.Enter(9, 5);
        game.Tap(12, 5);
        game.Play(1);
        Assert.True(game.ShowsTip("不能到达这里"));
        // He does not walk part of the way either; the wall at column 11 leaves him where he was.
        Assert.Equal((9, 5), MapGame.Hero);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void What_lies_over_the_map_keeps_taps_from_it(bool accepts, bool pressedPage)
    {
        // Either reason is enough alone: in the first case the map does not accept walking, in the
        // second a page has been pressed although it does.
        using var game = new MapGame(new DrawnMap("...")) { AcceptsWalking = accepts, PressedPage = pressedPage };
        game.Enter(9, 5);
        game.Tap(11, 5);
        game.Play(1);
        Assert.Equal((9, 5), MapGame.Hero);
    }

    [Theory]
    [InlineData(Key.A, 9, 6)]
    [InlineData(Key.D, 12, 6)]
    [InlineData(Key.W, 10, 7)]
    [InlineData(Key.S, 10, 6)]
    [InlineData(Key.Left, 9, 6)]
    [InlineData(Key.Right, 12, 6)]
    [InlineData(Key.Up, 10, 7)]
    [InlineData(Key.Down, 10, 6)]
    public void Keys_walk_as_far_as_the_ground_is_open(Key key, int x, int y)
    {
        // Walls stand at column 13 and in row 5. From (10, 6) D therefore ends at 12, A at 9, W in
        // row 7, and S cannot leave the cell.
        using var game = new MapGame(new DrawnMap("....#", "....#", "#####"));
        game.Enter(10, 6);
        MapGame.Walker.b_Joystick = key is Key.Up or Key.Down; // keys work with and without the pad on the screen
        game.Tap(10, 6); // the hero stands on this cell already, and must not wait for a way there
        MapGame.Game.Stage.Keyboard.Press(key);
        game.Play(1);
        Assert.Equal((x, y), MapGame.Hero);
        // Besides the counted cell, the drawn figure must rest exactly on its centre and not
        // between two cells.
        var seen = MapGame.Game.Scenes.City.Find("People/Player").Position;
        Assert.Equal(MyAStar.Centre(x, y), seen);
    }

    /// <summary>The keys are pressed in this order and held.</summary>
    [Theory]
    [InlineData("D W", 9, 10, 6)]
    [InlineData("A W", 13, 10, 6)]
    [InlineData("A D W", 9, 10, 6)]
    [InlineData("W D", 9, 13, 5)]
    [InlineData("D A", 12, 9, 5)] // before the wall he stands, and does not run to and fro
    public void Of_several_keys_the_last_one_counts_that_leads_somewhere(string keys, int from, int x, int y)
    {
        // The only opening in the upper row is at column 10. With "D W" from 9, W is blocked at
        // first, so D carries him to 10, where W takes over. With "W D" D counts last and he
        // passes the opening, ending at 13.
        using var game = new MapGame(new DrawnMap("#.###", "....."));
        game.Enter(from, 5);
        foreach (var key in keys.Split(' '))
            MapGame.Game.Stage.Keyboard.Press(Enum.Parse<Key>(key));
        game.Play(1);
        Assert.Equal((x, y), MapGame.Hero);
    }

    [Fact]
    public void Who_runs_into_somebody_can_turn_without_letting_go()
    {
        using var game = new MapGame();
        game.Enter(16, 10);
        MapGame.Game.Stage.Keyboard.Press(Key.D);
        // D stays pressed against the person at (17, 10), who blocks the way.
        game.Play(0.2);
        Assert.Equal((16, 10), MapGame.Hero);
        MapGame.Game.Stage.Keyboard.Press(Key.S);
        // A single step must be enough for the turn; a hero still busy with the blocked direction
        // would be late.
        game.Play(Clock.FixedStep);
        Assert.Equal((16, 9), MapGame.Hero);
    }

    [Fact]
    public void He_rises_with_each_step_and_has_both_feet_on_the_ground_where_he_stands()
    {
        using var game = new MapGame(new DrawnMap(new string('.', 20)));
        game.Enter(9, 5);
        var body = MapGame.Game.Scenes.City.Find("People/Player/Body");
        game.Tap(13, 5); // the length of a step does not fit evenly into four cells
        // In the middle of the walk the body is lifted off its place; once he stands, the shift
        // must be exactly 0.
        game.Play(0.2);
        Assert.NotEqual(0, body.Shift.Y);
        game.Play(2);
        Assert.Equal(((13, 5), 0), (MapGame.Hero, body.Shift.Y));
    }

    [Fact]
    public void Steps_of_uneven_frames_look_even()
    {
        using var game = new MapGame(new DrawnMap(new string('.', 40)));
        game.Enter(9, 5);
        game.Tap(48, 5);
        var stage = MapGame.Game.Stage;
        var hero = MapGame.Game.Scenes.City.Find("People/Player");
        // These frames only get him going, so that the start of the walk is not measured.
        for (var i = 0; i < 10; i++)
            stage.Tick(1 / 30.0);
        for (var i = 0; i < 30; i++)
        {
            var before = hero.Position.X;
            stage.Tick(1 / 30.0);
            // He moves 10 units a second, a third of a unit in a frame of 1/30 s. A frame need not
            // hold a whole number of fixed steps, so the drawn place has to be evened out between
            // them.
            Assert.Equal(10 / 30f, hero.Position.X - before, 0.01f);
        }
    }

    [Fact]
    public void The_camera_rests_while_the_hero_is_near_the_middle_and_never_loses_him()
    {
        using var game = new MapGame(new DrawnMap([.. Enumerable.Repeat(new string('.', 40), 40)]));
        game.Enter(28, 16);
        var camera = MapGame.Game.Stage.Camera;
        var first = camera.Position;
        game.Play(1);
        Assert.Equal(first, camera.Position);

        game.Tap(29, 16); // at first the view shows as much of the place as it can; once the hero walks, it follows him
        game.Play(5);
        var start = camera.Position;
        Assert.True(start.Y < first.Y);
        // One more column keeps him near the middle, so the camera must not move at all.
        game.Tap(30, 16);
        game.Play(1);
        Assert.Equal(start, camera.Position);

        game.Tap(30, 36);
        // Twenty rows at six steps each take 120 steps, so 150 cover the whole walk and a little
        // of the standing after it.
        for (var i = 0; i < 150; i++)
        {
            game.Play(Clock.FixedStep);
            Assert.InRange(MapGame.Game.Scenes.City.Find("People/Player").Position.Y - camera.Position.Y, -3.5f, 3.5f);
        }

        var rest = camera.Position;
        game.Play(0.5);
        Assert.Equal(rest, camera.Position);
        // Without this, a camera that never followed him could pass the check for rest.
        Assert.NotEqual(start.Y, rest.Y);
    }

    [Fact]
    public void A_map_on_which_nothing_happens_costs_no_memory()
    {
        using var game = new MapGame();
        MapGame.User.CurrentTask = 10001;
        MapGame.SetTask(10001, BpTaskStatus.Ing);
        game.Enter(13, 8);
        var stage = MapGame.Game.Stage;
        // The time played and the two calls of Compose let whatever is created on first use come
        // into being before memory is counted.
        game.Play(2);
        stage.Compose();
        stage.Compose();
        // A hundred rounds of ticking and composing must allocate nothing, so code that runs in
        // each frame may not create objects while the map is idle.
        Assert.Equal(0, Allocated.By(() =>
        {
            for (var i = 0; i < 100; i++)
            {
                stage.Tick(Clock.FixedStep);
                stage.Compose();
            }
        }));
    }

    [Fact]
    public void The_robot_walks_from_the_arrival_to_the_ferry()
    {
        using var game = new MapGame();
        MapGame.SetTask(10005, BpTaskStatus.Done);
        // The map is opened through Walker.Init here and not through Enter, so the test names no
        // starting cell.
        MapGame.Walker.Init(MapGame.Place);
        game.Play(1.2);
        game.Do("walk 16 10");
        game.Do("walk 14 11");
        game.Do("walk 9 12");
        game.Play(0.5);
        // Three walks lead to exactly one meeting, so nobody may be met on the way.
        Assert.Equal(["meet 28001"], game.Asked);
    }
}
