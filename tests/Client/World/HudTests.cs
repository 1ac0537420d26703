using Mofeng.Client.Game;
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

    /// <summary>
    /// The red point on the button means a better piece, so the button opens the bag with it. The hero's name opens the page without the
    /// bag, and so does the button during the lesson about the bag.
    /// </summary>
    [Theory]
    [InlineData("Buttons/Btns/horizontalBtns/btn_char", true, 29, true)]
    [InlineData("Buttons/Btns/horizontalBtns/btn_char", false, 29, false)]
    [InlineData("Buttons/Btns/horizontalBtns/btn_char", true, 25, false)]
    [InlineData("User/Plate", true, 29, false)]
    public void A_better_piece_lies_open_from_the_menu(string button, bool hasBetter, int lesson, bool isOpen)
    {
        const int Weapon = 21000;
        if (hasBetter)
            _world.Have(Weapon);
        Lesson.Value = lesson;
        _world.City.Find<Toggle>("Buttons/ReturnCamp").On = true;
        _world.Press("CityMap/" + button);
        // The hero's page shows the bag, with the pieces that he can wear.
        Assert.Equal(isOpen, _world.City.Find(HeroPage + "/bagUI/btn_fenjie").ActiveInTree);
    }

    /// <summary>The button shows that the bag is full, so it opens the bag.</summary>
    [Theory]
    [InlineData(29, true)]
    [InlineData(25, false)]
    public void A_full_bag_lies_open_from_the_menu(int lesson, bool isOpen)
    {
        _world.Find(31001, 1);
        _world.User.Bagcount = 1;
        Lesson.Value = lesson;
        _world.City.Find<Toggle>("Buttons/ReturnCamp").On = true;
        _world.Press("CityMap/Buttons/Btns/horizontalBtns/btn_char");
        Assert.Equal(isOpen, _world.City.Find(HeroPage + "/bagUI").ActiveInTree);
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
