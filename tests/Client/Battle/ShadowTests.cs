/*
 * Fights staged duels through `FightGame` and reads the `Shadow/Image` elements of the
 * battleground, to check that a shadow copies its body until the win is shown and that certain
 * opponents have none.
 */
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class ShadowTests
{
    [Fact]
    public void A_shadow_takes_each_pose_and_goes_before_the_end_is_told()
    {
        // The wait below ends only with a win, so the hero has to be strong.
        using var fight = new FightGame { IsStrong = true };
        fight.Meet(FightGame.Bandit);
        Assert.True(((Engine.Robot.IRobotArena)fight.Game).Fight("duel", FightGame.Bandit));
        fight.Until(() => fight.Page is not null);
        var foe = fight.Game.Scenes.Battleground.Find("enemy");
        Image body = foe.Find<Image>("Body"), shadow = foe.Find<Image>("Shadow/Image");
        fight.Pass(1);
        Assert.True(shadow.Element.ActiveInTree);

        fight.Until(() =>
        {
            // Checked within the condition, so it holds at each poll through the whole fight, not
            // just in one pose.
            Assert.Equal((body.Picture, body.Element.Shift), (shadow.Picture, shadow.Element.Shift));
            if (fight.Page?.TryFind("Time/Image") is { ActiveInTree: true })
                fight.Tap("CardGroup/content/1/Image/Image_icon");
            return fight.HasWon;
        });
        // Checked as soon as `HasWon` turns true, with no time passed in between, so the shadow
        // must be gone by then.
        Assert.False(shadow.Element.Active);
    }

    /// <summary>The story says that these people throw no shadow, and the maps draw them without one.</summary>
    [Theory]
    [InlineData(FightGame.Guard)]
    [InlineData(20018)] // has the same looks as the guard
    [InlineData(FightGame.Strong)]
    public void Some_throw_no_shadow(int person)
    {
        using var fight = new FightGame();
        fight.Meet(person);
        Assert.True(((Engine.Robot.IRobotArena)fight.Game).Fight("duel", person));
        fight.Until(() => fight.Page is not null);
        fight.Pass(1);
        var world = fight.Game.Scenes.Battleground;
        // The hero's own shadow is the control: it shows that this fight draws shadows at all.
        Assert.Equal((true, false), (world.Find("user/Shadow/Image").Active, world.Find("enemy/Shadow/Image").Active));
    }
}
