/*
 * Checks that a clock which ran ahead and was set right gives a player nothing twice and takes
 * nothing from him for later. Dated lists things that come back with time, and TakeAll takes each
 * of them until the server refuses. The main test compares a misled hero with another who never
 * played on the wrong date. Further tests cover cards, weakness and letters begun on a wrong date,
 * and the days signed in a month. Heroes log in again after each change of the clock in the main
 * test, while the others keep theirs in the game.
 */
using Mofeng.Rules.Tables;
using Mofeng.Server.Activities;
using Mofeng.Server.Play;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Gifts;
using Mofeng.Server.Play.Shops;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Play.Travel;
using Mofeng.Server.Recharge;
using Mofeng.Server.Slots;
using Msg.Act;

namespace Mofeng.Tests.Server.Play;

/// <summary>The computer's clock was ahead while a player was in the game, and was set right afterwards.</summary>
public class WrongClockTests
{
    /// <summary>Everything that the hero can get again after some time. Each action throws when there is nothing left for now.</summary>
    private static readonly Dictionary<string, Action<Player>> Dated = new()
    {
        ["rest"] = player =>
        {
            (player.User.Vitality, player.User.VitalityTime) = (0, player.Now);
            // Vitality is set to 0 at each call, so that what an earlier call gave cannot
            // influence this one.
            Adverts.Watched(player, new() { Operate = Operate.Huoli });
        },
        ["gold"] = player => Adverts.Watched(player, new() { Operate = Operate.Shangcheng }),
        ["coins"] = player => CoinExchange.Exchange(player, new() { Count = 1 }),
        ["card"] = player =>
        {
            // A card with nothing left for today answers with 0 gold instead of refusing. Without
            // this line TakeAll would count it as given each time.
            if (MonthCards.Claim(player, new()).AddGold == 0)
                throw new Refusal("");
        },
        ["pack"] = player => Fetch(player, product: 3),
        ["premium goods"] = player => PremiumShop.Buy(player, new() { Id = First(PremiumShop.List(player, new()).DiscountShop), Num = 1 }),
        ["tower goods"] = player => TowerShop.Buy(player, new() { Id = First(TowerShop.List(player, new()).YongQiGoods), Num = 1 }),
        ["contest"] = player => Contests.Challenge(player, new()),
        ["tower"] = player => TowerPages.BuyReset(player, new()),
        ["trial"] = player =>
        {
            var open = Trials.List(player, new()).TrialInfo.First(trial => trial.IsActive);
            Trials.Enter(player, new() { Id = open.Id, Difficulty = open.Difficulty });
            OpenFight.CountTurn(player, new()); // a trial costs an entry only after a fight
        },
        ["master"] = player => RewardGrants.Grant(player, new()
        {
            ItemBagId = { player.Tables.date_school.Values.Select(school => school.GetInt(DataSchool.DataHeader.qingan)).First(bag => bag > 0) },
            Field = (int)GrantedFor.Greeting,
        }),
    };

    /// <summary>
    /// These are limited by the week, so a clock that is only one day ahead need not bring them
    /// back.
    /// </summary>
    private static readonly string[] Weekly = ["pack", "premium goods"];

    /// <summary>What the hero can get once a day, also if he has already played on that date.</summary>
    private static readonly string[] OnceADay = ["rest", "gold", "coins", "card", "contest", "tower", "trial", "master"];

    /// <summary>
    /// The dates cover an ordinary day, the end of a month and the end of a year, with a clock that
    /// is one day or 3000 days ahead. Both heroes begin alike, but only the misled one plays while
    /// the clock is wrong.
    /// </summary>
    [Theory]
    [InlineData("2027-03-10", 1, true)]
    [InlineData("2027-03-10", 1, false)]
    [InlineData("2027-03-31", 1, true)]
    [InlineData("2026-12-30", 3000, true)]
    [InlineData("2026-12-30", 3000, false)]
    public async Task Nothing_can_be_taken_twice_and_a_day_that_was_not_played_yet_is_like_any_other(string date, int ahead, bool hasPlayedBefore)
    {
        await using var server = await RunningServer.Start();
        var now = DateTime.Parse(date).AddHours(12);
        server.Clock.Set(now);
        var (misled, other) = (await Begin(server, "阿青"), await Begin(server, "阿红"));
        if (hasPlayedBefore)
            Assert.Equal(await TakeAll(server, other), await TakeAll(server, misled));

        server.Clock.Move(TimeSpan.FromDays(ahead));
        // On the wrong date everything must be there again. Only weekly goods may be missing, if
        // they were already taken less than seven days before.
        Assert.All(await TakeAll(server, misled), taken => Assert.True(taken.Value > 0 || (hasPlayedBefore && ahead < 7 && Weekly.Contains(taken.Key)), taken.Key));
        server.Clock.Set(now);
        // Back on the true date nothing is left, even if the hero had taken nothing on that date
        // before the clock went wrong.
        Assert.All(await TakeAll(server, misled), taken => Assert.True(taken.Value == 0, taken.Key));

        server.Clock.Move(TimeSpan.FromDays(1));
        var (usual, left) = (await TakeAll(server, other), await TakeAll(server, misled));
        // With a clock one day ahead, this is the very date on which the misled hero took his
        // daily things, so he gets 0 of them. Otherwise he gets as much as the other. Weekly goods
        // are left out if he alone has taken them, only a day ahead, because then the two heroes
        // cannot be compared.
        foreach (var thing in Dated.Keys.Where(thing => ahead > 7 || hasPlayedBefore || !Weekly.Contains(thing)))
            Assert.Equal((thing, ahead == 1 && OnceADay.Contains(thing) ? 0 : usual[thing]), (thing, left[thing]));
    }

    /// <summary>
    /// Practice and other things that need time must not wait for a date that is years away, and letters must not expire at once.
    /// </summary>
    [Fact]
    public async Task What_was_begun_by_a_wrong_clock_ends_in_its_time()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => Fetch(player, product: 1));
        Assert.Equal(30, CardDays());

        // The first card has long run out on this date, and a second one is begun here.
        await hero.Wait(TimeSpan.FromDays(3000));
        await hero.Become(player =>
        {
            Fetch(player, product: 1);
            player.Play.Weakness.Add(new Mofeng.Server.Play.Weakness { Skill = 10201, Until = player.Now + 60 });
        });
        await hero.Wait(TimeSpan.FromDays(-3000));
        // Each card brings 30 days. Once the clock is right, both count in full from the true
        // date, which makes 60.
        Assert.Equal(60, CardDays());
        // The weakness was to end 60 seconds after the wrong time. If that date were kept, some
        // 259 million seconds would remain.
        Assert.InRange((await hero.Does(new() { SkillTupoWeek = new() { SkillId = 10201 } })).SkillTupoWeekRet.WeekRestTime, 1, 3600);
        Assert.Single((await hero.Does(new() { RewardCenter = new() })).RewardCenterRet.RewardCenter);

        // The server also notices a clock that is set back within the same day.
        await hero.Wait(server.Clock.Date.Date.AddHours(12) - server.Clock.Date);
        // The clock goes from noon to 15:00 and back to 13:00. The date stays the same, so the
        // push cannot come from a new day.
        await hero.Wait(TimeSpan.FromHours(3));
        server.Pass(TimeSpan.FromHours(-2));
        Assert.Contains(await hero.Game.Drain(), static push => push.OnDayChange);

        // Needs a running card. Without one the test fails here with an exception.
        int CardDays()
        {
            var days = 0;
            server.Change(hero.Game, player => days = MonthCards.Running(player)!.ContinueDays);
            return days;
        }
    }

    /// <summary>
    /// The wrong dates lie earlier in the same month, in the month before, later in the same month
    /// and years ahead.
    /// </summary>
    [Theory]
    [InlineData("2026-05-05")]
    [InlineData("2026-04-20")]
    [InlineData("2026-05-20")]
    [InlineData("2035-01-01")]
    public async Task Days_that_were_signed_stay_signed_and_each_pays_once(string wrong)
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // The wrong date comes last, after the true days were signed. It must itself be accepted
        // once, but neither it nor the true 12th a second time.
        foreach (var date in (string[])["2026-03-31", "2026-04-30", "2026-05-10", "2026-05-11", "2026-05-12", wrong])
            Assert.True(Signs(date));
        Assert.False(Signs(wrong));
        Assert.False(Signs("2026-05-12"));
        Assert.True(Signs("2026-05-13"));
        server.Change(hero.Game, player =>
        {
            var days = ActivityList.Steps(player, ActivityList.Running(player, ActivityConditionType.DailySign).Single());
            // Steps are numbered by the day of the month. The list would show 30 or 31 if days of
            // earlier months were carried into May, and a wrong date within May is left out of the
            // comparison.
            Assert.Equal([10, 11, 12, 13], days.Where(day => day.DetailStatus == DetailStatus.HasGetted && $"2026-05-{day.Id:00}" != wrong).Select(static day => day.Id));
        });
        Assert.False(Signs(wrong));

        // Dates from the future are brought back before the hero signs, in the same change. Only a
        // Refusal counts as no, and any other exception fails the test.
        bool Signs(string date)
        {
            server.Clock.Set(DateTime.Parse(date).AddHours(12));
            try
            {
                server.Change(hero.Game, static player =>
                {
                    FutureDates.BringBack(player);
                    SigningIn.Today(player, new());
                });
                return true;
            }
            catch (Refusal)
            {
                return false;
            }
        }
    }

    /// <summary>
    /// Creates a hero with enough money, bag space and tower progress that only time limits what he
    /// can take. His card lasts 10,000 days, so that it also outlives the jump of 3000. The client
    /// is closed on return, and later visits use the id.
    /// </summary>
    private static async Task<int> Begin(RunningServer server, string name)
    {
        using var client = await server.Play(name);
        server.Change(client, player =>
        {
            (player.User.Gold, player.User.Coin, player.User.Yongqi, player.User.Bagcount) = (1_000_000, 1_000_000, 1_000_000, 400);
            player.Play.Tower = new() { Best = 50 };
            MonthCards.Add(player, days: 10_000);
            Ranking.Of(player).Fights = 1; // the first contest belongs to a lesson and is always allowed
        });
        return client.Role.User.BpUser.Id;
    }

    /// <summary>Logs in, takes everything that is offered, and leaves.</summary>
    private static async Task<Dictionary<string, int>> TakeAll(RunningServer server, int role)
    {
        var name = server.Stored<BpUser>("user").Single(user => user.Id == role).Name;
        using var client = await server.Connect();
        await client.LogIn(RunningServer.AccountOf(name));
        await client.Enter(role);
        // Counts how often each action succeeds before its first refusal: two successes and then a
        // refusal make 2. It stops at 100, so that something without a limit cannot run forever.
        return Dated.ToDictionary(thing => thing.Key, thing => Enumerable.Range(0, 100).TakeWhile(_ => IsGiven(thing.Value)).Count());

        bool IsGiven(Action<Player> take)
        {
            try
            {
                server.Change(role, take);
                return true;
            }
            catch (Refusal)
            {
                return false;
            }
        }
    }

    /// <summary>
    /// Orders a pack, sets the order's state to 1 directly in the database, and then asks again
    /// with the order's id, which hands over the goods. The second request must come after the
    /// update.
    /// </summary>
    private static void Fetch(Player player, int product)
    {
        var order = Packs.Request(player, new() { TbId = product })!;
        player.World.Database.Execute("UPDATE orders SET state = 1 WHERE id = $1", order.OrderId);
        Packs.Request(player, new() { OrderId = order.OrderId });
    }

    /// <summary>
    /// Goods that are sold out, with a Sellnum of 0, are still chosen, so that buying them ends in
    /// a Refusal. Skipping them would move on to the next goods, or throw an exception that TakeAll
    /// does not catch.
    /// </summary>
    private static int First(IEnumerable<DiamondGoods> shelf) => shelf.First(goods => goods.Sellnum >= 0).Id;
}
