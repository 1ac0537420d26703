/*
 * Checks the simulated hero of ./duel against heroes on a running server. One test lets
 * OrdinaryPlayer travel through the story and, at the first task of a chapter, compares the live
 * hero's attributes and arts with the measured values that Travel yields for the same task. The
 * other makes thousands of copies of what the simulated hero wears at the end and compares their
 * average random attributes with his.
 */
using Mofeng.Drive;
using Mofeng.Duels.Heroes;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Roles;

namespace Mofeng.Tests.Server.Play;

/// <summary>
/// ./duel makes opponents as strong as its simulated hero needs them. So that hero must be as strong as one who really plays.
/// </summary>
public class OrdinaryPlayerTests
{
    /// <summary>
    /// The relative part of the tolerance, to which 1 is added: a measured 200 allows a difference
    /// of 11, and a measured 0 still allows 1.
    /// </summary>
    private const double Near = 0.05;

    /// <summary>
    /// The enum's number is also the index into the measured attributes.
    /// </summary>
    private static readonly BpAttributeName[] Counted = [BpAttributeName.Hp, BpAttributeName.Atk, BpAttributeName.Def, BpAttributeName.Dex, BpAttributeName.Nei];

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public async Task Whoever_plays_is_as_strong_as_the_hero_who_is_measured(int dice)
    {
        await using var server = await RunningServer.Start(luck: TestLuck.Dice + dice);
        using var hero = await Hero.Enter(server);
        var player = new OrdinaryPlayer(server, hero);
        var differences = new List<string>();
        await foreach (var (task, measured) in player.Travel())
        {
            if (!IsFirstOfChapter(task))
                continue;
            foreach (var attribute in Counted)
            {
                var real = OrdinaryPlayer.WithoutChance(attribute, hero[attribute], hero.User.Item);
                var counted = OrdinaryPlayer.WithoutChance(attribute, measured.Attributes[(int)attribute], measured.Worn);
                if (Math.Abs(real - counted) > Near * counted + 1)
                    differences.Add($"{task.GetData(DataQuest.DataHeader.NAME)}: {attribute} {real:0.#}, measured {counted:0.#}");
            }

            // One level more or less is tolerated: 6 against 5 passes, 7 against 5 is reported.
            foreach (var art in measured.Loadout)
                if (Math.Abs(hero.Arts[art].Level - measured.Arts[art]) > 1)
                    differences.Add($"{task.GetData(DataQuest.DataHeader.NAME)}: {server.World.Tables.data_skill[$"{art}"].GetData(DataSkill.DataHeader.NAME)} {hero.Arts[art].Level}, measured {measured.Arts[art]}");
        }

        Assert.True(differences.Count == 0, string.Join('\n', differences));
        bool IsFirstOfChapter(DataQuest task) => ListCell.Single(task.GetData(DataQuest.DataHeader.chapter)).Count > 1;
    }

    /// <summary>Random attributes: the simulated hero has the average of what real heroes get.</summary>
    [Fact]
    public async Task Many_finds_come_to_what_the_measured_hero_wears()
    {
        const int Times = 10000;
        await using var server = await RunningServer.Start();
        using var finder = await server.Play();
        var worn = Wanderer.Travel(server.World.Tables).Last().Hero.Worn.ToList();
        // Without this count an empty list would pass the check below.
        Assert.Equal(6, worn.Count);
        Assert.All(worn, piece =>
        {
            var found = new List<RewardItem>();
            server.Change(finder, player => found.AddRange(Parcel.Make(player, piece.Id, Times)));
            // Dividing by Times makes each sum an average over all copies, also those without the
            // attribute: 10 on half of them counts as 5.
            var real = RandomAttribute.ReadAll(found.SelectMany(one => one.Randomatt)).ToLookup(random => random.Attribute, random => random.Value / Times);
            var counted = RandomAttribute.ReadAll(piece.Randomatt).ToDictionary(random => random.Attribute, random => random.Value);
            // A lookup sums a missing attribute to 0, so the sets of attributes are compared
            // first, in both directions.
            Assert.Equal(real.Select(random => random.Key).Order(), counted.Keys.Order());
            Assert.All(counted, random => Assert.InRange(real[random.Key].Sum(), 0.9 * random.Value, 1.1 * random.Value));
        });
    }
}
