/*
 * Gathers the request handlers for play in one table of slots. Handlers such as Selling.Sell take
 * the player and a request and return the reply, and what they change hangs on the player, so the
 * table itself holds no state of a role.
 */
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Play.Travel;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play;

/// <summary>Tasks, goods, fights, gathering, martial arts and meridians.</summary>
internal static class PlaySlots
{
    /// <summary>
    /// The argument named again adds a second handler for the same request. Using.UseAgain, for
    /// example, builds a reply to a ConsumeAndGetItem without using the item up once more, so a
    /// handler given here should not repeat the effects of the first.
    /// </summary>
    public static readonly Slot[] All =
    [
        new(RewardGrants.Grant, again: RewardGrants.GrantAgain),
        new(ItemGrants.GivePiece, again: ItemGrants.GivePieceAgain),
        new(ItemGrants.GiveItem, again: ItemGrants.GiveItemAgain),
        new(Payments.Pay, again: Payments.PayAgain),
        new(Wearing.Change),
        new(Decomposing.Decompose),
        new(Using.Swallow),
        new(Using.Use, again: Using.UseAgain),
        new(Meridians.Change),
        new(Lessons.Change, again: Lessons.ChangeAgain),
        new(TrueQi.Tell),
        new(TrueQi.Buy),
        new(Loadouts.Change),
        new(FightReports.Win, again: FightReports.WinAgain),
        new(Breakthroughs.Try),
        new(Breakthroughs.Tell),
        new(Breakthroughs.Cure),
        new(Arranging.Arrange),
        new(TaskReports.Taken),
        new(TaskReports.Left),
        new(Selling.Sell),
        new(Places.Visit),
        new(Places.OpenPrestige),
        new(Gathering.Work),
        new(Vigour.Tell),
        new(Practicing.Start),
        new(Practicing.List),
        new(Practicing.OpenSeat),
        new(Practicing.SpeedUp),
        new(OpenFight.CountTurn, again: OpenFight.CountTurnAgain),
        new(Expanding.Expand),
    ];
}
