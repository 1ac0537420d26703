/*
 * Lets a robot cut the server link and see whether connecting or answers are pending.
 */
using Mofeng.Engine.Robot;

namespace Mofeng.Client.Net;

public sealed partial class StNetworkController : IRobotLink
{
    /// <summary>
    /// While true, BeginConnect yields no connection; clearing it does not itself reconnect.
    /// </summary>
    private bool _isCut;

    bool IRobotLink.IsWaiting => _attempt is not null || (IsConnected && buff_send.HasAny(_connection!));

    void IRobotLink.Connect(bool connected)
    {
        _isCut = !connected;
        if (_isCut)
            _connection?.Close();
    }
}
