/*
 * Plays talks in a running game and checks what is said, which answers come up, what becomes of
 * the tasks and which presses count. A test first prepares tasks, the bag or the rows of
 * WorldGame.Tables, then brings the hero to a person through Talk or Approach, taps through the
 * lines and compares the result. Talk presses the button for talking, while Approach alone is
 * enough where a person has a task to take back. Table rows have to be changed before the talk
 * that reads them. Time moves only through the world, so waits and presses can be placed to a few
 * hundredths of a second.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Client.World;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Cell = Mofeng.Rules.Tables.DataQuest.DataHeader;
using Place = Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// People speak, offer tasks and take them back. The game can end at any word of a talk, and no task may be left half taken.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class TalkTests : IAsyncLifetime
{
    /// <summary>
    /// Keys of rows in the map event table, by which the walker also finds a person's cell. In the
    /// expected lines the child speaks as 豆苗, the headman as 村长 and the ferrywoman as 阮三娘, and the
    /// neighbour is named 牛婶.
    /// </summary>
    private const string Child = "10103", Headman = "10100", Pedlar = "10105", Ferrywoman = "10104", Neighbour = "10106";

    /// <summary>
    /// Set by InitializeAsync, which xUnit awaits before the test. As xUnit creates a new instance
    /// of the class for each test case, no test sees the hero of another.
    /// </summary>
    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void Everybody_speaks_for_himself_and_the_main_story_asks_for_no_answer()
    {
        Talk(Child);
        Assert.Equal(
            ["豆苗：喂！喂！", "豆苗：喂——！", "豆苗：快醒醒！村长的船不见了！", "豆苗：全村都说是你划走的。", $"{_world.User.Name}：我连澡盆都划不直。", "豆苗：那快去说清楚！别说见过我！"],
            _world.Hear());
        // The task is also the hero's current one, though no answer was chosen between Talk and
        // Hear.
        Assert.Equal((BpTaskStatus.Ing, 10001), (Task(10001).Status, _world.User.CurrentTask0));
        // The map takes presses again. A talk that ends without setting this back would leave the
        // hero stuck.
        Assert.True(MainController.enableHit);
        Assert.Equal(BpTaskStatus.Ing, Stored(10001)); // saved before the talk is over, so it stays when the game is closed now
    }

    [Fact]
    public void What_is_said_has_its_tail_on_the_side_of_whoever_says_it()
    {
        Talk(Child);
        _world.Pass(0.5); // the bubble grows to its full size
        var talk = _world.City.Find("TalkAndTask/Talk");
        // Single also fails if both tails are shown, or none.
        var tail = new[] { "TailLeft", "TailRight" }.Select(talk.Find).Single(static side => side.Active);
        var speaker = _world.Game.Stage.Camera.ToCanvas(_world.Walker.CellOf(Child)!.Person!.Element.WorldPosition).X;
        // LocalMin is the offset of the left edge from the position of the bubble, so this is the
        // left edge plus half the width.
        var middle = talk.WorldPosition.X + talk.LocalMin.X + (talk.ActualSize.X / 2);
        // With the speaker at 100 and the middle at 160, a tail at 120 passes (20 < 60) and one at
        // 200 fails (100 > 60).
        Assert.True(Math.Abs(tail.WorldPosition.X - speaker) < Math.Abs(middle - speaker));
    }

    [Fact]
    public void What_the_hero_says_leaves_the_face_above_him_in_sight()
    {
        Talk(Child);
        // The hero has the fifth line of this talk. The four before it are tapped away, because
        // the bubble has to be measured while he speaks.
        while (!_world.Said.StartsWith(_world.User.Name, StringComparison.Ordinal))
            _world.TapTalk();
        _world.Pass(0.5);
        var talk = _world.City.Find("TalkAndTask/Talk");
        // A point 70 units above the child's place on the canvas, which the bubble must not cover.
        var face = _world.Game.Stage.Camera.ToCanvas(_world.Walker.CellOf(Child)!.Person!.Element.WorldPosition) + new System.Numerics.Vector2(0, 70);
        var low = talk.WorldPosition + talk.LocalMin;
        // One side is enough: the point is left of the bubble, right of it, below or above.
        // Sideways it needs 20 units to spare. With a bubble from 100 to 400, a face at 75 passes
        // (95 < 100), but one at 90 has to be above or below.
        Assert.True(face.X + 20 < low.X || face.X - 20 > low.X + talk.ActualSize.X || face.Y < low.Y || face.Y > low.Y + talk.ActualSize.Y);
    }

    [Fact]
    public void Who_is_reached_takes_the_task_back_and_goes_on_with_the_story()
    {
        // The child's talk is skipped, as only the headman's side matters here.
        Accept(10001);
        _world.Approach(Headman);
        Assert.Equal("村长：你还敢来？我的船呢？", _world.Said);
        _world.Hear();
        Assert.Equal(BpTaskStatus.Done, Task(10001).Status);
        _world.Until(() => _world.City.TryFind("Reward") is not null);
        Assert.False(_world.IsTalking); // for a moment only the reward is shown
        // Nobody taps or walks here. The second talk has to begin by itself, and the reward must
        // be gone by then.
        _world.Until(() => _world.IsTalking);
        Assert.False(_world.Game.Tips.AreShown || _world.City.TryFind("Reward") is not null);
        Assert.Contains("村长：先去找彪子，学两手再说。", _world.Hear());
        Assert.Equal(BpTaskStatus.Ing, Task(10002).Status);
    }

    [Fact]
    public void Whoever_walks_on_after_the_reward_is_not_called_back()
    {
        Accept(10001);
        _world.Approach(Headman);
        _world.Hear();
        // He leaves in the pause between the end of the first talk and the start of the next. Five
        // seconds are longer than that pause, so a call that still came would set 10002 going.
        _world.Meet(Neighbour);
        _world.Pass(5);
        Assert.Equal((BpTaskStatus.Done, BpTaskStatus.Non), (Task(10001).Status, Task(10002).Status));
    }

    [Fact]
    public void Who_holds_something_at_the_end_of_a_talk_is_seen_to_walk_on()
    {
        // This has to come first, because it ends the game and returns to it. The condition ties
        // the picture to task 10001, which is accepted only afterwards.
        PackHeroBeside(Headman, "1:10001:4");
        Accept(10001);
        _world.Approach(Headman);
        var legs = _world.Walker.Element.Find("People/Player/Shadow");
        Assert.False(legs.Active); // the hero is shown by the picture that the scene has for him
        _world.Hear();
        _world.Until(() => _world.City.TryFind("Reward") is not null);
        foreach (var way in (Key[])[Key.Left, Key.Down])
        {
            _world.Game.Stage.Keyboard.Press(way);
            _world.Pass(0.3);
            _world.Game.Stage.Keyboard.Release(way);
        }

        // The reward is still up, so the legs have come back through walking and not because the
        // next talk has begun.
        Assert.NotNull(_world.City.TryFind("Reward"));
        Assert.True(legs.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_leaves_before_the_talk_is_over_in_which_a_task_has_ended(bool isHeardOut)
    {
        // Makes the pedlar's leaving depend on task 10001. It is written before the task moves, so
        // that the change of status is what sends him away.
        WorldGame.Tables.data_mapEvemt[Pedlar].data[(int)Place.OUT1] = "1:10001:2";
        Accept(10001);
        _world.Approach(Headman);
        _world.Hear();
        Assert.Equal(BpTaskStatus.Done, Task(10001).Status);
        _world.Pass(0.5);
        // The task is done, but the headman's next talk is still to come, so the pedlar has to
        // stay.
        Assert.NotNull(_world.Walker.CellOf(Pedlar));
        // The talk can be over in two ways: the hero hears the rest, or he walks off to somebody
        // else before it begins. The pedlar leaves after either.
        if (isHeardOut)
        {
            _world.Until(() => _world.IsTalking);
            Assert.NotNull(_world.Walker.CellOf(Pedlar));
            _world.Hear();
        }
        else
        {
            _world.Meet(Neighbour);
        }

        _world.Pass(0.5);
        Assert.Null(_world.Walker.CellOf(Pedlar));
    }

    [Fact]
    public void Whoever_closes_the_game_in_mid_sentence_has_taken_nothing()
    {
        Talk(Child);
        while (_world.IsTalking)
        {
            // Saves at each line, as if the game were closed there. Until the last tap the saved
            // status stays Non and the hero's list stays empty.
            _world.Game.Saving.Now();
            Assert.Equal((BpTaskStatus.Non, 0), (Stored(10001), _world.User.Task.Count));
            _world.TapTalk();
        }

        // No save is asked for after the last tap, so the game has to store the accepted task by
        // itself.
        Assert.Equal(BpTaskStatus.Ing, Stored(10001));
        _world.Approach(Headman);
        while (_world.IsTalking)
        {
            _world.Game.Saving.Now();
            // While the headman speaks, the task is ready to be handed in but not yet done, and it
            // remains in the hero's list.
            Assert.Equal((BpTaskStatus.Tendtarge, 1), (Stored(10001), _world.User.Task.Count));
            _world.TapTalk();
        }

        // The next task is still Non, because the talk that gives it has not begun.
        Assert.Equal((BpTaskStatus.Done, BpTaskStatus.Non), (Stored(10001), Stored(10002)));
    }

    [Fact]
    public void Several_tasks_are_asked_for_by_whoever_takes_them()
    {
        foreach (var task in new[] { 10106, 10303 })
        {
            // Status and list are set by hand, so that two tasks wait for the same person without
            // their stories being played.
            Task(task).Status = BpTaskStatus.Tendtarge;
            _world.User.Task.Add(task);
        }

        Talk(Child);
        _world.Hear(); // the last talk was with her
        _world.Approach(Neighbour);
        // One answer for each of the two tasks, under the name of the person who takes them and
        // not that of the child who spoke last.
        Assert.Equal(("牛婶", 2), (_world.Text("CityMap/TalkAndTask/Task/Name"), _world.Answers.Length));
    }

    [Fact]
    public void An_offer_can_be_refused_and_comes_again()
    {
        Offer("10501", Pedlar, yes: "我去", no: "没空");
        Talk(Pedlar);
        _world.Hear();
        Assert.Equal(["我去", "没空"], _world.Answers);
        _world.TapTalk(); // a tap beside the answers changes nothing
        Assert.True(_world.IsChoosing);
        _world.ChooseAnswer(1);
        _world.Hear();
        // The second answer refuses. The status stays Non, which is why the same offer can come
        // again below.
        Assert.Equal((BpTaskStatus.Non, true), (Task(10501).Status, MainController.enableHit));

        Talk(Pedlar);
        _world.Hear();
        Assert.Equal(["我去", "没空"], _world.Answers); // the answers of the last talk are gone
        _world.ChooseAnswer(0);
        _world.Hear();
        Assert.Equal((BpTaskStatus.Ing, true), (Task(10501).Status, MainController.enableHit));
    }

    [Fact]
    public void Several_offers_are_a_list_that_ends_with_a_goodbye()
    {
        Offer("10501:10502", Pedlar);
        // A text in this column takes the place of the task's name in the list. 10501 has no such
        // change and appears under its name.
        WorldGame.Tables.GetDataQuest("10502")!.data[(int)Cell.YINDAO] = "一件小事";
        Talk(Pedlar);
        _world.Hear();
        Assert.Equal([WorldGame.Tables.GetDataQuest("10501")!.GetData(Cell.NAME), "一件小事", "告辞"], _world.Answers);

        // The task is closed to the hero by the time at which he chooses it from the list.
        WorldGame.Tables.GetDataQuest("10502")!.data[(int)Cell.LiMITL_TASK4] = "";
        // Choosing a task that can no longer be taken must end the talk and free the map, not
        // leave the hero waiting.
        _world.ChooseAnswer(1);
        Assert.True(MainController.enableHit);
        Talk(Pedlar);
        _world.Hear();
        // Counted from the end, so the goodbye is found however many tasks the list still has.
        _world.ChooseAnswer(_world.Answers.Length - 1);
        Assert.True(MainController.enableHit);
    }

    /// <summary>The first answer is itself the decision, so the person does not also ask whether the hero accepts.</summary>
    [Fact]
    public void A_task_that_is_itself_the_answer_asks_for_no_other()
    {
        // Only the first text is given. With both texts empty, a task chosen from a list is
        // followed by a second question, as the test of the steady reader shows.
        Offer("10501:10502", Pedlar, yes: "都撤了");
        Talk(Pedlar);
        _world.Hear();
        _world.ChooseAnswer(0);
        _world.Hear();
        Assert.Equal((false, BpTaskStatus.Ing), (_world.IsChoosing, Task(10501).Status));
    }

    [Fact]
    public void Escape_interrupts_nobody_and_says_goodbye_to_a_list()
    {
        Offer("10501:10502", Pedlar);
        Talk(Pedlar);
        // During the lines Escape must change nothing. Only at the list does it act as the
        // goodbye.
        Escape();
        Assert.True(_world.IsTalking);
        _world.Hear();
        Assert.True(_world.IsChoosing);
        Escape();
        Assert.Equal((false, false, true), (_world.IsTalking, _world.IsChoosing, MainController.enableHit));

        void Escape()
        {
            _world.Pass(0.5); // he looks at it first
            _world.Game.Stage.Keyboard.Press(Key.Escape);
            _world.Game.Stage.Keyboard.Release(Key.Escape);
            _world.Settle();
            // Holds for both presses: Escape is used up by the talk and must not bring up a
            // question of the game itself.
            Assert.False(_world.Game.notice.IsAsking);
        }
    }

    /// <summary>When the server answers late, the card of the new chapter comes while the next person is already speaking.</summary>
    [Fact]
    public void What_is_being_said_waits_until_a_late_chapter_has_been_read()
    {
        var box = _world.City.Find("TalkAndTask");
        Talk(Ferrywoman);
        _world.Pass(0.5);
        // Called by hand in the middle of her only line, in place of an answer from the server.
        _world.Game.ShowChapter(StGame.TitleOfChapter(2), "新鞋");
        _world.Pass(3);
        // The box is invisible but the talk goes on. The line is held back, not ended, and has to
        // return in full once the card is clicked away.
        Assert.Equal((0, true), (box.Alpha, _world.IsTalking));
        _world.Game.Element.Find<Engine.Widgets.Button>("Chapter").Click();
        _world.Pass(1);
        Assert.Equal((1, "阮三娘：别站船头，挡风。"), (box.Alpha, _world.Said));
    }

    /// <summary>
    /// A player who taps through a talk often taps once more after its end. That must not send the hero away from the person who has not finished speaking.
    /// </summary>
    [Fact]
    public void A_tap_too_many_does_not_walk_the_hero_out_of_the_story()
    {
        Talk(Child);
        _world.Hear();
        _world.Approach(Headman);
        _world.Hear();
        var place = (_world.Walker.currentX, _world.Walker.currentY);
        _world.Until(() => _world.City.TryFind("Reward") is not null);
        for (var taps = 0; taps < 3; taps++)
        {
            // Three presses on a cell two columns away, 0.1 s apart, while the reward is shown. A
            // step towards it would change the place compared below.
            _world.Walker.MouseDown(_world.Walker.CellAt(place.currentX + 2, place.currentY)!, penetrate: false, npc: false);
            _world.Pass(0.1);
        }

        _world.Until(() => _world.IsTalking);
        Assert.Equal(place, (_world.Walker.currentX, _world.Walker.currentY));
    }

    [Fact]
    public void Room_is_asked_for_before_the_first_word_and_only_for_what_is_given()
    {
        // From here on not one more kind of thing fits, so a check for room that is too strict
        // would stop the next two talks.
        FillBag();
        Talk(Child); // she gives the hero no things
        _world.Hear();
        Assert.Equal(BpTaskStatus.Ing, Task(10001).Status);
        _world.Approach(Headman); // he pays only in coins
        _world.Hear();
        Assert.Equal(BpTaskStatus.Done, Task(10001).Status);
        _world.Until(() => _world.IsTalking);
        _world.Hear();

        const int Letter = 35001;
        // Item and count, here one letter. Offer does not touch this column, so the value survives
        // the call below.
        WorldGame.Tables.GetDataQuest("10501")!.data[(int)Cell.GETITEM] = $"{Letter}:1";
        Offer("10501", Neighbour);
        Talk(Neighbour);
        Assert.False(_world.IsTalking || _world.IsChoosing); // the game tells him about the bag before the talk begins
        _world.WaitForTip("背包空间不足，请先去整理背包！");
        Assert.Equal(BpTaskStatus.Non, Task(10501).Status);
    }

    [Fact]
    public void What_lies_with_its_like_needs_no_room()
    {
        const int Beef = 34002;
        // The first piece has to be in the bag before FillBag fixes the room. The two that are
        // given then join it and take up no new place.
        _world.Find(Beef, 1);
        FillBag();
        WorldGame.Tables.GetDataQuest("10501")!.data[(int)Cell.GETITEM] = $"{Beef}:2";
        Offer("10501", Neighbour);
        Talk(Neighbour);
        Assert.True(_world.IsTalking || _world.IsChoosing);

        _world.Pass(2);
        _world.Hear();
        Assert.True(_world.IsChoosing);
        var answer = _world.City.Find("TalkAndTask/Task/Content").Child(1);
        // The answers have only just come up, so a press on one must not count yet.
        Assert.True(_world.Game.Stage.Haste.IsBlind(answer, answer.WorldPosition), "a choice for good could be made unread");
    }

    /// <summary>A player who has just chosen a task presses its lines away without moving his hand, and has not read the next answers.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Answer_that_comes_up_below_the_hand_waits_for_a_steady_reader(bool isBelowHand)
    {
        Offer("10501:10502", Pedlar);
        Talk(Pedlar);
        _world.Hear();
        // The pointer rests either on the spot where the next answer will appear or far outside
        // everything.
        _world.Game.Stage.Pointer.Move(isBelowHand ? Answer().WorldPosition : new(5000, 0));
        _world.Pass(2);
        // Clicks the button itself, so the pointer stays where it was put.
        Answer().Get<Button>().Click();
        _world.Hear();
        Assert.True(_world.IsChoosing);
        // After 0.7 s only the answer below the hand is still blind. After 1.1 s in all, neither
        // is.
        _world.Pass(0.7);
        Assert.Equal(isBelowHand, IsBlind());
        _world.Pass(0.4);
        Assert.False(IsBlind());

        // Looked up anew at each call, since the answers of the list give way to those of the
        // task.
        Mofeng.Engine.Core.Element Answer() => _world.City.Find("TalkAndTask/Task/Content").Child(1);

        bool IsBlind() => _world.Game.Stage.Haste.IsBlind(Answer(), Answer().WorldPosition);
    }

    /// <summary>He was about to press something on the map, and no page tells the line again.</summary>
    [Fact]
    public void First_line_that_comes_unasked_stays_as_long_as_the_next_one()
    {
        // Begun without a press of the player, unlike Talk, so the line counts as unasked.
        _world.Main.Chat(_world.Walker.CellOf(Child)!, "喂！", ("喂。", "喂！"));
        // With the 0.02 s of each tap, the presses come at about 0.1, 0.52 and 0.94 s and are
        // ignored. The one below comes at about 1.26 s and is taken.
        foreach (var after in (double[])[0.1, 0.4, 0.4])
        {
            _world.Pass(after);
            Tap();
            Assert.True(_world.IsTalking);
        }

        _world.Pass(0.3);
        Tap();
        Assert.True(_world.IsChoosing);
    }

    /// <summary>
    /// A player who has tapped a person expects his line, and may press right away. Only if he was pressing quickly all the time, his next
    /// press was not meant for that line.
    /// </summary>
    [Theory]
    [InlineData(0.3, false)]
    [InlineData(0.5, true)]
    public void First_line_that_was_asked_for_takes_the_next_press(double apart, bool goesOn)
    {
        // Closes the first four tasks, so that the child sends the hero to the headman with the
        // fifth.
        for (var task = 10001; task < 10005; task++)
            Task(task).Status = BpTaskStatus.Done;
        _world.Game.GetSkill(Lesson.FirstArt)!.Level = 1; // else he has more to say
        Talk(Child);
        _world.Hear();
        _world.Pass(3);

        var before = _world.Game.Stage.Clock.RealTime;
        // The press that sets the pace. It hits nothing and only counts as the one before the tap
        // on the line.
        _world.Game.Stage.Pointer.Press(new(5000, 0)); // beside everything
        _world.Approach(Headman);
        var line = _world.Said;
        // Takes off the time that the approach has used and the 0.02 s of the tap, so the tap ends
        // just `apart` seconds after the first press began.
        _world.Pass(before + apart - _world.Game.Stage.Clock.RealTime - 0.02);
        Tap();
        Assert.Equal(goesOn, !_world.IsTalking || _world.Said != line);
    }

    /// <summary>Whoever taps through a talk does not notice its last line. But a press elsewhere is meant for what lies there.</summary>
    [Theory]
    [InlineData(0.4, 0, false)]
    [InlineData(0.4, 200, true)]
    [InlineData(0.6, 0, true)]
    public void One_press_too_many_after_the_last_line_moves_nobody(double apart, float aside, bool walks)
    {
        var place = new System.Numerics.Vector2(-300, -200);
        _world.Game.Stage.Canvas.Find("Backdrop").Destroy(); // it would cover the map
        Talk(Ferrywoman);
        _world.Pass(1);
        Tap(place);
        Assert.False(_world.IsTalking);
        // The first tap has already used 0.02 s, so the second press comes `apart` after the
        // first: 0.02 + 0.38 = 0.4.
        _world.Pass(apart - 0.02);
        Tap(place + new System.Numerics.Vector2(aside, 0));
        // At 0.4 s a press on the same spot is dropped. One 200 units aside, or one after 0.6 s,
        // moves the hero.
        Assert.Equal(walks, _world.Walker.b_mouseclick);
    }

    /// <summary>Each press that is ignored has to look like one that does not count yet, or the player thinks that his mouse is broken.</summary>
    [Theory]
    [InlineData(0.15)]
    [InlineData(0.4)]
    [InlineData(0.7)]
    public void No_press_is_lost_while_the_mark_asks_for_one(double pace)
    {
        var mark = _world.City.Find("TalkAndTask/Talk/Image_next");
        var (asked, ignored) = (0, 0);
        Accept(10001);
        _world.Approach(Headman);
        PressAway();
        _world.Until(() => _world.IsTalking); // he goes on by himself
        PressAway();
        // Without both kinds of presses the check in the loop would prove nothing, so each pace
        // has to produce some that count and some that do not.
        Assert.True(asked > 2 && ignored > 0, $"{asked} presses were asked for, {ignored} others ignored");

        void PressAway()
        {
            while (_world.IsTalking)
            {
                _world.Settle();
                _world.Pass(pace);
                // Read before the tap, which changes both. A mark that is still fading in has an
                // alpha below 1 and does not yet ask.
                var (line, isAsking) = (_world.Said, mark is { ActiveInTree: true, Alpha: 1 });
                Tap();
                var isHeard = !_world.IsTalking || _world.Said != line;
                // Only one case is wrong: the mark asked and the press did nothing. A press that
                // is heard without the mark is allowed.
                Assert.True(isHeard || !isAsking, line);
                asked += isAsking ? 1 : 0;
                ignored += isHeard ? 0 : 1;
            }
        }
    }

    [Fact]
    public void No_name_flashes_up_when_one_talk_follows_the_other()
    {
        _world.Main.Chat(_world.Walker.CellOf(Child)!, "喂！");
        _world.Game.StartRoutine(GoOn());
        // Long enough for an unasked first line to take the tap.
        _world.Pass(1.2);
        Tap();
        // The headman is in neither talk. His name would begin to show if the map were freed
        // between the two.
        Assert.Equal(("豆苗：喂喂！", 0), (_world.Said, _world.Walker.CellOf(Headman)!.Person!.Element.Find("Body/Name").Alpha));

        System.Collections.IEnumerator GoOn()
        {
            // Starts the second talk as soon as the first is over, which leaves the shortest
            // possible gap.
            yield return Mofeng.Engine.Core.Wait.Until(() => !_world.IsTalking);
            _world.Main.Chat(_world.Walker.CellOf(Child)!, "喂喂！");
        }
    }

    [Fact]
    public void Her_reward_waits_until_there_is_room_for_it()
    {
        const string Friend = "10103";
        const int Knife = 21000;
        // Set before the talk, because the child's words depend on it: she calls the hero 姐姐.
        _world.User.Sex = BpUser.Types.Sex.Woman;
        for (var task = 10001; task < 10005; task++)
            Task(task).Status = BpTaskStatus.Done;
        _world.Game.GetSkill(Lesson.FirstArt)!.Level = 1; // without this art, the hero would first be told to learn it
        Talk(Friend);
        Assert.Contains("豆苗：姐姐快去找村长！", _world.Hear());

        // Kept because FillBag overwrites it. It is put back below to make room.
        var room = _world.User.Bagcount;
        FillBag();
        _world.Meet(Headman);
        _world.WaitForTip("背包空间不足，请先去整理背包！");
        // Nothing is half done: the task can still be handed in, and the knife has not been given.
        Assert.Equal((BpTaskStatus.Tendtarge, 0), (Task(10005).Status, _world.Game.Bag.Count(Knife)));

        _world.User.Bagcount = room;
        _world.Approach(Headman);
        _world.Hear();
        _world.Until(() => _world.Game.Bag.Count(Knife) == 1);
        Assert.Equal(BpTaskStatus.Done, Task(10005).Status);
    }

    [Fact]
    public void Who_has_nothing_to_offer_has_one_line_that_waits_for_a_tap()
    {
        Talk(Ferrywoman);
        // Ten seconds without a tap must not end the line, or Hear would find nothing.
        _world.Pass(10);
        Assert.Equal(["阮三娘：别站船头，挡风。"], _world.Hear());
        Assert.True(MainController.enableHit);
    }

    [Theory]
    [InlineData(DataQuestList.DataHeader.TALK1)]
    [InlineData(DataQuestList.DataHeader.TALK2)]
    public void A_greeting_that_nobody_has_written_counts_as_said(DataQuestList.DataHeader missing)
    {
        // Empties one of the two greetings in the child's list of tasks. The talk must pass over
        // the gap and still end with the task accepted.
        WorldGame.Tables.GetDataQuestList(WorldGame.Tables.GetDataMapEvemt(Child)!.GetData(Place.TASK))!.data[(int)missing] = "";
        Talk(Child);
        _world.Hear();
        Assert.Equal((BpTaskStatus.Ing, true), (Task(10001).Status, MainController.enableHit));
    }

    [Fact]
    public void The_last_task_of_a_school_lets_its_pupil_go()
    {
        // The first school that names a last task. The column holds the id of that task.
        var school = WorldGame.Tables.GetDataSchool()!.Values.First(row => row.GetInt(DataSchool.DataHeader.chushi) > 0);
        var task = Task(school.GetInt(DataSchool.DataHeader.chushi));
        var master = WorldGame.Tables.GetDataQuest($"{task.Id}")!.GetData(Cell.ENDNPC);
        _world.GoTo(WorldGame.Tables.GetDataMapEvemt(master)!.GetInt(Place.MAPID));
        // Any values but 0 and an empty text would do, so that the clearing at the end can be
        // seen.
        var id = school.GetInt(DataSchool.DataHeader.SERIAL);
        (_world.User.Menpai, _world.User.Gongxian, _world.User.QingandayTime) = (id, 300, "2026-01-01 00:00:00");
        Accept(task.Id);
        task.Status = BpTaskStatus.Tendtarge;
        // The cost is written as item:count, parted by semicolons: "34002:2;35001:1" would put two
        // of the first and one of the second in the bag. An empty cost adds nothing.
        foreach (var cost in WorldGame.Tables.GetDataQuest($"{task.Id}")!.GetData(Cell.COST).Split(';', StringSplitOptions.RemoveEmptyEntries))
            _world.Find(int.Parse(cost.Split(':')[0]), int.Parse(cost.Split(':')[1]));
        _world.Approach(master);
        _world.Hear();
        _world.WaitForTip("恭喜出师！");
        // The hero belongs to no school any more, and the one he has left is the single entry
        // among those he has finished.
        Assert.Equal((0, 0, "", id), (_world.User.Menpai, _world.User.Gongxian, _world.User.QingandayTime, Assert.Single(_world.User.Chushimenpai)));
    }

    [Theory]
    [InlineData(7, "何半碗：回家啦！你那只破碗，谁也没碰！")]
    [InlineData(3, "铜锣：我没输！！是地先倒的！！")]
    public void The_story_finds_a_pupil_at_home_in_his_own_school(int school, string first)
    {
        const string Master = "11413";
        // The school has to be set before the talk, since it decides the first line. Pupils of
        // school 7 hear one more person, and both talks contain the line of 铜锣.
        _world.User.Menpai = school;
        _world.GoTo(20471);
        Accept(10094);
        Task(10094).Status = BpTaskStatus.Tendtarge;
        _world.Approach(Master);
        Assert.Equal(first, _world.Said);
        Assert.Contains("铜锣：我没输！！是地先倒的！！", _world.Hear());
        Assert.Equal(BpTaskStatus.Done, Task(10094).Status);
    }

    private BpTask Task(int id) => _world.Game.GetTask($"{id}")!;

    private void Accept(int id)
    {
        // Uses the game's own rule for moving a task on instead of setting the status, but without
        // the talk.
        new StTask().UpdateTaskStatus(Task(id), out _, out _);
        _world.Settle();
    }

    /// <summary>Adds a scene with a picture of the hero, shown while he stands beside this person and the condition holds.</summary>
    private void PackHeroBeside(string person, string when)
    {
        // The smallest package that will do: one line that ties person, hero and condition to a
        // picture, and a picture of a single pixel. The test looks only at whether the hero's own
        // figure is hidden.
        var package = new ArchiveWriter();
        package.AddText(MapLife.Looks, $"{person}{MapLife.Stance}{_world.User.HeadIcon} map_hero {when}\n");
        package.AddSprite("map_hero", package.AddPage(1, 1, new byte[4]), 0, 0, 1, 1);
        var file = WorldGame.Assets.GetPath(MapLife.Pictures);
        // The block closes the file before it is opened again as an archive below.
        using (var packed = File.Create(file))
            package.Write(packed);
        _world.EndAndReturn("the window is closed"); // the pictures of scenes are read only when the game starts
        WorldGame.Assets.list_ab[StResource.ResoureType.head].Add(Archive.Open(file, _world.Game.Stage.Host)!);
    }

    private void Tap(System.Numerics.Vector2 place = default)
    {
        // Press and release each get a tick of 0.01 s, so a tap takes 0.02 s. Tests that measure
        // the time between presses subtract this.
        var stage = _world.Game.Stage;
        stage.Pointer.Press(place);
        stage.Tick(0.01);
        stage.Pointer.Release(place);
        stage.Tick(0.01);
    }

    /// <summary>Walks to a person and chooses to talk.</summary>
    private void Talk(string person)
    {
        _world.Approach(person);
        _world.Press("CityMap/NPCs/btns/Talking");
    }

    /// <summary>Lets a person offer these tasks, without any conditions.</summary>
    private static void Offer(string tasks, string person, string yes = "", string no = "")
    {
        // The child's row is reused for whoever is to make the offer. It is changed in place, so
        // from then on the child has the same tasks to offer.
        var list = WorldGame.Tables.GetDataQuestList(WorldGame.Tables.GetDataMapEvemt(Child)!.GetData(Place.TASK))!;
        WorldGame.Tables.GetDataMapEvemt(person)!.data[(int)Place.TASK] = list.GetData(DataQuestList.DataHeader.SERIAL);
        // A single task goes into the first column and several, joined by colons, into the second.
        // The other column is set to "0", or the old tasks would be offered too.
        var isSingle = !tasks.Contains(':');
        list.data[(int)DataQuestList.DataHeader.QUEST1] = isSingle ? tasks : "0";
        list.data[(int)DataQuestList.DataHeader.QUEST2] = isSingle ? "0" : tasks;
        foreach (var id in tasks.Split(':'))
        {
            var quest = WorldGame.Tables.GetDataQuest(id)!;
            // Runs over all columns from the first limit to the last, so it relies on their
            // standing side by side in the enum.
            for (var limit = Cell.LiMITL_SEX; limit <= Cell.LiMITL_TASK4; limit++)
                quest.data[(int)limit] = "0";
            (quest.data[(int)Cell.YESTEXT], quest.data[(int)Cell.NOTEXT]) = (yes, no);
        }
    }

    /// <summary>
    /// Makes the room equal to what the bag holds now. Whatever the hero should already own has to
    /// be given to him before.
    /// </summary>
    private void FillBag() => _world.User.Bagcount = _world.Game.GetBagData().Count;

    /// <summary>
    /// Reads the saved state, not the one in memory. First throws if the task has no entry, so a
    /// result of Non means that it was saved as not taken.
    /// </summary>
    private BpTaskStatus Stored(int task) =>
        ReadJson.GetInstance().ReadRolePart($"{_world.User.Id}task")!.Task.BpTask.First(one => one.Id == task).Status;
}
