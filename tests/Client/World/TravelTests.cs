/*
 * Sends the hero from place to place, on foot and over the world map, and checks where he arrives,
 * what is marked as his goal and what the journey costs. Most tests set the state of tasks or
 * places first, then open the map through OpenWorldMap or let the Walker lead there, and click a
 * place that NodeOf finds. Steps take time, so the tests wait with Until for the map, the place or
 * MainController.enableHit before they go on. Goals reads the marks that the map shows.
 */
using Mofeng.Client.Game;
using Mofeng.Client.World;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

/// <summary>Travelling from place to place, with the real server.</summary>
[Collection(GameCollection.Name)]
public sealed class TravelTests : IAsyncLifetime
{
    private const string Landing = "27001", Way = "28002";

    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void From_a_landing_one_goes_to_places_that_are_open()
    {
        var home = _world.Where;
        OpenWorldMap();
        // The place is still closed, because task 10013 is not done. The click gives a tip, and
        // the hero stays where he is.
        NodeOf(2002).Element.Get<Button>().Click();
        _world.WaitForTip("芦湾的事还没办完，走不开。");
        _world.Press("Confirm/Return");
        Assert.Equal(home, _world.Where);

        // This task was the one thing in the way, so the same click now describes the place and
        // offers the journey.
        _world.Game.GetTask("10013")!.Status = BpTaskStatus.Done;
        OpenWorldMap();
        NodeOf(2002).Element.Get<Button>().Click();
        Assert.Equal("白虎山", _world.Text("Confirm/Text_name"));
        Assert.True(_world.Scene.Find("Confirm/diaoluo").Active);
        _world.Press("Confirm/Button_tanshuo");
        Assert.Equal((2002, "20021", 16, 7), _world.Where);
        Assert.True(_world.City.Active && !_world.Scene.Find("Confirm").Active);
    }

    /// <summary>
    /// The guide shows the player how to make his first journey. If he has made it without help, it does not show him later.
    /// </summary>
    [Theory]
    [InlineData(BpTaskStatus.Ing, true)]
    [InlineData(BpTaskStatus.Done, false)]
    public void The_first_journey_is_pointed_at_until_it_is_over(BpTaskStatus journey, bool isShown)
    {
        _world.Game.GetTask("10013")!.Status = BpTaskStatus.Done;
        _world.Game.GetTask("10014")!.Status = journey;
        // Set before the map opens, so that the lesson is already running when the map appears.
        // Whether it points then depends on the state of task 10014 alone.
        Lesson.Value = 30;
        OpenWorldMap();
        _world.Pass(0.3);
        Assert.Equal(isShown, Lesson.IsPointing);
    }

    [Fact]
    public void Between_two_tasks_the_tracker_leads_to_whoever_has_the_next_one()
    {
        // Everything up to 10014 is done and no task is running, so the tracker has to look for
        // the person who gives the next one.
        for (var task = 10001; task <= 10014; task++)
            _world.Game.GetTask(WorldGame.Key(task))!.Status = BpTaskStatus.Done;
        _world.Press("CityMap/Tasks/Jingli/zhuxian");
        _world.Until(() => _world.Main.worldMap);
        Assert.Equal([2002], Goals());
    }

    /// <summary>A person who does not belong to the story is found in the same way, also in the most distant place.</summary>
    [Fact]
    public void A_visit_is_shown_on_the_world_map_until_something_else_matters()
    {
        const string Master = "11402";
        // With the tasks of the story done, none of them can put its own mark on the map, and the
        // one found below comes from the visit.
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        // The person lives in another place, so the walk ends at the world map, where the player
        // has to choose the journey himself.
        _world.Walker.GoTo(WorldGame.Tables.GetDataMapEvemt(Master)!);
        _world.Until(() => _world.Main.worldMap);
        Assert.Equal([2048], Goals());
        Assert.Contains("少林", _world.Text("WorldMap/Text/Text"));
        // A mark outside the view would help nobody. In the coordinates of the canvas (899, -499)
        // still passes, and (900, 0) does not.
        var place = _world.Game.Stage.Canvas.ToLocal(NodeOf(2048).Element.WorldPosition);
        Assert.True(Math.Abs(place.X) < 900 && Math.Abs(place.Y) < 500, $"{place} is out of sight");

        Assert.Equal("少林寺", _world.Text("Confirm/Text_name")); // the player has said already where he wants to go
        _world.Press("Confirm/Button_cancel");
        _world.Press("Confirm/Return");
        // Tells the listeners that the tasks have changed, which makes the game forget the visit.
        // The map opened afterwards has no mark and describes no place.
        _world.Game.TasksMoved?.Invoke(true);
        OpenWorldMap();
        Assert.Empty(Goals());
        Assert.False(_world.Scene.Find("Confirm/Text_name").ActiveInTree);
    }

    /// <summary>Only who was sent to a place finds it described, and only if it is open. The first time, the guide shows how to choose it.</summary>
    [Theory]
    [InlineData(true, 2, true, true)]
    [InlineData(false, 2, true, false)]
    [InlineData(true, 2, false, false)]
    [InlineData(true, Lesson.AtWayOut, true, false)]
    public void The_place_to_which_the_player_sends_the_hero_is_described_at_once(bool isSent, int lesson, bool isOpen, bool isDescribed)
    {
        const int Journey = 10014;
        // Place 2002 opens with this task. Without it the hero can still be sent there, but the
        // player reads the tip instead of a description.
        if (isOpen)
            _world.Game.GetTask("10013")!.Status = BpTaskStatus.Done;
        var task = _world.Game.GetTask($"{Journey}")!;
        new StTask().UpdateTaskStatus(task);
        _world.User.CurrentTask = Journey;
        Lesson.Value = lesson;
        // Both branches end at the open map. The difference is whether the Walker knows of a goal
        // or the player just went to the landing.
        if (isSent)
        {
            _world.Walker.GoTo(task);
            _world.Until(() => _world.Main.worldMap);
        }
        else
            OpenWorldMap();
        if (!isOpen)
            _world.WaitForTip("芦湾的事还没办完，走不开。");
        _world.Pass(0.3);
        // The two values exclude each other in these cases: at the lesson AtWayOut the guide
        // points and leaves the description to the player's click, and at lesson 2 it does not
        // point.
        Assert.Equal((isDescribed, lesson == Lesson.AtWayOut), (_world.Scene.Find("Confirm/Button_tanshuo").ActiveInTree, Lesson.IsPointing));
    }

    /// <summary>The player had sent the hero to a person in a third place before.</summary>
    [Theory]
    [InlineData("he has been there and is back")]
    [InlineData("he stayed here after all")]
    [InlineData("he is on his way")]
    public void A_task_leads_to_its_own_place_whomever_the_hero_was_sent_to_before(string story)
    {
        const string Master = "11402";
        const int Journey = 10014, School = 2048, Home = 2001;
        _world.Game.GetTask("10013")!.Status = BpTaskStatus.Done;
        new StTask().UpdateTaskStatus(_world.Game.GetTask($"{Journey}")!);
        // The school is opened directly through its status, so that he can really travel there in
        // the first story.
        _world.Game.listnode[$"{School}"].NodeStatus = 1;
        _world.Walker.GoTo(WorldGame.Tables.GetDataMapEvemt(Master)!);
        // In the third story the new task comes while he is still walking, so the map must not be
        // waited for here.
        if (story != "he is on his way")
        {
            _world.Until(() => _world.Main.worldMap);
            Assert.Equal("少林寺", _world.Text("Confirm/Text_name"));
        }

        switch (story)
        {
            // He makes the whole journey to the school, leaves the conversation there, and travels
            // home over the world map. The visit is over when the new task is chosen.
            case "he has been there and is back":
                _world.Press("Confirm/Button_tanshuo");
                _world.Until(() => _world.City.Find("NPCs").Active);
                _world.City.Find<NPCController>("NPCs").OnClickBG();
                _world.Meet("27048");
                _world.Until(() => _world.Main.worldMap);
                NodeOf(Home).Element.Get<Button>().Click();
                _world.Press("Confirm/Button_tanshuo");
                _world.Until(() => MainController.enableHit);
                break;
            // He closes the description and the map without travelling, so the visit was never
            // made.
            case "he stayed here after all":
                _world.Press("Confirm/Button_cancel");
                _world.Press("Confirm/Return");
                _world.Until(() => MainController.enableHit);
                break;
        }

        // From here on the stories are the same: the player opens the notes at the task and
        // presses the button that leads to it.
        _world.Main.NoteBtnOnClick(Journey);
        _world.Pass(0.1);
        _world.Press("Task/task/Go");
        _world.Until(() => _world.Main.worldMap);
        // A goal remembered from the earlier visit would mark 2048, here or beside the right one.
        Assert.Equal([2002], Goals());
        Assert.Equal("白虎山", _world.Text("Confirm/Text_name"));
    }

    /// <summary>
    /// The hero is sent to a person behind a gate, to one across the water, and to one in another place, where the player then chooses a
    /// different one on the world map.
    /// </summary>
    [Theory]
    [InlineData("10151", 2001, true)]
    [InlineData("11101", 2002, true)]
    [InlineData("11101", 2003, false)]
    public void Whoever_is_sent_to_somebody_on_another_map_goes_on_to_him_there(string who, int chosen, bool meetsHim)
    {
        foreach (var task in new[] { "10005", "10007", "10013" })
            _world.Game.GetTask(task)!.Status = BpTaskStatus.Done;
        _world.Game.TasksMoved?.Invoke(true); // the gate is open from now on
        // Place 2003 is opened through its status, so that the player can choose it in the last
        // case although the person is not there.
        _world.Game.listnode["2003"].NodeStatus = 1;
        var home = _world.User.CurrentMapName;
        _world.Walker.GoTo(WorldGame.Tables.GetDataMapEvemt(who)!);
        // In the first case the person is in the same place behind the gate, so the hero walks
        // there and no world map opens. In the others the player chooses on the map, rightly with
        // 2002 and differently with 2003.
        if (chosen != _world.User.Guanka)
        {
            _world.Until(() => _world.Main.worldMap);
            NodeOf(chosen).Element.Get<Button>().Click();
            _world.Press("Confirm/Button_tanshuo");
        }

        _world.Until(() => _world.User.CurrentMapName != home);
        // Noted as soon as the map has changed, before he can walk on. It is what the last check
        // compares with.
        var arrival = _world.Where;
        // If he is at the right place, he must go on by himself until he stands before the person.
        // Otherwise he gets five seconds in which he could wrongly set off.
        if (meetsHim)
            _world.Until(() => _world.Main.currentElement?.CurrentNpc?.MapEventID == who);
        else
            _world.Pass(5);
        Assert.Equal(meetsHim, _world.Where != arrival);
    }

    /// <summary>In the last task of the story he can walk back to the ferry, from where the way leads through the village.</summary>
    [Fact]
    public void A_task_on_the_map_after_the_next_is_found_in_one_go()
    {
        const string End = "10112";
        _world.Game.GetTask("10005")!.Status = BpTaskStatus.Done;
        var task = _world.Game.GetTask("10123")!;
        // Starting this task takes the hero to map 20013 by itself, which the next wait relies on.
        new StTask().UpdateTaskStatus(task, out _, out _);
        _world.Until(() => _world.User.CurrentMapName == "20013");
        // Now he goes back by one map more than he needs to, so that the way to the person leads
        // over a map in between.
        _world.GoTo(20012);
        _world.Pass(1);
        _world.Walker.GoTo(task);
        // One call of GoTo has to be enough for the whole way, since nothing here sends him on at
        // the border.
        _world.Until(() => _world.Main.currentElement?.CurrentNpc?.MapEventID == End);
    }

    /// <summary>In the last chapter the masters have left their schools, whose gatekeepers still send guests to them.</summary>
    [Fact]
    public void Whoever_is_sent_to_somebody_who_is_away_reads_that_he_is()
    {
        const string Joining = "10295", Leaving = "10115";
        // With this task done the master is away, and the task below still leads to him.
        _world.Game.GetTask(Leaving)!.Status = BpTaskStatus.Done;
        _world.GoTo(20461);
        _world.Find(35010, 1);
        var task = _world.Game.GetTask(Joining)!;
        new StTask().UpdateTaskStatus(task, out _, out _);
        _world.User.CurrentTask = task.Id;
        _world.Pass(0.5);
        _world.Walker.GoTo(task);
        // The tip is the answer to the walk. Without it the hero would stand still and the player
        // would not know why.
        _world.WaitForTip("守拙道长出门去了，还没回来。");
    }

    /// <summary>
    /// Places without a mark give null and others have one that is hidden; the pattern leaves out
    /// both.
    /// </summary>
    private IEnumerable<int> Goals() => WorldGame.Tables.data_node.Keys.Select(int.Parse).Where(place =>
        _world.Scene.Find("WorldMap/ScrollRect/Content").TryFind($"{place}/goal") is { Active: true });

    [Theory]
    [InlineData(0, 99, false)]
    [InlineData(0, 100, true)]
    [InlineData(1, 0, true)] // this place is open already, whatever the tables ask for
    public void A_place_may_ask_for_experience(int status, int experience, bool isOpen)
    {
        // Written into the table before the map opens. Experience of 99 is then one too little,
        // and 100 is just enough.
        WorldGame.Tables.GetDataNode("2002")!.data[(int)DataNode.DataHeader.LIMIT_LILIAN] = "100";
        _world.Game.GetTask("10013")!.Status = BpTaskStatus.Done;
        _world.User.Lilianzhi = experience;
        // A status of 1 means that the place is open already, so the third case gets in with no
        // experience.
        _world.Game.listnode["2002"].NodeStatus = status;
        OpenWorldMap();
        NodeOf(2002).Element.Get<Button>().Click();
        _world.Press("Confirm/Button_tanshuo");
        // If the journey is refused, the hero is still in 2001, where he began.
        Assert.Equal(isOpen ? 2002 : 2001, _world.User.Guanka);
    }

    [Fact]
    public void Opened_from_the_menu_bar_the_world_can_only_be_looked_at()
    {
        // The place is open, so if the button for the journey is missing, this comes from the way
        // in which the map was opened.
        _world.Game.listnode["2002"].NodeStatus = 1;
        _world.Main.OnClickworld();
        _world.Until(() => _world.Main.worldMap);
        NodeOf(2002).Element.Get<Button>().Click();
        Assert.False(_world.Scene.Find("Confirm/Button_tanshuo").ActiveInTree);

        // The text about the place stays for slow readers, also while the player drags the map.
        var words = _world.Scene.Find("WorldMap/Text");
        _world.Pass(30);
        Assert.Contains("白虎山", _world.Text("WorldMap/Text/Text"));
        Assert.Contains("到传送阵敲敲钟", _world.Text("WorldMap/Text/Text"));
        Assert.True(words.ActiveInTree);
        // A click on the place where the hero is replaces the text with one that says so.
        NodeOf(2001).Element.Get<Button>().Click();
        Assert.Contains("你就在这里。", _world.Text("WorldMap/Text/Text"));
        // A click on the picture itself, beside the places, puts the text away.
        _world.Scene.Find<WorldPicture>("WorldMap/ScrollRect/Content").PointerClick(default);
        Assert.False(words.Active);
        // Brings the text back first, so that the next click has something to hide: a closed place
        // answers with a tip, and the text of the place before must not stay beside it.
        NodeOf(2001).Element.Get<Button>().Click();
        NodeOf(2003).Element.Get<Button>().Click();
        _world.WaitForTip("云坪掌门还有话要说。");
        Assert.False(words.Active);
    }

    [Fact]
    public void After_a_look_at_the_world_the_view_is_the_same()
    {
        foreach (var y in new[] { 14, 8 }) // down to where an arrival would lift the view
        {
            _world.Walker.MouseDown(_world.Walker.CellAt(16, y)!, penetrate: true, npc: false);
            _world.Until(() => _world.Where is var place && (place.X, place.Y) == (16, y));
            // The camera may still follow the hero when he has arrived, so it gets time to come to
            // rest before the view is noted.
            _world.Pass(2);
        }

        var view = _world.Game.Stage.Camera.Position;
        _world.Main.OnClickworld();
        _world.Until(() => _world.Main.worldMap);
        _world.Press("Confirm/Return");
        _world.Until(() => MainController.enableHit);
        // Waits a little longer, so that a late movement of the camera would be seen too.
        _world.Pass(1);
        Assert.Equal(view, _world.Game.Stage.Camera.Position);
    }

    [Fact]
    public void A_way_with_two_ends_takes_its_price_once_and_leads_to_the_chosen_one()
    {
        _world.GoTo(20012);
        var way = WorldGame.Tables.GetDataMapEvemt(Way)!;
        // The test gives the way a price and two ends by changing the rows of the tables, before
        // the hero meets it.
        way.data[(int)DataMapEvent.DataHeader.XIAOHAO] = "410001";
        WorldGame.Tables.GetDataNPC(way.GetData(DataMapEvent.DataHeader.NPCID))!.data[(int)DataNPC.DataHeader.Tp] = "200111;200211";
        // The price is found through two tables: the item names a drop group, and the first entry
        // of that group has the id of the thing in cell 0 and the count in cell 1.
        var bag = WorldGame.Tables.GetDataItemBag("410001")!.GetData(DataItemBag.DataHeader.DROPITEM);
        var price = Rules.Texts.ListCell.Entries(WorldGame.Tables.GetDataDropGroup(bag)!.GetData(DataDropGroup.DataHeader.ITEM))[0];

        _world.Meet(Way);
        _world.Press("Confirm/Button_tanshuo");
        // The hero has not got the goods yet. He is refused, and after he cancels he must be able
        // to move again.
        _world.WaitForTip("物品数量不足");
        _world.Press("Confirm/Button_cancel");
        Assert.True(MainController.enableHit);

        // Two more than the price. If it is 3, he has 5 and keeps 2, and anything less at the end
        // shows that he paid more than once.
        _world.Find(price.Int(0), price.Int(1) + 2);
        _world.Meet(Way);
        _world.Pass(0.1);
        _world.Game.Stage.Keyboard.Press(Key.Enter); // meant for something else: he has not read the price yet
        _world.Pass(0.1);
        _world.Game.Stage.Keyboard.Release(Key.Enter);
        Assert.True(_world.Scene.Find("Confirm/Button_tanshuo").ActiveInTree);
        Assert.Equal("20012", _world.User.CurrentMapName);
        // Chooses the second of the two ends, 200211, which is why he arrives on map 20021 below.
        _world.Press("Confirm/btns_nandu/Button_1");
        _world.Press("Confirm/Button_tanshuo");
        _world.Press("Confirm/Button_tanshuo"); // the player presses a second time
        // He is bound while the payment and the journey are under way, and is released after the
        // arrival.
        Assert.False(MainController.enableHit);
        _world.Until(() => _world.User.CurrentMapName == "20021");
        _world.Settle();
        Assert.Equal(2, _world.Game.Bag.Count(price[0]));
        Assert.False(_world.Scene.Find("Confirm").Active);
        _world.Until(() => MainController.enableHit);
    }

    [Fact]
    public void A_price_that_the_server_refuses_leaves_the_hero_free()
    {
        const int Pill = 32001;
        _world.GoTo(20012);
        _world.Game.AddItemtoBag(WorldGame.Key(Pill), "0", 3, [], true, 0, [], 0); // the hero has these only in the game, not on the server
        _world.Main.SendXiaohaoCailiao([WorldGame.Key(Pill), "3"], 200211);
        // The hero waits for the answer of the server. A refusal must release him as well, or he
        // could not move any more.
        Assert.False(MainController.enableHit);
        _world.Until(() => MainController.enableHit);
        Assert.Equal("20012", _world.User.CurrentMapName);
    }

    [Theory]
    [InlineData(false, 2002)]
    [InlineData(true, 2001)] // if the hero does not know any more where he came from, he goes home
    public void Out_of_an_instance_one_comes_back_to_where_one_entered(bool isForgotten, int expected)
    {
        // He enters from place 2002 and not from home, so that coming back to where he entered
        // differs from going home to 2001.
        _world.GoTo(20021);
        // The first instance in the tables will do, and its first map is where he goes in.
        var hidden = WorldGame.Tables.data_node.First(row => row.Value.GetInt(DataNode.DataHeader.MIAN) == (int)NodeType.Instance);
        _world.GoTo(_world.Game.listnode[hidden.Key].Maps[0].Id);
        Assert.True(_world.Scene.Find("CityMap/btn_canel").Active);
        // Inside an instance the world map is closed to him, both by its button and by the direct
        // call below, which only gives a tip.
        Assert.False(_world.Scene.Find<Button>("CityMap/Buttons/Btns/btn_world").Interactable);
        _world.Main.tuolikasi();
        _world.WaitForTip("当前不能使用此功能！");

        // With 0 there is no place to go back to, so he ends up in 2001.
        if (isForgotten)
            _world.User.LastGuanqia = 0;
        WorldGame.Tables.GetDataMap(_world.User.CurrentMapName)!.data[(int)DataMap.DataHeader.LEAVE] = "";
        _world.Press("CityMap/btn_canel");
        // The button asks first. After a no he is still in the instance, and it takes a second
        // press and a yes to get out.
        _world.Answer(false);
        Assert.Equal(hidden.Key, WorldGame.Key(_world.User.Guanka));
        _world.Press("CityMap/btn_canel");
        _world.Answer(true);
        Assert.Equal(expected, _world.User.Guanka);
        Assert.False(_world.Scene.Find("CityMap/btn_canel").Active);
    }

    /// <summary>
    /// The first child is passed over, and children without a Node are ignored. A place that is not
    /// on the map makes First throw, so a wrong number fails at once.
    /// </summary>
    private Node NodeOf(int place) =>
        _world.Scene.Find("WorldMap/ScrollRect/Content").Children.Skip(1).Select(child => child.GetOrNull<Node>()).First(node => node?.node.Id == place)!;

    /// <summary>
    /// Goes through the landing, because a map opened from the menu bar offers no journey. It must
    /// be open before a place on it can be clicked.
    /// </summary>
    private void OpenWorldMap()
    {
        _world.Meet(Landing);
        _world.Until(() => _world.Main.worldMap);
    }
}
