using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Slots;
using Msg.Bag;

namespace Mofeng.Server.Play.Goods;

internal static class Expanding
{
    public static AddBagVolumeRet Expand(Player player, AddBagVolume request)
    {
        var (user, steps) = (player.User, player.Tables.data_BagExpand);
        if (user.Expandid < 1 || user.Expandid > steps.Count)
            throw new Refusal("已扩充到上限！");

        var step = steps.GetAt(user.Expandid - 1).Value;
        var paid = player.PayBag(step.GetData(DataBagExpand.DataHeader.cost));
        user.Bagcount += step.GetInt(DataBagExpand.DataHeader.ex);
        user.Expandid++;

        // The reply tells how much gold is left. So the other message, about everything else that was paid, must not contain the gold
        // again.
        paid.Gold = 0;
        if (!paid.Equals(new RewardBundle()))
            player.Push(new ConsumeItemRet { Item = { paid }, Field = (int)PaidFor.MoreRoom });
        return new() { Expandid = user.Expandid, RestGold = user.Gold, BagCount = user.Bagcount };
    }
}
