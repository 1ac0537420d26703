using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Play.Travel;
using Mofeng.Server.Slots;
using Msg.Reward;

namespace Mofeng.Server.Play.Tasks;

/// <summary>Gives reward bags. The game names the bag and the reason, and the server checks the reason.</summary>
internal static class RewardGrants
{
    public static GetItemBagInfoRet Grant(Player player, GetItemBagInfo request)
    {
        if (request.ItemBagId is not [var id] || !player.Tables.data_itembag.TryGetValue($"{id}", out var bag))
            throw Refusal.Invalid;

        var isDue = (GrantedFor)request.Field switch
        {
            GrantedFor.Task => TaskRewards.Claim(player, request.TaskId, id),
            GrantedFor.Gathering => Gathering.Fetch(player, request.TaskId, id),
            GrantedFor.Greeting => Greet(player, id),
            GrantedFor.Battle => Loot(player, id),
            _ => throw Refusal.Invalid,
        };

        // The game can only go on with a task after a reply, so it also gets one, without goods, if the reward was paid before.
        var reply = GrantAgain(player, request);
        if (!isDue)
            return reply;

        reply.Reward = TaskRewards.Open(player, bag, request.TaskId);
        reply.Reason = player.Deliver(reply.Reward);
        return reply;
    }

    public static GetItemBagInfoRet GrantAgain(Player player, GetItemBagInfo request) =>
        new() { Reward = new(), Field = request.Field, TaskId = request.TaskId };

    /// <summary>
    /// The daily greeting of the master. Any school is accepted: the game may know of a change of schools that the server has not heard of
    /// yet.
    /// </summary>
    private static bool Greet(Player player, int bag)
    {
        var school = player.Tables.date_school.Values.FirstOrDefault(school => school.GetInt(DataSchool.DataHeader.qingan) == bag) ?? throw Refusal.Invalid;
        var id = school.GetInt(DataSchool.DataHeader.SERIAL);
        if (player.Today.GreetedSchool.Contains(id))
            throw Refusal.Taken;

        player.Today.GreetedSchool.Add(id);
        return true;
    }

    private static bool Loot(Player player, int bag)
    {
        var fight = OpenFight.Of(player);
        var master = player.Tables.data_BiwuNpc.Values.FirstOrDefault(master => master.GetInt(DataBiwuNpc.DataHeader.REWARD) == bag);
        if (fight.IsLooted || (master is null && !player.Tables.data_mapEvemt.Values.Any(person =>
            person.GetInt(DataMapEvent.DataHeader.DROP) == bag
            && player.Tables.data_npc.TryGetValue(person.GetData(DataMapEvent.DataHeader.NPCID), out var npc)
            && npc.GetData(DataNPC.DataHeader.ATTACk) != "0")))
            throw Refusal.Invalid;

        fight.IsWon = fight.IsLooted = true;
        return master is null || IsFirstVictory(player, master.GetInt(DataBiwuNpc.DataHeader.id));
    }

    /// <summary>Each master rewards only the hero's first victory over him.</summary>
    private static bool IsFirstVictory(Player player, int master)
    {
        if (player.Play.BeatenMaster.Contains(master))
            return false;
        player.Play.BeatenMaster.Add(master);
        return true;
    }
}
