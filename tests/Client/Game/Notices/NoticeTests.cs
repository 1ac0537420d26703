using Mofeng.Client.Game;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class NoticeTests : IDisposable
{
    private readonly WaitingGame _game = new();
    private readonly List<string> _heard = [];

    private Notice Notice => _game.Game.notice;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Handler_may_put_up_the_next_question()
    {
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
        Ask("是否删除当前角色？", () => _heard.Add("deleted"));
        Ask("是否退出游戏？", () => _heard.Add("quit"));

        Press(1);

        Assert.Equal(["quit"], _heard);
    }

    [Fact]
    public void Handler_is_taken_off_by_an_equal_one()
    {
        Notice.Element.Active = true;
        Notice.yesclick += Hear;
        Notice.yesclick -= Hear;
        Notice.filldes("问");
        Notice.BtnIsShow(true, false, "确认", "取消");

        Press(1);

        Assert.Empty(_heard);
    }

    [Fact]
    public void Escape_refuses_a_question_and_leaves_a_notice_standing()
    {
        _game.Game.Ask("问", "确认", "取消", onNo: () => _heard.Add("no"));
        _game.Press(Key.Escape);
        Assert.Equal((false, "no"), (Notice.IsAsking, Assert.Single(_heard)));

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

    [Fact]
    public void Question_stands_in_front_of_what_came_up_before_it()
    {
        _game.Game.ShowShuoming(1, isConfig: false);
        Ask("问", () => _heard.Add("yes"));
        _game.Press(Key.Enter);
        Assert.Equal(["yes"], _heard);

        _game.Press(Key.Escape); // now the help page's turn
        Assert.Null(_game.Game.Element.TryFind("textshuoming"));
        Assert.False(Notice.IsAsking);
    }

    [Fact]
    public void Question_that_a_screen_puts_away_does_not_keep_the_bar_away()
    {
        Ask("问", () => { });
        Notice.Element.Active = false;
        Notice.ShowSlider();

        Assert.True(Notice.Element.Find("Slider").ActiveInTree);
        Assert.False(Notice.IsAsking);
    }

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
        Notice.ShowSlider(0.5f);
        Notice.HideSlider();

        Assert.True(Notice.IsAsking);
        Assert.False(Notice.Element.Find("Slider").ActiveInTree);
    }

    private void Hear() => _heard.Add("heard");

    private void Ask(string text, Action yes) => _game.Game.Ask(text, "确认", "取消", yes);

    private void Press(int button) => Notice.Element.Find<Button>($"tips/btnlist/{button}").Click();
}
