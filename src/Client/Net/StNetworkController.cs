using System.Buffers.Binary;
using System.Collections;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// The one link to the game server. Everything here runs on the main thread; a reply changes the game between two frames.
/// How messages reach the screens is in <c>StNetworkController.Messages.cs</c>.
/// </summary>
public sealed partial class StNetworkController : Component
{
    private static readonly TimeSpan CONNECTING_TIME = TimeSpan.FromSeconds(3);

    private static StNetworkController? _instance;

    private IPEndPoint? address_main;
    private ServerConnection? _connection;
    private Task<ServerConnection?>? _attempt;

    public bool IsConnected => _connection is { IsOpen: true };

    /// <summary>The server is this machine, which can be reached without any network.</summary>
    public bool IsLocal => address_main is not null && IPAddress.IsLoopback(address_main.Address);

    public static StNetworkController GetInstance()
    {
        var game = StGame.GetInstance().Element;
        if (_instance.Alive() is { } link && link.Element.Parent == game)
            return link;
        return _instance = new Element("NetworkController", game).Add<StNetworkController>();
    }

    /// <summary>Keeps the old address when the new one cannot be read.</summary>
    public void SetAddress(string ip, string port)
    {
        if (IPAddress.TryParse(ip, out var address) && address.AddressFamily == AddressFamily.InterNetwork &&
            ushort.TryParse(port, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
            address_main = new IPEndPoint(address, number);
        else
            Log.Info($"Network Address Exception:\"{ip}\" \"{port}\"");
    }

    /// <summary>Opens a new link while the game goes on, and tells whether it worked.</summary>
    public IEnumerator CoConnect(Action<bool> done)
    {
        var attempt = BeginConnect();
        yield return Wait.Until(() => attempt.IsCompleted);
        done(EndConnect(attempt));
    }

    public void CloseNetwork()
    {
        // A connection that is just being opened is not wanted any more, so it is closed as soon as it is there.
        _attempt?.ContinueWith(static opened => opened.Result?.Close(), TaskScheduler.Default);
        _attempt = null;
        if (_connection is null)
            return;
        _connection.Close();
        TakeArrived();
        _connection = null;
    }

    protected override void Closing() => CloseNetwork();

    protected override void Destroyed() => CloseNetwork();

    private Task<ServerConnection?> BeginConnect()
    {
        CloseNetwork();
        if (address_main is null)
        {
            Log.Info("Network Address0 Required");
            return _attempt = Task.FromResult<ServerConnection?>(null);
        }

        if (StResource.GetInstance().Settings.OwnServer is { } own)
        {
            if (own() is not { } ports)
                return _attempt = Task.FromResult<ServerConnection?>(null); // the server has ended, and the next one is still starting
            address_main = new IPEndPoint(IPAddress.Loopback, ports.Games);
        }

        var number = BinaryPrimitives.ReadUInt32LittleEndian(address_main.Address.GetAddressBytes());
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"{number}================={address_main.Port}"));
        return _attempt = _isCut ? Task.FromResult<ServerConnection?>(null) : ServerConnection.Open(address_main, CONNECTING_TIME);
    }

    private bool EndConnect(Task<ServerConnection?> attempt)
    {
        if (_attempt != attempt)
            return false; // a newer attempt has replaced this one
        _attempt = null;
        _connection = attempt.Result;
        if (_connection is null)
            return false;
        _connection.StartReading();
        StGame.GetInstance().LinkIsBack();
        return true;
    }
}
