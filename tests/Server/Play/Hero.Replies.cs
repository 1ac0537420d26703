/*
 * Replays the server's answers on the role held here, so that Agrees can compare the result with
 * the stored role. Apply chooses the change by the field number of the answer and hands numbers it
 * doesn't list to ApplyInTown. The helpers share User, Bag and Arts: Earn and Put add, Pay and
 * Remove take away, and the others combine these with attribute changes. Bag is keyed by Onlyid,
 * or by Id where Onlyid is 0, and new code must build its keys the same way.
 */
using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Tests.Server.Play;

// How the game changes the role after answers about tasks, goods, fights and lessons.
internal sealed partial class Hero
{
    /// <summary>
    /// Some answers carry a new balance, which is assigned, others a difference, which is added or
    /// subtracted. Mixing up the two would break the comparison in Agrees.
    /// </summary>
    private void Apply(GS2C message)
    {
        switch (message.Field)
        {
            case 11: Earn(message.ClimbingTowerRet.Reward); break;
            case 17: Earn(message.GetRewardInfoRet.Reward); break;
            case 18: Put(message.GetEquipmentInfoRet.Item); break;
            case 19: Put(message.GetItemInfoRet.Item); break;
            case 20: Pay(message.ConsumeItemRet.Item); break;
            case 21: Wear(message.ChangeEquipmentRet); break;
            case 22:
                foreach (var own in message.DecomposeEquipmentRet.OnlyId)
                    Remove(own, 1);
                // Comes after the removals, because Put leaves out a new entry when the bag is
                // full, and the removed pieces have just made room.
                Earn(message.DecomposeEquipmentRet.Reward);
                break;
            case 23: Swallow(message.UseItemChangeAttrRet.ItemId, message.UseItemChangeAttrRet.Num); break;
            case 24: Open(message.JmtpChangeAttrRet); break;
            case 25:
                var lesson = message.LgChangeAttrRet;
                User.Attributes.Apply(lesson.Attr);
                // A lesson counts by IsSuccess, any other answer by IsGetLgReward. The attributes
                // above are applied in both cases.
                if (lesson.IsLearn ? lesson.IsSuccess : lesson.IsGetLgReward)
                    Arts[lesson.Id] = (lesson.NowLevel, lesson.Exp);
                break;
            case 29: User.Attributes[15].Value = message.QueryZhenQiZhiRet.ZhenQiZhi; break;
            case 31:
                foreach (var art in message.FightOverRet.SkillInfo)
                {
                    Arts[art.Id] = (art.Level, art.Exp);
                    User.Attributes.Apply(art.Attr);
                }
                break;
            case 44:
                User.Gold = message.BuyZhenQiRet.Gold;
                User.Attributes[15].Value = message.BuyZhenQiRet.Zhenqi;
                break;
            case 55:
                foreach (var (id, cell) in message.ArrangeBagRet.Ids.Zip(message.ArrangeBagRet.GridIndex))
                    Bag[id].GridIndex = cell;
                break;
            case 66:
                foreach (var sold in message.SellItemRet.Item)
                    Remove(sold.Onlyid != 0 ? sold.Onlyid : sold.Id, sold.NumBag);
                User.Coin = message.SellItemRet.RestCoin;
                break;
            case 69: User.Vitality = message.GatherRet.Vitality; break;
            case 70: User.Vitality = message.VitalityRet.Vitality; break;
            case 75: Use(message.ConsumeAndGetItemRet); break;
            case 78: Pay([message.StartLgRet.ReduceItem]); break;
            case 80: Pay([message.UnlockSkillSeatRet.ReduceItem]); break;
            case 82: User.Gold = (int)message.FastLearnSkillRet.Gold; break;
            case 88: User.Attributes.Apply(message.SkillCollectRet.Attr); break;
            case 93:
                (User.Gold, User.Bagcount, User.Expandid) =
                    (message.AddBagVolumeRet.RestGold, message.AddBagVolumeRet.BagCount, message.AddBagVolumeRet.Expandid);
                break;
            case 1006: Mails += (int)message.NewReward; break;
            default: ApplyInTown(message); break;
        }
    }

    private void Earn(RewardBundle goods)
    {
        User.Coin += goods.Coin;
        User.Gold += goods.Gold;
        User.Lilianzhi += goods.Lilianzhi;
        User.Shengwang += goods.Shengwang;
        User.Gongxian += goods.Gongxian;
        User.Yongqi += goods.Yongqi;
        Put(goods.Item);
    }

    /// <summary>
    /// A stack that is already held grows even in a full bag, but a new entry needs a free cell and
    /// is otherwise left out without an error. With Bagcount 60 and 60 entries, 3 more of a held Id
    /// raise its NumBag by 3, while a piece with its own Onlyid is dropped.
    /// </summary>
    private void Put(IEnumerable<RewardItem> items)
    {
        foreach (var item in items)
        {
            if (item.Onlyid == 0 && Bag.TryGetValue(item.Id, out var stack))
                stack.NumBag += item.NumBag;
            else if (Bag.Count < User.Bagcount)
                Bag.Add(item.Onlyid != 0 ? item.Onlyid : item.Id, new()
                {
                    Id = item.Id,
                    Onlyid = item.Onlyid,
                    NumBag = item.NumBag,
                    Randomatt = { item.Randomatt },
                    StrengthenCount = item.StrengthenCount,
                    StrengthenAttr = { item.StrengthenAttr },
                    GridIndex = item.GridIndex,
                });
        }
    }

    /// <summary>
    /// Ignores an unknown key. Of 5 held, taking 2 leaves 3, while taking 5 or 7 removes the whole
    /// entry and so frees a cell for Put.
    /// </summary>
    private void Remove(long key, int count)
    {
        if (!Bag.TryGetValue(key, out var entry))
            return;
        if (count < entry.NumBag)
            entry.NumBag -= count;
        else
            Bag.Remove(key);
    }

    /// <summary>
    /// Takes each amount as a difference. Yongqi and Jingji are not touched, so an answer that
    /// changes them has to be handled in its own case.
    /// </summary>
    private void Pay(RepeatedField<RewardBundle> prices)
    {
        foreach (var price in prices)
        {
            User.Coin -= price.Coin;
            User.Gold -= price.Gold;
            User.Lilianzhi -= price.Lilianzhi;
            User.Shengwang -= price.Shengwang;
            User.Gongxian -= price.Gongxian;
            foreach (var item in price.Item)
                Remove(item.Onlyid != 0 ? item.Onlyid : item.Id, item.NumBag);
        }
    }

    private void Wear(Msg.Bag.ChangeEquipmentRet change)
    {
        // The new piece is taken out of the bag first. Otherwise a full bag would have no room for the old one.
        Bag.Remove(change.PutOnItem?.Onlyid ?? 0, out var piece);
        if (change.TakeOffItem is { } off)
        {
            var worn = User.Item.Single(one => one.Onlyid == off.Onlyid);
            User.Attributes.Apply(Changes(worn, -1));
            User.Item.Remove(worn);
            Put([off]);
        }
        if (piece is not null)
        {
            // Goes to the end of the list, because Agrees compares the worn pieces in order.
            User.Item.Add(piece);
            User.Attributes.Apply(Changes(piece, 1));
        }

        List<AttrChange> Changes(BpBagData one, int sign) => Rules.Sums.Piece.Changes(one, sign, _tables);
    }

    /// <summary>
    /// Works out the gain from the EFFECT cell of the thing, where entry 0 is the attribute and
    /// entry 1 the amount, and from the count and the hero's present attributes.
    /// </summary>
    private void Swallow(int id, int count)
    {
        var effect = ListCell.Single(_tables.data_item[$"{id}"].GetData(DataItem.DataHeader.EFFECT));
        User.Attributes.Apply(ItemGain.Of((BpAttributeName)effect.Int(0), effect.Float(1), count, User.Attributes, _tables));
        Remove(id, count);
    }

    private void Open(Msg.Attr.JMTPChangeAttrRet change)
    {
        // This branch takes Jingmaichong from the answer and starts Jingmaici at 0 again. The
        // other one raises Jingmaici by one for the opened point.
        if (change.IsTupo)
        {
            Pay([change.ReduceItem]);
            var meridian = User.Jingmai.First(one => one.Id == change.JingMai.Id);
            (meridian.Jingmaichong, meridian.Jingmaici) = (change.JingMai.Jingmaichong, 0);
            return;
        }

        var point = _tables.data_jingmai[$"{change.Id}"];
        User.Attributes[15].Value -= change.ReduceZhenqi;
        User.Jingmai.First(one => one.Id == point.GetData(DataJingmai.DataHeader.TYPE)).Jingmaici++;
        // Worked out after ReduceZhenqi is subtracted, from the attributes as they are then. A
        // null gain changes nothing.
        if (Meridian.AcupointGain(point, User.Attributes, _tables) is { } gain)
            User.Attributes.Apply([gain]);
    }

    private void Use(Msg.Bag.ConsumeAndGetItemRet use)
    {
        if (use.ItemEffectType < 50)
            User.Attributes.Apply(use.Attr);
        else if (use.ItemEffectType == 51)
            Earn(use.GetItem);
        else if (use.LearnSkill.IsSuccess)
        {
            Arts[use.LearnSkill.Id] = (use.LearnSkill.NowLevel, 0);
            User.Attributes.Apply(use.LearnSkill.Attr);
        }
        // The consumed thing goes last, so Put still counts it during Earn: in a full bag, even
        // the last of a stack makes no room for a new entry. It is also taken when LearnSkill has
        // no success.
        Remove(use.ConsumeItem.Id, use.ConsumeItem.NumBag);
    }
}
