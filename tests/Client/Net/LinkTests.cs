/*
 * Checks how the game's link cuts the byte stream into messages, hands them to observers, keeps
 * unread ones and repeats requests after a break. Each test joins a WaitingGame to an OtherEnd
 * over loopback, registers an Ear through Listen and lets the game run until the messages are
 * heard. News numbers its messages, so a lost, doubled or misplaced one shows up in NewReward.
 */
namespace Mofeng.Tests.Client.Net;

[Collection(GameCollection.Name)]
public sealed class LinkTests : IDisposable
{
    private const int Mail = GS2C.NewRewardFieldNumber;

    private readonly WaitingGame _game = new();
    private readonly OtherEnd _server = new();

    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Messages_arrive_whole_and_in_order_however_they_are_cut()
    {
        var ear = Listen(Mail);
        _server.Join(_game);
        byte[] stream = [.. Enumerable.Range(1, 40).SelectMany(number => OtherEnd.Frame(News((uint)number)))];
        // The fixed seed gives the same cuts on each run.
        var random = new Random(3);
        for (var at = 0; at < stream.Length;)
        {
            // The upper bound is exclusive, so pieces have 1 to 6 bytes, and the last is shortened
            // to what remains. A cut may even fall between the two bytes of a length.
            var piece = Math.Min(random.Next(1, 7), stream.Length - at);
            _server.SendBytes(stream.AsSpan(at, piece));
            at += piece;
        }

        _game.Until(() => ear.Heard.Count == 40);
        Assert.Equal(Enumerable.Range(1, 40), ear.Heard.Select(message => (int)message.NewReward));
    }

    [Fact]
    public void Garbage_ends_the_link_and_nothing_else()
    {
        var ear = Listen(Mail);
        _server.Join(_game);
        _server.Send(News(1));
        // The length 3 is honest, but three 0xFF bytes are no valid message, so the frame arrives
        // whole and fails only when it is parsed.
        _server.SendBytes([0, 3, 0xFF, 0xFF, 0xFF]);
        _game.Until(() => !_game.Link.IsConnected && ear.Heard.Count == 1);

        using var better = new OtherEnd();
        better.Join(_game);
        better.Send(News(2));
        _game.Until(() => ear.Heard.Count == 2);
    }

    [Fact]
    public void A_reply_waits_for_its_screen()
    {
        var other = Listen(GS2C.PacketerrorFieldNumber);
        _server.Join(_game);
        _server.Send(News(1), new GS2C { Field = GS2C.PacketerrorFieldNumber, Packeterror = new() });
        // The second message has been heard, so the first was already passed over without a reader
        // and must have been kept.
        _game.Until(() => other.Heard.Count == 1);

        var late = Listen(Mail);
        _game.Tick();
        Assert.Single(late.Heard);
        // Another tick shows that the kept message is handed over once and then forgotten.
        _game.Tick();
        Assert.Single(late.Heard);
    }

    [Fact]
    public void A_failing_screen_neither_stops_the_others_nor_hears_it_again()
    {
        // The broken ear is registered before the sound one, so that its exception comes while the
        // other still has to be served.
        var broken = Listen(Mail);
        var sound = Listen(Mail);
        broken.Then = _ => throw new InvalidOperationException("a broken screen");
        _server.Join(_game);
        _server.Send(News(1), News(2));
        _game.Until(() => sound.Heard.Count == 2);
        _game.Tick();
        // An Ear stores a message before it throws, so two entries mean one attempt for each
        // message.
        Assert.Equal(2, broken.Heard.Count);
        Assert.Contains("a broken screen", _game.Lines);
    }

    [Fact]
    public void A_screen_that_goes_while_it_reads_hides_nothing_from_the_next()
    {
        var leaving = Listen(Mail);
        var next = Listen(Mail);
        // Leaving shortens the list of observers during delivery. A plain loop by index would then
        // skip the next one.
        leaving.Then = _ => _game.Link.RemoveObserverReceive(leaving);
        _server.Join(_game);
        _server.Send(News(1), News(2));
        _game.Until(() => next.Heard.Count == 2);
        Assert.Single(leaving.Heard);
    }

    [Fact]
    public void What_waits_when_a_role_comes_belongs_to_the_one_before()
    {
        var slots = Listen(GS2C.ClientDataFieldNumber);
        _server.Join(_game);
        // The first news is still unread when the role's data comes and must be dropped; the
        // second follows the data and must be kept.
        _server.Send(News(1), new GS2C { Field = GS2C.ClientDataFieldNumber, ClientData = new() }, News(2));
        _game.Until(() => slots.Heard.Count == 1);

        var main = Listen(Mail);
        _game.Until(() => main.Heard.Count == 1);
        Assert.Equal(2u, main.Heard[0].NewReward);
    }

    [Fact]
    public void A_request_that_is_too_long_leaves_the_link_whole()
    {
        _server.Join(_game);
        // The name alone has 65,535 bytes, the most a two-byte length can state, and the fields
        // around it push the message over. Nothing of it may reach the stream, or the ping could
        // not be read.
        _game.Link.Send(new C2GS { ClientData = new() { User = new() { BpUser = new() { Name = new string('a', 65_535) } } } });
        _game.Link.Send(new C2GS { Ping = new() });
        Assert.NotNull(_server.Receive()?.Ping);
        _game.Until(() => _game.ShowsTip(" 数据同步失败！"));
    }

    [Fact]
    public void Only_what_the_server_recognises_is_sent_again()
    {
        _server.Join(_game);
        // The task numbers tell the requests apart: 1 gets an answer, 2 gets none, 3 is sent while
        // the link is down and 4 on the new link before SendAgain.
        _game.Link.Send(new C2GS { ConsumeItem = new() { Field = 4, TaskId = 1 } });
        _game.Link.Send(new C2GS { SellItem = new() });
        _game.Link.Send(new C2GS { GetRewardInfo = new() { Field = 3, TaskId = 2 } });
        for (var i = 0; i < 3; i++)
            _server.Receive();
        _server.Send(new GS2C { Field = GS2C.ConsumeItemRetFieldNumber, ConsumeItemRet = new() });
        // Hanging up from within the ear makes sure that the answer to request 1 was read before
        // the link broke.
        Listen(GS2C.ConsumeItemRetFieldNumber).Then = _ => _server.Hang();
        _game.Until(() => !_game.Link.IsConnected);
        _game.Link.Send(new C2GS { ConsumeItem = new() { Field = 4, TaskId = 3 } });

        using var back = new OtherEnd();
        back.Join(_game);
        _game.Link.Send(new C2GS { ConsumeItem = new() { Field = 4, TaskId = 4 } });
        _game.Link.SendAgain();
        Assert.Equal(4, back.Receive()?.ConsumeItem?.TaskId); // this request was sent on the new link already and is not lost
        Assert.Equal(2, back.Receive()?.GetRewardInfo?.TaskId);
        Assert.NotNull(back.Receive()?.Time); // after this mark come the requests that were never sent before
        Assert.Equal(3, back.Receive()?.ConsumeItem?.TaskId);
        _game.Link.Send(new C2GS { Ping = new() });
        // The ping comes next, so neither the answered request 1 nor the sale was sent again.
        Assert.NotNull(back.Receive()?.Ping);
        _game.Until(() => _game.ShowsTip("网络中断过，刚才的操作可能没有成功，请核对后再试！"));
    }

    [Fact]
    public void An_address_that_cannot_be_read_changes_nothing()
    {
        Assert.False(_game.Link.Connect());
        _server.Join(_game);
        _game.Link.SetAddress("本机", "80");
        // 65536 is one above the highest port. Both bad addresses must leave the one from Join in
        // place.
        _game.Link.SetAddress("127.0.0.1", "65536");
        Assert.True(_game.Link.Connect());
    }

    /// <summary>
    /// Several ears may listen to the same kind, and each hears the message. Registering late also
    /// brings those that were kept unread.
    /// </summary>
    private Ear Listen(int slot)
    {
        var ear = new Ear(slot);
        _game.Link.AddObserverReceive(ear);
        return ear;
    }

    private static GS2C News(uint number) => new() { Field = Mail, NewReward = number };
}
