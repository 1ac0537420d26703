/*
 * Puts one weapon into the user's worn items and compares the name of the figure that the fight
 * would show, which is "100-" followed by the kind of weapon.
 */
namespace Mofeng.Tests.Client.Battle;

/// <summary>In a fight, the hero's figure holds the weapon that he wears.</summary>
[Collection(GameCollection.Name)]
public sealed class WeaponInHandTests : IDisposable
{
    private readonly MapGame _game = new();

    [Theory]
    [InlineData(0, "none")]
    [InlineData(21000, "chopper")]
    [InlineData(21100, "sabre")]
    [InlineData(21101, "gloves")]
    [InlineData(21002, "club")]
    [InlineData(21110, "hook")]
    [InlineData(21102, "sword")]
    [InlineData(21103, "spear")]
    [InlineData(21104, "whip")]
    [InlineData(21105, "darts")]
    [InlineData(21350, "sabre")]
    public void A_weapon_is_seen_in_his_hands(int weapon, string hands)
    {
        // Zero stands for bare hands: nothing is added to the worn items, and the name must then
        // end in "none".
        if (weapon != 0)
            MapGame.User.Item.Add(new BpBagData { Id = weapon, Position = BpPosition.Wuqi });
        // Several ids may share one look, as 21100 and 21350 do with the sabre.
        Assert.Equal("100-" + hands, MapGame.Game.HeroInFight);
    }

    public void Dispose() => _game.Dispose();
}
