using Mofeng.Rules.Sums;
using Mofeng.Server.Activities;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Slots;
using Msg.Role;

namespace Mofeng.Server.Roles;

/// <summary>
/// Takes what the player's own machine decides: tasks, places, people, schools and opened functions. It comes every few
/// minutes, whole or in parts, and never touches what the server decides.
/// </summary>
internal static class Upload
{
    public static SyncDataRet Store(Member member, ClientData upload)
    {
        // After a change of roles the last upload of the old one may still arrive.
        var sent = upload.User?.BpUser;
        var player = member.Open(sent?.Id ?? member.Connection.Uploading ?? 0);
        if (upload.Version > 0) // older games do not number their stories
        {
            if (upload.Version < player.Record.Story)
            {
                member.World.Log.LogWarning("An older story of role {Role} was not stored", player.Id);
                return new();
            }

            player.Record.Story = Math.Min(upload.Version, StoryEdition.Highest);
        }

        if (sent is not null)
        {
            if (sent.Name.Length == 0)
                throw Refusal.Invalid;

            var schools = player.User.Chushimenpai.ToHashSet();
            RoleFields.TakeFromClient(player.User, sent);
            LeaveSchools(player, schools);
        }

        StoreParts(player, upload);
        if (member.Connection.Device.Length > 0 && player.Id == member.Connection.Role)
            RoleList.KeepDevice(member.World.Database, player.Id, member.Connection.Device);
        member.Exchange.Afterwards.Add(() => member.Connection.Uploading = player.Id);
        return new();
    }

    // Records that are as the tables make them are left out: the game rebuilds those by itself, and a whole role has to
    // fit into one message.
    private static void StoreParts(Player player, ClientData upload)
    {
        var stored = player.Uploaded;
        if (upload.Task is { } tasks)
        {
            stored.Tasks.Value = new() { BpTask = { tasks.BpTask.Where(task => !IsFresh(task)) } };
            TaskRewards.SendMissed(player, tasks.BpTask);
        }
        if (upload.Node is { } nodes)
        {
            stored.Nodes.Value = new() { BpNode = { nodes.BpNode.Where(node => !IsFresh(node)) } };
            Deeds.Visited(player, [.. nodes.BpNode.Where(node => !node.Isfirst && node.Maps.Count > 0).Select(node => node.Maps[0].Id)]);
        }
        if (upload.Npc is { } people)
            stored.People.Value = new() { BpNpc = { people.BpNpc.Where(npc => !IsFresh(npc)) } };
        if (upload.School is { } schools)
            stored.Schools.Value = schools;
        if (upload.UnlockTool.Count > 0)
            stored.Unlocks.Value = new() { UnlockTool = { upload.UnlockTool.Where(tool => tool.IsUnlock) } };
    }

    /// <summary>When the hero leaves a school, his contribution to it is lost.</summary>
    private static void LeaveSchools(Player player, HashSet<int> before)
    {
        foreach (var school in player.User.Chushimenpai.Where(school => !before.Contains(school)))
            if (player.User.Menpai == 0 && !player.Play.LeftSchool.Contains(school))
            {
                player.User.Gongxian = 0;
                player.Play.LeftSchool.Add(school);
            }
    }

    // Bounties always stay: which of them are on offer is drawn by lot and must not be drawn again at every login.
    private static bool IsFresh(BpTask task) =>
        task.Type != BpTaskType.Xuanshang && task.Equals(new BpTask { Id = task.Id, Type = task.Type, Status = BpTaskStatus.Non });

    private static bool IsFresh(BpNode node) => node.Isfirst && node.Equals(new BpNode { Id = node.Id, Isfirst = true, Maps = { node.Maps } });

    private static bool IsFresh(BpNPC npc) =>
        npc is { Pk: false, Win: false, Interacted: false, Haogan: 0, HaoganLV: <= 1, FavorLevelReward: 0, Sell.Count: 0 };
}
