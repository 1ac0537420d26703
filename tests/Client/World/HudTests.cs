using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.World;

/// <summary>Parts of the main scene that a new player presses because they look like buttons, and what he finds behind them.</summary>
[Collection(GameCollection.Name)]
public sealed class HudTests : IAsyncLifetime
{
    private const string HeroPage = "RoleBagandInfoScr";

    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void The_heros_name_and_his_face_lead_to_him()
    {
        _world.Press("CityMap/User/Plate");
        Assert.NotNull(_world.City.TryFind(HeroPage));
        _world.City.Find<Button>(HeroPage + "/Title/return").Click();
        Assert.Null(_world.City.TryFind(HeroPage));

        _world.Press("CityMap/User/Image_account"); // a press right after the page has closed is one too many, and must open nothing
        Assert.Null(_world.Game.Element.TryFind("ChannelAccounts"));
        _world.Pass(1.5);
        _world.Press("CityMap/User/Image_account");
        var accounts = _world.Game.Element.Find("ChannelAccounts");
        Assert.Contains("阿青", accounts.Find<Text>("panel/playing").Value);
        accounts.Find<Button>("panel/hero").Click();
        Assert.True(accounts.IsDestroyed);
        Assert.NotNull(_world.City.TryFind(HeroPage));
    }

    /// <summary>The menu says that something waits in the bag. It opens the hero's page, and there the tab of the bag says so again.</summary>
    [Theory]
    [InlineData(21000, 40, true, false)]
    [InlineData(31001, 1, false, true)]
    [InlineData(31001, 40, false, false)]
    public void From_the_menu_the_way_to_the_bag_is_marked(int thing, int room, bool isBetter, bool isFull)
    {
        const string Button = "Buttons/Btns/horizontalBtns/btn_char", Tab = HeroPage + "/btnlist/bag";
        _world.User.Bagcount = room;
        _world.Have(thing);
        _world.City.Find<Toggle>("Buttons/ReturnCamp").On = true;
        Assert.Equal((isBetter, isFull), (_world.City.Find(Button + "/redpoint").Active, _world.City.Find(Button + "/full").Active));
        _world.Press("CityMap/" + Button);
        Assert.True(_world.City.Find(HeroPage + "/Att").ActiveInTree);
        Assert.Equal((isBetter, isFull), (_world.City.Find(Tab + "/Image").Active, _world.City.Find(Tab + "/full").Active));
    }

    /// <summary>
    /// The hero already has a master, so the list of tasks does not send him to another school. It tells him when he can go there.
    /// </summary>
    [Theory]
    [InlineData(0, "拜见卓孤峰")]
    [InlineData(8, "已有师门，出了师再来。")]
    public void The_tracker_tells_why_a_school_is_closed(int school, string told)
    {
        const string ToHuashan = "10286";
        _world.Find(35010, 1);
        new StTask().UpdateTaskStatus(_world.Game.GetTask(ToHuashan)!);
        _world.User.Menpai = school;
        _world.Game.TasksMoved!(true);
        var lines = _world.City.Find("Tasks/Jingli/other/Image").Children.Select(static row => row.GetOrNull<Text>()?.Value ?? "").ToList();
        Assert.Contains(lines, line => line.Contains(told));
    }

    /// <summary>Herbs grow beside the first teacher. The buttons around the map become pale for a herb only when a task asks for it.</summary>
    [Fact]
    public void The_hero_passes_by_herbs_until_they_are_wanted()
    {
        const string Herb = "26002", Teacher = "10101", Gathering = "10008";
        _world.GoTo(20011);
        Assert.Equal((true, false), (IsLeftAlone(Herb), IsLeftAlone(Teacher)));
        new StTask().UpdateTaskStatus(_world.Game.GetTask(Gathering)!);
        Assert.False(IsLeftAlone(Herb));

        bool IsLeftAlone(string mapEvent) => _world.Walker.IsLeftAlone(_world.Walker.CellOf(mapEvent)!);
    }

    /// <summary>
    /// The player has just taken a task and wants to read it in the list. The list becomes pale for a signpost below it only when the hero
    /// has come to that.
    /// </summary>
    [Theory]
    [InlineData(20021, 12, 8, false)]
    [InlineData(20051, 10, 15, true)]
    public void The_list_of_tasks_steps_back_for_a_signpost_only_when_the_hero_is_at_it(int map, int x, int y, bool isPale)
    {
        const int Valley = 10018;
        var place = _world.Game.listnode.Values.First(place => place.Maps.Any(one => one.Id == map));
        _world.Main.JinruMap(place, place.Maps.First(one => one.Id == map), (x, y));
        _world.Until(() => MapGate.IsOpen);
        new StTask().UpdateTaskStatus(_world.Game.GetTask($"{Valley}")!);
        _world.User.CurrentTask = Valley;
        _world.Game.TasksMoved!(true);
        _world.Pass(2);
        Assert.Equal(isPale, _world.City.Find("Tasks").Alpha < 1);
    }

    /// <summary>The small map is pale then, and the player sees whom he wants to reach.</summary>
    [Theory]
    [InlineData("10127", true)]
    [InlineData("10100", false)] // a neighbour: a press there is meant for the map
    public void The_goal_can_be_pressed_below_the_small_map(string person, bool isGoal)
    {
        const int Watch = 10012;
        _world.Game.GetTask("10011")!.Status = BpTaskStatus.Done;
        new StTask().UpdateTaskStatus(_world.Game.GetTask($"{Watch}")!);
        _world.User.CurrentTask = Watch;
        var place = _world.Game.listnode["2001"];
        _world.Main.JinruMap(place, place.Maps[0], (15, 9)); // near the village head
        _world.Until(() => MapGate.IsOpen);
        _world.Pass(1);
        var stage = _world.Game.Stage;
        var map = _world.City.Find("User/SmallMap");
        map.Active = true;
        stage.Canvas.Find("Backdrop").Destroy();
        var cell = _world.Walker.CellOf(person)!;
        var corner = map.WorldPosition - new Vector2(130, 90);
        stage.Camera.Position = MyAStar.Centre(cell.x, cell.y) - (corner / Camera.PixelsPerUnit);
        _world.Pass(0.5);
        Assert.True(map.Alpha < 1);

        stage.Pointer.Press(corner);
        _world.Pass(0.1);
        stage.Pointer.Release(corner);
        _world.Pass(0.1);
        Assert.Equal(isGoal, _world.Walker.b_mouseclick);
    }

    [Fact]
    public void Escape_folds_the_menu_before_it_asks_to_quit()
    {
        var menu = _world.City.Find<Toggle>("Buttons/ReturnCamp");
        menu.On = true;
        PressEscape();
        Assert.Equal((false, false), (menu.On, _world.Game.notice.IsAsking));
        PressEscape();
        Assert.True(_world.Game.notice.IsAsking);
    }

    private void PressEscape()
    {
        _world.Pass(0.1);
        _world.Game.Stage.Keyboard.Press(Key.Escape);
        _world.Game.Stage.Keyboard.Release(Key.Escape);
        _world.Pass(0.1);
    }
}
