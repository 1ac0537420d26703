/*
 * Compares the game's rooms before, during and after a hero, who is filled in at random from a
 * fixed seed.
 */
namespace Mofeng.Tests.Client.Game;

/// <summary>One hero leaves, and another comes, while the game goes on.</summary>
[Collection(GameCollection.Name)]
public sealed class NextHeroTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void No_room_keeps_anything_of_the_last_hero()
    {
        List<string> empty = [.. RoleRecords.OfRooms(_game.Game)];
        RoleRecords.FillRooms(_game.Game, new Random(3));
        // Proves that filling changed every recorded room; one left untouched would pass the last
        // check without testing anything.
        Assert.Empty(empty.Intersect(RoleRecords.OfRooms(_game.Game)));
        _game.Game.ClearRoleDAta();
        Assert.Empty(RoleRecords.OfRooms(_game.Game).Except(empty));
    }
}
