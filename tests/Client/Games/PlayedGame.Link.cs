using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client;

/// <summary>The link between the played game and its server.</summary>
internal sealed partial class PlayedGame
{
    /// <summary>
    /// Cuts the link while this is played. Afterwards the game comes back by itself, or, from a fight that the server judges, to the login.
    /// </summary>
    public void WithoutLink(Action play)
    {
        IRobotLink link = StNetworkController.GetInstance();
        link.Connect(false);
        play();
        link.Connect(true);
        Assert.True(WaitFor(() => (StNetworkController.GetInstance().IsConnected && IsLinkWhole) || StGame.GetInstance().IsNormalFight, 30), $"The game does not come back (seen: {Describe()})");
    }

    private static bool IsLinkWhole => StGame.GetInstance().InsRelogin is null or { IsDestroyed: true };

    /// <summary>
    /// Game and server must hold the same money and things, and the server must have paid for every task that was handed in.
    /// </summary>
    public void AssertServerAgrees()
    {
        var game = StGame.GetInstance();
        WaitFor(() => !IsBusy && IsLinkWhole, 30);
        var done = game.GetTask().Values.Where(static task => task is { Status: BpTaskStatus.Done, Type: BpTaskType.Zhuxian or BpTaskType.Congxian }).Select(static task => task.Id).ToArray();
        _server.Change(game.GetUser().Id, player =>
        {
            Assert.Equal((player.User.Coin, player.User.Gold), (game.GetUser().Coin, game.GetUser().Gold));
            Assert.Equal(player.Bag.Select(static entry => (entry.Id, entry.NumBag)).Order(), game.GetBagData().Values.Select(static entry => (entry.Id, entry.NumBag)).Order());
            Assert.DoesNotContain(done.Except(player.Play.PaidTask), static task =>
                StResource.GetInstance().data_itembag.ContainsKey(StResource.GetInstance().GetDataQuest($"{task}")!.GetData(DataQuest.DataHeader.REWARD)));
        });
    }
}
