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

    private void PressSpot() => _fight.Game.Element.Find<Button>("Guide/target").Click();
}
