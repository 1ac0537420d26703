/*
 * Turns the item list of an activity step into one bundle and hands it to the player. Coin and
 * gold entries are summed by type, and item entries are made into goods by id and number.
 */
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Kind = Data.Activity.ItemType;

namespace Mofeng.Server.Play.Gifts;

internal static class ActivityGoods
{
    /// <summary>Gives what a step of an activity promises.</summary>
    public static RewardBundle Receive(Player player, ActivityDetail step) => player.Receive(new()
    {
        Coin = step.Item.Where(item => item.Type == Kind.Coin).Sum(item => item.Num),
        Gold = step.Item.Where(item => item.Type == Kind.Gold).Sum(item => item.Num),
        Item = { step.Item.Where(item => item.Type == Kind.Item).SelectMany(item => Parcel.Make(player, item.ItemId, item.Num)) },
    });
}
