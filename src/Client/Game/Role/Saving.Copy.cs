using Mofeng.Client.Net;

namespace Mofeng.Client.Game;

public sealed partial class Saving
{
    private const int LongestBundle = ServerConnection.Longest - 4; // the message that holds the data needs 4 bytes for its number and length

    /// <summary>Sends the server a copy of the part of the role that this machine decides.</summary>
    public void SendCopy()
    {
        if (!IsInPlay)
            return;
        var user = Hero.Clone();
        user.Jingmai.Clear();
        user.Jingmaici.Clear();
        Send(
            new ClientData { User = new() { BpUser = user }, UnlockTool = { Game.ListUnlockData } },
            new ClientData { Task = new() { BpTask = { Game.bptask.Values } } },
            new ClientData { Node = new() { BpNode = { Game.listnode.Values } } },
            new ClientData { School = new() { BpSchool = { Game.listSchool.Values } } },
            new ClientData { Npc = new() { BpNpc = { Game.listNPC.Values } } });
    }

    /// <summary>
    /// Sends all parts in one message, or in several when that would be too long. The server puts them together; the first message tells it
    /// which role they belong to.
    /// </summary>
    private void Send(params ReadOnlySpan<ClientData> parts)
    {
        var message = new ClientData { Version = Edition };
        foreach (var part in parts)
        {
            if (message.CalculateSize() + part.CalculateSize() > LongestBundle)
            {
                Link.Send(new C2GS { ClientData = message });
                message = new ClientData { Version = Edition };
            }

            message.MergeFrom(part);
        }

        Link.Send(new C2GS { ClientData = message });
    }
}
