namespace Mofeng.Rules.Sums;

/// <summary>
/// The requests that give or cost something, or report a fight that does, and that the game sends again after a lost link. The server must
/// notice when they come a second time; otherwise it would give or take twice.
/// </summary>
public static class Repeatable
{
    /// <param name="slot">The request's field in the envelope.</param>
    public static bool Includes(int slot) => slot is
        C2GS.GetRewardInfoFieldNumber or C2GS.GetEquipmentInfoFieldNumber or C2GS.GetItemInfoFieldNumber or
        C2GS.ConsumeItemFieldNumber or C2GS.LgChangeAttrFieldNumber or C2GS.ConsumeAndGetItemFieldNumber or
        C2GS.EnterInstanceZoneFieldNumber or C2GS.FinishInstanceZoneFieldNumber or
        C2GS.SyncAttrFieldNumber or C2GS.FightOverFieldNumber or C2GS.ScoreFightRankFieldNumber;
}
