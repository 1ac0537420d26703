using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Forge;
using Mofeng.Server.Play.Gifts;
using Mofeng.Server.Play.Shops;
using Mofeng.Server.Play.Travel;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play;

/// <summary>Shops, the forge, contests, the tower, trials, mails and gifts.</summary>
internal static class TownSlots
{
    public static readonly Slot[] All =
    [
        new(9, PremiumShop.List),
        new(10, PremiumShop.Buy),
        new(11, TowerPages.List),
        new(15, Contests.ChallengeLine),
        new(16, TowerPages.Claim),
        new(27, Mailbox.List),
        new(28, Mailbox.Claim),
        new(33, TowerShop.List),
        new(34, TowerShop.Buy),
        new(35, TowerPages.Reset),
        new(36, TowerPages.BuyReset),
        new(37, TowerPages.Sweep),
        new(38, Strengthening.Strengthen),
        new(39, Recasting.Recast),
        new(40, Rerolling.Propose),
        new(41, Rerolling.Accept),
        new(42, Friendship.Claim),
        new(46, SigningIn.Today),
        new(47, ActivityRewards.Claim),
        new(48, SigningIn.MakeUp),
        new(49, SigningIn.ClaimGoal),
        new(50, Angling.CastLine),
        new(51, Angling.Pull),
        new(52, GiftCodes.Redeem),
        new(53, Trials.List),
        new(54, Trials.Enter, again: Trials.EnterAgain),
        new(58, Trials.Finish, again: Trials.FinishAgain),
        new(62, ContestShop.List),
        new(63, ContestShop.Buy),
        new(64, CoinExchange.Tell),
        new(65, CoinExchange.Exchange),
        new(71, RegionShop.Donate),
        new(72, RegionShop.List),
        new(73, RegionShop.Buy),
        new(76, PeopleShops.List),
        new(77, PeopleShops.Buy),
        new(84, Contests.List),
        new(85, Contests.Finish, again: Contests.FinishAgain),
        new(86, Contests.Challenge),
        new(87, Contests.BuyChallenge),
        new(89, Friendship.List),
        new(90, Friendship.Recruit),
        new(91, Adverts.Watched),
    ];
}
