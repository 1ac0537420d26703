/*
 * Takes the one bundle that a request names and then decides by the reason what the payment leads
 * to. Lessons and crafting open a credit, which a later request uses up or which goes back by
 * mail; the other accepted reasons leave no note.
 */
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Bag;

namespace Mofeng.Server.Play.Tasks;

/// <summary>Takes things and money when the game reports that the hero has paid: for tasks, gifts, lessons, crafting and travel.</summary>
internal static class Payments
{
    public static ConsumeItemRet Pay(Player player, ConsumeItem request)
    {
        if (request.Item is not [{ Exp: 0, Yongqi: 0, Jingji: 0 } asked] || asked.Equals(new RewardBundle()))
            throw Refusal.Invalid;

        // The bundle returned here is what a credit keeps, so it is also what the player gets
        // back.
        var paid = player.Pay(asked);
        switch ((PaidFor)request.Field)
        {
            case PaidFor.Task or PaidFor.Gift:
                break;
            // Travel needs either no task id (0) or one that is a key in data_tp.
            case PaidFor.Travel when request.TaskId == 0 || player.Tables.data_tp.ContainsKey($"{request.TaskId}"):
                break;
            case PaidFor.Lesson:
                Credits.Open(player, Credit.Types.Kind.Lesson, paid);
                break;
            case PaidFor.Craft when Recipes.Exists(paid, player.Tables):
                Credits.Open(player, Credit.Types.Kind.Craft, paid);
                break;
            default:
                player.World.Log.LogWarning("Nothing can be paid for reason {Reason} and {Task}", request.Field, request.TaskId);
                throw Refusal.Invalid;
        }
        return new() { Item = { asked }, Field = request.Field, TaskId = request.TaskId };
    }

    public static ConsumeItemRet PayAgain(Player player, ConsumeItem request) => new() { Field = request.Field, TaskId = request.TaskId };
}
