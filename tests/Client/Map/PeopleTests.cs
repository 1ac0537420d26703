/*
 * Checks who stands on which cell of a map as the tables, the tasks and the visits change. Most
 * tests alter rows of the tables first, enter the map, and then read the walker's cells; a change
 * of a task shows after UpdateNPCShow with refresh. Setting first_map before entering makes the
 * next entry a new visit, on which people and herbs are placed afresh. Where cells are drawn by
 * chance, a test repeats the visit many times. Each test has its own MapGame, which Dispose ends.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Cell = Mofeng.Client.Map.Element;

namespace Mofeng.Tests.Client.Map;

/// <summary>Who stands on the first map, and when. Played with the real tables.</summary>
[Collection(GameCollection.Name)]
public sealed class PeopleTests : IDisposable
{
    /// <summary>
    /// Both are keys of rows in the table of map events. The child's number is also his NPC id, so
    /// it serves for lookups in both tables.
    /// </summary>
    private const string Herbs = "26002", Child = "10103";

    private readonly MapGame _game = new();

    [Fact]
    public void The_story_moves_people()
    {
        _game.Enter(13, 8);
        Assert.Contains("10100", MapGame.People);
        Assert.DoesNotContain("28001", MapGame.People);
        Assert.Equal("10100", MapGame.At(17, 10).CurrentNpc?.MapEventID);

        // The two tasks together move the story on; nobody is moved until the update that follows.
        MapGame.SetTask(10005, BpTaskStatus.Done);
        MapGame.SetTask(10105, BpTaskStatus.Ing);
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.DoesNotContain("10100", MapGame.People);
        Assert.Equal("10107", MapGame.At(17, 10).CurrentNpc?.MapEventID); // the same man in another row of the table, with his sword drawn
        Assert.Contains("28001", MapGame.People);
    }

    [Fact]
    public void A_head_and_what_lies_on_an_anvil_are_pressed_there()
    {
        var town = MapGame.Game.listnode["2003"];
        MapGame.Walker.Init(town, town.Maps.First(static map => map.Id == 20031), (18, 12));
        _game.Play(0.1);
        Assert.Contains("29200", MapGame.People);
        Assert.All(MapGame.People, who =>
        {
            var person = MapGame.Walker.CellOf(who)!.Person!.Element;
            var picture = person.Find("Body");
            // The point lies 8 units short of the picture's full height, measured from its origin.
            // A touch area that covers only the feet or the middle of a tall picture would miss
            // it.
            Assert.True(person.Find("Touch").Contains(picture.ToWorld(new(0, picture.ActualSize.Y - 8))));
        });
    }

    [Fact]
    public void Who_only_teaches_shows_his_sign_while_there_is_something_to_learn_from_him()
    {
        const string teacher = "10104", art = "10208";
        _game.Enter(23, 8);
        var sign = MapGame.Walker.CellOf(teacher)!.Person!.Element.Find("Body/Name/Left");
        sign.Find<Engine.Widgets.Image>("Icon").Picture = new("im_11", new(1, 1, static () => 1), 0, 0, 1, 1);
        // Nothing changes on this first page; it gives the sign a chance to settle before its
        // state is read.
        OnSomePage(static () => { });
        Assert.False(sign.Active); // he teaches only friends, and the hero is none yet
        OnSomePage(static () => MapGame.Game.listNPC[teacher].HaoganLV = 3);
        Assert.True(sign.Active);
        // With his art learnt, nothing is left to learn from him, so the sign goes out again
        // although he is still a friend.
        OnSomePage(static () => MapGame.Game.listSkill[art].Level = 1);
        Assert.False(sign.Active);

        // Makes the change while a page holds the gate closed, as it would happen in play, then
        // removes the page and plays on for half a second. The sign is read only after that, so it
        // has to follow the change without any call from the test.
        void OnSomePage(Action happens)
        {
            var page = new Engine.Core.Element("Page", MapGame.Game.Stage.Canvas);
            MapGate.CloseWhileShown(page);
            _game.Play(0.5);
            happens();
            page.Destroy();
            _game.Play(0.5);
        }
    }

    [Theory]
    [InlineData("10152", true)]
    [InlineData("20015", false)]
    public void Behind_some_nothing_falls(string who, bool hasShadow)
    {
        // The child's row keeps its place but shows another NPC, so both cases can look at the
        // same cell.
        MapGame.Change(Child, DataMapEvent.DataHeader.NPCID, who);
        _game.Enter(13, 8);
        // The shadow starts in the opposite state, so the test passes only if the update really
        // switches it.
        var shadow = new Engine.Core.Element("Shadow", MapGame.Walker.CellOf(Child)!.Person!.Element) { Active = !hasShadow };
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.Equal(hasShadow, shadow.Active);
    }

    [Fact]
    public void Herbs_grow_on_open_cells_of_their_area_each_on_its_own()
    {
        // Puts the child on a cell inside the area of the herbs, so that he and the herbs compete
        // for cells.
        MapGame.Change(Child, DataMapEvent.DataHeader.START_X, "24");
        MapGame.Change(Child, DataMapEvent.DataHeader.START_Y, "14");
        for (var visit = 0; visit < 20; visit++)
        {
            MapGame.Game.first_map = true;
            _game.Enter(26, 14);
            var cells = Cells(Herbs);
            Assert.Equal(4, cells.Count);
            // The area is 5 cells wide and 2 high. A herb must also stand on a cell that can be
            // walked on, and not on the one where the hero arrives.
            Assert.All(cells, cell => Assert.True(cell.x is >= 24 and <= 28 && cell.y is 14 or 15 && cell.grid.cross != default && cell != MapGame.At(26, 14)));
            Assert.DoesNotContain(MapGame.At(24, 15), cells); // the child stands in front of this cell and would hide the herb
            // The cell with the smaller y is in front: herbs on (25, 15) and (25, 14) together
            // would fail.
            Assert.DoesNotContain(cells, cell => cells.Contains(MapGame.At(cell.x, cell.y - 1))); // nor does a herb stand in front of another one
        }
    }

    [Fact]
    public void No_herb_is_closed_in_by_the_others()
    {
        // One bad arrangement among many is enough to shut a herb in, hence the great number of
        // visits.
        for (var visit = 0; visit < 200; visit++)
        {
            MapGame.Game.first_map = true;
            _game.Enter(13, 8);
            Assert.All(Cells(Herbs), cell =>
            {
                _game.Tap(cell.x, cell.y);
                // After a tap, b_mouseclick tells whether the walker found a way to the cell.
                Assert.True(MapGame.Walker.b_mouseclick, $"{cell.x} {cell.y}");
            });
        }
    }

    /// <summary>In this valley the herbs grow so close together that one of them is always closed in by others.</summary>
    [Fact]
    public void The_way_to_a_task_s_goal_leads_to_a_herb_that_can_be_reached()
    {
        const int Valley = 20022, Remedies = 10018;
        var place = MapGame.Game.listnode.Values.First(static place => place.Maps.Any(static map => map.Id == Valley));
        var task = MapGame.Game.GetTask($"{Remedies}")!;
        new StTask().UpdateTaskStatus(task);
        for (var visit = 0; visit < 40; visit++)
        {
            MapGame.Game.first_map = true;
            MapGame.Walker.Init(place, place.Maps.First(static map => map.Id == Valley), (18, 8));
            _game.Play(0.1);
            foreach (var wanted in task.Targrt)
            {
                // Leaves exactly one goal open at a time, so GoTo can only lead to that one.
                // Otherwise a goal that is easy to reach could hide another to which no way leads.
                foreach (var goal in task.Targrt)
                    goal.Status = goal == wanted ? BpTargetStatus.Ing : BpTargetStatus.Done;
                MapGame.Walker.GoTo(task);
                Assert.True(MapGame.Walker.b_mouseclick, $"visit {visit}: no way to {wanted.TargetId}");
            }
        }
    }

    /// <summary>
    /// The ferry lies on a narrow strip of land. Reeds and robbers, which appear at random cells, must not close it, though many cells are
    /// kept for people who come later.
    /// </summary>
    [Theory]
    [InlineData(14, 9)]
    [InlineData(21, 10)]
    public void Those_who_roam_the_ferry_leave_the_hero_his_way(int x, int y)
    {
        // Covers the numbers 10001 to 10090; OfType drops those for which there is no task. With
        // these tasks done, the people who wait for them may appear too, which makes the strip as
        // crowded as the story allows at that point.
        foreach (var task in Enumerable.Range(10001, 90).Select(static id => MapGame.Game.GetTask($"{id}")).OfType<BpTask>())
            task.Status = BpTaskStatus.Done;
        var ferry = MapGame.Place.Maps.First(static map => map.Id == 20012);
        for (var visit = 0; visit < 40; visit++)
        {
            MapGame.Game.first_map = true;
            MapGame.Walker.Init(MapGame.Place, ferry, (x, y));
            _game.Play(0.1);
            // A way must lead to both on the same visit, since one of them could be shut off while
            // the other is open.
            foreach (var wanted in new[] { "27002", "29003" })
            {
                var cell = MapGame.Walker.CellOf(wanted)!;
                _game.Tap(cell.x, cell.y);
                Assert.True(MapGame.Walker.b_mouseclick, $"visit {visit}: no way to {wanted}");
            }
        }
    }

    /// <summary>
    /// Many people appear on this narrow strip of land, at different times. The opponents whom the story needs now get their cells first.
    /// </summary>
    [Fact]
    public void Those_whom_the_story_needs_now_find_a_cell_first()
    {
        // Covers 10001 to 10102, so the task 10103 set below is the first one after those that are
        // done.
        foreach (var task in Enumerable.Range(10001, 102).Select(static id => MapGame.Game.GetTask($"{id}")).OfType<BpTask>())
            task.Status = BpTaskStatus.Done;
        MapGame.Game.GetTask("10103")!.Status = BpTaskStatus.Ing;
        var ferry = MapGame.Place.Maps.First(static map => map.Id == 20012);
        for (var visit = 0; visit < 20; visit++)
        {
            MapGame.Game.first_map = true;
            MapGame.Walker.Init(MapGame.Place, ferry, (21, 10));
            // Both copies must have a cell on each visit. A single one would mean that somebody
            // less needed took the place.
            Assert.Equal(2, Cells("24020").Count);
        }
    }

    [Fact]
    public void A_picked_herb_stays_away_until_the_hero_comes_anew()
    {
        _game.Enter(13, 8);
        var cell = Cells(Herbs)[0];
        // Takes one of the four herbs away as if it had been picked; the refresh after it must not
        // plant it again.
        MapGame.Walker.DestroyGrid(cell, MapGame.Tables.GetDataNPC("25003")!);
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.Equal(3, Cells(Herbs).Count);

        _game.Enter(13, 8); // the hero comes back to the same map, as after a fight
        Assert.Equal(3, Cells(Herbs).Count);

        // Only this flag turns the entry into a new visit. The entry before it went without the
        // flag and kept three herbs.
        MapGame.Game.first_map = true;
        _game.Enter(13, 8);
        Assert.Equal(4, Cells(Herbs).Count);
    }

    [Fact]
    public void More_copies_than_free_cells_leave_the_rest_out()
    {
        // Asks for 40 copies in an area of 5 times 2 cells. At least 5 shows that more than the
        // usual four were placed, and 10 is all that the area can hold.
        MapGame.Change(Herbs, DataMapEvent.DataHeader.SHULIANG, "40");
        _game.Enter(13, 8);
        Assert.InRange(Cells(Herbs).Count, 5, 10);
    }

    [Fact]
    public void Places_that_share_an_opponent_number_his_copies_through()
    {
        // Lets this row's person come without a second condition and gives him the same NPC id as
        // the herbs.
        MapGame.Change("10127", DataMapEvent.DataHeader.COME2, "0");
        MapGame.Change("10127", DataMapEvent.DataHeader.NPCID, "25003");
        _game.Enter(13, 8);
        // A copy's key is the NPC id with a number behind it, so keys longer than five signs are
        // copies. One person and four herbs need 0 to 4; if each row counted from 0, two of them
        // would share a key and with it their state.
        Assert.Equal(["250030", "250031", "250032", "250033", "250034"], MapGame.Game.listNPC.Keys.Where(id => id.StartsWith("25003") && id.Length > 5).Order());
        Assert.Equal((1, 4), (Cells("10127").Count, Cells(Herbs).Count));
    }

    /// <summary>
    /// The first two texts are the reasons to come and the next two the reasons to leave. "0"
    /// always holds; at the start of the game "1:10001:1" holds too, while "1:10002:2" does not. So
    /// with "1:10001:1" and "1:10002:2" as reasons to leave only one holds, and the child stays.
    /// </summary>
    [Theory]
    [InlineData("0", "0", "", "", "0", true)]
    [InlineData("1:10001:1", "0", "", "", "0", true)]
    [InlineData("1:10001:1", "1:10002:2", "", "", "0", false)]
    [InlineData("", "0", "", "", "0", false)] // an empty condition, as in an unfinished row of the table, never holds
    [InlineData("0", "0", "1:10001:1", "0", "0", false)]
    [InlineData("0", "0", "1:10001:1", "1:10002:2", "0", true)]
    [InlineData("0", "0", "1:10001:1", "1:10002:1", "0", false)]
    [InlineData("0", "0", "", "", "1", false)]
    [InlineData("0", "0", "", "", "2", true)]
    [InlineData("0", "0", "", "", "?", true)]
    public void Somebody_is_there_while_all_reasons_to_come_and_not_all_to_leave_hold(string come, string come2, string leave, string leave2, string sex, bool isThere)
    {
        // The hero is a man here, so an APPEAR of "1" keeps the child away, while "0", "2" and a
        // text that is no number let him come.
        MapGame.User.Sex = BpUser.Types.Sex.Man;
        MapGame.Change(Child, DataMapEvent.DataHeader.COME, come);
        MapGame.Change(Child, DataMapEvent.DataHeader.COME2, come2);
        MapGame.Change(Child, DataMapEvent.DataHeader.OUT1, leave);
        MapGame.Change(Child, DataMapEvent.DataHeader.OUT2, leave2);
        // This column belongs to the table of NPCs, not to that of map events, so it is set
        // directly in the row. It has to be in place before the map is entered.
        MapGame.Tables.GetDataNPC(Child)!.data[(int)DataNPC.DataHeader.APPEAR] = sex;
        _game.Enter(13, 8);
        Assert.Equal(isThere, MapGame.People.Contains(Child));
    }

    /// <summary>
    /// The numbers are the herbs left after a refresh on the same visit and those found on the next
    /// one. A renewed kind goes from 3 back to 4, a nonrenewed one stays at 3, and SuiJiNpc does
    /// not lose its herb at all.
    /// </summary>
    [Theory]
    [InlineData(NPCType.InteractedDestroyedNonrenewed, 3, 3)]
    [InlineData(NPCType.InteractedDestroyedRenewed, 3, 4)]
    [InlineData(NPCType.InteractedDestroyedNonrenewedItem, 3, 3)]
    [InlineData(NPCType.InteractedDestroyedRenewedItem, 3, 4)]
    [InlineData(NPCType.SuiJiNpc, 4, 4)]
    public void Who_was_beaten_or_used_up_comes_back_or_not_by_his_kind(NPCType kind, int now, int nextVisit)
    {
        MapGame.Change(Herbs, DataMapEvent.DataHeader.SORT, $"{(int)kind}");
        _game.Enter(13, 8);
        var npc = Cells(Herbs)[0].CurrentNpc!;
        // Sets both marks, so one test body serves the kinds that are beaten and those that are
        // used up.
        npc.Pk = npc.Interacted = true;
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.Equal(now, Cells(Herbs).Count);

        MapGame.Game.first_map = true;
        _game.Enter(13, 8);
        Assert.Equal(nextVisit, Cells(Herbs).Count);
    }

    [Fact]
    public void Nobody_roams_to_where_another_has_his_place()
    {
        // The child appears only later, but its cell must be kept free for it from the beginning.
        MapGame.Change(Child, DataMapEvent.DataHeader.COME, "1:10001:2");
        MapGame.Change(Child, DataMapEvent.DataHeader.START_X, "24");
        MapGame.Change(Child, DataMapEvent.DataHeader.START_Y, "14");
        // With so many copies wanted, the herbs would take the child's cell too if nothing kept it
        // free.
        MapGame.Change(Herbs, DataMapEvent.DataHeader.SHULIANG, "40");
        _game.Enter(13, 8);
        Assert.Null(MapGame.At(24, 14).CurrentNpc);

        MapGame.SetTask(10001, BpTaskStatus.Done);
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.Equal(Child, MapGame.At(24, 14).CurrentNpc?.MapEventID);
    }

    [Fact]
    public void Nobody_stands_in_two_places()
    {
        string[] rows = [.. MapGame.Tables.data_mapEvemt.Where(row => row.Value.GetData(DataMapEvent.DataHeader.MAPID) == MapGame.Village).Select(row => row.Key)];
        // Takes another row of the village with the same SORT as ordinary people; below it gets
        // the child's NPC id and conditions that hold. Two rows then claim one person, and only
        // the child's own may show him.
        var second = rows.Last(row => row != Child && MapGame.Tables.data_mapEvemt[row].GetInt(DataMapEvent.DataHeader.SORT) == 100);
        MapGame.Change(second, DataMapEvent.DataHeader.NPCID, Child);
        MapGame.Change(second, DataMapEvent.DataHeader.COME, "0");
        MapGame.Change(second, DataMapEvent.DataHeader.COME2, "0");
        _game.Enter(13, 8);
        Assert.Contains(Child, MapGame.People);
        Assert.DoesNotContain(second, MapGame.People);
    }

    [Fact]
    public void Somebody_who_stays_may_have_a_new_part_in_the_story()
    {
        const string Next = "10100"; // this row comes before the child's in the table
        foreach (var (column, cell) in new[]
        {
            (DataMapEvent.DataHeader.NPCID, Child), (DataMapEvent.DataHeader.START_X, "13"), (DataMapEvent.DataHeader.START_Y, "9"),
            (DataMapEvent.DataHeader.COME, "1:10001:2"),
        })
            MapGame.Change(Next, column, cell);
        // The child's row ends on the same condition that starts the other one, so a single update
        // has to change the row while the person stays on his cell.
        MapGame.Change(Child, DataMapEvent.DataHeader.OUT1, "1:10001:2");
        _game.Enter(16, 8);
        Assert.Equal(Child, MapGame.At(13, 9).CurrentNpc?.MapEventID);
        MapGame.SetTask(10001, BpTaskStatus.Done);
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.Equal(Next, MapGame.At(13, 9).CurrentNpc?.MapEventID);
        Assert.Equal(1, MapGame.At(13, 9).Person!.Element.Alpha); // the child was there before, so it does not fade in again
    }

    [Fact]
    public void Nobody_comes_where_he_would_close_the_hero_in()
    {
        const string Next = "10100";
        // The map has to be loaded first, because DeadEnd searches the walker's cells.
        _game.Enter(13, 8);
        var (end, way) = DeadEnd();
        // Sends the newcomer to the only cell through which the hero can leave the dead end, and
        // only after the hero stands there.
        MapGame.Change(Next, DataMapEvent.DataHeader.COME, "1:10001:2");
        MapGame.Change(Next, DataMapEvent.DataHeader.START_X, $"{way.x}");
        MapGame.Change(Next, DataMapEvent.DataHeader.START_Y, $"{way.y}");
        _game.Enter(end.x, end.y);
        MapGame.SetTask(10001, BpTaskStatus.Done);
        MapGame.Walker.UpdateNPCShow(refresh: true);
        // The exit stays free, yet he is not left out: he has to be on some other cell.
        Assert.False(way.npc);
        Assert.Contains(Next, MapGame.People);

        // Walking back proves that the hero can really leave, not merely that one cell is empty.
        _game.Tap(13, 8);
        _game.Play(5);
        Assert.Equal((13, 8), MapGame.Hero);
    }

    /// <summary>
    /// The list of tasks has sent the hero to this person. He must appear at once, on a cell nearby, because nothing tells the player to
    /// step aside.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Whom_the_story_calls_comes_at_once_though_the_hero_stands_in_his_place(int crowd)
    {
        const string Next = "10100";
        _game.Enter(13, 8);
        // Picks people who may be moved next to the hero's place; the newcomer himself must not be
        // among them.
        var others = MapGame.People.Where(who => who != Next && MapGame.Tables.GetDataMapEvemt(who)!.GetInt(DataMapEvent.DataHeader.SORT) == 100).Take(crowd).ToList();
        var (place, sides) = OpenPlace();
        // Zip ends with the shorter list: a crowd of 0 moves nobody, and a crowd of 3 leaves one
        // of the four sides open.
        foreach (var (who, side) in others.Zip(sides))
            Put(who, side);
        MapGame.Change(Next, DataMapEvent.DataHeader.COME, "1:10001:2");
        Put(Next, place);
        MapGame.Game.first_map = true;
        _game.Enter(place.x, place.y);
        // Proves the setting before the real test: the crowd stands around the hero and the
        // newcomer is not there yet.
        Assert.Equal(crowd, sides.Count(static side => MapGame.At(side.x, side.y).npc));
        Assert.DoesNotContain(Next, MapGame.People);

        MapGame.SetTask(10001, BpTaskStatus.Done);
        // The second update must neither bring him a second time nor lose him, though he does not
        // stand on the cell that his row names.
        for (var time = 0; time < 2; time++)
            MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.Equal(1, MapGame.People.Count(static who => who == Next));
        Assert.False(MapGame.At(place.x, place.y).npc);
        // GoTo gets the row, whose cell is the hero's own, so the walker has to find the person
        // where he really stands.
        MapGame.Walker.GoTo(MapGame.Tables.GetDataMapEvemt(Next)!);
        _game.Play(5);
        Assert.Equal("meet " + Next, _game.Asked[^1]);

        // The condition no longer holds, so he has to go, even from a cell that is not the one in
        // his row.
        MapGame.SetTask(10001, BpTaskStatus.Ing);
        MapGame.Walker.UpdateNPCShow(refresh: true);
        Assert.DoesNotContain(Next, MapGame.People);
    }

    [Fact]
    public void An_unfinished_row_ends_the_list_of_its_map()
    {
        // This first entry only serves to read the order of the rows; the state of the NPCs it
        // made is cleared before the second one.
        _game.Enter(13, 8);
        var order = MapGame.Walker.dic_DataMapEvemt.Keys.ToList();
        MapGame.Game.listNPC.Clear();
        MapGame.Game.first_map = true;
        // An END_X of "0" makes the child's row unfinished. Nobody from this row or a later one
        // may appear, so whoever is present must come before the child in the order.
        MapGame.Change(Child, DataMapEvent.DataHeader.END_X, "0");
        _game.Enter(13, 8);
        Assert.NotEmpty(MapGame.People);
        Assert.All(MapGame.People, who => Assert.True(order.IndexOf(who) < order.IndexOf(Child)));
    }

    [Fact]
    public void Marks_follow_the_hero_s_tasks()
    {
        _game.Enter(13, 8);
        var head = MapGame.At(17, 10);
        var walker = MapGame.Walker;
        Assert.Contains(new MINIMAPICON((28, 7), SubScriptType.ChuanSongZhen), walker.InitMiniMap());
        // The hero's own mark comes last in the list.
        Assert.Equal(new MINIMAPICON((13, 8), SubScriptType.ZhuJue), walker.InitMiniMap()[^1]);

        // The user must have the task as well as its status, since marks are for tasks that the
        // hero has taken on.
        MapGame.User.Task.Add(10001);
        // The same person carries one mark while the task runs and another once its goals are
        // reached.
        foreach (var (status, mark) in new[] { (BpTaskStatus.Ing, SubScriptType.Nonwanc), (BpTaskStatus.Tendtarge, SubScriptType.Zhuxianwanc) })
        {
            MapGame.SetTask(10001, status);
            walker.IUpdateNPCListUI();
            Assert.Contains(new MINIMAPICON((head.x, head.y), mark), walker.InitMiniMap());
        }
    }

    [Fact]
    public void Whoever_is_to_be_beaten_is_marked_until_he_is()
    {
        const int Practice = 10003;
        _game.Enter(13, 8);
        var dummy = MapGame.Walker.CellOf("10125")!;
        Assert.Empty(MapGame.Walker.OpponentMarks());
        MapGame.User.Task.Add(Practice);
        MapGame.SetTask(Practice, BpTaskStatus.Ing);
        // TARGET holds ids with colons between them; the first is enough for one open goal.
        var goal = ListCell.Ids(StResource.GetInstance().GetDataQuest($"{Practice}")!.GetData(DataQuest.DataHeader.TARGET), ':')[0];
        // The goal is added by hand, because setting the status of the task alone gives it no open
        // goal here.
        MapGame.Game.GetTask($"{Practice}")!.Targrt.Add(new BpTarget { Id = int.Parse(goal), Status = BpTargetStatus.Ing });
        Assert.Equal([new MINIMAPICON((dummy.x, dummy.y), SubScriptType.Zhuxianwanc)], MapGame.Walker.OpponentMarks());
        // The goal itself still says Ing, so the marks must also follow the status of the whole
        // task.
        MapGame.SetTask(Practice, BpTaskStatus.Tendtarge);
        Assert.Empty(MapGame.Walker.OpponentMarks());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>A cell with only one way out, and the cell to which it leads.</summary>
    private static (Cell End, Cell Way) DeadEnd() =>
        (from cell in MapGame.Walker.elements.Cast<Cell?>().OfType<Cell>()
         let ways = Enumerable.Range((int)Dicrection.TOP, 4).Select(side => PathSearch.Beyond(MapGame.Walker.elements, cell, (Dicrection)side)).OfType<Cell>().ToList()
         where !cell.npc && ways is [{ npc: false }]
         select (cell, ways[0])).First();

    /// <summary>A cell that is open to all sides, and the four cells around it.</summary>
    private static (Cell Place, List<Cell> Sides) OpenPlace() =>
        (from cell in MapGame.Walker.elements.Cast<Cell?>().OfType<Cell>()
         let sides = Enumerable.Range((int)Dicrection.TOP, 4).Select(side => PathSearch.Beyond(MapGame.Walker.elements, cell, (Dicrection)side)).OfType<Cell>().ToList()
         where !cell.npc && sides.Count == 4 && sides.TrueForAll(static side => !side.npc)
         select (cell, sides)).First();

    /// <summary>
    /// Changes only the table. The person stands there once the map places its people again.
    /// </summary>
    private static void Put(string who, Cell cell)
    {
        MapGame.Change(who, DataMapEvent.DataHeader.START_X, $"{cell.x}");
        MapGame.Change(who, DataMapEvent.DataHeader.START_Y, $"{cell.y}");
    }

    /// <summary>
    /// Counts by row and not by NPC id, so all copies of one row are found together, and two rows
    /// that share an NPC stay apart. The list is made at the call and does not follow later
    /// updates.
    /// </summary>
    private static List<Element> Cells(string place) =>
        [.. MapGame.Walker.elements.Cast<Element?>().Where(cell => cell?.CurrentNpc?.MapEventID == place).Select(cell => cell!)];
}
