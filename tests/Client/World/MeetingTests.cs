using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Client.World;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

/// <summary>The hero meets people. Whatever page or talk opens and closes, he must be able to walk afterwards.</summary>
[Collection(GameCollection.Name)]
public sealed class MeetingTests : IAsyncLifetime
{
    private const string Headman = "10100", Herbs = "26002";

    private WorldGame _world = null!;

    private Mofeng.Engine.Core.Element Ring => _world.City.Find("NPCs");

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [InlineData("CityMap/User/Image_shezhi", "Shezhi", "Shezhi/content/Image_close")]
    [InlineData("CityMap/Buttons/btn_active", "CityMap/ActivePanel", "CityMap/ActivePanel/Title/return")]
    public void A_page_stops_the_hero_only_while_it_is_open(string button, string page, string close)
    {
        _world.Press(button);
        Assert.True(_world.Scene.Find(page).ActiveInTree);
        Assert.False(MainController.enableHit);
        _world.Press(close);
        _world.Until(() => MainController.enableHit);
    }

    /// <summary>What the hero can do with these people on the first day.</summary>
    [Theory]
    [InlineData("10101", "Talking Enrol File Give")]
    [InlineData("10104", "Talking Duel File Give")]
    [InlineData(Headman, "Talking File")]
    public void The_ring_offers_what_the_story_allows(string person, string lit)
    {
        _world.Approach(person);
        Assert.Equal(lit, string.Join(' ', _world.City.Find("NPCs/btns").Children.Where(static button => button.GetOrNull<Button>() is { Interactable: true }).Select(static button => button.Name)));
        // The menu disappears while the ring is open, or it would show between the buttons.
        _world.Until(() => _world.City.Find("Buttons").Alpha == 0);
    }

    /// <summary>The button is marked that leads to the thing for which a task has sent the hero, until he has it.</summary>
    [Theory]
    [InlineData(10013, 20011, "10105", "Purchase", 34001)]
    [InlineData(10291, 20021, "29001", "Making", 3050)]
    public void The_ring_marks_where_the_wanted_thing_is_to_be_had(int task, int map, string person, string button, int thing)
    {
        new StTask().UpdateTaskStatus(_world.Game.GetTask(WorldGame.Key(task))!);
        _world.GoTo(map);
        _world.Approach(person);
        Assert.Equal([button], Marked());
        _world.Find(thing, 3);
        _world.Until(() => _world.Game.GetTask(WorldGame.Key(task))!.Status == BpTaskStatus.Tendtarge);
        _world.Main.HideCityMapNPCS();
        _world.Approach(person);
        Assert.DoesNotContain(button, Marked());

        IEnumerable<string> Marked() => _world.City.Find("NPCs/btns").Children.Where(static part => part.TryFind("dot") is { Active: true }).Select(static part => part.Name);
    }

    /// <summary>Two robbers with the same name stand there, and each has his own face.</summary>
    [Fact]
    public void The_ring_shows_the_face_of_whoever_stands_there()
    {
        var pictures = new ArchiveWriter();
        var page = pictures.AddPage(1, 1, new byte[4]);
        foreach (var look in new[] { "20001", "200011" })
            foreach (var kind in new[] { "map_", "img_npc_" })
                pictures.AddSprite(kind + look, page, 0, 0, 1, 1);
        Open(pictures, StResource.ResoureType.head);

        _world.Game.GetTask("10009")!.Status = BpTaskStatus.Ing;
        _world.GoTo(20012);
        _world.Main.ShowCityMapNPCS();
        var ring = _world.City.Find<NPCController>("NPCs");
        var robbers = _world.Walker.Element.Find("People").Children.Select(static one => one.GetOrNull<MapPerson>()).OfType<MapPerson>().Where(static one => one.Npc.CfgId == 20001);
        Assert.Equal(["img_npc_20001", "img_npc_200011"], robbers.Select(robber =>
        {
            ring.InitNPC(robber.Npc);
            var face = ring.Element.Find<Image>("btns/Image_icon").Picture!.Name;
            Assert.EndsWith(robber.Element.Find<Image>("Body").Picture!.Name["map_".Length..], face);
            return face;
        }).Order());
    }

    /// <summary>The task asks the hero to fight the wooden dummy, so only there the button is marked.</summary>
    [Theory]
    [InlineData("10125", "Duel")]
    [InlineData("10104", "")]
    public void The_ring_marks_what_a_task_asks_for(string person, string marked)
    {
        _world.Game.GetTask("10001")!.Status = BpTaskStatus.Done; // otherwise these people would have a task for the hero
        new StTask().UpdateTaskStatus(_world.Game.GetTask("10003")!);
        _world.Approach(person);
        Assert.Equal(marked, string.Join(' ', _world.City.Find("NPCs/btns").Children.Where(static button => button.TryFind("dot") is { Active: true }).Select(static button => button.Name)));
    }

    /// <summary>
    /// The player has sent the hero to her because she has something to say, and need not ask for the talk again. But he chooses himself where
    /// more is marked, where a lesson points into the ring, and when he has tapped the person.
    /// </summary>
    [Theory]
    [InlineData(10002, 2, true, true)]
    [InlineData(10002, 2, false, false)]
    [InlineData(10002, Lesson.AtTeacher, true, false)]
    [InlineData(10003, 2, true, false)] // he wants a fight
    public void Somebody_to_whom_the_hero_was_sent_begins_to_talk(int story, int lesson, bool isSent, bool talks)
    {
        const string Teacher = "10101";
        for (var task = 10001; task <= 10002; task++)
            _world.Game.GetTask($"{task}")!.Status = BpTaskStatus.Done;
        if (story == 10003)
            new StTask().UpdateTaskStatus(_world.Game.GetTask("10003")!);
        Lesson.Value = lesson;
        if (isSent)
            _world.Walker.GoTo(WorldGame.Tables.GetDataMapEvemt(Teacher)!, toTalk: true);
        else
            _world.Walker.MouseDown(_world.Walker.CellOf(Teacher)!, penetrate: true, npc: true);
        _world.Until(() => _world.IsTalking || _world.City.Find("NPCs").Active);
        _world.Pass(0.2);
        Assert.Equal((talks, !talks), (_world.IsTalking, _world.City.Find("NPCs").Active));
    }

    [Fact]
    public void Whoever_presses_a_person_again_and_again_waits_no_longer()
    {
        const int Longest = 100;
        var once = MomentsToRing(Longest);
        Assert.InRange(MomentsToRing(4), 1, once + 1);

        int MomentsToRing(int apart)
        {
            _world.GoTo(20011); // some way off
            var moments = 0;
            for (; moments < Longest && !_world.City.Find("NPCs").Active; moments++)
            {
                if (moments % apart == 0)
                    _world.Walker.MouseDown(_world.Walker.CellOf("10104")!, penetrate: false, npc: true);
                _world.Pass(0.05);
            }

            _world.City.Find<NPCController>("NPCs").OnClickBG();
            return moments;
        }
    }

    /// <summary>The view follows the hero, so that from the second press on the ground beside her lies below the hand.</summary>
    [Theory]
    [InlineData(0.2, 0, true)]
    [InlineData(0.2, 300, false)] // now the player wants to go somewhere else
    [InlineData(0.6, 0, false)]
    public void Presses_in_one_go_are_all_for_the_person_pressed_first(double apart, float aside, bool opens)
    {
        const string Villager = "10106"; // some way off, near the upper edge of the screen
        const double Longest = 4;
        _world.Game.Stage.Canvas.Find("Backdrop").Destroy(); // without its picture it would cover the map
        var stage = _world.Game.Stage;
        var once = SecondsToRing(double.PositiveInfinity);
        Assert.InRange(once, 0.8, Longest / 2);
        var several = SecondsToRing(apart);
        Assert.True(opens ? several < once + 0.1 : several >= Longest, $"{several} s instead of {once} s");

        double SecondsToRing(double apart)
        {
            _world.GoTo(20011);
            _world.Pass(1);
            var place = stage.Camera.ToCanvas(_world.Walker.CellOf(Villager)!.Person!.Element.Position + new Vector2(0, 0.3f));
            var (start, next) = (stage.Clock.RealTime, stage.Clock.RealTime);
            PressUntil(() => Ring.Active || stage.Clock.RealTime - start >= Longest);
            var seconds = stage.Clock.RealTime - start;
            if (Ring.Active)
            {
                PressUntil(() => stage.Clock.RealTime - start >= Longest);
                Assert.True(Ring.Active, "one press too many has closed the ring");
            }

            Ring.Get<NPCController>().OnClickBG();
            return seconds;

            void PressUntil(Func<bool> isOver)
            {
                for (; !isOver(); stage.Tick(1 / 60.0))
                {
                    if (stage.Clock.RealTime < next)
                        continue;
                    stage.Pointer.Press(place);
                    stage.Pointer.Release(place);
                    next += apart;
                    place.X += aside;
                }
            }
        }
    }

    [Fact]
    public void Enter_presses_what_is_marked_in_the_ring()
    {
        _world.Approach(Headman);
        PressEnter();
        Assert.False(_world.IsTalking); // he has not seen the ring yet
        _world.Pass(0.4);
        PressEnter();
        Assert.True(_world.IsTalking); // without a mark it is the talk
        _world.Hear();

        new StTask().UpdateTaskStatus(_world.Game.GetTask("10013")!);
        _world.Approach("10105");
        _world.Pass(0.5);
        PressEnter();
        Assert.NotNull(_world.Scene.TryFind("Purchase"));

        void PressEnter()
        {
            _world.Game.Stage.Keyboard.Press(Key.Enter);
            _world.Pass(0.1);
            _world.Game.Stage.Keyboard.Release(Key.Enter);
        }
    }

    /// <summary>The story may go on just when the hero turns to another person. Then a talk begins, and no ring may open over it.</summary>
    [Fact]
    public void No_ring_opens_over_what_is_being_said()
    {
        _world.Meet("10104");
        _world.Pass(0.1);
        _world.Main.ITalk3(_world.Game.GetTask("10001")!);
        _world.Pass(1);
        Assert.Equal((true, false), (_world.IsTalking, _world.City.Find("NPCs").Active));
    }

    /// <summary>Between the hero's arrival and the first word, the player opens a page.</summary>
    [Fact]
    public void Nobody_speaks_behind_a_page()
    {
        _world.Meet(Headman);
        _world.Pass(0.1);
        _world.Main.NoteBtnOnClick(0);
        _world.Pass(2);
        Assert.Equal((false, false), (_world.IsTalking, _world.City.Find("NPCs").Active));
        _world.Press("Task/Title/return");
        _world.Until(() => _world.City.Find("NPCs").Active);
    }

    [Fact]
    public void Nobody_speaks_to_a_hero_who_has_been_sent_on()
    {
        _world.Meet(Headman);
        _world.Pass(0.1);
        _world.Walker.MouseDown(_world.Walker.CellAt(30, 15)!, penetrate: true, npc: false);
        _world.Until(() => (_world.Where.X, _world.Where.Y) == (30, 15));
        _world.Pass(1);
        Assert.Equal((false, false), (_world.IsTalking, _world.City.Find("NPCs").Active));
        _world.Approach(Headman);
    }

    /// <summary>A press on a button that is switched off tells the player why.</summary>
    [Theory]
    [InlineData("10104", "Purchase", "阮三娘不卖东西。")]
    [InlineData("10101", "Duel", "彪子现在不想动手。")]
    [InlineData("10104", "Enrol", "有说有笑了，阮三娘才肯教。现在只是打过照面。")]
    public void A_grey_button_of_the_ring_says_why(string person, string button, string why)
    {
        _world.Approach(person);
        _world.City.Find<Button>("NPCs/btns/" + button).Click();
        _world.WaitForTip(why);
    }

    [Theory]
    [InlineData("Enrol", "Enrol/Image/return")]
    [InlineData("File", "File/Title/return")]
    [InlineData("Give", "zengsong/Title/return")]
    public void Back_from_a_page_about_somebody_he_can_be_asked_for_more(string button, string back)
    {
        _world.Approach("10101");
        _world.City.Find<Button>("NPCs/btns/" + button).Click();
        Assert.False(_world.City.Find("NPCs").Active);
        _world.Until(() =>
        {
            _world.Hear(); // before a gift, this person says a line first
            return _world.Scene.TryFind(back) is not null;
        });
        _world.Press(back);
        Assert.True(_world.City.Find("NPCs").Active);
    }

    /// <summary>The test's picture of the small map has one pixel for each cell, and the village head's picture is a single pixel.</summary>
    [Fact]
    public void People_turn_to_the_hero_and_the_small_map_shows_where_he_stands()
    {
        const int Village = 20011;
        var pictures = new ArchiveWriter();
        var (width, height) = (_world.Walker.width - (2 * MyAStar.SideColumns), _world.Walker.heigth - (2 * MyAStar.OuterRows));
        var page = pictures.AddPage(width, height, new byte[width * height * 4]);
        pictures.AddSprite(WorldGame.Tables.GetDataMap($"{Village}")!.GetData(DataMap.DataHeader.MINIMAP), page, 0, 0, width, height);
        pictures.AddSprite("map_" + Headman, page, 0, 0, 1, 1);
        Open(pictures, StResource.ResoureType.head, StResource.ResoureType.minimap);

        _world.Game.first_map = true;
        _world.GoTo(Village); // the hero comes from the left of the village head
        _world.Approach(Headman);
        Assert.True(_world.Walker.CellOf(Headman)!.Person!.Element.Find<Image>("Body").Mirrored);

        _world.Main.OnClickMapName();
        var map = _world.City.Find("MiniMap/Map");
        var hero = map.Children[^1].Position * new System.Numerics.Vector2(width, height) / map.ActualSize;
        Assert.Equal((12 - MyAStar.SideColumns, 9 - MyAStar.OuterRows), ((int)MathF.Round(hero.X), (int)MathF.Round(hero.Y)));
        var marks = map.Children.Count;
        _world.Main.HideMiniMap();
        _world.Main.OnClickMapName();
        Assert.Equal(marks, map.Children.Count); // the hero has only one mark
    }

    /// <summary>
    /// The fisherman leaves at noon, also when the player does nothing. Meanwhile the game saves only at its usual intervals.
    /// </summary>
    [Fact]
    public void Half_an_hour_passes_while_nobody_plays()
    {
        const string Fisher = "10150";
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        _world.SetHour(11.9);
        _world.GoTo(20012);
        Assert.NotNull(_world.Walker.CellOf(Fisher));
        var saves = new HashSet<long>();
        for (var minute = 0; minute < 30; minute++)
        {
            PassMinute();
            saves.Add(_world.Game.savetime);
        }

        // On a busy machine, the server corrects the game's clock now and then, and the game's wait for the next save begins anew. Saving
        // each minute would give 30.
        Assert.InRange(saves.Count, 2, 10);
        for (var minute = 0; minute < 30 && _world.Walker.CellOf(Fisher) is not null; minute++)
            PassMinute();
        Assert.Null(_world.Walker.CellOf(Fisher));

        void PassMinute()
        {
            for (var moment = 0; moment < 60; moment += 3)
            {
                _world.Hurry(3);
                _world.Game.hearttime = 1; // the game runs faster than the server answers, and must not think that the link is lost
            }
        }
    }

    [Fact]
    public void The_answer_to_a_gathering_is_for_the_plant_that_was_asked_for()
    {
        var plants = Plants();
        _world.Meet(Herbs);
        _world.Main.currentElement = _world.Walker.elements.Cast<Mofeng.Client.Map.Element?>().First(cell => cell?.CurrentNpc?.MapEventID == Headman);
        _world.Until(() => _world.Game.Bag.Count("3001") == 1);
        Assert.Equal(plants - 1, Plants());
    }

    [Fact]
    public void Who_cannot_gather_yet_hears_why_and_walks_on()
    {
        _world.Game.GetWorkSkillByID("101")!.Level = 0;
        _world.Meet(Herbs);
        _world.WaitForTip("采集需达到1级，先在药谷练练！");
        Assert.True(MainController.enableHit);
    }

    [Fact]
    public void Who_would_leave_his_work_hears_why_he_stays()
    {
        _world.Meet(Herbs);
        _world.Until(() => _world.Scene.Find("Busy").Active);
        _world.Press("Busy");
        _world.WaitForTip("手上的活还没做完。");
    }

    /// <summary>While the ring is open, people's names disappear. A post with nothing to choose shows its text at once.</summary>
    [Fact]
    public void Whoever_walks_up_to_something_can_read_what_it_offers()
    {
        const string Post = "29022";
        var name = _world.Walker.CellOf(Headman)!.Person!.Element.Find("Body/Name");
        _world.Approach("10104");
        _world.Until(() => name.Alpha == 0);
        _world.City.Find<NPCController>("NPCs").OnClickBG();
        _world.Until(() => name.Alpha == 1);

        _world.GoTo(20012);
        _world.Approach(Post);
        Assert.Equal((true, false), (_world.IsTalking, _world.City.Find("NPCs").Active));
    }

    [Fact]
    public void Who_stops_the_hero_says_his_line_before_he_fights()
    {
        const string Child = "10103";
        var place = WorldGame.Tables.GetDataMapEvemt(Child)!;
        place.data[(int)DataMapEvent.DataHeader.STOPGO] = "1";
        WorldGame.Tables.GetDataNPC(place.GetData(DataMapEvent.DataHeader.NPCID))!.data[(int)DataNPC.DataHeader.STOP] = "1";
        var ground = _world.Walker.CellAt(place.GetInt(DataMapEvent.DataHeader.START_X) + 2, place.GetInt(DataMapEvent.DataHeader.START_Y) - 1)!;
        _world.Walker.MouseDown(ground, penetrate: true, npc: false);
        _world.Until(() => !MainController.enableHit);
        Assert.True(_world.IsTalking);
        Assert.Equal(0, _world.User.Duijuduishou);
        _world.Until(() => _world.User.Duijuduishou == 10103);
    }

    [Fact]
    public void The_frame_is_gone_while_somebody_speaks()
    {
        string[] frame = ["CityMap/User", "CityMap/Tasks", "CityMap/Buttons"];
        _world.Main.Talking(_world.Walker.CellOf(Headman)!);
        _world.Until(() => Array.TrueForAll(frame, part => _world.Scene.Find(part).Alpha == 0));
        _world.Main.HideDialogAndTaskBox();
        _world.Until(() => Array.TrueForAll(frame, part => _world.Scene.Find(part).Alpha == 1));
    }

    private int Plants() => _world.Walker.elements.Cast<Mofeng.Client.Map.Element?>().Count(cell => cell?.CurrentNpc?.MapEventID == Herbs);

    private void Open(ArchiveWriter pictures, params StResource.ResoureType[] kinds)
    {
        var file = Path.Combine(WorldGame.Assets.Settings.PackageFolder, "pictures.mossbin");
        using (var packed = File.Create(file))
            pictures.Write(packed);
        foreach (var kind in kinds)
            WorldGame.Assets.list_ab[kind].Add(Archive.Open(file, _world.Game.Stage.Host)!);
    }
}
