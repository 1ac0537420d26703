/*
 * Plays the rewards outside of normal goods against a real running server: mail, daily signing,
 * activities, friends, gift codes, adverts, fishing and trials. Each test starts its own server
 * and hero, so nothing carries over between tests, but within a test the calls build on one
 * another and their order matters. Requests go out as C2GS messages through Does, which expects an
 * answer without refusal, or IsRefused, which expects a refusal and hands back its text. Become
 * changes the player on the server directly to set up a case, and Wait moves the time on. Small
 * local functions build the requests that a test repeats.
 */
namespace Mofeng.Tests.Server.Play;

public class GiftTests
{
    [Fact]
    public async Task Mails_are_claimed_once_and_wait_for_room()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        var mail = (await hero.Does(new() { RewardCenter = new() })).RewardCenterRet.RewardCenter.Single();

        // With no places in the bag the claim must fail as a whole and leave the mail unclaimed,
        // or the claim further down would have nothing to pay out.
        await hero.Become(player => player.User.Bagcount = 0);
        Assert.Equal("背包空间不足，请先去整理背包！", await hero.IsRefused(Claim(mail.TagId)));
        await hero.Become(player => player.User.Bagcount = 40);
        // The same mail stands twice in one request, beside a number that is not in the list. The
        // request still goes through and pays once: 100 coins and two of 34001, not 200 and four.
        await hero.Does(Claim(mail.TagId, mail.TagId, 99));
        Assert.Equal((100, 2), (hero.User.Coin, hero.Held(34001)));
        // A mail that is already claimed is not refused. It just brings nothing, so the coins have
        // to be compared.
        await hero.Does(Claim(mail.TagId));
        Assert.Equal(100, hero.User.Coin);

        static C2GS Claim(params long[] mails) => new() { GetRewardCenterReward = new() { TagId = { mails } } };
    }

    [Fact]
    public async Task Every_day_is_signed_once_and_many_days_bring_more()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // Goes to the eleventh day of the next month, so that there are missed days.
        var date = server.Clock.Date;
        // The month is added to the 11th and not to today, so the day exists in every month. From
        // 20 March this leads to 11 April, with days 1 to 10 unsigned.
        await hero.Wait(new DateTime(date.Year, date.Month, 11, 12, 0, 0).AddMonths(1) - date);
        // Plenty of gold, so that a refusal below comes from the day that is asked for and not
        // from an empty purse.
        await hero.Become(player => player.User.Gold = 1000);

        await hero.Does(new() { DailyPunch = new() });
        Assert.Equal("已经领取过了！", await hero.IsRefused(new() { DailyPunch = new() }));
        // The 11th is today and already signed, and 0 is no day of the month. The second argument
        // is the field number of the answer in GS2C.
        await hero.IsRefused(Missed(11), GS2C.BuQianRetFieldNumber);
        await hero.IsRefused(Missed(0), GS2C.BuQianRetFieldNumber);
        await hero.IsRefused(new() { DailyTotalReward = new() { Id = 105 } });
        // Together with today's signing this makes five signed days. The total reward 105 was
        // refused with one day and is granted with five.
        for (var day = 1; day <= 4; day++)
            await hero.Does(Missed(day), GS2C.BuQianRetFieldNumber);
        await hero.IsRefused(Missed(4), GS2C.BuQianRetFieldNumber);
        await hero.Does(new() { DailyTotalReward = new() { Id = 105 } });
        await hero.IsRefused(new() { DailyTotalReward = new() { Id = 105 } });

        static C2GS Missed(int day) => new() { Buqian = new() { Day = day } };
    }

    [Fact]
    public async Task A_reached_step_of_an_activity_is_paid_once()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        C2GS first = new() { ActivityReward = new() { ActivityId = 2, Id = 1 } };

        await hero.Does(first);
        Assert.Equal("已经领取过了！", await hero.IsRefused(first));
        // A step that is not reached gets another text than one that is already paid, so the two
        // cases cannot be mixed up.
        Assert.Equal("还没到那一步！", await hero.IsRefused(new() { ActivityReward = new() { ActivityId = 2, Id = 2 } }));
        await hero.IsRefused(new() { ActivityReward = new() { ActivityId = 77, Id = 1 } });
    }

    [Fact]
    public async Task Friends_give_at_each_level_and_join_once()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // The answer names the level after the one that was paid: level 2 is asked for, 3 comes
        // back with one item.
        var gift = (await hero.Does(Fetch(2))).GetFavorLevelRewrdRet;
        Assert.Equal((3, 1), (gift.FavorLevel, gift.Item.Count));
        await hero.Does(Fetch(6));
        // Asking again for a paid level is no error. The answer has no items and repeats where the
        // hero stands now, which is 7 after level 6 was fetched.
        var old = (await hero.Does(Fetch(2))).GetFavorLevelRewrdRet;
        Assert.Equal((7, 0), (old.FavorLevel, old.Item.Count));
        // Level 3 was jumped over when 6 was fetched. Unlike a paid level it is refused, so
        // skipped gifts cannot be fetched later.
        await hero.IsRefused(Fetch(3));

        var attack = hero[BpAttributeName.Atk];
        await hero.IsRefused(Recruit(9));
        await hero.Does(Recruit(10));
        Assert.Equal("已招募！", await hero.IsRefused(Recruit(10)));
        // Checked after the second, refused try, so it also shows that the 5 points of attack are
        // added once and not twice.
        Assert.Equal(attack + 5, hero[BpAttributeName.Atk]);
        Assert.Equal([10101], (await hero.Game.Ask(new() { NpcComployeeList = new() })).NpcComployeeListRet.NpcId);

        static C2GS Fetch(int level) => new() { GetFavorLevelRewrd = new() { Id = 10101, TbId = 10101, FavorLevel = level } };
        static C2GS Recruit(int level) => new() { NpcComployee = new() { NpcId = 10101, FavorLevel = level } };
    }

    [Fact]
    public async Task A_gift_code_works_once_and_guessing_is_slow()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // Blanks around the code are ignored. The next line sends the code without them and finds
        // it used, so both count as the same code.
        Assert.Equal("兑换成功，请到奖励中心领取！", await Redeem(" 江湖初见 "));
        Assert.Equal("兑换码已使用！", await Redeem("江湖初见"));
        Assert.Equal("先把兑换码填上！", await Redeem(""));
        Assert.Equal("兑换码无效！", await Redeem("江湖再见"));
        // A very long text must get the same answer as any other unknown code.
        Assert.Equal("兑换码无效！", await Redeem(new string('江', 5000)));
        // The same code was called invalid two lines earlier. Now the hero has to wait, so the
        // earlier tries decide here and not the code itself. A minute later it is judged again.
        Assert.Equal("请稍后再试！", await Redeem("江湖再见"));
        await hero.Wait(TimeSpan.FromMinutes(1));
        Assert.Equal("兑换码无效！", await Redeem("江湖再见"));

        async Task<string> Redeem(string code)
        {
            // Ask is used in place of Does or IsRefused because the text is wanted for success and
            // failure alike. Drain then clears what else has arrived before the next try.
            var reply = await hero.Game.Ask(new() { RedeemCode = new() { Code = code } });
            await hero.Game.Drain();
            return reply.RedeemCodeRet.Reason;
        }
    }

    [Fact]
    public async Task Adverts_help_a_few_times_a_day()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // A rest that the hero does not need must not use up the only one of the day.
        Assert.Equal("活力已达上限！", await hero.IsRefused(Watch(Msg.Act.Operate.Huoli)));
        // Vitality is set together with its time, so that the 40 expected below comes from 10 plus
        // the advert and not from rest over time.
        await hero.Become(player => (player.User.Coin, player.User.Vitality, player.User.VitalityTime) = (1000, 10, player.Now));
        // This training has to be under way before the Liangong adverts at the end, which name the
        // same skill.
        await hero.Does(new() { StartLg = new() { SkillId = 10201, Hours = 8, Location = 1 } });

        await hero.Does(Watch(Msg.Act.Operate.Huoli));
        Assert.Equal(40, hero.User.Vitality);
        Assert.Equal("今日次数已用完！明天再来。", await hero.IsRefused(Watch(Msg.Act.Operate.Huoli)));

        Assert.Equal("真气已达上限！", await hero.IsRefused(Watch(Msg.Act.Operate.Jingmai)));
        await hero.Become(player => player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 0);
        await hero.Does(Watch(Msg.Act.Operate.Jingmai));
        // The gain grows with each advert: from 115 to 130 is 15, from 130 to 150 is 20. The first
        // total depends on the gold a new hero starts with.
        foreach (var total in (int[])[115, 130, 150])
        {
            await hero.Does(Watch(Msg.Act.Operate.Shangcheng));
            Assert.Equal(total, hero.User.Gold);
        }

        await hero.Does(Watch(Msg.Act.Operate.Liangong));
        await hero.Does(Watch(Msg.Act.Operate.Liangong));
        // The test never waits, so after two adverts the reward of an eight hour training can be
        // collected at once.
        await hero.Does(new() { LgChangeAttr = new() { Id = 10201, IsGetLgReward = true } });

        static C2GS Watch(Msg.Act.Operate place) => new() { WatchAnnouncement = new() { Operate = place, SkillId = 10201 } };
    }

    [Fact]
    public async Task Fish_bite_after_a_while_and_do_not_wait_for_ever()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        C2GS cast = new() { Fishing = new() { Map = "20012", Id = 102 } };
        C2GS pull = new() { FishingReceipt = new() { Map = "20012", Id = 102 } };

        await hero.Does(cast);
        // Pulling too early is a normal answer with a reason and not a refusal, hence Does. It
        // costs no vitality, while the fish that got away below costs 5.
        Assert.Equal("鱼还没有上钩！", (await hero.Does(pull)).FishingReceiptRet.Reason);
        Assert.Equal(100, hero.User.Vitality);
        await hero.Does(cast);
        await hero.Wait(TimeSpan.FromSeconds(60));
        Assert.Equal("鱼跑掉了！", (await hero.Does(pull)).FishingReceiptRet.Reason);
        Assert.Equal(95, hero.User.Vitality);

        var caught = 0;
        for (var tries = 0; tries < 8; tries++)
        {
            await hero.Does(cast);
            await hero.Wait(TimeSpan.FromSeconds(5)); // the fish is still there, but not for much longer
            var fish = (await hero.Does(pull)).FishingReceiptRet;
            caught += fish.IsSuccess ? 1 : 0;
            // Success and reward must go together. A catch without anything in it fails here, and
            // so does a reward for a miss.
            Assert.Equal(fish.IsSuccess, fish.Reward.Item.Count > 0 || fish.Reward.Coin > 0);
        }
        // Luck decides each try, so only a range can be checked. At least one catch in eight is
        // what this really asks for.
        Assert.InRange(caught, 1, 8);
        await hero.IsRefused(new() { Fishing = new() { Map = "20221", Id = 102 } });
    }

    [Fact]
    public async Task A_beaten_trial_opens_the_next()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // Goes to a Monday, when the first trial is open and the second one is not.
        await hero.Wait(TimeSpan.FromDays((8 - (int)server.Clock.Date.DayOfWeek) % 7));

        Assert.Equal((208111, 2), await First());
        await hero.Does(Enter(1, 208111));
        Assert.Equal((208111, 2), await First()); // the hero has left without a fight, so he still has both entries
        await hero.IsRefused(Enter(1, 208121));
        await hero.IsRefused(Enter(2, 208211));
        await hero.IsRefused(Finish(208111));
        // This fight comes before the hero enters, so it must not count for the trial. That is why
        // the Finish after the entry is still refused.
        await hero.Fights();
        await hero.Does(Enter(1, 208111));
        await hero.IsRefused(Finish(208111)); // the hero has beaten nobody in this trial
        // One entry carries both rounds, but each Finish needs a fight of its own. Afterwards
        // 208121 is open and one of the two entries is gone.
        for (var time = 0; time < 2; time++)
        {
            await hero.Fights();
            await hero.Does(Finish(208111));
        }
        Assert.Equal((208121, 1), await First());
        await hero.Does(Enter(1, 208121));
        Assert.Equal("今日次数已用完！明天再来。", await hero.IsRefused(Enter(1, 208121)));
        Assert.Equal((208121, 1), await First());
        Assert.Equal((208121, 1), await First()); // the entry comes back only once, however often the list is asked for

        // Asking for the list is more than reading: it also gives back the entry of a trial that
        // was left without a fight. Calls to this therefore change what later steps see.
        async Task<(int, int)> First()
        {
            var list = (await hero.Does(new() { InstanceZoneInfo = new() }, GS2C.InstanceZoneRetFieldNumber)).InstanceZoneRet;
            return (list.TrialInfo[0].Difficulty, list.RestCount);
        }
        static C2GS Enter(int trial, int difficulty) => new() { EnterInstanceZone = new() { Id = trial, Difficulty = difficulty } };
        static C2GS Finish(int difficulty) => new() { FinishInstanceZone = new() { Id = 1, Difficulty = difficulty } };
    }
}
