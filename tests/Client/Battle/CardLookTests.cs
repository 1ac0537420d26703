namespace Mofeng.Tests.Client.Battle;

/// <summary>The look of a card tells the player whether he can play it now, and whether that is worth it.</summary>
[Collection(GameCollection.Name)]
public sealed class CardLookTests : IDisposable
{
    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    [Fact]
    public void Worth_it_not_yet_worth_it_and_too_dear_look_different()
    {
        const int dart = 11402, flower = 11403, pole = 10208; // each dart gives the hero strength for the flower, which costs that of three darts
        _fight.User.Taolu1.Clear();
        _fight.User.Taolu1.Add([dart, flower, pole, 0, 0]);
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => IsHisTurn);
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() => !IsHisTurn);
        _fight.Until(() => IsHisTurn);
        _fight.Pass(0.1);
        Assert.Equal([(true, 1), (true, 0.35f), (false, 1)], Enumerable.Range(1, 3).Select(LookOf));
    }

    private bool IsHisTurn => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true };

    private (bool Glows, float Picture) LookOf(int card)
    {
        var look = _fight.Page!.Find($"CardGroup/content/{card}/Image");
        return (look.Find("Image_light").Active, look.Find("Image_icon/Picture").Alpha);
    }
}
