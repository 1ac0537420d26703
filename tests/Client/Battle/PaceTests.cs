using Mofeng.Engine.Core;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class PaceTests : IDisposable
{
    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    /// <summary>
    /// A duel has ten turns or more, and the player must not spend half of it watching the opponent. Most opponents save their stamina in
    /// some turns; one who strikes in each turn may take a little longer.
    /// </summary>
    [Theory]
    [InlineData(FightGame.Guard, 4.3)]
    [InlineData(FightGame.Strong, 4.6)]
    public void From_a_tap_to_the_next_card_four_seconds_pass(int foe, double longest)
    {
        _fight.User.Attributes[(int)BpAttributeName.Dex].Value = 24;
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 1_000_000;
        _fight.Game.BeginDuel(_fight.Meet(foe));
        var waits = new List<double>();
        for (var turn = 0; turn < 6; turn++)
        {
            _fight.Until(() => IsHisTurn);
            var tapped = _fight.Stage.Clock.RealTime;
            _fight.Tap("CardGroup/content/1/Image/Image_icon");
            _fight.Until(() => !IsHisTurn);
            _fight.Until(() => IsHisTurn);
            waits.Add(_fight.Stage.Clock.RealTime - tapped);
        }

        Assert.InRange(waits.Average(), 3, longest);
    }

    /// <summary>While the pictures of the fight are unpacked, the player still sees the map.</summary>
    [Fact]
    public void The_hero_comes_up_when_the_ground_can_be_seen()
    {
        _fight.Stage.Animations.Add(File.ReadAllText(Path.Combine(GameContent.Repository, "content", "ui", "animations.txt")));
        var isSeen = false;
        _fight.Stage.KeepPicture(() => isSeen);
        _fight.Begin(10201, FightGame.Dummy);
        _fight.Pass(1);
        Assert.Equal(-430, Body.Shift.X);
        isSeen = true;
        _fight.Pass(1);
        Assert.Equal(0, Body.Shift.X);
    }

    private Element Body => _fight.Game.Scenes.Battleground.Find("user/Body");

    private bool IsHisTurn => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true };
}
