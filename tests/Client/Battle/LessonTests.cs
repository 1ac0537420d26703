using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class LessonTests : IDisposable
{
    private const int BeforeFirstFight = 16, AsksForBlow = 18;

    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    /// <summary>A turn lasts ten seconds. In his first fight the player has two lines to read, and the turn waits for him.</summary>
    [Fact]
    public void Who_reads_slowly_in_his_first_fight_loses_no_turn()
    {
        _fight.User.Guide = BeforeFirstFight;
        _fight.Meet(FightGame.Dummy);
        Assert.True(((Engine.Robot.IRobotArena)_fight.Game).Fight("duel", FightGame.Dummy));
        _fight.Until(static () => Lesson.IsPointing);
        PressSpot();
        _fight.Until(static () => Lesson.IsPointing);
        Assert.Equal(AsksForBlow, Lesson.Value);
        var left = _fight.Page!.Find<Text>("Time/Image/Text").Value;
        _fight.Pass(60);
        Assert.True(_fight.Page.Find("Time/Image").ActiveInTree);
        Assert.Equal(left, _fight.Page.Find<Text>("Time/Image/Text").Value);
    }

    /// <summary>The guide speaks of stamina after the first blow. If that was the last one, too, it does so in the next fight.</summary>
    [Fact]
    public void Who_wins_with_his_first_blow_reads_of_stamina_in_his_next_fight()
    {
        _fight.User.Guide = BeforeFirstFight;
        _fight.IsStrong = true;
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        for (var hint = 0; hint < 2; hint++)
        {
            _fight.Until(static () => Lesson.IsPointing);
            PressSpot();
        }

        _fight.Until(() => _fight.HasWon || Lesson.IsPointing);
        Assert.False(Lesson.IsPointing);

        _fight.Game.LeaveFight();
        _fight.Until(() => _fight.Page is null);
        _fight.IsStrong = false;
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 1_000_000;
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true });
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(static () => Lesson.IsPointing);
        Assert.Contains("体力值", _fight.Game.nowyindaotext[^1].Find<Text>("text").Value);
    }

    private void PressSpot() => _fight.Game.Element.Find<Button>("Guide/target").Click();
}
