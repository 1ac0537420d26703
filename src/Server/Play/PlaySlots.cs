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
    public static readonly Slot[] All =
    [
        new(18, RewardGrants.Grant, again: RewardGrants.GrantAgain),
        new(19, ItemGrants.GivePiece, again: ItemGrants.GivePieceAgain),
        new(20, ItemGrants.GiveItem, again: ItemGrants.GiveItemAgain),
        new(21, Payments.Pay, again: Payments.PayAgain),
        new(22, Wearing.Change),
        new(23, Decomposing.Decompose),
        new(24, Using.Swallow),
        new(25, Meridians.Change),
        new(26, Lessons.Change, again: Lessons.ChangeAgain),
        new(29, TrueQi.Tell),
        new(30, Loadouts.Change),
        new(31, FightReports.Win, again: FightReports.WinAgain),
        new(32, Breakthroughs.Try),
        new(44, TrueQi.Buy),
        new(55, Arranging.Arrange),
        new(56, Breakthroughs.Tell),
        new(57, Breakthroughs.Cure),
        new(60, TaskReports.Taken),
        new(61, TaskReports.Left),
        new(66, Selling.Sell),
        new(68, Places.Visit),
        new(69, Gathering.Work),
        new(70, Vigour.Tell),
        new(74, Places.OpenPrestige),
        new(75, Using.Use, again: Using.UseAgain),
        new(78, Practicing.Start),
        new(79, Practicing.List),
        new(80, Practicing.OpenSeat),
        new(82, Practicing.SpeedUp),
        new(83, OpenFight.CountTurn, again: OpenFight.CountTurnAgain),
        new(93, Expanding.Expand),
    ];
}
