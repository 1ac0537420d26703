using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class ShadowTests
{
    [Fact]
    public void A_shadow_takes_each_pose_and_goes_before_the_end_is_told()
    {
        using var fight = new FightGame { IsStrong = true };
        fight.Meet(FightGame.Bandit);
        Assert.True(((Engine.Robot.IRobotArena)fight.Game).Fight("duel", FightGame.Bandit));
        fight.Until(() => fight.Page is not null);
        var foe = fight.Game.transform_Battle_world.Find("enemy");
        Image body = foe.Find<Image>("Body"), shadow = foe.Find<Image>("Shadow/Image");
        fight.Pass(1);
        Assert.True(shadow.Element.ActiveInTree);

        fight.Until(() =>
        {
            Assert.Equal((body.Picture, body.Element.Shift), (shadow.Picture, shadow.Element.Shift));
            if (fight.Page?.TryFind("Time/Image") is { ActiveInTree: true })
                fight.Tap("CardGroup/content/1/Image/Image_icon");
            return fight.HasWon;
        });
        Assert.False(shadow.Element.Active);
    }
}
