using Mofeng.Client.Net;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const int LongestBundle = ServerConnection.Longest - 4; // its own number and length

    /// <summary>A role is whole in memory. Half of one must reach neither the files nor the server.</summary>
    private bool IsInPlay => !Thegameopen && bp_user.Id != 0 && bp_user.Name.Length > 0;

    /// <summary>Gives the server a copy of what this machine decides.</summary>
    /// <param name="flag">Not looked at.</param>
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
    /// All in one message, or in several when the role has grown too long for one. The server puts them together, and knows
    /// by the first whose they are.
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
