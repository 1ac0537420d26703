using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Roles;

/// <summary>The story begins anew. Whatever the role owns and can do stays.</summary>
internal static class Rebirth
{
    public static void Begin(Player player, string device)
    {
        var user = player.User;
        user.Guanka = player.Tables.data_defaultuser.GetInt(DataDefaultUser.DataHeader.GUANKA);
        user.CurrentMapName = "";
        user.CurrentNode = user.CurrentContentX = user.CurrentContentY = user.LastGuanqia = 0;
        user.Task.Clear();
        user.CurrentTask = user.CurrentTask0 = user.CurrentTask1 = user.CurrentTask2 = user.MasterTask = 0;
        user.Guide = 1;

        // The game adds an entry for each famous fighter by itself, so too many may have gathered.
        while (user.Mingwangceng.Count > player.Tables.data_BiwuNpc.Count)
            user.Mingwangceng.RemoveAt(user.Mingwangceng.Count - 1);

        player.Uploaded.Tasks.Value.BpTask.Clear();
        player.Uploaded.Nodes.Value.BpNode.Clear();
        player.Uploaded.People.Value.BpNpc.Clear();
        player.Uploaded.Unlocks.Value.UnlockTool.Clear();
        PlayEvents.Reborn(player);

        // The answer may be lost, and the game's files then still tell the old story, whose rewards would be paid again. With a higher
        // number here the server no longer takes that story.
        player.Record.Story = StoryEdition.After(player.Record.Story);
        RoleList.OutdateFiles(player.World.Database, player.Id);
        Entering.Begin(player, device);
        player.Push(Bundles.Reborn(player));
    }
}
