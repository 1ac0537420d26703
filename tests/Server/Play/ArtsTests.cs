/*
 * Plays through how a hero improves: timed practice, lessons, finished sets, loadouts, acupoints,
 * true qi and won fights. Each test starts its own server with one hero, uses Become to set up the
 * player directly, and then sends requests, with Does for those that must succeed and IsRefused
 * for those that must not. Wait moves the time on, so hours of practice take no real hours. The
 * members at the end build the requests; several share LgChangeAttr or JmtpChangeAttr, where flags
 * decide what is meant.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play;
using Msg.Fight;
using Msg.Skill;

namespace Mofeng.Tests.Server.Play;

public class ArtsTests
{
    /// <summary>
    /// An art that the hero knows from the start, which is why a lesson in it is refused.
    /// </summary>
    private const int Fists = 10201;

    [Fact]
    public async Task A_practice_runs_while_nobody_plays()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((34001, 2));
        await hero.Become(player => player.User.Coin = 150);

        await hero.Does(Practise(4, food: 34001));
        // Four hours cost 100 of the 150 coins, and one of the two pieces of food is eaten.
        Assert.Equal((50, 1), (hero.User.Coin, hero.Held(34001)));
        Assert.Equal("功还没练完！", await hero.IsRefused(Collect));

        await hero.Wait(TimeSpan.FromHours(4));
        var running = (await hero.Does(new() { LgList = new() })).LgListRet.LgInfo.Single();
        Assert.Equal((Fists, 4, 1), (running.SkillId, running.Hours, running.Location));
        // StartTime is in seconds. The 5 seconds above the four hours allow for the real time that
        // the test itself takes.
        Assert.InRange(server.Clock.Now - running.StartTime, 4 * 3600, 4 * 3600 + 5);

        var attack = hero[BpAttributeName.Atk];
        var collected = (await hero.Does(Collect)).LgChangeAttrRet;
        Assert.Equal((1, true), (collected.Location, collected.IsGetLgReward));
        Assert.True(collected.NowLevel > 1);
        // Each level above the first gives one point of attack: whoever rises from level 1 to 3
        // has 2 more.
        Assert.Equal(attack + collected.NowLevel - 1, hero[BpAttributeName.Atk]);
        await hero.IsRefused(Collect);
    }

    [Fact]
    public async Task Only_one_who_can_gain_by_it_practises()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        Assert.Equal("铜币不足！", await hero.IsRefused(Practise(4)));
        await hero.Become(player => player.User.Coin = 20_000);

        // Elsewhere in these tests 4, 8 and 12 hours are accepted. The coins now suffice, so the
        // refusals from here on have other causes.
        await hero.IsRefused(Practise(5));
        await hero.IsRefused(Practise(-4));
        await hero.IsRefused(Practise(4, food: 34001));
        await hero.IsRefused(Practise(4, food: 32001));
        // The hero has not learnt this art.
        await hero.IsRefused(Practise(4, art: 10202));
        Assert.Equal("当前没有空余练功栏位！", await hero.IsRefused(Practise(4, location: 2)));

        await hero.Does(new() { UnlockSkillSeat = new() { Location = 2 } });
        // A seat that is open already cannot be opened again.
        await hero.IsRefused(new() { UnlockSkillSeat = new() { Location = 2 } });
        await hero.Does(Practise(12, location: 2));
        // The first seat is free, but the art is being practised in the second, and one art cannot
        // be in both.
        Assert.Equal("正在练功中！", await hero.IsRefused(Practise(4)));

        // Without IsGetLgReward the same request that collects a practice breaks it off. That
        // frees the art, so the last refusal below can only come from its level.
        var cancelled = (await hero.Does(new() { LgChangeAttr = new() { Id = Fists } })).LgChangeAttrRet;
        Assert.Equal((2, false), (cancelled.Location, cancelled.IsGetLgReward));
        await hero.Become(player => player.Skills[0].Level = 10);
        Assert.Equal("等级已达到上限，请先去突破！", await hero.IsRefused(Practise(4)));
    }

    [Fact]
    public async Task Gold_ends_a_practice_at_once()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Coin = 10_000);
        await hero.Does(Practise(8));
        await hero.Wait(TimeSpan.FromHours(3));

        // Five of the eight hours are left, which is 300 minutes at about one gold each. So 290 is
        // too little, and 310 leaves 10, or slightly more if a minute has run out meanwhile.
        await hero.Become(player => player.User.Gold = 290);
        Assert.Equal("元宝不足！", await hero.IsRefused(new() { FastLearnSkill = new() { SkillId = Fists } }));
        await hero.Become(player => player.User.Gold = 310);
        await hero.Does(new() { FastLearnSkill = new() { SkillId = Fists } });
        Assert.InRange(hero.User.Gold, 10, 12);
        // The practice still has to be collected after it was paid for; the gold only brings its
        // end forward.
        await hero.Does(Collect);
    }

    /// <summary>The server keeps the start of a practice as a local date. In another time zone, the same moment has another one.</summary>
    [Theory]
    [InlineData(11.5)] // from Shanghai to St. John's
    [InlineData(-7)]
    public async Task Whoever_travels_keeps_the_hours_that_he_has_practised(double ahead)
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Coin = 10_000);
        await hero.Does(Practise(12));
        await hero.Wait(TimeSpan.FromHours(7));

        await hero.Become(player =>
        {
            // Moves the stored zone and the stored date by the same amount. They still mean the
            // same moment, but as written down in another zone: 11.5 hours are 41,400 seconds. The
            // next login has to convert the date back.
            player.Play.Zone += (int)(ahead * 3600);
            player.User.Liangongstarttime1 = GameDate.Text(GameDate.Read(player.User.Liangongstarttime1)!.Value.AddHours(ahead));
        });
        await hero.Return();
        await hero.Return(); // at the second login the time zone is the same as before
        // The upper limit leaves 36 seconds for the test itself. A date converted twice, or not at
        // all, would be wrong by hours.
        Assert.InRange(server.Clock.Date - PracticeSeat.All(hero.User)[0].Held.Start, TimeSpan.FromHours(7), TimeSpan.FromHours(7.01));

        var start = hero.User.Liangongstarttime1;
        await hero.Become(static player => player.Play.ClearZone()); // older versions have stored no time zone
        await hero.Return();
        // Without a known zone there is nothing to convert from, so the date must stay as it is.
        Assert.Equal(start, hero.User.Liangongstarttime1);

        // The zone differs, so a conversion is due, but the text is no date. The login must
        // succeed nevertheless.
        await hero.Become(static player => (player.Play.Zone, player.User.Liangongstarttime1) = (player.Play.Zone - 3600, "昨天"));
        await hero.Return();
    }

    [Fact]
    public async Task A_lesson_needs_its_fee_and_its_condition()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Coin = 10_000);

        Assert.Equal("您已学会此技能！", await hero.IsRefused(Learn(Fists)));
        Assert.Equal("学习条件不满足！", await hero.IsRefused(Learn(10207)));
        await hero.IsRefused(Learn(10301)); // this art costs nothing, but the hero can learn it only from a book
        await hero.IsRefused(Learn(10203));
        await hero.Does(PayTeacher(1));
        // One coin is not enough for this lesson; after 60 more it is given.
        await hero.IsRefused(Learn(10203));
        await hero.Does(PayTeacher(60));
        await hero.Does(Learn(10203));
        await hero.IsRefused(Learn(99999));
        // Only the two payments are gone. The lesson itself takes no coins, and neither do the
        // refused ones.
        Assert.Equal(10_000 - 61, hero.User.Coin);
    }

    [Fact]
    public async Task A_complete_set_is_told_and_opens_the_next_page()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // Puts the art straight into the hero's list, without a lesson. The one learnt below is
        // then the last that the set lacks.
        await hero.Become(player => player.Skills.Add(new BpSkill { Serial = 10203, Level = 1 }));
        var attack = hero[BpAttributeName.Atk];

        await hero.Does(Learn(10202));
        // The attack must rise by 6 in all, which is more than a single new level brings.
        Assert.Equal(attack + 1 + 5, hero[BpAttributeName.Atk]);

        await hero.Become(player =>
        {
            // All these arts are added without a lesson, and 10302 is left out. The page stays at
            // 1 until that art is learnt by a request.
            foreach (var art in (int[])[10204, 10205, 10206, 10501, 10502, 10301])
                player.Skills.Add(new BpSkill { Serial = art, Level = 1 });
            player.User.Coin = 1000;
        });
        Assert.Equal(1, await Pages());
        // The fee comes from the table, so the test holds when the price changes.
        await hero.Does(PayTeacher(server.World.Tables.data_itembag["310302"].GetInt(DataItemBag.DataHeader.COIN)));
        await hero.Does(Learn(10302));
        Assert.Equal(2, await Pages());

        async Task<int> Pages() => (await hero.Does(new() { LgList = new() })).LgListRet.SkillCollection.CollectionLevel;
    }

    /// <summary>Written as "attribute|value", like in the table.</summary>
    [Theory]
    [InlineData("37|5", false)] // older versions did not note what the set had given
    [InlineData("37|3;23|8", true)]
    public async Task Whoever_finished_a_set_that_gives_more_in_a_newer_game_has_the_difference_once(string before, bool isNoted)
    {
        const int LastStroke = 10;
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // Copies the values before anything is changed, as the measure for the end.
        float[] start = [.. hero.User.Attributes.Select(static attribute => attribute.Value)];
        await hero.Become(player =>
        {
            // Plays the part of an earlier server: the hero already has the gain of the set, and
            // the set is marked as finished.
            foreach (var gain in RoleAttributes.Read(before))
                player.User.Attributes[(int)gain.Name].Value += gain.Value;
            player.Play.FinishedSet.Add(LastStroke);
            // With this note the login can tell what was given. Without it, it has to work with a
            // hero whose earlier gain is not recorded.
            if (isNoted)
                player.Play.SetGain.Add(new SetGain { Set = LastStroke, Attr = before });
        });

        // The first login settles the difference. The second must change nothing more.
        for (var login = 0; login < 2; login++)
            await hero.Game.Enter(hero.User.Id);
        await hero.Load();

        // Both cases must end alike, with 5 more in these two attributes and no other change. In
        // the second case attribute 23 had been given 8, so the login must also take back what is
        // too much, not only add.
        start[(int)BpAttributeName.Diall] += 5;
        start[(int)BpAttributeName.Drall] += 5;
        Assert.Equal(start, hero.User.Attributes.Select(static attribute => attribute.Value));
    }

    [Fact]
    public async Task Loadouts_hold_known_arts_once()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.Skills.Add(new BpSkill { Serial = 10501, Level = 1 }));

        await hero.Does(new()
        {
            ChangeTaoLu = new() { TaoLu = 7, TaoLu1 = { Fists, Fists, 10501, 10212, 0 }, TaoLu2 = { 0, 0, 0, 0, Fists }, TaoLu3 = { 0, 0, 0, 0, 0 } },
        });
        await hero.Load();
        // The chosen loadout 7 is limited to 3. In the first list the repeated fists and the
        // unknown 10212 become 0, and so does 10501, although the hero knows it. In the second
        // list the fists keep their last place, so entries do not move up.
        Assert.Equal((3, "[ 10201, 0, 0, 0, 0 ]", "[ 0, 0, 0, 0, 10201 ]"), (hero.User.Taolu, $"{hero.User.Taolu1}", $"{hero.User.Taolu2}"));
        // A list with one place instead of five is refused, not filled up.
        await hero.IsRefused(new() { ChangeTaoLu = new() { TaoLu = 1, TaoLu1 = { Fists } } });
    }

    [Fact]
    public async Task Acupoints_open_one_after_the_other_and_layer_after_layer()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // Sets the limit of true qi (22) and the present amount (15) so high that no point below
        // fails for lack of it.
        await hero.Become(player => player.User.Attributes[22].Value = player.User.Attributes[15].Value = 1000.5f);
        await hero.Does(new() { QueryZhenQiZhi = new() });

        await hero.IsRefused(Open(1002));
        await hero.Does(Open(1001));
        // Number 108 opens only when all points of the first layer of 101 are open. The same
        // request succeeds after the loop.
        Assert.Equal("请先打通阳维脉的全部穴位！", await hero.IsRefused(Open(1071, meridian: 108)));
        await hero.IsRefused(BreakThrough);

        var points = server.World.Tables.data_jingmai.Values.Count(point =>
            (point.GetInt(DataJingmai.DataHeader.TYPE), point.GetInt(DataJingmai.DataHeader.RANK)) == (101, 1));
        // Point 1001 is open already, so the loop runs from 1002 to 1000 + points, in the order
        // that the server demands.
        for (var point = 1002; point < 1001 + points; point++)
            await hero.Does(Open(point));
        await hero.Does(Open(1071, meridian: 108));

        Assert.Equal("物品数量不足！", await hero.IsRefused(BreakThrough));
        await hero.Has((32011, 1), (31081, 5));
        await hero.Does(BreakThrough);
        // A breakthrough leads to layer 2, sets the opened points back to 0 and uses up the item.
        // Without new points and items the next one is refused.
        Assert.Equal((2, 0, 0), (hero.User.Jingmai[0].Jingmaichong, hero.User.Jingmai[0].Jingmaici, hero.Held(32011)));
        await hero.IsRefused(BreakThrough);
    }

    [Fact]
    public async Task True_qi_comes_back_or_is_bought()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player =>
        {
            player.User.Attributes[22].Value = 20.5f;
            player.User.Attributes[15].Value = 10;
            // The regaining is counted from this moment, so the waiting time below gives an exact
            // result.
            player.User.ZhenQiZhiDatetime = player.Now;
        });
        Assert.Equal("真气不足！等它慢慢回，或者吃颗丹药。", await Spent());

        await hero.Wait(TimeSpan.FromSeconds(125));
        var told = (await hero.Does(new() { QueryZhenQiZhi = new() })).QueryZhenQiZhiRet;
        Assert.Equal(11, told.ZhenQiZhi);
        // One point comes back every 120 seconds. After 125 seconds there is one more, 11, and 5
        // seconds of the next have passed. The 9 points up to 20 then need 9 * 120 - 5 seconds;
        // the test itself may take 5 more.
        Assert.InRange(told.NextTimeRest, 9 * 120 - 10, 9 * 120 - 5);

        await hero.Become(player => player.User.Gold = 44);
        await hero.IsRefused(new() { BuyZhenQi = new() });
        // The missing 9 points cost 5 gold each, 45 together, so 44 was too little. The purchase
        // fills up to 20, the whole part of the limit 20.5.
        await hero.Become(player => player.User.Gold = 45);
        await hero.Does(new() { BuyZhenQi = new() });
        Assert.Equal((0, 20), (hero.User.Gold, hero[BpAttributeName.Zhenqizhi]));
        Assert.Equal("真气已达上限！", await hero.IsRefused(new() { BuyZhenQi = new() }));

        async Task<string> Spent()
        {
            // Four points are open, so 1005 is next in order, and only the lack of true qi can be
            // the cause of the refusal.
            await hero.Become(player => player.User.Jingmai[0].Jingmaici = 4);
            return await hero.IsRefused(Open(1005));
        }
    }

    [Fact]
    public async Task Won_fights_train_the_arts_that_were_used()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        await hero.IsRefused(Win(10152, (Fists, 5))); // the hero has fought nobody
        await hero.Fights(turns: 5);
        // The game itself reports how often arts were used, so the report claims too much on
        // purpose: 400 uses in a fight of 5 turns, an art 0 and an unknown one. Only the fists may
        // appear in the answer.
        var won = (await hero.Does(Win(10152, (Fists, 200), (0, 3), (10212, 9), (Fists, 200)))).FightOverRet.SkillInfo.Single();
        Assert.Equal((Fists, 2, 20), (won.Id, won.Level, won.Exp));
        await hero.IsRefused(Win(10152, (Fists, 5))); // there was no second fight
        await hero.Fights();
        // A count below zero trains nothing, but the victory is accepted.
        Assert.Empty((await hero.Does(Win(10152, (Fists, -5)))).FightOverRet.SkillInfo);

        // After a lost link the game may report a victory again, and it counts once. One that is reported much later is a new one.
        await hero.Fights(turns: 2);
        var victory = Win(10152, (Fists, 2));
        await hero.Does(victory);
        var practice = hero.Arts[Fists];
        await hero.Return();
        await hero.Fights();
        // The same report comes again after the reconnection. It is accepted, but must not train
        // the art a second time, even though a new fight has begun.
        await hero.Does(victory);
        Assert.Equal(practice, hero.Arts[Fists]);
        // Another request now lies between the two reports, so the equal one that follows counts
        // as a new victory.
        await hero.Game.Ask(new() { Time = new() }, GS2C.ServerDateFieldNumber);
        await hero.Fights(turns: 2);
        await hero.Does(victory);
        Assert.NotEqual(practice, hero.Arts[Fists]);
    }

    [Fact]
    public async Task A_beaten_keeper_clears_the_next_floor_of_the_tower()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // Each pair is a keeper and the courage held afterwards. The second keeper brings nothing
        // before the first is beaten, the first brings 2 but only once, and then the second brings
        // 2 more, which makes 4.
        foreach (var (keeper, courage) in new[] { (30002, 0), (30001, 2), (30001, 2), (30002, 4) })
        {
            await hero.Fights();
            await hero.Does(Win(keeper));
            Assert.Equal(courage, hero.User.Yongqi);
        }
    }

    /// <summary>
    /// IsGetLgReward makes this the collection of a finished practice; without it the request would
    /// cancel one.
    /// </summary>
    private static C2GS Collect => new() { LgChangeAttr = new() { Id = Fists, IsGetLgReward = true } };

    private static C2GS BreakThrough => new() { JmtpChangeAttr = new() { Id = 610101, TypeId = 101, IsTupo = true } };

    private static C2GS PayTeacher(int coins) => new() { ConsumeItem = new() { Field = 5, Item = { new RewardBundle { Coin = coins } } } };

    private static C2GS Learn(int art) => new() { LgChangeAttr = new() { Id = art, IsLearn = true } };

    private static C2GS Open(int point, int meridian = 101) => new() { JmtpChangeAttr = new() { Id = point, TypeId = meridian } };

    /// <summary>
    /// Food 0 means none, and the list is then sent empty, not with an item 0.
    /// </summary>
    private static C2GS Practise(int hours, int art = Fists, int location = 1, int food = 0) =>
        new() { StartLg = new StartLG { SkillId = art, Hours = hours, Location = location, ItemId = { food == 0 ? [] : (int[])[food] } } };

    private static C2GS Win(int opponent, params (int Art, int Count)[] used) =>
        new() { FightOver = new() { NpcId = opponent, SkillUse = { used.Select(use => new SkillUse { Id = use.Art, Count = use.Count }) } } };
}
