using Mofeng.Server.Slots;
using Msg.Act;
using Msg.Attr;
using Msg.Bag;
using Msg.Fight;
using Msg.Gather;
using Msg.Popularity;
using Msg.Reward;
using Msg.Shop;
using Msg.Skill;
using Msg.Task;
using static Mofeng.Server.Slots.Slot;

namespace Mofeng.Server.Play;

/// <summary>Tasks, goods, fights, gathering, martial arts and meridians.</summary>
internal static class PlaySlots
{
    public static readonly Slot[] All =
    [
        Later<GetItemBagInfoRet>(18),
        Later<GetEquipmentInfoRet>(19),
        Later<GetItemInfoRet>(20),
        Later<ConsumeItemRet>(21),
        Later<ChangeEquipmentRet>(22),
        Later<DecomposeEquipmentRet>(23),
        Later<UseItemChangeAttrRet>(24),
        Later<JMTPChangeAttrRet>(25),
        Later<LGChangeAttrRet>(26),
        Later<QueryZhenQiZhiRet>(29),
        Later<ChangeTaoLuRet>(30),
        Later<FightOverRet>(31),
        Later<SkillTuPoRet>(32),
        Later<ArrangeBagRet>(55),
        Later<SkillTuPoWeekRet>(56),
        Later<RestoreSkillTupoWeekRet>(57),
        Later<ReceiptTaskRet>(60),
        Later<FinishTaskRet>(61),
        Later<sellItemRet>(66),
        Later<UpdateActivityRet>(68),
        Later<GatherRet>(69),
        Later<VitalityRet>(70),
        Later<UnsealPolularityRet>(74),
        Later<ConsumeAndGetItemRet>(75),
        Later<StartLGRet>(78),
        Later<LGListRet>(79),
        Later<UnlocakSkillSeatRet>(80),
        Later<FastLearnSkillRet>(82),
        new(83, BattleReports.Note),
    ];
}
