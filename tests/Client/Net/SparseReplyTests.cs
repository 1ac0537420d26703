/*
 * Plays a table of cases against a game that is linked to a test server on the same machine. The
 * constructor opens the link and fills the game with the state that the cases start from. The test
 * then plays its case twice, first refused and then accepted, and after each round compares a text
 * made from the game with the expected one. A starting value that changes there has to be changed
 * in the table's texts as well.
 */
using Google.Protobuf;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Server.Slots;
using Msg.Act;
using Msg.Aim;
using Msg.Equipment;
using Msg.Popularity;
using Msg.Pvpserver;
using Msg.Skill;

namespace Mofeng.Tests.Client.Net;

/// <summary>
/// The server's answer need not repeat the request: what it leaves out, the game takes from what it has asked for. A refusal counts in
/// whatever part of the answer it stands.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class SparseReplyTests : IDisposable
{
    private const int Art = 10201, Craft = 3, Region = 2001, Spear = 21001, Piece = 7;

    /// <summary>
    /// Before is expected after the refusal, After once the same answer is accepted. In the
    /// practice the answer names only a cost of 10 coins: 100 - 10 gives 90, while the art, the 4
    /// hours and the seat come from the request, where Location 2 is All[1]. The recast piece falls
    /// from level 3 to 0, because the new item replaces the old one whole and carries no level. The
    /// ranking has equal texts, as an answer without the hero must leave the standing empty.
    /// </summary>
    private static readonly Dictionary<string, Case> Cases = new()
    {
        ["a goal of an activity"] = new(
            new() { ActivityReward = new() { ActivityId = 5, Id = 2 } },
            new ActivityRewardRet { Reward = new() { Coin = 7 } },
            static game => $"{game.bp_user.Coin} coins, {game.ActivityData[0].ActivityDetail[0].DetailStatus}, {game.ActivityData[0].FinishCount} done",
            "100 coins, Completed, 0 done", "107 coins, HasGetted, 1 done"),
        ["today's gold of the month card"] = new(
            new() { MonthCard = new() },
            new MonthCardRewardRet { AddGold = 10, Gold = 60 },
            static game => $"{game.bp_user.Gold} gold, {game.ChargeCardInfo.ContinueDays} days",
            "50 gold, 30 days", "60 gold, 30 days"),
        ["the same once more"] = new(
            new() { MonthCard = new() },
            new MonthCardRewardRet(),
            static game => $"{game.bp_user.Gold} gold, {game.ChargeCardInfo.ContinueDays} days",
            "50 gold, 30 days", "50 gold, 30 days"),
        ["a fish"] = new(
            new() { FishingReceipt = new() { Map = "1", Id = Craft } },
            new FishingReceiptRet { IsSuccess = true, Reward = new() { Coin = 1 }, WorkSkill = new() { Level = 2, Exp = 7, NextExp = 20 }, Vitality = 90 },
            static game => $"{game.bp_user.Coin} coins, vigour {game.bp_user.Vitality}, {game.GetWorkSkillByID($"{Craft}")}",
            $$"""100 coins, vigour 0, { "id": {{Craft}}, "level": 1 }""",
            $$"""101 coins, vigour 90, { "id": {{Craft}}, "level": 2, "exp": 7, "nextExp": 20 }"""),
        ["a gift to a region"] = new(
            new() { PopularityDonate = new() { MapId = Region } },
            new PopularityDonateRet { Item = new() { Id = 20001, NumBag = 1 }, Popularity = new() { Level = 3, Exp = 8, NextExp = 30, Relation = "友善" } },
            static game => $"{game.GetPopularity(Region)}",
            $$"""{ "mapId": {{Region}}, "level": 1 }""",
            $$"""{ "mapId": {{Region}}, "level": 3, "relation": "友善", "exp": 8, "nextExp": 30 }"""),
        ["a floor of the tower"] = new(
            null, // the server sends it without being asked
            new ClimbingTowerRet { TowerList = new() { RoleInfo = new() { DivisionLevel = 2 } }, Reward = new() { Coin = 9 } },
            static game => $"{game.bp_user.Coin} coins, division {game.bp_user.DivisionLevel}, {game.Contests.News.FirstOrDefault()}",
            "100 coins, division 0, ", "109 coins, division 2, 成功通关第5层"),
        ["a practice"] = new(
            new() { StartLg = new() { SkillId = Art, Hours = 4, Location = 2 } },
            new StartLGRet { ReduceItem = new() { Coin = 10 } },
            static game => $"{game.bp_user.Coin} coins, {game.PracticeSeats.All[1].Held.Art} for {game.PracticeSeats.All[1].Held.Hours} hours",
            "100 coins, 0 for 0 hours", $"90 coins, {Art} for 4 hours"),
        ["a ranking without the hero"] = new(
            new() { GetScoreFightRankList = new() },
            new GetScoreFightRankListRet { RankList = { new RoleInfo { Rank = 1 } } },
            static game => $"{game.Contests.Standing}",
            "{ }", "{ }"),
        ["a piece with other attributes"] = new(
            new() { RecastEquipment = new() { Id = Spear, OnlyId = Piece } },
            new RecastEquipmentRet { NewItem = new() { Onlyid = Piece, Randomatt = { "23|2|1" } } },
            static game => $"{game.Gear.Find(Piece)!.Randomatt}, level {game.Gear.Find(Piece)!.StrengthenCount}",
            """[ "23|1|1" ], level 3""", """[ "23|2|1" ], level 0"""),
        ["a lesson"] = new(
            new() { LgChangeAttr = new() { Id = Art, IsLearn = true } },
            new LGChangeAttrRet { Id = Art, IsSuccess = true, NowLevel = 1, Exp = 3 },
            static game => $"level {game.listSkill[$"{Art}"].Level} and {game.listSkill[$"{Art}"].Exp}",
            "level 0 and 0", "level 1 and 3"),
    };

    /// <summary>
    /// xUnit makes a new instance for each case, so no case sees what another has changed in the
    /// game.
    /// </summary>
    private readonly RoleGame _role = new();
    private readonly OtherEnd _server = new();

    public SparseReplyTests()
    {
        Link.SetAddress("127.0.0.1", _server.Port);
        Assert.True(Link.Connect());
        // Accept takes up the connection that Connect has opened, so it comes second.
        _server.Accept();

        var game = _role.Game;
        var goal = new ActivityDetail { Id = 2, DetailStatus = ActivityDetail.Types.DetailStatus.Completed };
        game.ActivityData.Add(new ActivityRecord { ActivityId = 5, ActivityDetail = { goal } });
        game.ChargeCardInfo = new() { ContinueDays = 30 };
        game.listWorkSkill[$"{Craft}"] = new() { Id = Craft, Level = 1 };
        // No level is set, so the lesson starts from 0.
        game.listSkill[$"{Art}"] = new() { Serial = Art };
        game.listBagData[$"{Piece}"] = new() { Id = Spear, Onlyid = Piece, NumBag = 1, StrengthenCount = 3, Randomatt = { "23|1|1" } };
        game.GetPopularity().PopularityInfo.Add(new PopularityInfo { MapId = Region, Level = 1 });
        // The tower's answer names no floor. With 4 here, the news has to speak of floor 5.
        game.TowerClimb.Standing.Score = 4;
        (game.bp_user.Coin, game.bp_user.Gold, game.bp_user.Liangong2Seat) = (100, 50, true);
    }

    /// <summary>
    /// Only the names go to xUnit, and the test looks the case up itself, since a case holds
    /// delegates and messages.
    /// </summary>
    public static TheoryData<string> Names => new(Cases.Keys);

    private static StNetworkController Link => StNetworkController.GetInstance();

    public void Dispose()
    {
        _role.Dispose();
        _server.Dispose();
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void What_a_reply_leaves_out_is_taken_from_the_request(string name)
    {
        var (request, reply, seen, before, after) = Cases[name];
        // The refusal has to come first: once the answer is accepted, the game no longer holds the
        // state that Before describes.
        Answer(refused: true);
        Assert.Equal(before, seen(_role.Game));
        Answer(refused: false);
        Assert.Equal(after, seen(_role.Game));

        void Answer(bool refused)
        {
            var envelope = Envelope.Of(reply);
            // Only the envelope tells the two rounds apart. The fish's answer says IsSuccess even
            // when the envelope says Failed, and the coins must still stay at 100.
            envelope.Result = refused ? ResultType.Failed : ResultType.Success;
            // A new ear for each round has heard nothing yet, so the first answer cannot end the
            // second wait. It is added before the answer is sent, so that it cannot miss it.
            var heard = new Ear(envelope.Field);
            Link.AddObserverReceive(heard);
            if (request is not null)
                Link.Send(request);
            // The answer follows the request, so the game already knows what it has asked for. The
            // test does not read the request at the server's end.
            _server.Send(envelope);
            _role.Until(() => heard.Heard.Count > 0);
            // The link outlives this round, and the ear would otherwise stay on it.
            Link.RemoveObserverReceive(heard);
        }
    }

    /// <param name="Request">The request that the player has caused.</param>
    /// <param name="Reply">An answer with only those fields that a game cannot do without.</param>
    /// <param name="Seen">The part of the game that the answer should change.</param>
    private sealed record Case(C2GS? Request, IMessage Reply, Func<StGame, string> Seen, string Before, string After);
}
