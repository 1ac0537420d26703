/*
 * Hands out one kind of thing per request, after checking that the player has a claim to it.
 * GivePiece and GiveItem differ in whether the thing must be equipment, and both go through Give.
 * The claim comes from StartItems or from a payment that Payments has noted in Credits.
 */
using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Reward;

namespace Mofeng.Server.Play.Tasks;

/// <summary>Gives the hero single things for which the game asks: those that a task hands out, and those that he has crafted.</summary>
internal static class ItemGrants
{
    public static GetEquipmentInfoRet GivePiece(Player player, GetEquipmentInfo request)
    {
        var (goods, reason) = Give(player, request.Equipment, request.Field, isPiece: true, request.RandomFlag);
        return new() { Item = { goods.Item }, Reason = reason, Field = request.Field };
    }

    /// <summary>
    /// Claims and delivers nothing: the reply only repeats the field, without goods.
    /// </summary>
    public static GetEquipmentInfoRet GivePieceAgain(Player player, GetEquipmentInfo request) => new() { Field = request.Field };

    public static GetItemInfoRet GiveItem(Player player, GetItemInfo request)
    {
        var (goods, reason) = Give(player, request.Item, request.Field, isPiece: false, random: false);
        return new() { Item = { goods.Item }, Reason = reason, Field = request.Field };
    }

    public static GetItemInfoRet GiveItemAgain(Player player, GetItemInfo request) => new() { Field = request.Field };

    private static (RewardBundle Goods, string Reason) Give(
        Player player, RepeatedField<RewardItem> asked, int reason, bool isPiece, bool random)
    {
        // These checks come before the claim, because a successful claim is used up and must not
        // be spent on a request that is refused anyway.
        if (asked is not [{ NumBag: > 0 } wanted] || Catalogue.Name(wanted.Id, player.Tables) is null
            || Catalogue.IsEquipment(wanted.Id, player.Tables) != isPiece)
            throw Refusal.Invalid;

        // A crafted thing is given one at a time, since a credit holds the price of a single
        // recipe. Reasons without a case here are refused.
        var isDue = (GrantedFor)reason switch
        {
            GrantedFor.StartItem => StartItems.Claim(player, wanted.Id, wanted.NumBag),
            GrantedFor.Craft => wanted.NumBag == 1 && Recipe.Of(wanted.Id, player.Tables) is { } recipe
                && Credits.Use(player, Credit.Types.Kind.Craft, recipe),
            _ => false,
        };
        if (!isDue)
            throw Refusal.Invalid;

        var goods = new RewardBundle { Item = { Parcel.Make(player, wanted.Id, wanted.NumBag, random) } };
        return (goods, player.Deliver(goods));
    }
}
