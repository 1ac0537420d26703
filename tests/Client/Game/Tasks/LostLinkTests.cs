using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Client.Game;

/// <summary>When the link breaks during a task, the hero loses nothing and gets nothing twice.</summary>
[Collection(GameCollection.Name)]
public sealed class LostLinkTests
{
    private const int Errand = 10011;
    private const string Letter = "35001", Unsure = "网络中断过，刚才的操作可能没有成功，请核对后再试！";

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task What_a_task_hands_out_and_pays_comes_once(bool reachesServer)
    {
        await using var story = await Story.Begin();
        Interrupt(story, reachesServer, () => story.Accept(Errand), () => Stored(story).Letters == 1);
        Assert.Equal(1, story.Held(Letter));
        Assert.Equal(1, Stored(story).Letters);

        story.Do(Errand);
        var coins = story.Game.GetUser().Coin;
        Interrupt(story, reachesServer, () => story.HandIn(Errand), () => Stored(story).Coins == coins + 80);
        Assert.Equal(coins + 80, story.Game.GetUser().Coin);
        Assert.Equal(coins + 80, Stored(story).Coins);
    }

    /// <summary>
    /// This task pays the first pills for true qi. It also takes true qi from a new hero, so that he needs a pill at once and sees what it
    /// does. A hero who has done the task in an earlier life keeps his.
    /// </summary>
    [Theory]
    [InlineData(false, null, 4)]
    [InlineData(false, true, 4)]
    [InlineData(false, false, 4)]
    [InlineData(true, null, 22)]
    public async Task The_duel_that_pays_the_first_pills_takes_true_qi(bool isSecondLife, bool? breaks, int left)
    {
        const int Duel = 10290;
        await using var story = await Story.Begin();
        story.ChangeStored(player =>
        {
            if (isSecondLife)
                player.Play.LivedTask.Add(Duel);
        });
        story.Accept(Duel);
        story.Do(Duel);
        if (breaks is { } reachesServer)
            Interrupt(story, reachesServer, () => story.HandIn(Duel), () => Pool(story) == left);
        else
            story.HandIn(Duel);
        story.Settle();
        Assert.Equal((left, left), (Pool(story), (int)story.Game.GetUser().Attributes.Of(BpAttributeName.Zhenqizhi)));
        Assert.True(story.Held("32001") > 0);

        // The task is paid already. When the game reports it again, the server takes nothing.
        story.ChangeStored(static player => player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 9);
        story.Game.Saving.SendCopy();
        story.Settle();
        Assert.Equal(9, Pool(story));
    }

    private static int Pool(Story story)
    {
        var held = 0;
        story.ChangeStored(player => held = (int)player.User.Attributes.Of(BpAttributeName.Zhenqizhi));
        return held;
    }

    /// <summary>
    /// Cuts the link either before the server has heard of the action, or after it has done it but before its answer arrives.
    /// </summary>
    private static void Interrupt(Story story, bool reachesServer, Action action, Func<bool> isHeard)
    {
        var booked = story.Booked.Count;
        story.Line.LosesReplies = true;
        if (reachesServer)
        {
            action();
            story.Until(isHeard);
            story.Line.Cut();
        }
        else
        {
            story.Line.Cut();
            story.Until(() => !story.IsConnected);
            action();
        }

        story.Line.LosesReplies = false;
        story.Until(() => story.Booked.Count > booked);
        story.Settle();
        Assert.False(story.ShowsTip(Unsure));
    }

    private static (int Letters, int Coins) Stored(Story story)
    {
        var held = (0, 0);
        story.ChangeStored(player => held = (player.Bag.Where(entry => $"{entry.Id}" == Letter).Sum(entry => entry.NumBag), player.User.Coin));
        return held;
    }
}
