using System.Numerics;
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
            _game.Game.ShowTips($"第{i}条");
        _game.Tick();
        Assert.Empty(Shown());

        var sizes = new List<int>();
        for (var frame = 0; frame < 18; frame++)
        {
            _game.Tick();
            sizes.Add(Shown().Count);
        }

        Assert.Equal(3, sizes.Max());
        var tips = Shown();
        Assert.Equal(["第3条", "第4条", "第5条"], tips.Select(tip => tip.Find<Text>("Text").Value));
        Assert.Equal([140, 70, 0], tips.Select(tip => tip.Position.Y - tips[^1].Position.Y));
        Assert.Equal(0, _game.Game.tipstime);
    }

    [Fact]
    public void On_a_page_the_bar_takes_a_line_and_the_next_one_stands_below_it()
    {
        var page = new Element("Page", _game.Stage.Canvas) { Size = Stage.CanvasSize };
        var title = StResource.GetInstance().Pages.Open<PageTitle>("HeaderBar", page);
        title.SetTitle("声望");
        _game.Tick();
        _game.Game.ShowTips("花费：35铜币");
        _game.Game.ShowTips("获得：磨石X1");
        _game.Game.ShowTips("这一行长得连空着的那一截横栏也放不下，所以它得站到横栏下面去，免得把标题和钱袋一起盖住了");
        for (var frame = 0; frame < 18 && Shown().Count < 3; frame++)
            _game.Tick();

        var bar = title.Element.WorldPosition.Y - title.Element.ActualSize.Y;
        Assert.Equal([true, false, false], Shown().Select(tip => tip.Position.Y > bar));
        Assert.Equal(3, Shown().Select(tip => tip.Position.Y).Distinct().Count());
        page.Destroy();
    }

    [Fact]
    public void On_a_page_a_line_stays_clear_of_one_that_came_with_the_player()
    {
        var page = new Element("Page", _game.Stage.Canvas) { Size = Stage.CanvasSize };
        StResource.GetInstance().Pages.Open<PageTitle>("HeaderBar", page);
        _game.Tick();
        Show("每种元宝七天只能领取一次！").Position -= new Vector2(0, 14); // as high as it rises on the map
        var older = Shown()[0].Position.Y;
        Assert.True(older - Show("获得木牌X1").Position.Y >= 70);
        page.Destroy();

        Element Show(string words)
        {
            var before = Shown().Count;
            _game.Game.ShowTips(words);
            for (var frame = 0; frame < 18 && Shown().Count == before; frame++)
                _game.Tick();
            return Shown()[^1];
        }
    }

    [Fact]
    public void Tip_leaves_by_itself()
    {
        _game.Game.ShowTips("过眼云烟");
        for (var frame = 0; frame < 10; frame++)
            _game.Tick();
        Assert.Single(Shown());

        for (var frame = 0; frame < 45; frame++)
            _game.Tick();
        Assert.Empty(Shown());
    }

    [Theory]
    [InlineData(0, "0")]
    [InlineData(999_999, "999999")]
    [InlineData(1_000_000, "100万")]
    [InlineData(1_999_999, "199万")]
    [InlineData(-5, "-5")]
    public void Money_is_shortened(int amount, string text) => Assert.Equal(text, _game.Game.Gethuobistr(amount));

    [Theory]
    [InlineData(1, "一")]
    [InlineData(10, "十")]
    [InlineData(11, "十一")]
    [InlineData(19, "十九")]
    [InlineData(20, "二十")]
    [InlineData(35, "三十五")]
    [InlineData(99, "九十九")]
    public void Numbers_are_spoken(int number, string spoken) => Assert.Equal(spoken, _game.Game.ReturnStr($"{number}", number));

    private List<Element> Shown() => [.. _game.Game.Element.Children.Where(child => child.Name == "Tips" && child.Active)];
}
