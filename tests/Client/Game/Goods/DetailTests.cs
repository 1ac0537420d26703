/*
 * Checks the card that describes an item: its texts, the comparison with the worn piece, and when
 * it closes. The constructor sets up what the expected texts rest on, namely the coins, one
 * attribute, twelve of 3051 and the strengthened piece 77. Cards are found as children of the
 * canvas that carry a UIItemdes, and their visible texts are joined into one string, so that a
 * single comparison covers both content and order.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>The card with details that opens when the player taps an icon.</summary>
[Collection(GameCollection.Name)]
public sealed class DetailTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public DetailTests()
    {
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        Game.bp_user.Bagcount = 9;
        Game.bp_user.Coin = 1234567;
        Game.bp_user.Attributes.Apply([new() { Field = (int)BpAttributeName.Mus, Value = 1 }]);
        Game.AddItemtoBag("3051", "0", 12, [], true, 0, [], 0);
        Game.AddItemtoBag("21110", "77", 1, ["23|7|1", "21|12.5|3"], true, 3, [new BpAttribute { Name = BpAttributeName.Atk, Value = 8.7f }], 0);
    }

    private StGame Game => _game.Game;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// An id describes the kind and not the piece in the bag: 21110 shows its plain +38 although
    /// the hero owns a strengthened one. Only the owned amount comes from the hero, from the bag
    /// for 3051 and from Coin for 30000.
    /// </summary>
    [Theory]
    [InlineData(3051, "金创药 / 已拥有：12 / 用后，气血永久加五点以上。 / 抹上去先疼一阵，疼过了就结实。 / 出处：云坪炼丹炉")]
    [InlineData(32001, "回气丹 / 已拥有：0 / 服用后回复一百一十点真气。 / 辛凡英亲手搓的，还留着指印。 / 出处：云坪的辛凡英和半夏、青石镇的白芷娘")]
    [InlineData(30000, "铜币 / 已拥有：1234567 / 买东西、学武功都用得着。 / 叮当作响，走到哪里都认。 / 出处：做事、比武、卖东西")]
    [InlineData(21110, "铁钩手 / 武器 / 二阶 / 基础属性 / 武力 +38 / 附加属性 / 可随机出0-3条属性！ / 需要： 筋骨1  / 沈铁钩备用的钩，叫‘多谢’。他说这钩挠痒也很好。")]
    [InlineData(21000, "柴刀 / 武器 / 一阶 / 基础属性 / 武力 +8 / 需要： 筋骨1  / 能劈柴，也能劈别的。钢口好得不像话。别问哪来的。")]
    [InlineData(21302, "一灯剑 / 武器 / 四阶 / 基础属性 / 武力 +187 / 附加属性 / 可随机出0-3条属性！ / 需要： <color=cinnabar>短兵45，还差45 </color>\n督脉、任脉每打通一重，各长10点。 / 剑格是一盏极小的灯。灯是空的。留给你点。")]
    public void A_kind_is_described(int id, string texts)
    {
        Game.Details.Show(id);
        Assert.Equal(texts, Shown());
    }

    [Fact]
    public void A_piece_of_ones_own_shows_what_has_become_of_it()
    {
        // Passing the entry instead of its id brings in its own values: 38 + 8.7 gives +46.70, and
        // the two Randomatt strings become the lines with +7 and +12.5.
        Game.Details.Show(Game.Gear.Find(77)!);
        Assert.Equal("铁钩手 / 武器 / 二阶 / 基础属性 / 武力 +46.70 / 附加属性 / 武力 +7<color=green> (满)</color> / 气血 +12.5 / 需要： 筋骨1  / 沈铁钩备用的钩，叫‘多谢’。他说这钩挠痒也很好。", Shown());
    }

    [Theory]
    [InlineData(21302, "<color=green>比身上的铁钩手好（评分+1308）</color>")]
    [InlineData(21000, "<color=red>不如身上的铁钩手（评分-482）</color>")]
    [InlineData(22000, null)] // he wears no coat to compare it with
    public void A_piece_is_compared_with_the_one_that_the_hero_wears(int offered, string? comparison)
    {
        Game.bp_user.Item.Add(Game.Gear.Find(77)!);
        Game.Details.Show(offered);
        // The comparison is the only line looked for, by the word it contains. Without a worn
        // piece of that part there is no such line, and FirstOrDefault gives null.
        Assert.Equal(comparison, TextsIn(Popups.Single()).FirstOrDefault(static line => line.Contains("身上", StringComparison.Ordinal)));
    }

    [Fact]
    public void It_closes_with_the_next_tap_and_with_the_page_that_it_was_opened_from()
    {
        var page = new Element("Page", _game.Stage.Canvas);
        var thing = new Element("Thing", page) { Position = new Vector2(800, 400), Size = new Vector2(100) }.Add(new Plain()).Element.Add<Button>();
        thing.Clicked += () => Game.Details.Show(3051);
        Tap(new Vector2(800, 400));
        Assert.Single(Popups);
        Tap(new Vector2(800, 400)); // the first card closes, and another one opens
        Assert.Single(Popups);
        Tap(Vector2.Zero);
        Assert.Empty(Popups);

        Tap(new Vector2(800, 400));
        Assert.Single(Popups);
        // The card is a child of the canvas and not of the page, so it does not vanish along with
        // the page. The tick gives it a frame in which to close.
        page.Destroy();
        _game.Tick();
        Assert.Empty(Popups);
        Game.Details.Show(999999);
        Assert.Empty(Popups);
    }

    private IEnumerable<Element> Popups => _game.Stage.Canvas.Children.Where(child => child.GetOrNull<UIItemdes>() is not null);

    /// <summary>
    /// Press and release get a frame each, so that the stage sees two separate states of the
    /// pointer.
    /// </summary>
    private void Tap(Vector2 place)
    {
        _game.Stage.Pointer.Press(place);
        _game.Tick();
        _game.Stage.Pointer.Release(place);
        _game.Tick();
    }

    private string Shown() => string.Join(" / ", TextsIn(Popups.Single()));

    /// <summary>
    /// Walks the tree depth first, which keeps the order of the children. An inactive element hides
    /// its whole subtree, and an element with a Text gives only that value, without a look at its
    /// children.
    /// </summary>
    private static IEnumerable<string> TextsIn(Element element) =>
        !element.Active ? []
        : element.GetOrNull<Text>() is { } text ? [text.Value]
        : element.Children.SelectMany(TextsIn);
}
