using Mofeng.Client.Battle;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class HealthBarTests : IDisposable
{
    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    [Theory]
    [InlineData(222, 1)]
    [InlineData(111, 0.5)]
    [InlineData(2, 0.05)] // else somebody with an empty bar would go on fighting
    [InlineData(0, 0)]
    public void It_is_empty_only_for_the_beaten(float health, float filled) => Assert.Equal(filled, Combatant.Filled(health, 222));

    /// <summary>The numbers of an art are settled at once, and each is shown when its blow falls.</summary>
    [Fact]
    public void It_never_grows_from_a_blow_that_a_shield_has_taken()
    {
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true });
        var bar = _fight.Page!.Find<Image>("enemy/Image_name/Image_name_bg/Image");
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() => bar.Amount < 1);
        _fight.Pass(1);

        var wounded = bar.Amount;
        var target = _fight.Page!.Find("enemy").Get<Enemy>();
        for (var blow = 0; blow < 2; blow++)
        {
            target.Add(Texiaotype.putong, 9);
            target.Add(Texiaotype.xishou, 9);
        }

        target.ShowWaiting();
        _fight.Until(() =>
        {
            Assert.Equal(wounded, bar.Amount);
            return !target.HasWaiting;
        });
    }
}
