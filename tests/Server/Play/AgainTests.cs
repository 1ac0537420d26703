/*
 * Gets one thing twice, with an event between the two attempts, and compares what the second
 * attempt brings. The local function Have makes an attempt and returns how much came of it, and
 * the switch before the second call causes the event. Hero sends the requests and, through Become,
 * changes the player on the server directly.
 */
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Recharge;

namespace Mofeng.Tests.Server.Play;

/// <summary>
/// Things that the hero can get only once, or once a day. He tries again after whatever could make them come a second time, or use them up
/// for nothing.
/// </summary>
public class AgainTests
{
    private const int Bounty = 10401, Chance = 10706, CardDays = 30;

    /// <summary>
    /// The last value is what the second attempt must bring: 1 for a reward, 0 for nothing, or the
    /// days that a card adds.
    /// </summary>
    [Theory]
    [InlineData("bounty", "rebirth", 1)]
    [InlineData("chance", "next day", 1)]
    [InlineData("prize", "login", 0)]
    [InlineData("weekly offer", "other shop", 0)]
    [InlineData("card", "", CardDays)]
    public async Task What_was_had_comes_again_or_not(string what, string then, int again)
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(static player =>
        {
            player.Play.Contest = new() { Score = 1100, Fights = 3, PrizeDay = player.World.Clock.Day };
            player.User.Gold = player.User.Yongqi = 100_000;
        });
        // The prize is due only after the day noted in PrizeDay, so a day must pass before the
        // first attempt can find it.
        if (what == "prize")
            await hero.Wait(TimeSpan.FromDays(1));

        // Without a first success, a 0 from the second attempt would prove nothing.
        Assert.NotEqual(0, await Have());
        switch (then)
        {
            case "rebirth" or "login":
                // Enter goes past Hero to the connection below it. Drain removes what is still on
                // its way, so that the next request meets its own answer, and Load renews the
                // hero's data.
                await hero.Game.Enter(hero.User.Id, reborn: then == "rebirth");
                await hero.Game.Drain();
                await hero.Load();
                break;
            case "next day":
                await hero.Wait(TimeSpan.FromDays(1));
                break;
            case "other shop":
                await hero.Does(new() { YongQiBuyGoods = new() { Id = 1, Num = 1 } });
                break;
        }

        Assert.Equal(again, await Have());

        async Task<int> Have()
        {
            switch (what)
            {
                case "bounty" or "chance":
                    var task = what == "bounty" ? Bounty : Chance;
                    var coins = hero.User.Coin;
                    await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Task, TaskId = task, ItemBagId = { 100_000 + task }, RandomFlag = true } });
                    return hero.User.Coin > coins ? 1 : 0;
                case "prize":
                    var prizes = 0;
                    await hero.Become(player =>
                    {
                        prizes = player.Record.Mail.Count(static letter => letter.Content.StartsWith("论剑台", StringComparison.Ordinal));
                        // Removes the counted letters, so that the second attempt sees only new
                        // ones.
                        player.Record.Mail.Clear();
                    });
                    return prizes;
                case "weekly offer":
                    var shop = (await hero.Does(new() { DiamondShopList = new() }, GS2C.ShopListFieldNumber)).ShopList;
                    var offer = shop.DiscountShop[0];
                    // Takes the whole remaining stock at once. Nothing left and a refused purchase
                    // both count as 0.
                    return offer.Sellnum > 0 && await hero.Tries(new() { DiamondBuyGoods = new() { Id = offer.Id, Num = offer.Sellnum } }) ? 1 : 0;
                default:
                    var (before, after) = (0, 0);
                    await hero.Become(player =>
                    {
                        // No running card counts as 0 days. The first card leads from 0 to 30 and
                        // the second from 30 to 60, so each must add 30.
                        before = MonthCards.Running(player)?.ContinueDays ?? 0;
                        MonthCards.Add(player, CardDays);
                        after = MonthCards.Running(player)!.ContinueDays;
                    });
                    return after - before;
            }
        }
    }
}
