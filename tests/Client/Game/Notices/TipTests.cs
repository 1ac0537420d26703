/*
 * Checks the short lines that rise on the screen: how they queue, stack, are held back, fit beside
 * a page title and leave. Tests hand lines to Tips.Show, or rewards to GetRewardItem, tick the
 * game, and read the visible lines through Shown. A line appears only some frames after it was
 * asked for, so the frame counts are part of what is checked. The last two theories cover how
 * amounts and numbers are written.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class TipTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Tips_asked_for_together_come_one_after_the_other_and_rise()
    {
        for (var i = 1; i <= 5; i++)
            _game.Game.Tips.Show($"第{i}条");
        // Even the first line is not there after one tick.
        _game.Tick();
        Assert.Empty(Shown());

        var sizes = new List<int>();
        for (var frame = 0; frame < 22; frame++)
        {
            _game.Tick();
            sizes.Add(Shown().Count);
        }

        // Five lines were asked for but no more than three stand at once. The newest is lowest and
        // each older one 70 higher, hence 140, 70, 0.
        Assert.Equal(3, sizes.Max());
        var tips = Shown();
        Assert.Equal(["第3条", "第4条", "第5条"], tips.Select(tip => tip.Find<Text>("Text").Value));
        Assert.Equal([140, 70, 0], tips.Select(tip => tip.Position.Y - tips[^1].Position.Y));
        Assert.Equal(0, _game.Game.Tips.WaitingTime);
    }

    /// <summary>After a fight two arts may have reached a new level, with two lines for each.</summary>
    [Fact]
    public void Lines_that_were_kept_back_can_all_be_read()
    {
        _game.Game.Tips.AreHeldBack = true;
        for (var i = 1; i <= 4; i++)
            _game.Game.Tips.Show($"第{i}条");
        // Time spent held back must not use up the lines: none shows now, and later each still
        // gets its full time.
        for (var frame = 0; frame < 60; frame++)
            _game.Tick();
        Assert.Empty(Shown());

        _game.Game.Tips.AreHeldBack = false;
        var frames = new Dictionary<string, int>();
        for (var frame = 0; frame < 120; frame++)
        {
            _game.Tick();
            foreach (var line in Shown().Select(tip => tip.Find<Text>("Text").Value))
                frames[line] = frames.GetValueOrDefault(line) + 1;
        }

        Assert.Equal(["第1条", "第2条", "第3条", "第4条"], frames.Keys);
        // Counts the frames in which each line was visible. A line pushed out early by its
        // successors would fall below 40.
        Assert.All(frames.Values, seen => Assert.InRange(seen, 40, 50));
        Assert.Equal(0, _game.Game.Tips.WaitingTime);
    }

    [Fact]
    public void On_a_page_all_lines_stand_in_the_free_part_of_the_bar()
    {
        Show("每种元宝七天只能领取一次！"); // shown on the map, and still there when the page opens
        var page = new Element("Page", _game.Stage.Canvas) { Size = Stage.CanvasSize };
        var title = StResource.GetInstance().Pages.Open<PageTitle>("HeaderBar", page);
        title.SetTitle("奖励中心");
        title.RefeshOtherHuobi(1, 1, 0, 0);
        _game.Tick();
        Show("获得磨石X1");
        Show("这一行长得连空着的那一截横栏也放不下，所以它得把字写小一些，免得把标题和钱袋一起盖住了，那样谁也看不清");
        for (var frame = 0; frame < 6; frame++)
            _game.Tick();

        // The limit between the two places for lines: they stand above it, with a tolerance of 6,
        // while the page is open, and below it once the page is gone.
        var bar = title.Element.WorldPosition.Y - title.Element.ActualSize.Y;
        var lines = Shown();
        // Measures the words themselves, scaled as their parent is, and not the box around them,
        // which may be wider than what can be seen.
        var words = lines.Select(line => line.Find<Text>("Text")).Select(text => (
            Middle: text.Element.ToWorld(text.Element.LocalMin + (text.Element.ActualSize / 2)),
            Half: text.PreferredSize * text.Element.Parent!.Scale / 2)).ToList();
        Assert.Equal(3, words.Count);
        Assert.All(words, text =>
        {
            Assert.InRange(text.Middle.Y, bar + text.Half.Y - 6, Stage.CanvasSize.Y / 2);
            // The left end of the words must clear the title, and the right end, checked next,
            // must stop before the element "bg (3)".
            Assert.InRange(text.Middle.X - text.Half.X, RightOf(title.Element.Find<Text>("tipsname")), 960);
            Assert.InRange(text.Middle.X + text.Half.X, -960, LeftOf(title.Element.Find("bg (3)")));
        });
        // Neighbouring lines may not overlap: the older one is more than 24 higher, or the newer
        // one is so far to the right that their halves do not meet.
        Assert.All(words.Zip(words.Skip(1)), pair => Assert.True(
            pair.First.Middle.Y - pair.Second.Middle.Y > 24 || pair.Second.Middle.X - pair.First.Middle.X > pair.First.Half.X + pair.Second.Half.X));
        Assert.All(lines.Take(2), line => Assert.InRange(line.Scale.Y, 0.9f, 1)); // these two fit, so their letters hardly get smaller

        page.Destroy();
        _game.Tick();
        Assert.All(Shown(), line => Assert.True(line.Position.Y < bar)); // the page is closed, so they stand below the name of the map again

        static float RightOf(Text text) => text.Element.WorldPosition.X + text.Element.LocalMin.X + text.PreferredSize.X;
        static float LeftOf(Element element) => element.WorldPosition.X + element.LocalMin.X;
        // Ticks until one more line is visible, for 18 frames at most, so that each line is up
        // before the next is asked for.
        void Show(string line)
        {
            var before = Shown().Count;
            _game.Game.Tips.Show(line);
            for (var frame = 0; frame < 18 && Shown().Count == before; frame++)
                _game.Tick();
        }
    }

    [Fact]
    public void Gains_that_come_together_are_added_up_and_share_a_line()
    {
        // While gains are added up, nothing may even wait in the queue; switching this off
        // releases the sum. Ten floors give 100 + 200 + ... + 1000 = 5500 coins and 10 times 2 =
        // 20 of the other.
        _game.Game.Gains.AreAddedUp = true;
        for (var floor = 1; floor <= 10; floor++)
            _game.Game.GetRewardItem(new() { Coin = 100 * floor, Yongqi = 2 });
        Assert.Equal(0, _game.Game.Tips.WaitingTime);
        _game.Game.Gains.AreAddedUp = false;
        for (var frame = 0; frame < 6; frame++)
            _game.Tick();
        Assert.Equal(["获得铜币X5500　勇气X20"], Shown().Select(tip => tip.Find<Text>("Text").Value));
    }

    [Fact]
    public void Tip_leaves_by_itself()
    {
        // Still there after 10 frames and gone after 55, with nothing else asked for that could
        // push it out.
        _game.Game.Tips.Show("过眼云烟");
        for (var frame = 0; frame < 10; frame++)
            _game.Tick();
        Assert.Single(Shown());

        for (var frame = 0; frame < 45; frame++)
            _game.Tick();
        Assert.Empty(Shown());
    }

    /// <summary>
    /// From one million on, the amount is given in units of 10,000 and the rest is cut off, not
    /// rounded: 1,999,999 gives 199.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(999_999, "999999")]
    [InlineData(1_000_000, "100万")]
    [InlineData(1_999_999, "199万")]
    [InlineData(-5, "-5")]
    public void Money_is_shortened(int amount, string text) => Assert.Equal(text, _game.Game.Gethuobistr(amount));

    /// <summary>
    /// Ten to nineteen are spoken without a leading "one", and a full ten such as 20 has nothing
    /// after the ten.
    /// </summary>
    [Theory]
    [InlineData(1, "一")]
    [InlineData(10, "十")]
    [InlineData(11, "十一")]
    [InlineData(19, "十九")]
    [InlineData(20, "二十")]
    [InlineData(35, "三十五")]
    [InlineData(99, "九十九")]
    public void Numbers_are_spoken(int number, string spoken) => Assert.Equal(spoken, _game.Game.ReturnStr($"{number}", number));

    /// <summary>
    /// Only active lines count, in the order of the children, which the tests expect to run from
    /// the oldest to the newest.
    /// </summary>
    private List<Element> Shown() => [.. _game.Game.Element.Children.Where(child => child.Name == "Tips" && child.Active)];
}
