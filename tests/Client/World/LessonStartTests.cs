using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

/// <summary>When a lesson begins on the map, and when it does not.</summary>
[Collection(GameCollection.Name)]
public sealed class LessonStartTests : IAsyncLifetime
{
    private const int Village = 20011, Mountain = 20021, Town = 20031;

    private WorldGame _world = null!;

    private Element Overlay => _world.Game.Element.Find("Guide");

    private string? Words => Overlay.Active ? _world.Game.nowyindaotext.LastOrDefault()?.Find<Text>("text").Value : null;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [InlineData(10003, Lesson.Moment.Taken, Village, "10101", "彪子头像")]
    [InlineData(10004, Lesson.Moment.Taken, Village, "10101", "彪子头像")] // the hero has not learned the first art yet
    [InlineData(10005, Lesson.Moment.Paid, Village, "10100", "角色")]
    [InlineData(10014, Lesson.Moment.Taken, Village, "10104", "传送阵")]
    [InlineData(10291, Lesson.Moment.Taken, Mountain, "11129", "炼丹炉")]
    [InlineData(10291, Lesson.Moment.Paid, Mountain, "11129", "辛凡英")]
    [InlineData(10290, Lesson.Moment.Paid, Mountain, "11128", "武功秘籍")]
    [InlineData(10292, Lesson.Moment.Taken, Town, "11172", "强化")]
    [InlineData(10068, Lesson.Moment.Taken, Town, "11172", "修行")]
    [InlineData(10091, Lesson.Moment.Paid, Town, "11172", "修行")]
    [InlineData(10294, Lesson.Moment.Paid, 20481, "11401", "传功师傅")]
    [InlineData(10295, Lesson.Moment.Paid, 20461, "11405", "传功师傅")]
    [InlineData(10296, Lesson.Moment.Paid, 20421, "11409", "传功师傅")]
    [InlineData(10297, Lesson.Moment.Paid, 20471, "11413", "传功师傅")]
    public void Lesson_waits_until_nobody_talks_any_more(int task, Lesson.Moment when, int map, string beside, string about)
    {
        _world.Have(21000);
        _world.Find(3050, 1);
        _world.Find(33004, 1);
        StandBeside(beside, map);
        _world.Main.HideTaskBox(); // a talk is open
        Lesson.Begin(task, when);
        _world.Pass(0.3);
        Assert.Null(Words);

        _world.Main.HideDialogAndTaskBox();
        _world.Until(() => Words is not null);
        Assert.Contains(about, Words);
    }

    /// <summary>
    /// A hero who has done this task in an earlier life gets no lesson for it, neither when he takes the task nor when he comes back to its
    /// map.
    /// </summary>
    [Theory]
    [InlineData(10003, Lesson.Moment.Taken, Village, "10101", 11)]
    [InlineData(10005, Lesson.Moment.Paid, Village, "10100", 25)]
    [InlineData(10291, Lesson.Moment.Taken, Mountain, "11129", 30)]
    [InlineData(10292, Lesson.Moment.Taken, Town, "11172", 61)]
    public void No_lesson_comes_again_in_another_life(int task, Lesson.Moment when, int map, string beside, int value)
    {
        _world.Have(21000);
        _world.Game.GetSkill(Lesson.FirstArt)!.Level = 1;
        _world.Game.GetTask($"{task}")!.Status = when == Lesson.Moment.Taken ? BpTaskStatus.Ing : BpTaskStatus.Done;
        StandBeside(beside, map);
        Lesson.Value = value;
        Lesson.TakeUp();
        _world.Until(() => Words is not null);
        _world.Game.Element.Find("Guide").Active = false;

        _world.Become(player => player.Play.LivedTask.Add([task, 10070]));
        Lesson.TakeUp();
        Lesson.Begin(task, when);
        _world.Pass(1);
        Assert.False(Overlay.Active);

        var reached = Lesson.Value;
        _world.Game.setFunconUnlock(8); // the tower has a lesson of its own, which begins only inside
        Assert.Equal(reached, Lesson.Value);
    }

    /// <summary>Older versions may have saved a reborn hero in the middle of a lesson that he does not need.</summary>
    [Theory]
    [InlineData(25, 10005, 29)]
    [InlineData(47, 10290, 54)]
    [InlineData(69, 10070, 71)]
    [InlineData(200, 10291, 40)]
    [InlineData(25, 10004, 25)] // this hero had not done the task before, so his lesson goes on
    public void A_lesson_of_an_earlier_life_does_not_go_on(int value, int lived, int rest)
    {
        _world.Become(player => player.Play.LivedTask.Add(lived));
        Lesson.Value = value;
        Lesson.Resume();
        Assert.Equal(rest, Lesson.Value);
    }

    /// <summary>
    /// The lesson speaks about the hero's gift. If he comes back to the map at once, it waits until the server has taken the gift.
    /// </summary>
    [Fact]
    public void A_lesson_waits_until_the_last_gift_was_taken()
    {
        var person = WorldGame.Tables.data_npc.Values.First(static row => Like.Of(row).Any());
        var (like, id) = (Like.Of(person).First(), person.GetInt(DataNPC.DataHeader.SERIAL));
        var friend = _world.Game.listNPC[$"{id}"] = new BpNPC { Id = id, CfgId = id, HaoganLV = 1 };
        _world.Find(like.Thing, 1);
        _world.GoTo(Village);
        _world.Game.Spending.Give(
            _world.Game.GetBagData($"{like.Thing}")!, 1, StGame.RemoveItemType.zengsong, id, new Present(id, like.Joy, like.Thanks));
        bool? isPleased = null;
        Lesson.Begin(_ =>
        {
            isPleased = friend.Haogan > 0 || friend.HaoganLV > 1;
            return null;
        });
        _world.Until(() => isPleased is not null);
        Assert.True(isPleased);
    }

    /// <summary>The hero has done already what the lesson would teach, for instance because he has followed a red point.</summary>
    [Theory]
    [InlineData(10003, "武学", 2)]
    [InlineData(10004, null, Lesson.PracticeIsKnown)]
    [InlineData(10005, null, 2)]
    [InlineData(10290, "经脉", 46)]
    public void Nobody_is_sent_to_learn_practise_put_on_or_read_what_he_has_done_with(int task, string? about, int value)
    {
        _world.Game.GetSkill(Lesson.FirstArt)!.Level = 1;
        _world.Game.PracticeSeats.All[0].Held = new(int.Parse(Lesson.FirstArt), 4, 0, _world.Game.GetDateTime(_world.Game.Gametime));
        StandBeside("10100", Village);
        _world.City.Find<Toggle>("Buttons/ReturnCamp").On = true;
        Lesson.Begin(task, task is 10003 or 10004 ? Lesson.Moment.Taken : Lesson.Moment.Paid);
        _world.Pass(1);
        Assert.Contains(about ?? "", Words ?? "");
        Assert.Equal((about is null, value), (Words is null, Lesson.Value));
    }

    [Theory]
    [InlineData(6, "10101", "10125", Village)]
    [InlineData(15, "10125", "10101", Village)]
    [InlineData(200, "29001", "11129", Mountain)]
    [InlineData(32, "11128", "11129", Mountain)]
    [InlineData(55, "11172", "11171", Town)]
    public void Ring_of_somebody_else_says_nothing(int value, string right, string other, int map)
    {
        _world.Find(3050, 1);
        _world.GoTo(map);
        Lesson.Value = value;
        _world.Approach(other);
        _world.Pass(0.2);
        Assert.Null(Words);

        _world.Main.HideCityMapNPCS();
        _world.Approach(right);
        _world.Until(() => Words is not null);

        _world.Meet(right); // the player has pressed this person twice
        _world.Pass(0.5);
        Assert.Single(_world.Game.nowyindaotext);
    }

    [Theory]
    [InlineData(0, "交情")]
    [InlineData(10, "满意")]
    public void Nobody_is_pleased_with_a_gift_that_was_kept(int favour, string about)
    {
        StandBeside("11129", Mountain);
        _world.Game.GetNPCForTableid("12101")!.Haogan = favour;
        _world.Game.yindaoYuanfen!();
        _world.Until(() => Words is not null);
        Assert.Contains(about, Words);
    }

    /// <summary>The player has closed the game after the lesson began, but before he did its first step.</summary>
    [Theory]
    [InlineData(10003, 5, 0, "彪子头像")]
    [InlineData(10003, 8, 1, "武学")]
    [InlineData(10003, 2, 1, "武学")]
    [InlineData(10004, 20, 1, "武学")]
    [InlineData(10004, 7, 0, "彪子头像")]
    [InlineData(10004, 26, 1, null)] // the lesson was over
    public void Lesson_is_taken_up_when_the_game_begins_again(int task, int value, int level, string? about)
    {
        StandBeside("10101", Village);
        _world.Become(player =>
        {
            if (level > 0)
                player.Skills.Add(new BpSkill { Serial = 10202, Level = level });
        });
        _world.Game.GetTask($"{task}")!.Status = BpTaskStatus.Ing;
        Lesson.Value = value;
        _world.Game.Saving.Now();
        _world.EndAndReturn("the window is closed");
        _world.Pass(0.5);
        if (about is not null)
            _world.Until(() => Words is not null);
        Assert.Contains(about ?? "", Words ?? "");
        Assert.Equal(about is null, Words is null);
    }

    /// <summary>
    /// The hero has to beat a wooden dummy first, then its owner wants to fight him. Without the art that this man teaches, the hero is
    /// first sent to learn it.
    /// </summary>
    [Theory]
    [InlineData("10125", true, 1, "彪子：行啊，木头人都服了！", null)]
    [InlineData("10125", true, 0, null, "彪子头像")]
    [InlineData("10101", true, 1, null, null)]
    [InlineData("10101", false, 1, "彪子：这就不打了？我还没使劲呢！", null)]
    public void Whoever_has_beaten_the_dummy_is_dared(string opponent, bool isWon, int level, string? says, string? about)
    {
        _world.Become(player =>
        {
            if (level > 0)
                player.Skills.Add(new BpSkill { Serial = 10202, Level = level });
        });
        StandBeside("10101", Village);
        new StTask().UpdateTaskStatus(_world.Game.GetTask("10003")!);
        new StTask().Fought(new BpNPC { MapEventID = opponent }, isWon);
        Lesson.Fought(opponent, isWon);
        _world.Pass(1);
        Assert.Equal(says, _world.IsTalking ? _world.Said : null);
        Assert.Contains(about ?? "", Words ?? "");
        Assert.Equal(about is null, Words is null);
    }

    /// <summary>The teacher laughs at a hero who gives up against him, but only once, and not at one who leaves to get stronger.</summary>
    [Fact]
    public void Whoever_loses_to_the_teacher_is_mocked_once()
    {
        StandBeside("10101", Village);
        new StTask().UpdateTaskStatus(_world.Game.GetTask("10003")!);
        Lose(Remedy.Meridians);
        Assert.False(_world.IsTalking);
        Lose(Remedy.None);
        Assert.StartsWith("彪子：这就不打了？", _world.Said);
        _world.TapTalk();
        _world.ChooseAnswer(0);
        _world.Hear();
        Lose(Remedy.None);
        Assert.False(_world.IsTalking);

        void Lose(Remedy remedy)
        {
            Assert.True(((Engine.Robot.IRobotArena)_world.Game).Fight("duel", int.Parse(Lesson.Teacher)));
            _world.Until(() => _world.Shows("Battle"));
            _world.Pass(0.1);
            _world.Game.LeaveFight(remedy);
            _world.Until(() => _world.Shows("MAIN") && _world.Game.Outcome is null && !_world.Game.Element.Find("Mask").Active);
            _world.Pass(1);
        }
    }

    /// <summary>
    /// The first real opponents are too strong for a hero without the first art and weapon. If the player has closed the lessons, he gets
    /// both all the same.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 1)]
    [InlineData(8, 0, 0)]
    [InlineData(12, 1, 1)]
    [InlineData(21, 0, 1)]
    public void Who_has_sent_the_lessons_away_is_taught_and_armed_all_the_same(int left, int level, int free)
    {
        _world.Have(21000);
        _world.Become(player =>
        {
            if (level > 0)
                player.Skills.Add(new BpSkill { Serial = 10202, Level = level });
        });
        StandBeside("10101", Village);
        _world.User.Taolu1[free] = 0;
        Lesson.Value = left;
        _world.Game.GetTask("10005")!.Status = BpTaskStatus.Ing;
        Assert.True(Lesson.SeesTo(Lesson.FirstArt)); // the game puts the art into the loadout, so the page of lessons does not ask for it
        Lesson.Begin(10005, Lesson.Moment.Taken);
        _world.Until(() => _world.User.Taolu1[free] == 10202);
        Assert.Equal(level == 0, _world.IsTalking);
        if (level == 0)
        {
            _world.TapTalk();
            _world.ChooseAnswer(0);
            _world.Hear();
        }

        Lesson.Begin(10007, Lesson.Moment.Taken);
        _world.Until(() => _world.User.Item.Any(static worn => worn.Id == 21000));
        Assert.Equal((1, 29), (_world.Game.GetSkill(Lesson.FirstArt)!.Level, Lesson.Value));
        _world.Agrees();
        _world.Hear();

        // Both happen only once.
        Lesson.Begin(10005, Lesson.Moment.Taken);
        Lesson.Begin(10007, Lesson.Moment.Taken);
        _world.Pass(0.5);
        Assert.False(_world.IsTalking);
    }

    /// <summary>The hero can have the gloves made, and strengthen a piece, before the lessons about it begin. He has done both here.</summary>
    [Theory]
    [InlineData(10063, Lesson.Moment.Paid, 60)]
    [InlineData(10292, Lesson.Moment.Taken, 65)]
    public void Nobody_is_taught_at_the_forge_what_he_has_done_there_by_himself(int task, Lesson.Moment when, int value)
    {
        _world.Have(21101);
        _world.Game.GetBagData().Values.Single(static piece => piece.Id == 21101).StrengthenCount = 1;
        StandBeside("11172", Town);
        Lesson.Begin(task, when);
        _world.Pass(1);
        Assert.Equal((value, null), (Lesson.Value, Words));
    }

    [Fact]
    public void Hero_who_cannot_be_led_to_the_smith_is_free_again()
    {
        _world.GoTo(Village); // there is no smith on this map
        Lesson.Begin(10063, Lesson.Moment.Paid);
        _world.Until(() => Lesson.Value == 55);
        _world.Until(() => MapGate.IsOpen && !_world.Game.Element.Find("Mask").Active);
        _world.Main.HideCityMapNPCS();
    }

    [Fact]
    public void Meridians_wait_for_whoever_has_folded_the_menu()
    {
        var menu = _world.City.Find<Toggle>("Buttons/ReturnCamp");
        menu.On = false;
        Lesson.Value = 46;
        Lesson.Begin(static game => game.yindaoJingmai);
        _world.Pass(0.3);
        Assert.Equal((46, null), (Lesson.Value, Words));

        menu.On = true;
        Lesson.Begin(static game => game.yindaoJingmai);
        _world.Until(() => Words is not null);
    }

    [Fact]
    public void World_map_that_flashes_by_at_the_login_shows_no_spot()
    {
        Lesson.Value = 30;
        _world.Open();
        _world.Pass(0.3);
        Assert.Equal((30, null), (Lesson.Value, Words));
    }

    [Theory]
    [InlineData(25, 26)]
    [InlineData(41, 46)]
    public void Nobody_is_shown_what_he_has_sold(int value, int rests)
    {
        Lesson.Value = value;
        _world.OpenPage("RoleBagandInfoScr");
        _world.Pass(0.3);
        Assert.Equal((rests, null), (Lesson.Value, Words));
    }

    [Fact]
    public void Tower_opens_with_its_lesson()
    {
        Lesson.Value = 68;
        _world.Game.setFunconUnlock(8);
        Assert.Equal(69, Lesson.Value);
        Lesson.Value = 71;
        _world.Game.setFunconUnlock(8);
        Assert.Equal(71, Lesson.Value);
    }

    private void StandBeside(string person, int map)
    {
        _world.GoTo(map);
        var cell = _world.Walker.CellOf(person)!;
        var place = _world.Game.listnode.Values.First(one => one.Maps.Any(known => known.Id == map));
        _world.Main.JinruMap(place, place.Maps.First(one => one.Id == map), (cell.x, cell.y - 1));
        _world.Until(() => MapGate.IsOpen);
    }
}
