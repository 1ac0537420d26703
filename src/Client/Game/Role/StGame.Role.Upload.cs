using Mofeng.Client.Net;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const int LongestBundle = ServerConnection.Longest - 4; // the message that holds the data needs 4 bytes for its number and length

    /// <summary>The role in memory is complete. While it is loaded, it must be neither saved nor sent to the server.</summary>
    private bool IsInPlay => !Thegameopen && bp_user.Id != 0 && bp_user.Name.Length > 0;

    /// <summary>Sends the server a copy of the part of the role that this machine decides.</summary>
    /// <param name="flag">Not used.</param>
    public void SendAllcliendData(bool flag)
    {
        if (!IsInPlay)
            return;
        var user = bp_user.Clone();
        user.Jingmai.Clear();
        user.Jingmaici.Clear();
        Upload(
            new ClientData { User = new() { BpUser = user }, UnlockTool = { ListUnlockData } },
            new ClientData { Task = new() { BpTask = { bptask.Values } } },
            new ClientData { Node = new() { BpNode = { listnode.Values } } },
            new ClientData { School = new() { BpSchool = { listSchool.Values } } },
            new ClientData { Npc = new() { BpNpc = { listNPC.Values } } });
    }

    /// <summary>
    /// Sends all parts in one message, or in several when that would be too long. The server puts them together; the first message tells it
    /// which role they belong to.
    /// </summary>
    private void Upload(params ReadOnlySpan<ClientData> parts)
    {
        var message = new ClientData { Version = _edition };
        foreach (var part in parts)
        {
            if (message.CalculateSize() + part.CalculateSize() > LongestBundle)
            {
                Link.Send(new C2GS { ClientData = message });
                message = new ClientData { Version = _edition };
            }

            message.MergeFrom(part);
        }

        Link.Send(new C2GS { ClientData = message });
    }
}
