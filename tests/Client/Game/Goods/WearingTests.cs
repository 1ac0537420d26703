/*
 * Checks what wearing, taking off and swallowing an item do to the hero's attributes, and which
 * coloured tip line reports it. The constructor loads the tables and sets start values that the
 * expected results build on. A test puts an item into the bag, uses it through ItemEffect,
 * compares attribute values, and lets Tells run the game until the expected line shows.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>What the player is told when the hero puts on a piece or takes a pill, and how his attributes change.</summary>
[Collection(GameCollection.Name)]
public sealed class WearingTests : IDisposable
{
    private const int TipDelay = 800;

    private readonly WaitingGame _game = new();

    public WearingTests()
    {
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        var start = new AttrChange[]
        {
            new() { Field = 11, Value = 5 }, new() { Field = 12, Value = 15 }, new() { Field = 15, Value = 950 }, new() { Field = 22, Value = 1000 },
        };
        Game.bp_user.Attributes.Apply(start);
        Game.bp_user.Attributes.Apply([new() { Field = RoleAttributes.Count - 1 }]);
        Game.bp_user.Bagcount = 9;
    }

    private StGame Game => _game.Game;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The third line of figures is the piece's own gain plus both kinds of bonus: 8 of its own
    /// with "23:3 23:3" makes 14, and 8 with "23|3.5" makes 11.5.
    /// </summary>
    [Theory]
    [InlineData(21000, "", "", "武力 +8", "武力 -8", "23:8")]
    [InlineData(21000, "23:3 23:3", "", "武力 +14", "武力 -14", "23:14")] // all that the piece gives to one attribute is told in one line
    [InlineData(21000, "24:5", "", "武力 +8", "武力 -8", "23:8 24:5")]
    [InlineData(21000, "", "24|3.6", "武力 +8　防御 +3.6", "武力 -8　防御 -3.6", "23:8 24:3.6")]
    [InlineData(21000, "", "23|3.5", "武力 +11.5", "武力 -11.5", "23:11.5")]
    // Inner power from a random attribute adds no room for true qi.
    [InlineData(25001, "", "30|10", "内力 +16　爆击 +1%", "内力 -16　爆击 -1%", "22:6 28:1 30:16")]
    public void A_piece_gives_and_takes(int id, string strengthening, string random, string gains, string losses, string changes)
    {
        Game.AddItemtoBag($"{id}", "7", 1, Words(random), true, 0, Words(strengthening).Select(Bonus), 0);
        var piece = Game.listBagData["7"];
        var before = Attributes;
        Game.ItemEffect(piece, 1);
        // Writes only the attributes that moved, as index:difference in index order, so an
        // unexpected side effect fails the test too.
        Assert.Equal(changes, string.Join(' ', Attributes.Index()
            .Where(now => now.Item != before[now.Index]).Select(now => $"{now.Index}:{Figures.Text(now.Item - before[now.Index])}")));
        Tells("sprout", gains);
        Game.TakeOffEquip(piece);
        // Compared exactly and over the whole list: taking the piece off must leave no rounding
        // remainder.
        Assert.Equal(before, Attributes);
        Tells("ember", losses);
    }

    /// <summary>
    /// Attribute 15 starts at 950 and attribute 22 at 1000, so the first pill ends at 1000 and
    /// reports only +50.
    /// </summary>
    [Theory]
    [InlineData(32001, 1, 15, 1000, "当前真气 +50")] // there is room for only so much
    [InlineData(3051, 3, 21, 15, "气血 +15")]
    public void A_pill_gives(int id, int count, int attribute, float value, string gain)
    {
        Game.AddItemtoBag($"{id}", "0", count, [], true, 0, [], 0);
        Game.ItemEffect(Game.listBagData[$"{id}"], count);
        Assert.Equal(value, Game.bp_user.Attributes[attribute].Value);
        Tells("sprout", gain);
    }

    private float[] Attributes => [.. Game.bp_user.Attributes.Select(one => one.Value)];

    private void Tells(string colour, string line)
    {
        Assert.Equal(TipDelay, Game.tipstime);
        _game.Until(() => _game.ShowsTip($"<color={colour}>{line}</color>"));
    }

    private static string[] Words(string text, char between = ' ') => text.Split(between, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// "23:3" becomes name 23 with value 3; text without exactly two parts gives a blank bonus.
    /// </summary>
    private static BpAttribute Bonus(string text) =>
        text.Split(':') is [var name, var value] ? new() { Name = (BpAttributeName)int.Parse(name), Value = float.Parse(value) } : new();
}
