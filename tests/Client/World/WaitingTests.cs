/*
 * Runs one test for each entry of a table that pairs the path of a red point with two actions on
 * the world. The first action gives the hero something to do, the second takes just that away
 * again. The keys of the table feed the theory, so a new entry is a new test. InitializeAsync
 * begins a world before each test, and the test settles it, finds the point, and sends both
 * actions through Do, which ends with RefreshMoney. The second action relies on what the first has
 * left in the same world, so the two cannot be swapped.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Roles;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Tests.Client.World;

/// <summary>
/// The red points of the menu. Each appears when the hero can do or get something now, and disappears when he cannot any more.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class WaitingTests : IAsyncLifetime
{
    private const string Menu = "Buttons/Btns/horizontalBtns/", Friend = "12101";
    private const int Friends = 3, Meridians = 4, Tower = 8, Trials = 9, Ore = 31002, Fists = 10201;

    /// <summary>For each thing that can wait for the hero: its red point, what makes it appear, and what makes it disappear.</summary>
    private static readonly Dictionary<string, (string Point, Action<WorldGame> Light, Action<WorldGame> PutOut)> Cases = new()
    {
        ["true qi is full, and some meridian can take it"] = (Menu + "btn_jingmai/redpoint", static world =>
        {
            world.Game.setFunconUnlock(Meridians);
            // Makes the pool exactly full. OpenMeridians leaves it full and takes away the
            // meridians that could use it, so the point must look at both.
            world.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = world.User.Attributes[(int)BpAttributeName.Zhengqi].Value;
        }, OpenMeridians),
        ["the pool is told to be full"] = (Menu + "btn_jingmai/redpoint", static world =>
        {
            world.Game.setFunconUnlock(Meridians);
            // The pool is emptied and checked first, so that what lights the point is the answer
            // to AskForTrueQi and not the hero's own number.
            world.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 0;
            world.Game.RefreshMoney();
            world.Game.Meridians.AskForTrueQi();
        }, static world => world.Game.Book(new() { Field = GS2C.QueryZhenQiZhiRetFieldNumber, QueryZhenQiZhiRet = new() { ZhenQiZhi = 1, NextTimeRest = 100 } })),
        ["a friend has a gift that finds room"] = (Menu + "btn_partner/redpoint", static world =>
        {
            world.Game.setFunconUnlock(Friends);
            // The gifts up to level 5 are untaken, because FavorLevelReward still has its default
            // of 0. To put the point out, the gift stays and only the free cells of the bag go.
            world.Game.listNPC[Friend] = new() { Id = int.Parse(Friend), CfgId = int.Parse(Friend), HaoganLV = 5 };
        }, static world => world.User.Bagcount = world.Game.Bag.TakenCells),
        ["a friend has a gift"] = (Menu + "btn_partner/redpoint", static world =>
        {
            world.Game.setFunconUnlock(Friends);
            // FavorLevelReward stands one above the last level whose gift is taken: at level 5, a
            // value of 6 means that nothing is left.
            world.Game.listNPC[Friend] = new() { Id = int.Parse(Friend), CfgId = int.Parse(Friend), HaoganLV = 5 };
        }, static world => world.Game.listNPC[Friend].FavorLevelReward = 6),
        ["a friend would come along"] = (Menu + "btn_partner/redpoint", static world =>
        {
            world.Game.setFunconUnlock(Friends);
            // With FavorLevelReward past the best level no gift can light the point, which leaves
            // only the offer to come along. The list booked afterwards already names this friend.
            world.Game.listNPC[Friend] = new() { Id = int.Parse(Friend), CfgId = int.Parse(Friend), HaoganLV = FavourLevels.Best, FavorLevelReward = FavourLevels.Best + 1 };
            world.Game.Friends.AskForCompanions();
        }, static world => world.Game.Book(new() { Field = GS2C.NpcComployeeListRetFieldNumber, NpcComployeeListRet = new() { NpcId = { int.Parse(Friend) } } })),
        ["a practice ends while he plays"] = (Menu + "btn_skill/redpoint",
            static world => world.Game.PracticeSeats.All[0].Held = new(Fists, 4, 0, world.Game.GetDateTime(world.Game.Gametime).AddHours(-4).AddSeconds(2)),
            static world => world.Game.PracticeSeats.All[0].Held = default),
        ["an art has recovered from a failure"] = (Menu + "btn_skill/redpoint", static world =>
        {
            WorldGame.Tables.data_itembag.Clear(); // without the table of prices everything is free
            var art = WorldGame.Tables.data_skill.Values.First(static row => row.GetInt(DataSkill.DataHeader.MAXTUPO) > 0).GetInt(DataSkill.DataHeader.SERIAL);
            // Puts the art at the highest level that it can have with no breakthrough, so that a
            // breakthrough is the next thing to do.
            world.Game.listSkill[WorldGame.Key(art)].Level = world.Game.LevelToMaxLevel(0);
            world.Game.Book(new() { Field = GS2C.SkillTuPoRetFieldNumber, SkillTuPoRet = new() { Id = art, WeekRestTime = 3 } });
            world.Game.Loadouts.Place(0, 1, art);
            // Checked in here because the test itself only waits for the light, and would not
            // notice a point that is lit before the 3 of WeekRestTime have run out.
            Assert.False(world.City.Find(Menu + "btn_skill/redpoint").Active);
        }, static world => world.User.Taolu1[1] = 0),
        ["after a new start the tower can be climbed without a fight"] = ("objxiuxing/btn_tower/redpoint", static world =>
        {
            world.Game.setFunconUnlock(Tower);
            // The point is lit while Score is below MaxScore. ClimbTower raises Score to the same
            // 3, and nothing is left to climb.
            world.Game.TowerClimb.Standing.MaxScore = 3;
            world.Game.AddDailyDoTimes(dailyItemType.Tower);
        }, ClimbTower),
        ["there are trials, and he is in none"] = ("objxiuxing/btn_shilian/redpoint",
            static world => world.Game.setFunconUnlock(Trials),
            static world => world.GoTo(world.Game.listnode.Values.First(place => world.Game.KindOfPlace(place.Id) == NodeType.ShiLian).Maps[0].Id)),
        ["his master has not seen him today"] = ("Buttons/btn_practice/Image", static world =>
        {
            foreach (var task in world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian))
                task.Status = BpTaskStatus.Done;
            world.User.Menpai = 3;
        }, static world => world.Game.GreetMaster()),
        ["a letter holds what there is room for"] = ("Buttons/btn_reward/Image", static world => world.Become(static player =>
        {
            // The letters of a new hero would keep the point lit whatever happens to this one.
            // Later the letter stays, but a bag with as many cells as things has no room for the
            // ore.
            player.Record.Mail.Clear();
            Mails.Send(player, Mails.Welcome, new() { Item = { new RewardItem { Id = Ore, NumBag = 2 } } });
        }), static world => world.Become(static player => player.User.Bagcount = player.Bag.Count)),
        ["the month card has gold for today"] = ("Buttons/btn_active/Image", static world =>
        {
            // Other activities share this point and would hide what the card does. The data is
            // changed directly, so the event has to be raised by hand.
            world.Game.ActivityData.Clear();
            world.Game.ChargeCardInfo.ContinueDays = 3;
            world.Game.OnActiveRefesh?.Invoke(true);
        }, static world => world.Game.Book(new() { Field = GS2C.MonthCardRetFieldNumber, MonthCardRet = new() })),
    };

    private WorldGame _world = null!;

    /// <summary>
    /// Only the names go through xUnit; the test looks up the actions by name.
    /// </summary>
    public static TheoryData<string> Names => [.. Cases.Keys];

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [MemberData(nameof(Names))]
    public void A_point_is_lit_while_something_can_be_done(string waits)
    {
        var (path, light, putOut) = Cases[waits];
        _world.Settle();
        var point = _world.City.Find(path);
        // A new hero has letters and can sign in, so these two show from the beginning.
        if (path != "Buttons/btn_reward/Image" && path != "Buttons/btn_active/Image")
            Assert.False(point.Active);
        Do(light);
        // Waiting is needed, as some points light up only with time: the practice began four hours
        // less two seconds ago, so it ends two seconds later.
        _world.Until(() => point.Active);
        Do(putOut);
        _world.Until(() => !point.Active);
    }

    /// <summary>
    /// Gives each meridian as many opened points as it has, so that none can take more.
    /// </summary>
    private static void OpenMeridians(WorldGame world)
    {
        foreach (var meridian in world.User.Jingmai)
            meridian.Jingmaici = world.Game.Meridians.PointsOf(meridian.Id).Count;
    }

    private static void ClimbTower(WorldGame world)
    {
        world.Game.TowerClimb.Standing.Score = 3;
        world.Game.OnPraticeIRefesh?.Invoke();
    }

    /// <summary>Changes something, and then lets money come in, which makes the game check all red points.</summary>
    private void Do(Action<WorldGame> change)
    {
        // Settling comes before the check, so that a change that goes by way of the server has
        // arrived when the points are looked at.
        change(_world);
        _world.Settle();
        _world.Game.RefreshMoney();
    }
}
