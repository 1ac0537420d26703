using Mofeng.Client.Game;
using Mofeng.Duels;
using Mofeng.Duels.Files;
using Mofeng.Duels.Players;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

public partial class AdviceTests
{
    private const string Keep = "下回等他蓄势再用", Strike = "他没蓄势，就该你出手", Done = "该做的都做了，输在功夫。下一场从这里开始：";

    /// <summary>
    /// For each opponent so many defeats are looked at. After at most so many of them the page may name nothing that would have helped.
    /// </summary>
    private const int Defeats = 100, Silent = 10;

    /// <summary>For each piece of advice, in which turns the hero has to follow it.</summary>
    private static readonly Dictionary<string, Func<Duel, bool>> Asked = new()
    {
        ["下回见他蓄势，护身"] = static duel => duel.Threat is not null,
        ["下回见他蓄势，护身、拍散"] = static duel => duel.Threat is { CostAmount: > 2 },
        [Keep] = static duel => duel.Threat is not null,
        [Strike] = static duel => duel.Threat is not null || duel.Stance is { Grows: false },
        ["那一轮，用来护身"] = static duel => duel.Stance?.Row is "191" or "197",
        ["下回见他憋足了劲，拍散最好"] = static duel => duel.Stance?.Row == "193",
        ["靠回气血的功夫，伤重了再用"] = static duel => duel.Hero.Health < 0.3 * duel.Hero.FullHealth,
    };

    [Fact]
    public void Of_a_hundred_defeats_by_whoever_announces_a_blow_hardly_one_ends_without_a_word()
    {
        var announcing = Duels.Value.Where(players => Begin(players[0], Usually(players[0]).Cards, new()).Threats.Any()).ToList();
        var silent = announcing.AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores)
            .Where(players => Lines(players, Usually).Take(Defeats).Count(static line => line is null) > Silent)
            .Select(static players => players[0].Foe.GetData(DataNPC.DataHeader.NAME));

        Assert.Empty(silent);
        Assert.True(announcing.Count > 16);
    }

    /// <summary>The hero has followed this advice and still lost, so the page must tell him something else.</summary>
    [Theory]
    [InlineData("白眉猿", Guard, "下回见他蓄势，护身")]
    [InlineData("雷大墩", Guard, "下回见他蓄势，护身")]
    [InlineData("陶灯", Guard, "下回见他蓄势，护身")]
    [InlineData("裴怀谷", Breath, "靠回气血的功夫，伤重了再用")]
    public void Who_has_done_so_is_not_told_to(string foe, int art, string words)
    {
        const double strong = 1.3; // against a weaker opponent he would seldom lose

        var player = Duels.Value.Select(static players => players[0]).Single(player => player.Foe.GetData(DataNPC.DataHeader.NAME) == foe);
        var lines = Lines([player], one => (Cards(one, art), new Answering(Usual(one), Answer, duel => Asked[words](duel) && IsBare(duel, art))), strong).Take(Defeats).ToList();

        Assert.Equal(Defeats, lines.Count);
        // In some duels the hero has had no turn in which he could have followed it.
        Assert.InRange(lines.Count(line => line?.Contains(words) == true), 0, Silent);
        Assert.Contains(Done, lines);
    }

    [Theory]
    [InlineData("下回见他蓄势，护身", Guard, 16)]
    [InlineData("下回见他蓄势，护身、拍散", Scatter, 9)]
    [InlineData(Keep, Guard, 1)]
    [InlineData(Strike, Guard, 8)]
    [InlineData("那一轮，用来护身", Guard, 1)]
    [InlineData("下回见他憋足了劲，拍散最好", Scatter, 1)]
    [InlineData("靠回气血的功夫，伤重了再用", Breath, 1)]
    public void Who_does_as_the_page_after_a_defeat_says_wins_more_often(string words, int art, int opponents)
    {
        // These two lines are for a hero who raises his shield whenever he has none.
        IHand Otherwise(StoryTable.Line player) => words is Keep or Strike ? new Answering(Usual(player), Answer, static duel => IsBare(duel, Guard)) : Usual(player);

        // To break off a blow costs two points of stamina. A hero who has less raises his shield instead, as the line says.
        IHand Answers(StoryTable.Line player) => player.School != 0 ? Usual(player) : new Answering(Usual(player), SecondAnswer, duel => Asked[words](duel) && IsBare(duel, Guard));

        var duels = Each(
            players => players.Where(player => player.Arts.ContainsKey(art) && Lines([player], one => (Cards(one, art), Otherwise(one))).Take(5).Any(line => line?.Contains(words) == true)),
            player => Cards(player, art), player => new Answering(Answers(player), Answer, duel => Asked[words](duel) && IsBare(duel, art)), Otherwise);

        Assert.True(duels.Count >= opponents, string.Join('\n', duels));
        if (words != Strike) // now and then, an opponent also falls to a hero who only raises his shield
            Assert.All(duels, IsWorthIt);
        Assert.True(duels.Average(static duel => duel.Advised) > duels.Average(static duel => duel.Otherwise), string.Join('\n', duels));
    }

    /// <summary>
    /// The hero's cards and how he plays them: without a school he fights by himself, else he follows the plan of his school.
    /// </summary>
    private static (int[] Cards, IHand? Hand) Usually(StoryTable.Line player) =>
        player.School == 0 ? ([.. player.Hero.Arts], null) : ([Hand.FreeBlow, .. player.Hero.Arts], Plans.Of(player.School));

    /// <summary>The advice after each defeat of these heroes, who fight in turn.</summary>
    private IEnumerable<string?> Lines(IReadOnlyList<StoryTable.Line> players, Func<StoryTable.Line, (int[] Cards, IHand? Hand)> how, double strength = 1)
    {
        const int most = 2_000;
        var dice = new WrittenDice([], 3);
        for (var i = 0; i < most; i++)
        {
            var (player, hindsight) = (players[i % players.Count], new Hindsight());
            var (cards, hand) = how(player);
            var duel = Begin(player, cards, hindsight, i, strength, dice, hand is null);
            Simulator.Play(duel, hand);
            if (!duel.IsWon)
                yield return hindsight.Advise(_tables)?.Line;
        }
    }

    private Duel Begin(StoryTable.Line player, int[] cards, Hindsight hindsight, int hero = 0, double strength = 1, IDice? dice = null, bool fightsByHimself = false)
    {
        var heroes = player.With(cards);
        var duel = new Duel(_fights, heroes[hero % heroes.Count], Simulator.Times(Contestant.Of(player.Foe), strength), art => player.Arts.GetValueOrDefault(art),
            dice ?? new WrittenDice([], 1), hindsight)
        { Auto = fightsByHimself };
        hindsight.Follow(duel);
        return duel;
    }
}
