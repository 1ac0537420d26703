using Mofeng.Client.Game;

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

    /// <summary>The cards take no press then. Which of them he could play now can still be seen, and what they do can be read.</summary>
    [Fact]
    public void While_the_hero_fights_by_himself_the_cards_are_pale()
    {
        _fight.Game.setFunconUnlock(StGame.AutoFight);
        _fight.Begin(art: 10201, FightGame.Dummy);
        _fight.Pass(0.9);
        var row = _fight.Page!.Find("CardGroup/content");
        Assert.Equal(1, row.Alpha);
        _fight.Tap("Btns/Button_AI");
        Assert.InRange(row.Alpha, 0.5f, 0.6f);
        _fight.Until(() => LookOf(1).Glows);
        _fight.Stage.Pointer.Press(row.Find("1/Image/Image_icon").WorldPosition);
        _fight.Until(() => _fight.Page.Find("xiangqing").Active, longest: 1);
        _fight.Tap("Btns/Button_AI");
        Assert.Equal(1, row.Alpha);
    }

    private bool IsHisTurn => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true };

    private (bool Glows, float Picture) LookOf(int card)
    {
        var look = _fight.Page!.Find($"CardGroup/content/{card}/Image");
        return (look.Find("Image_light").Active, look.Find("Image_icon/Picture").Alpha);
    }
}
