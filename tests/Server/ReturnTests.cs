using Mofeng.Server.Slots;
using Msg.Bag;

namespace Mofeng.Tests.Server;

/// <summary>Requests that the game sends again because the link broke before their answers came.</summary>
public class ReturnTests
{
    private static readonly Slot Pay = new(PayOnce, again: PayAgain);

    [Fact]
    public async Task A_lost_link_is_taken_up_again_even_by_a_new_server()
    {
        await using var server = await RunningServer.Start();
        using var lost = await server.Play();
        server.Change(lost, player => player.User.Coin = 70);
        await server.Restart();
        await lost.Expect(GS2C.BroadcastServerShutdownFieldNumber);
        Assert.Null(await lost.Receive());

        using var found = await server.Connect();
        var session = await found.Return(lost);
        Assert.Equal((lost.Session.LoginUid, lost.Session.Secret), (session.LoginUid, session.Secret));
        Assert.Equal(70, found.Role.User.BpUser.Coin);
        Assert.NotNull((await found.Ask(new() { DailyCompleteData = new() })).DailyCompleteDataRet);
    }

    [Fact]
    public async Task A_payment_sent_again_after_a_lost_link_is_taken_once()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        var request = new ConsumeItem { Field = 4, TaskId = 9 };

        server.Change(client, player =>
        {
            player.User.Coin = 100;
            Repeats.None.Answer(Pay, player, request);
            Repeats.None.Answer(Pay, player, request);
        });

        server.Change(client, player =>
        {
            // The server has answered two such requests before. If the game sends more of them, those are new.
            var repeats = Repeats.After(player, DateTimeOffset.UtcNow);
            Assert.Equal("again", ((ConsumeItemRet)repeats.Answer(Pay, player, request)!).Reason);
            repeats.Answer(Pay, player, request);
            Assert.Equal(80, player.User.Coin);
            repeats.Answer(Pay, player, request);
            Assert.Equal(70, player.User.Coin);

            // A request that was answered long before the link broke cannot be a repeated one.
            Repeats.After(player, DateTimeOffset.UtcNow.AddMinutes(1)).Answer(Pay, player, request);
            Assert.Equal(60, player.User.Coin);
        });
    }

    /// <summary>Otherwise each payment of that kind would count as paid already, until the wrong date has come.</summary>
    [Fact]
    public async Task What_was_answered_at_a_later_date_is_forgotten_when_the_clock_was_set_back()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        var (request, other) = (new ConsumeItem { Field = 4, TaskId = 9 }, new ConsumeItem { Field = 4, TaskId = 10 });

        server.Change(client, player =>
        {
            player.User.Coin = 100;
            Repeats.None.Answer(Pay, player, request);
            player.Record.Answered.Single().Time += 3600;
            Repeats.None.Answer(Pay, player, other);
            Repeats.After(player, DateTimeOffset.UtcNow).Answer(Pay, player, request);
            Assert.Equal(70, player.User.Coin);
        });
    }

    private static ConsumeItemRet PayOnce(Player player, ConsumeItem request)
    {
        player.User.Coin -= 10;
        return new();
    }

    private static ConsumeItemRet PayAgain(Player player, ConsumeItem request) => new() { Reason = "again" };
}
