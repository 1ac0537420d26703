/*
 * Shows the waiting mails, the last ones first, and pays out those that the player picks.
 */
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Reward;

namespace Mofeng.Server.Play.Gifts;

internal static class Mailbox
{
    private const int MostShown = 50;

    public static RewardCenterRet List(Player player, RewardCenter request) =>
        new() { RewardCenter = { Mails.Waiting(player).Reverse().Take(MostShown) } };

    /// <summary>Claims one mail or several. A mail whose goods find no room in the bag stays.</summary>
    public static GetRewardCenterRewardRet Claim(Player player, GetRewardCenterReward request)
    {
        var (reply, hadRoom) = (new GetRewardCenterRewardRet(), true);
        // The list is copied because claimed mails are removed inside the loop.
        foreach (var mail in Mails.Waiting(player).Where(mail => request.TagId.Contains(mail.TagId)).ToList())
        {
            var goods = Booking.Together(mail.Reward);
            // Asked anew for each mail, since the goods of the mails before it already fill the
            // bag.
            if (!player.HasRoomFor(goods.Item))
            {
                hadRoom = false;
                continue;
            }

            reply.Reward.Add(player.Receive(Booking.WithoutPoints(player, goods)));
            reply.TagId.Add(mail.TagId);
            player.Record.Mail.Remove(mail);
        }

        if (hadRoom)
            return reply;
        reply.Reason = Refusal.NoRoom.Message;
        // Refuses only if nothing was claimed. Otherwise the reply must go out with what was
        // received, and its reason tells that some mails stayed.
        return reply.TagId.Count > 0 ? reply : throw Refusal.NoRoom;
    }
}
