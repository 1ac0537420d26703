using Mofeng.Client.Game;
using Mofeng.Duels;
using Mofeng.Duels.Files;
using Mofeng.Duels.Players;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// A player who always lets the hero fight by himself, and changes his loadout after each defeat as the page of defeat advises.
/// </summary>
public partial class AdviceTests
{
    private const int Places = 5, MostDefeats = 4, Swiftness = 25;

    [Theory]
    [InlineData(false, 0)] // he has put his arts in the order that the page of arts asks for
    [InlineData(true, 0.12)] // he puts in each new art until the loadout is full, and the shield as well
    [InlineData(true, 0.12, true)] // the same without the shield, and with a place still empty
    public void Who_lets_him_fight_by_himself_and_does_as_he_is_told_wins_no_less(bool fillsUp, double gain, bool hasRoom = false)
    {
        const double chance = 0.02;
        var duels = Duels.Value.AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores)
            .Select(players => fillsUp ? ByHimself(Filled(players[0], hasRoom)) : ByHimself(players[0])).ToList();

        Assert.Equal(28, duels.Count);
        Assert.All(duels, duel => Assert.True(duel.Advised >= duel.Before - chance, $"{duel}"));
        Assert.True(duels.Average(static duel => duel.Advised) >= duels.Average(static duel => duel.Before) + gain, string.Join('\n', duels));
    }

    /// <summary>
    /// The page after a defeat names such an art to a hero who fights by himself. Here each of them takes the other one's place in the
    /// loadout of the story's hero, and he knows both equally well.
    /// </summary>
    [Fact]
    public void An_art_that_outdoes_another_one_wins_more_in_its_place()
    {
        const double gain = 0.04;
        var arts = _tables.data_skill.Values.Where(static row => row.GetInt(DataSkill.DataHeader.is_show) == 1)
            .Select(row => _fights.Art(row.GetInt(DataSkill.DataHeader.SERIAL))!).ToList();
        var pairs = (from worse in arts from better in arts where better.Outdoes(worse) select (Better: better, Worse: worse)).ToList();

        Assert.NotEmpty(pairs);
        Assert.All(pairs, pair => Assert.True(Won(pair.Better, pair.Worse) > Won(pair.Worse, pair.Worse) + gain, $"{pair.Better.Id} for {pair.Worse.Id}"));

        double Won(Art art, Art worse) => Duels.Value.Select(static players => players[0]).Where(static player => player.Hero.Arts.Count == Places)
            .AsParallel().WithDegreeOfParallelism(Simulator.Cores).Average(player =>
            {
                var place = player.Hero.Arts.Last(other => _fights.Art(other) is { } mine && (mine.Type, mine.CostAmount) == (worse.Type, worse.CostAmount));
                var hero = player.Hero with { Arts = [.. player.Hero.Arts.Select(other => other == place ? art.Id : other)] };
                return (player with { Hero = hero, Arts = new Dictionary<int, int>(player.Arts) { [art.Id] = 1 } })
                    .Play(new(_fights, _tables), Contestant.Of(player.Foe), Times).WinRate;
            });
    }

    /// <summary>
    /// The same hero with a loadout of the arts that he learnt first. He has practised each as far as the other hero has the one in its
    /// place, and all others not at all.
    /// </summary>
    private StoryTable.Line Filled(StoryTable.Line player, bool hasRoom)
    {
        int[] set = [.. player.Arts.Keys.Where(IsForBattle).Take(Places)];
        set = hasRoom ? [.. set.Where(static art => art != Guard).Take(Places - 1)]
            : !player.Arts.ContainsKey(Guard) || set.Contains(Guard) ? set
            : [.. set.SkipLast(1), Guard];
        var levels = set.Zip(player.Hero.Arts, (art, other) => (art, Math.Max(player.Arts[art], player.Arts[other]))).ToDictionary();
        return player with { Hero = player.Hero with { Arts = set }, Arts = player.Arts.Keys.ToDictionary(static art => art, art => levels.GetValueOrDefault(art, 1)) };
    }

    /// <summary>
    /// The share of duels that he wins with his loadout, and the share after a few defeats, when he has followed the advice each time.
    /// </summary>
    private (string Foe, double Before, double Advised) ByHimself(StoryTable.Line player)
    {
        int[] first = [.. player.Hero.Arts];
        var known = new Dictionary<string, (double Won, List<int[]> Next)>();
        return (player.Foe.GetData(DataNPC.DataHeader.NAME), Of(first).Won, Advised(first, MostDefeats));

        double Advised(int[] set, int defeats)
        {
            var (won, next) = Of(set);
            var changed = next.Where(other => !other.SequenceEqual(set)).GroupBy(static other => string.Join(' ', other));
            return defeats == 0 || next.Count == 0 ? won
                : won + changed.Sum(same => same.Count() * (Advised(same.First(), defeats - 1) - won)) / next.Count;
        }

        (double Won, List<int[]> Next) Of(int[] set)
        {
            const int times = 720;
            if (known.TryGetValue(string.Join(' ', set), out var played))
                return played;
            var (next, dice) = (new List<int[]>(), new WrittenDice([], 3));
            for (var i = 0; i < times; i++)
            {
                var hindsight = new Hindsight();
                var duel = Begin(player, set, hindsight, i, 1, dice, fightsByHimself: true);
                Simulator.Play(duel, null);
                if (!duel.IsWon)
                    next.Add(Heed(hindsight.Advise(_tables), player, set));
            }

            return known[string.Join(' ', set)] = (1 - (double)next.Count / times, next);
        }
    }

    /// <summary>
    /// The loadout after the player has followed the advice. The art that the page asks for takes the place of the one that it calls
    /// useless or worse, an empty one, or else that of the last one.
    /// </summary>
    private int[] Heed(Advice? advice, StoryTable.Line player, int[] set)
    {
        var missing = advice is null || set.Any(Helps) ? 0 : player.Arts.Keys.FirstOrDefault(Helps);
        var idle = advice is { Idle: > 0 } ? advice.Idle : missing != 0 && set.Length == Places ? set[^1] : 0;
        if (missing == 0 && idle == 0 && Loadouts.ExchangeIn(set, player.Arts.Select(static art => (art.Key, art.Value)), _fights) is var (better, worse))
            (missing, idle) = (better, worse);
        else if (missing == 0 && idle == 0 && set.Length < Places)
            missing = player.Arts.Keys.FirstOrDefault(art => !set.Contains(art) && IsForBattle(art) && Loadouts.IsWorthAPlace(art, set, _fights, _tables));
        return missing == 0 ? [.. set.Where(art => art != idle)]
            : set.Contains(idle) ? [.. set.Select(art => art == idle ? missing : art)]
            : [.. set, missing];

        bool Helps(int art) => advice.Needs.IsGivenBy(_tables.data_skill[$"{art}"], _tables);
    }

    private bool IsForBattle(int art) => SkillLearning.IsForBattle(_tables.data_skill[$"{art}"]);

    /// <summary>
    /// A hero who is quicker than his opponent has another turn while his shield waits for the great blow. If he plays a card, the shield
    /// is gone, and the page warns him of that.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(50, 0.1)]
    public void Who_waits_behind_his_shield_wins_more_than_who_strikes(int agility, double gain)
    {
        var duels = Each(players => players.Take(1).Where(static player => player.Arts.ContainsKey(Guard)).Select(Quicker), player => Cards(player, Guard),
            player => new Answering(Guards(player), null, static duel => duel.RisksShield), Guards);

        Assert.Equal(25, duels.Count);
        Assert.True(duels.Average(static duel => duel.Advised) > duels.Average(static duel => duel.Otherwise) + gain, string.Join('\n', duels));

        StoryTable.Line Quicker(StoryTable.Line player) =>
            player with { Hero = player.Hero with { Attributes = [.. player.Hero.Attributes.Select((value, id) => id == Swiftness ? value + agility : value)] } };
    }

    [Fact]
    public void Who_has_struck_from_behind_his_shield_hears_that_and_not_to_raise_one()
    {
        var player = Duels.Value.Select(static players => players[0]).Single(static player => player.Foe.GetData(DataNPC.DataHeader.NAME) == "沈铁钩");
        var lines = Lines([player], one => (Cards(one, Guard), Guards(one)), 1.3).Take(Defeats).ToList();

        Assert.InRange(lines.Count(static line => line?.Contains("你一出招就散了") == true), Defeats / 2, Defeats);
        Assert.InRange(lines.Count(static line => line?.Contains("下回见他蓄势，护身") == true), 0, Silent);
    }

    /// <summary>The hero raises his shield at each sign that a shield answers, and else plays as usual.</summary>
    private static IHand Guards(StoryTable.Line player) =>
        new Answering(Usual(player), Answer, static duel => duel.IsWarning && !IsReturning(duel) && duel.Hero.Shield == 0);
}
