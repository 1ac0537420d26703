/*
 * Checks the dialog that asks questions, shows notices and carries a progress bar. Most tests put
 * up a question with Ask, answer it by button or key, and read from _heard which handlers ran.
 * Press clicks a button directly, while the keys go through the game's input, where the time since
 * the question came up can matter.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class NoticeTests : IDisposable
{
    private readonly WaitingGame _game = new();
    /// <summary>
    /// What the handlers reported, in order; an empty list proves that no answer got through.
    /// </summary>
    private readonly List<string> _heard = [];

    private Notice Notice => _game.Game.notice;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Handler_may_put_up_the_next_question()
    {
        // The first handler opens the second question, so the dialog has to be closed before the
        // handler runs, or the new question would be closed with the old one.
        Ask("先问", () => Ask("再问", () => _heard.Add("second")));

        Press(1);
        Assert.True(Notice.IsAsking);

        Press(1);
        Assert.Equal((false, "second"), (Notice.IsAsking, Assert.Single(_heard)));
    }

    [Fact]
    public void Handler_from_before_the_dialog_was_shown_is_dropped()
    {
        Notice.yesclick += () => _heard.Add("early");
        Ask("问", () => _heard.Add("late"));

        Press(1);

        Assert.Equal(["late"], _heard);
    }

    [Fact]
    public void Covered_question_counts_as_not_answered()
    {
        // The second question replaces the first, whose handler must neither run now nor stay
        // attached to the new answer.
        Ask("是否删除当前角色？", () => _heard.Add("deleted"));
        Ask("是否退出游戏？", () => _heard.Add("quit"));

        Press(1);

        Assert.Equal(["quit"], _heard);
    }

    [Fact]
    public void Handler_is_taken_off_by_an_equal_one()
    {
        // The dialog is made active first because handlers added before it is shown are dropped,
        // which would let this test pass for the wrong reason. Hear is a named method since two
        // delegates to the same method of one object are equal, while two separately written
        // lambdas need not be.
        Notice.Element.Active = true;
        Notice.yesclick += Hear;
        Notice.yesclick -= Hear;
        Notice.filldes("问");
        Notice.BtnIsShow(true, false, "确认", "取消");

        Press(1);

        Assert.Empty(_heard);
    }

    [Fact]
    public void Answers_are_pale_exactly_as_long_as_they_take_no_press()
    {
        Ask("问", () => _heard.Add("yes"));
        var answer = Notice.Element.Find("tips/btnlist/1");
        var looks = new List<bool>();
        for (var frame = 0; frame < 20; frame++)
        {
            _game.Tick();
            // Pale look and blindness to presses are compared in each frame, so they have to
            // change in the same one.
            looks.Add(answer.Parent!.Alpha < 1);
            Assert.Equal(looks[^1], _game.Stage.Haste.IsBlind(answer, answer.WorldPosition));
        }

        // Distinct keeps the order of first appearance: the answers start pale and become clear
        // within the 20 frames.
        Assert.Equal([true, false], looks.Distinct());
    }

    [Fact]
    public void Escape_refuses_a_question_and_leaves_a_notice_standing()
    {
        _game.Game.Ask("问", "确认", "取消", onNo: () => _heard.Add("no"));
        _game.Press(Key.Escape);
        Assert.Equal((false, "no"), (Notice.IsAsking, Assert.Single(_heard)));

        // Without a second label there is nothing to refuse with, so Escape must leave the notice
        // up.
        _game.Game.Ask("只此一答", "确认", null);
        _game.Press(Key.Escape);
        Assert.True(Notice.IsAsking);
    }

    [Fact]
    public void Enter_presses_the_main_button()
    {
        Ask("问", () => _heard.Add("yes"));
        _game.Press(Key.Enter);

        Assert.Equal((false, "yes"), (Notice.IsAsking, Assert.Single(_heard)));
    }

    /// <summary>The key was meant for the page below, where it begins the game.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.05)]
    [InlineData(0.3)]
    public void Enter_answers_no_question_that_has_just_come_up(double after)
    {
        // The page has an Enter button of its own, so the empty list also shows that the key did
        // not slip through the question to the page.
        ShowPage();
        Ask("是否退出游戏？", () => _heard.Add("quit"));
        PressEnter(after);
        Assert.True(Notice.IsAsking);
        Assert.Empty(_heard);
    }

    [Fact]
    public void Enter_never_says_yes_where_something_would_be_gone_for_good()
    {
        ShowPage();
        _game.Game.AskForGood("是否转生？", () => _heard.Add("reborn"));
        // The waits add up on the same question, so no amount of patience makes Enter answer it. A
        // click still does, and the ordinary question that follows accepts Enter again.
        foreach (var after in (double[])[0.1, 1, 10])
            PressEnter(after);
        Assert.True(Notice.IsAsking);
        Assert.Empty(_heard);

        Press(1);
        Ask("问", () => _heard.Add("yes"));
        _game.Press(Key.Enter);
        Assert.Equal(["reborn", "yes"], _heard);
    }

    [Fact]
    public void Question_stands_in_front_of_what_came_up_before_it()
    {
        _game.Game.ShowShuoming(1, isConfig: false);
        Ask("问", () => _heard.Add("yes"));
        _game.Press(Key.Enter);
        Assert.Equal(["yes"], _heard);

        _game.Press(Key.Escape); // the second press closes the help page below the question
        Assert.Null(_game.Game.Element.TryFind("textshuoming"));
        Assert.False(Notice.IsAsking);
    }

    [Fact]
    public void Question_that_a_screen_puts_away_does_not_keep_the_bar_away()
    {
        Ask("问", () => { });
        // Hides the dialog without an answer. The question has to count as over, or the bar would
        // go on giving way to it.
        Notice.Element.Active = false;
        Notice.ShowSlider();

        Assert.True(Notice.Element.Find("Slider").ActiveInTree);
        Assert.False(Notice.IsAsking);
    }

    /// <summary>
    /// The percentage has at least two digits, so 0.05 reads "05%".
    /// </summary>
    [Theory]
    [InlineData(0.05f, "05%")]
    [InlineData(0.5f, "50%")]
    [InlineData(1f, "100%")]
    public void Bar_tells_its_progress(float value, string text)
    {
        Notice.ShowSlider();
        Notice.ShowSlider(value);

        Assert.Equal(text, Notice.Element.Find<Text>("Slider/Text").Value);
        Assert.Equal(value, Notice.Element.Find<Image>("Slider/Fill Area/Fill").Amount);
    }

    [Fact]
    public void Bar_never_covers_a_question()
    {
        Notice.ShowSlider();
        Ask("问", () => { });
        // Neither progress nor the end of loading may touch the question: the bar stays hidden,
        // and HideSlider must not close the dialog with it.
        Notice.ShowSlider(0.5f);
        Notice.HideSlider();

        Assert.True(Notice.IsAsking);
        Assert.False(Notice.Element.Find("Slider").ActiveInTree);
    }

    /// <summary>A page whose main button the Enter key presses.</summary>
    private void ShowPage()
    {
        _game.Tick();
        var page = new Element("Page", _game.Stage.Canvas) { Size = Stage.CanvasSize, Index = _game.Game.Element.Index };
        page.Add<Plain>();
        page.Add<Button>().Clicked += () => _heard.Add("page");
        page.Add(new Shortcut { Key = Key.Enter });
        // Proves that the page hears the key while nothing covers it; otherwise the tests that
        // expect silence would prove nothing. The list is then emptied for them.
        _game.Press(Key.Enter);
        Assert.Equal("page", Assert.Single(_heard));
        _heard.Clear();
    }

    private void PressEnter(double after)
    {
        // Lets the given real time pass in steps of at most a thirtieth of a second, with the last
        // one cut to fit: 0.05 takes a full step and a shorter one. The margin of 0.001 keeps
        // rounding from adding a tiny extra step, and 0 passes no time at all.
        for (var end = _game.Stage.Clock.RealTime + after; _game.Stage.Clock.RealTime < end - 0.001;)
            _game.Stage.Tick(Math.Min(1 / 30.0, end - _game.Stage.Clock.RealTime));
        _game.Stage.Keyboard.Press(Key.Enter);
        _game.Stage.Keyboard.Release(Key.Enter);
        _game.Stage.Tick(0.01);
    }

    private void Hear() => _heard.Add("heard");

    private void Ask(string text, Action yes) => _game.Game.Ask(text, "确认", "取消", yes);

    private void Press(int button) => Notice.Element.Find<Button>($"tips/btnlist/{button}").Click();
}
