/*
 * Gathers the request handlers for the town's pages in one array of slots. The handlers of the
 * shops take the player and a request and return the reply, or throw a Refusal. They keep what has
 * changed in the player's data, so the array itself holds no state of a game.
 */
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
    /// <summary>
    /// An entry may name a second handler as again, as the end of a contest and the start and end
    /// of a trial do. Elsewhere such handlers, like Payments.PayAgain, answer without taking or
    /// giving anything, and a new one should keep to that.
    /// </summary>
    public static readonly Slot[] All =
    [
        new(PremiumShop.List),
        new(PremiumShop.Buy),
        new(TowerPages.List),
        new(TowerPages.Claim),
        new(TowerPages.Reset),
        new(TowerPages.BuyReset),
        new(TowerPages.Sweep),
        new(Contests.ChallengeLine),
        new(Contests.List),
        new(Contests.Finish, again: Contests.FinishAgain),
        new(Contests.Challenge),
        new(Contests.BuyChallenge),
        new(Mailbox.List),
        new(Mailbox.Claim),
        new(TowerShop.List),
        new(TowerShop.Buy),
        new(Strengthening.Strengthen),
        new(Recasting.Recast),
        new(Rerolling.Propose),
        new(Rerolling.Accept),
        new(Friendship.Claim),
        new(Friendship.List),
        new(Friendship.Recruit),
        new(SigningIn.Today),
        new(SigningIn.MakeUp),
        new(SigningIn.ClaimGoal),
        new(ActivityRewards.Claim),
        new(Angling.CastLine),
        new(Angling.Pull),
        new(GiftCodes.Redeem),
        new(Trials.List),
        new(Trials.Enter, again: Trials.EnterAgain),
        new(Trials.Finish, again: Trials.FinishAgain),
        new(RankShop.List),
        new(RankShop.Buy),
        new(CoinExchange.Tell),
        new(CoinExchange.Exchange),
        new(RegionShop.Donate),
        new(RegionShop.List),
        new(RegionShop.Buy),
        new(PeopleShops.List),
        new(PeopleShops.Buy),
        new(Adverts.Watched),
    ];
}
