using System.Threading.Channels;
using Google.Protobuf;
using Microsoft.AspNetCore.Connections;
using Mofeng.Server.Accounts;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Link;

/// <summary>
/// One running game. Its requests are answered one after the other. It is never dropped for silence: at the login and in
/// a paused battle the game says nothing for as long as the player likes.
/// </summary>
public sealed class Connection
{
    /// <summary>How many messages may wait for a game that does not read them. Beyond that the server reads no more of its requests.</summary>
    private const int MostWaiting = 64;

    /// <summary>
    /// In bytes: the longest message that is accepted before the login. A login has some hundred. If a web page makes the player's browser
    /// connect here, the first letters are read as a length of many thousands, and the connection is closed.
    /// </summary>
    private const int LongestOfStrangers = 4096;

    private readonly Channel<byte[]> _waiting = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    private readonly Desk _desk;
    private readonly ILogger _log;
    private readonly ConnectionContext _socket;

    private bool _hasLoggedIn;

    internal Connection(Desk desk, ILogger log, ConnectionContext socket) => (_desk, _log, _socket) = (desk, log, socket);

    /// <summary>The account that has logged in here. Only changed under the database's lock.</summary>
    internal Session? Session { get; private set; }

    /// <summary>The role in play.</summary>
    internal int? Role { get; private set; }

    /// <summary>The machine that the role was entered from.</summary>
    internal string Device { get; private set; } = "";

    /// <summary>
    /// The role to which the last upload belonged. A long upload comes in several messages, of which only the first one names the role.
    /// </summary>
    internal int? Uploading { get; set; }

    /// <summary>The requests that may come a second time, because their replies were lost with the link before this one.</summary>
    internal Repeats Repeats { get; private set; } = Repeats.None;

    /// <summary>The link is lost: no answer reaches the game any more.</summary>
    internal bool IsClosed { get; private set; }

    /// <summary>When the game last said something, in real time.</summary>
    internal DateTimeOffset Heard { get; private set; } = DateTimeOffset.UtcNow;

    /// <summary>When the hero last had a turn in a fight, in real time.</summary>
    internal DateTimeOffset Fought { get; set; }

    public async Task Run()
    {
        var writing = Write();
        try
        {
            await Read();
        }
        catch (Exception e) when (e is IOException or ConnectionAbortedException or OperationCanceledException)
        {
            // The game is gone. Everything that it was told is stored.
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidDataException)
        {
            _log.LogWarning("A connection sent something that is no request and was closed");
        }
        finally
        {
            Close();
            await writing;
        }
    }

    internal void Begin(Session session)
    {
        _hasLoggedIn = true;
        Session = session;
        Role = Uploading = null;
        Repeats = Repeats.None;
    }

    internal void Enter(int role, string device, Repeats repeats) => (Role, Device, Repeats) = (role, device, repeats);

    /// <summary>The game has repeated all requests whose answers it had lost. From now on each is a new one.</summary>
    internal void EndRepeats() => Repeats = Repeats.None;

    internal void LeaveRole() => Role = null;

    internal void Leave() => (Session, Role) = (null, null);

    internal void Send(params IReadOnlyCollection<GS2C> envelopes) => Send(Frame.Of(envelopes));

    internal void Send(byte[] frames)
    {
        if (frames.Length > 0 && !_waiting.Writer.TryWrite(frames))
            Close();
    }

    /// <summary>Ends the connection when all that waits has been written.</summary>
    internal void Close()
    {
        IsClosed = true;
        _waiting.Writer.TryComplete();
        _socket.Transport.Input.CancelPendingRead();
    }

    private async Task Read()
    {
        var input = _socket.Transport.Input;
        while (await _waiting.Writer.WaitToWriteAsync())
        {
            var result = await input.ReadAsync();
            var arrived = result.Buffer;
            while (await _waiting.Writer.WaitToWriteAsync() && Frame.Take(ref arrived, _hasLoggedIn ? ushort.MaxValue : LongestOfStrangers) is { } envelope)
            {
                Heard = DateTimeOffset.UtcNow;
                await _desk.Answer(this, envelope);
            }

            input.AdvanceTo(arrived.Start, arrived.End);
            if (result.IsCompleted)
                return;
        }
    }

    private async Task Write()
    {
        var output = _socket.Transport.Output;
        try
        {
            await foreach (var frames in _waiting.Reader.ReadAllAsync())
                if ((await output.WriteAsync(frames)).IsCompleted)
                    break;
        }
        catch (Exception e) when (e is IOException or ConnectionAbortedException or OperationCanceledException)
        {
            // As above: the game is gone.
        }
        finally
        {
            Close();
            await output.CompleteAsync();
        }
    }
}
