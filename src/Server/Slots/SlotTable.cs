using Mofeng.Server.Accounts;
using Mofeng.Server.Play;
using Mofeng.Server.Recharge;
using Mofeng.Server.Roles;
using Msg.Act;
using Msg.Aim;
using Msg.Bag;
using Msg.Equipment;
using Msg.Instancezone;
using Msg.Npc;
using Msg.Popularity;
using Msg.Pvpserver;
using Msg.Reward;
using Msg.Shop;
using static Mofeng.Server.Slots.Slot;

namespace Mofeng.Server.Slots;

/// <summary>Which request goes where. Slots that the game never sends are not here and get no answer.</summary>
internal static class SlotTable
{
    private static readonly Slot[] Roles =
    [
        new(1, Heartbeat.Ping),
        new(2, Login.Enter) { IsSlow = true },
        new(4, Registration.Register) { IsSlow = true },
        new(5, Registration.RegisterWithOneKey) { IsSlow = true },
        new(6, Upload.Store),
        new(8, RoleSlots.Choose),
        new(17, RoleSlots.Delete),
        new(43, Leaving.Leave),
        new(67, Heartbeat.AskCounts),
        new(81, RoleSlots.SendWhole),
        new(45, Packs.List),
        new(92, MonthCards.Claim),
        new(1000, Heartbeat.Time),
        new(1010, Packs.Request),
        new(1034, Heartbeat.Address),
    ];

    private static readonly Slot[] ShopsAndContests =
    [
        Later<Msg.Role.Shop>(9),
        Later<DiamondBuyGoodsRet>(10),
        Later<GetClimbingTowerListRet>(11),
        Later<GetEnemyInfoRet>(15),
        Later<GetTowerRewardRet>(16),
        Later<RewardCenterRet>(27),
        Later<GetRewardCenterRewardRet>(28),
        Later<YongQiShopListRet>(33),
        Later<YongQiBuyGoodsRet>(34),
        Later<BuyResetCountRet>(36),
        Later<SweepTowerRet>(37),
        Later<StrengthenEquipmentRet>(38),
        Later<RecastEquipmentRet>(39),
        Later<ReRandomEquipmentAttrRet>(40),
        Later<ConfirmRandamAttrRet>(41),
        Later<GetFavorLevelRewardRet>(42),
        Later<DailyPunchRet>(46),
        Later<ActivityRewardRet>(47),
        Later<BuQianRet>(48),
        Later<DailyTotalRewardRet>(49),
        Later<FishingRet>(50),
        Later<FishingReceiptRet>(51),
        Later<RedeemCodeRet>(52),
        Later<InstanceZoneRet>(53),
        Later<EnterInstanceZoneRet>(54),
        Later<FinishInstanceZoneRet>(58),
        Later<PVPShopListRet>(62),
        Later<PVPBuyGoodsRet>(63),
        Later<GoldCTCoinInfoRet>(64),
        Later<GoldCTCoinRet>(65),
        Later<PopularityDonateRet>(71),
        Later<PopularityShopList>(72),
        Later<PopularityBuyGoodsRet>(73),
        Later<NPCShopListRet>(76),
        Later<NPCShopBuyGoodsRet>(77),
        Later<GetScoreFightRankListRet>(84),
        Later<ScoreFightRankRet>(85),
        Later<GetScoreEnemyInfoRet>(86),
        Later<GoldRestoreScoreRet>(87),
        Later<NPCComployeeListRet>(89),
        Later<NPCComployeeRet>(90),
        Later<WatchAnnouncementRet>(91),
    ];

    public static readonly Slot[] All = [.. Roles, .. PlaySlots.All, .. ShopsAndContests];
}
