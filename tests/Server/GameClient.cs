using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Msg.Login;

namespace Mofeng.Tests.Server;

/// <summary>Stands in for the game: sends requests to the server over a real connection, and reads its answers.</summary>
internal sealed class GameClient : IDisposable
{
    /// <summary>Only a server that never answers takes so long, even on a busy machine.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly TcpClient _tcp = new() { NoDelay = true };
    private NetworkStream _stream = null!;

    public LoginRet Session { get; private set; } = new();

    /// <summary>The role that is being played, as the server has sent it last.</summary>
    public ClientData Role { get; private set; } = new();

    public static async Task<GameClient> Connect(int port)
    {
        var client = new GameClient();
        await client._tcp.ConnectAsync(IPAddress.Loopback, port);
        client._stream = client._tcp.GetStream();
        return client;
    }

    public async Task SendBytes(byte[] bytes) => await _stream.WriteAsync(bytes);

    public async Task Send(C2GS request)
    {
        var body = request.ToByteArray();
        var frame = new byte[2 + body.Length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, checked((ushort)body.Length));
        body.CopyTo(frame, 2);
        await SendBytes(frame);
    }

    /// <summary>The next message; null when the server has closed the connection.</summary>
    public async Task<GS2C?> Receive()
    {
        using var patience = new CancellationTokenSource(Patience);
        var head = new byte[2];
        if (await _stream.ReadAtLeastAsync(head, 2, throwOnEndOfStream: false, patience.Token) < 2)
            return null;

        var body = new byte[BinaryPrimitives.ReadUInt16BigEndian(head)];
        await _stream.ReadExactlyAsync(body, patience.Token);
        return Wire.Read<GS2C>(body);
    }

    /// <summary>Everything that the server has sent before it answers a ping.</summary>
    public async Task<List<GS2C>> Drain()
    {
        await Send(new() { Ping = new() });
        var messages = new List<GS2C>();
        while (await Receive() is var message)
        {
            Assert.NotNull(message);
            if (message.Field == 1)
                break;
            messages.Add(message);
        }
        return messages;
    }

    public async Task<GS2C> Expect(int slot)
    {
        var message = await Receive();
        Assert.Equal(slot, message?.Field);
        return message!;
    }

    /// <summary>Sends a request, and takes the next message, which must be its answer.</summary>
    /// <param name="answer">The field of the answer. Needed only where it is not called like the request, with "_ret" behind it.</param>
    public async Task<GS2C> Ask(C2GS request, int? answer = null)
    {
        await Send(request);
        return await Expect(answer ?? GS2C.Descriptor.FindFieldByName(NameOf(request) + "_ret").FieldNumber);
    }

    /// <summary>What is asked for, as the schema calls it.</summary>
    public static string NameOf(C2GS request) =>
        C2GS.Descriptor.Fields.InFieldNumberOrder().Single(field => field.Accessor.GetValue(request) is IMessage).Name;

    public async Task Register(string account, string password = "secret1")
    {
        await Ask(new() { Regist = new() { Account = account, Password = password, ServerId = "1" } }, GS2C.RegistretFieldNumber);
        await LogIn(account, password);
    }

    public async Task<LoginRet> LogIn(string account, string password = "secret1")
    {
        var login = new Login { Login_ = new() { Account = account, Password = password, ServerId = "1" } };
        return Session = (await Ask(new() { Login = login }, GS2C.LoginretFieldNumber)).Loginret;
    }

    public async Task CreateRole(string name)
    {
        var reply = await Ask(new() { LoginRoleInfo = new() { Name = name, Sta = 10, Mus = 10, Com = 10, Luc = 10, UniqueMathineCode = "pc" } }, GS2C.LoginRoleRetFieldNumber);
        Assert.Equal("", reply.LoginRoleRet.Reason);
        Role = (await Expect(GS2C.ClientDataFieldNumber)).ClientData;
        await Expect(GS2C.NewRewardFieldNumber);
    }

    public async Task<ClientData> Enter(long role, string device = "pc", bool reborn = false)
    {
        await Ask(new() { LoginRoleInfo = new() { Uid = role, UniqueMathineCode = device, Reborn = reborn } }, GS2C.LoginRoleRetFieldNumber);
        return Role = (await Expect(GS2C.ClientDataFieldNumber)).ClientData;
    }

    /// <summary>Logs in on this new connection with what the old one has got at its login, as after a lost link.</summary>
    public async Task<LoginRet> Return(GameClient old)
    {
        var reconnect = new Login.Types.Reconnect
        {
            GateUid = old.Session.LoginUid,
            Secret = old.Session.Secret,
            ServerId = "1",
            Uid = old.Role.User?.BpUser.Id ?? 0,
        };
        Session = (await Ask(new() { Login = new() { Reconnect = reconnect } }, GS2C.LoginretFieldNumber)).Loginret;
        if (Session.Result == ResultType.Success)
        {
            Role = (await Expect(GS2C.ClientDataFieldNumber)).ClientData;
            await Expect(GS2C.DailyCompleteDataRetFieldNumber);
            await Expect(GS2C.SyncActivityFieldNumber);
        }
        return Session;
    }

    public void Dispose() => _tcp.Dispose();
}
