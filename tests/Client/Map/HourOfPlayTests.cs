using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Map;

[Collection(GameCollection.Name)]
public sealed class HourOfPlayTests
{
    /// <summary>Each map is played with dice of its own, whose seed is the map's number.</summary>
    [Fact]
    public void Whatever_a_player_does_for_an_hour_the_hero_can_still_walk()
    {
        using var player = new RestlessPlayer();
        var maps = StGame.GetInstance().listnode.Values.SelectMany(place => place.Maps.Select(map => (place, map))).ToList();
        foreach (var (place, map) in maps)
            player.Play(place, map, 3600.0 / maps.Count);
    }
}
