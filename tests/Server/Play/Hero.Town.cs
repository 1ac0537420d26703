/*
 * Applies the answers that the switch in Apply doesn't list, with the same helpers and the same
 * User and Bag. Balances named in an answer are assigned, while rewards and reductions are added
 * or subtracted. Strengthen, Recast and the case for random attributes change a single piece,
 * which is either worn or in the bag, and only a worn piece moves the hero's attributes. A number
 * that is missing here too changes nothing.
 */
using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Server.Play;

// How the game changes the role after answers about shops, the forge, contests and letters.
internal sealed partial class Hero
{
    /// <summary>
    /// There is no default, so answers such as 83 and 86, which LongPlayTests asks for, leave the
    /// role as it was.
    /// </summary>
    private void ApplyInTown(GS2C message)
    {
        switch (message.Field)
        {
            case 9:
                User.Gold = (int)message.DiamondBuyGoodsRet.Gold;
                Put(message.DiamondBuyGoodsRet.Item);
                break;
            case 15: Earn(message.GetTowerRewardRet.Reward); break;
            case 28:
                foreach (var goods in message.GetRewardCenterRewardRet.Reward)
                    EarnWithoutCourage(goods);
                break;
            case 32:
                Pay(message.SkillTuPoRet.Item);
                break;
            case 34:
                User.Yongqi = message.YongQiBuyGoodsRet.YongQi;
                Put(message.YongQiBuyGoodsRet.Item);
                break;
            case 36: User.Gold = message.BuyResetCountRet.Gold; break;
            case 37: Earn(message.SweepTowerRet.Reward); break;
            case 38: Strengthen(message.StrengthenEquipmentRet); break;
            case 39: Recast(message.RecastEquipmentRet); break;
            case 40: Pay(message.RerandomEquipmentAttrRet.Item); break;
            case 41:
                var accepted = message.ConfirmRandamAttrRet;
                User.Attributes.Apply(accepted.ChangeAttr);
                // Attribute changes are taken as the sign of a worn piece, so an empty list means
                // that the piece lies in the bag. Looking in the wrong place throws.
                var piece = accepted.ChangeAttr.Count > 0 ? User.Item.First(worn => worn.Onlyid == accepted.OnlyId) : Bag[accepted.OnlyId];
                // AddRange only appends, so without clearing, the old attributes would stay in
                // front of the new ones.
                piece.Randomatt.Clear();
                piece.Randomatt.AddRange(accepted.NewItem.Randomatt);
                break;
            case 42:
                foreach (var goods in message.GetFavorLevelRewrdRet.Item)
                    EarnWithoutCourage(goods);
                break;
            case 46: EarnWithoutCourage(message.DailyPunchRet.Reward); break;
            case 47: Earn(message.ActivityRewardRet.Reward); break;
            case 48:
                EarnWithoutCourage(message.BuQianRet.Reward);
                // Assigned after the reward, so that the balance in the answer stands, whatever
                // gold the reward has just added.
                User.Gold = message.BuQianRet.Gold;
                break;
            case 49: Earn(message.DailyTotalRewardRet.Reward); break;
            case 51:
                User.Vitality = message.FishingReceiptRet.Vitality;
                EarnWithoutCourage(message.FishingReceiptRet.Reward);
                break;
            case 57: User.Gold -= message.RestoreSkillTupoWeekRet.ReduceGold; break;
            case 63:
                User.Jingji = message.PvpBuyGoodsRet.Jingji;
                Put(message.PvpBuyGoodsRet.Item);
                break;
            case 65: (User.Coin, User.Gold) = (message.GoldCtCoinRet.RestCoin, message.GoldCtCoinRet.RestGold); break;
            case 71: Remove(message.PopularityDonateRet.Item.Id, message.PopularityDonateRet.Item.NumBag); break;
            case 73:
                if (message.PopularityBuyGoodsRet.MoneyType == Msg.Popularity.PopularityBuyGoodsRet.Types.MoneyType.Gold)
                    User.Gold = (int)message.PopularityBuyGoodsRet.Coin;
                else
                    User.Coin = (int)message.PopularityBuyGoodsRet.Coin;
                Put(message.PopularityBuyGoodsRet.Item);
                break;
            case 77:
                var bought = message.NpcShopBuyGoodsRet;
                // 1 is Coin, 2 is Gold and any other number Gongxian. The Coin of the answer holds
                // the new balance of that currency, not the price.
                _ = bought.MoneyType switch { 1 => User.Coin = bought.Coin, 2 => User.Gold = bought.Coin, _ => User.Gongxian = bought.Coin };
                Put([bought.Item]);
                break;
            case 85:
                // Adds only Coin and Jingji. Earn could not do this, since it leaves Jingji out.
                User.Coin += message.ScoreFightRankRet.Reward.Coin;
                User.Jingji += message.ScoreFightRankRet.Reward.Jingji;
                break;
            case 87: User.Gold -= message.GoldRestoreScoreRet.ReduceGold; break;
            case 90: User.Attributes.Apply(message.NpcComployeeRet.Attr); break;
            case 91:
                var advert = message.WatchAnnouncementRet;
                if (advert.Operate == Msg.Act.Operate.Huoli)
                    User.Vitality = advert.Value;
                else if (advert.Operate == Msg.Act.Operate.Jingmai)
                    User.Attributes[15].Value = Math.Min(advert.Value, this[BpAttributeName.Zhengqi]);
                else if (advert.Operate == Msg.Act.Operate.Shangcheng)
                    User.Gold += advert.Value;
                break;
        }
    }

    /// <summary>
    /// Earn adds Yongqi along with the rest, so the old value is put back afterwards: with 10 held
    /// and 5 in the reward, it goes to 15 and returns to 10.
    /// </summary>
    private void EarnWithoutCourage(RewardBundle goods)
    {
        var courage = User.Yongqi;
        Earn(goods);
        User.Yongqi = courage;
    }

    private void Recast(Msg.Equipment.RecastEquipmentRet recast)
    {
        Pay(recast.Item);
        var piece = recast.NewItem.Clone();
        piece.Id = recast.Id;
        var worn = User.Item.ToList().FindIndex(one => one.Onlyid == piece.Onlyid);
        if (worn < 0)
        {
            Bag[piece.Onlyid] = piece;
            return;
        }
        // The share of the old piece has to be taken off before the next line replaces it.
        // Replacing by index keeps its place in the list, which matters because Agrees compares
        // the worn pieces in order.
        User.Attributes.Apply(Rules.Sums.Piece.Changes(User.Item[worn], -1, _tables));
        User.Item[worn] = piece;
        User.Attributes.Apply(Rules.Sums.Piece.Changes(piece, 1, _tables));
    }

    private void Strengthen(Msg.Equipment.StrengthenEquipmentRet strengthened)
    {
        Pay(strengthened.Item);
        User.Attributes.Apply(strengthened.AddAttr.Select(gain => new AttrChange { Field = (int)gain.Name, Value = gain.Value }));

        // As with random attributes, gains in AddAttr mean that the piece is worn, and an empty
        // list that it is in the bag.
        var piece = strengthened.AddAttr.Count > 0 ? User.Item.First(worn => worn.Onlyid == strengthened.OnlyId) : Bag[strengthened.OnlyId];
        piece.StrengthenCount = strengthened.StrengthenCount;
        piece.StrengthenAttr.Clear();
        piece.StrengthenAttr.AddRange(strengthened.BpAttribute);
    }
}
