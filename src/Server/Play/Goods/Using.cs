/*
 * Applies the effect of things in the bag, chosen by the first number in the item's EFFECT cell: a
 * manual teaches an art, a pack is opened, and a pill changes attributes. Use checks the request
 * and the number held, applies the effect and fills the matching part of the reply. Swallow goes a
 * shorter way for a single pill and shares the private Take with Use. Packs end in
 * Booking.Receive, so their goods come all together or not at all.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Attr;
using Msg.Bag;
using static Mofeng.Rules.Tables.DataItem.DataHeader;

namespace Mofeng.Server.Play.Goods;

/// <summary>The hero uses things from his bag: pills, manuals, packs and shards.</summary>
internal static class Using
{
    private const int Combining = 2;

    public static ConsumeAndGetItemRet Use(Player player, ConsumeAndGetItem request)
    {
        // Onlyid must be 0, so equipment is not used this way. A missing item or a count below 1
        // is refused here too.
        if (request.Item is not { Onlyid: 0, NumBag: > 0 } used
            || !player.Tables.data_item.TryGetValue($"{used.Id}", out var row) || !CanUse(row, request))
            throw Refusal.Invalid;
        if (player.Held(used.Id) < used.NumBag)
            throw Refusal.NoItem;

        var effect = ListCell.Single(row.GetData(EFFECT));
        var reply = new ConsumeAndGetItemRet { ConsumeItem = Named(used), ItemEffectType = effect.Int(0), Field = request.Field };
        switch (effect.Int(0))
        {
            // An art is learned only once, so two manuals at a time do not match this case.
            case ItemEffects.Manual when used.NumBag == 1:
                reply.LearnSkill = Read(player, effect.Int(1));
                break;
            case ItemEffects.Pack:
                // With usenum filled, the things together open one pack: ten shards with usenum 10
                // give one roll, but five packs without usenum give five.
                reply.GetItem = Open(player, effect[1], row.GetData(usenum).Length > 0 ? 1 : used.NumBag);
                break;
            case var attribute when ItemEffects.IsAttribute(attribute):
                reply.Attr.AddRange(Take(player, effect, used.NumBag, mayBeWasted: false));
                break;
            default:
                throw Refusal.Invalid;
        }

        // The used things leave the bag last: the game also adds the new ones first, so there must be room for both.
        player.Take(Named(used));
        return reply;
    }

    /// <summary>
    /// Answers with the item and its effect type but with empty gains, and changes nothing on the
    /// role. An unknown item gets type 0 instead of a refusal.
    /// </summary>
    public static ConsumeAndGetItemRet UseAgain(Player player, ConsumeAndGetItem request) => new()
    {
        ConsumeItem = new() { Id = request.Item?.Id ?? 0 },
        ItemEffectType = player.Tables.data_item.TryGetValue($"{request.Item?.Id}", out var row) ? ListCell.Single(row.GetData(EFFECT)).Int(0) : 0,
        Field = request.Field,
        GetItem = new(),
        LearnSkill = new(),
    };

    /// <summary>A pill at the meridian page, where the game computes the gain by itself.</summary>
    public static UseItemChangeAttrRet Swallow(Player player, UseItemChangeAttr request)
    {
        // At least two parts are needed, because Take reads the attribute from part 0 and the
        // amount from part 1.
        if (request.NumBag != 1 || !player.Tables.data_item.TryGetValue($"{request.Id}", out var row)
            || ListCell.Single(row.GetData(EFFECT)) is not { Count: >= 2 } effect || !ItemEffects.IsAttribute(effect.Int(0)))
            throw Refusal.Invalid;

        player.Take(new() { Id = request.Id, NumBag = 1 });
        Take(player, effect, 1, mayBeWasted: true);
        return new() { ItemId = request.Id, Num = 1 };
    }

    /// <summary>
    /// Kind 2 needs the combining field and the exact number: with usenum 10, both 9 and 20 are
    /// refused.
    /// </summary>
    private static bool CanUse(DataItem row, ConsumeAndGetItem request) => row.GetInt(kind) switch
    {
        1 => true,
        2 => request.Field == Combining && request.Item.NumBag == row.GetInt(usenum),
        _ => false,
    };

    private static RewardItem Named(RewardItem used) => new() { Id = used.Id, NumBag = used.NumBag };

    private static List<AttrChange> Take(Player player, Entry effect, int count, bool mayBeWasted)
    {
        var attribute = (BpAttributeName)effect.Int(0);
        if (attribute == BpAttributeName.Zhenqizhi)
        {
            // Recover comes first, so that both the test for missing true qi and the gain below
            // start from the value it leaves.
            TrueQi.Recover(player);
            if (!mayBeWasted && TrueQi.Missing(player) <= 0)
                throw new Refusal("真气已满！");
        }

        // The same list is applied and returned, so the reply tells just what was added.
        var gains = ItemGain.Of(attribute, effect.Float(1), count, player.User.Attributes, player.Tables);
        player.User.Attributes.Apply(gains);
        return gains;
    }

    private static LearnSkill Read(Player player, int art)
    {
        if (player.Art(art) is not null)
            throw new Refusal("此武功已学会！");
        return player.Tables.data_skill.TryGetValue($"{art}", out var row)
            ? new() { Id = art, NowLevel = 1, Attr = { player.Learn(row) }, IsSuccess = true }
            : throw Refusal.Invalid;
    }

    /// <summary>
    /// Each opening is rolled by itself, but the rolls are added up before Receive, which then
    /// checks the room once for the whole sum.
    /// </summary>
    private static RewardBundle Open(Player player, string bag, int times) =>
        player.Tables.data_itembag.TryGetValue(bag, out var row)
            ? player.Receive(Booking.Together(Enumerable.Range(0, times).Select(_ => Parcel.Roll(player, row))))
            : throw Refusal.Invalid;
}
