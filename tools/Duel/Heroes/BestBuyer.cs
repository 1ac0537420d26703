using System.Collections.Concurrent;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Heroes;

/// <summary>
/// Looks for the best way to spend one evening's money. Step by step the hero buys what wins him the most duels two chapters later,
/// compared with the part of his money that it costs.
/// </summary>
public static class BestBuyer
{
    public const int Later = 2;

    /// <summary>
    /// A purchase that wins a smaller share of the duels than this is left out. The second number is added to every price, so that very
    /// cheap things do not count as endlessly good.
    /// </summary>
    private const double Little = 0.001, SmallShare = 0.01;

    public static Shopping Search(GameTables tables, Market market) => Search(tables, market, [.. market.Offers.SelectMany(way => way.Offers)], Later, 1);

    /// <param name="offers">What he may choose from.</param>
    /// <param name="later">In how many chapters he wants to be strong: the duels of that chapter are counted.</param>
    /// <param name="share">The part of each purse that he may spend.</param>
    public static Shopping Search(GameTables tables, Market market, IReadOnlyCollection<Market.Offer> offers, int later, double share)
    {
        var worth = Duels(tables, new(market, []), later).Select(line => new Worth(line, tables)).ToList();
        var (best, won) = (new Shopping(market, [], Share: share) { Spent = 0 }, 0.0);
        while (true)
        {
            var next = Partitioner.Create([.. offers], true).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(offer =>
            {
                var tried = new Shopping(market, [.. best.List, offer], IsTrial: true, share);
                var wins = Duels(tables, tried, later).Zip(worth, (line, duel) => duel.Of(line)).DefaultIfEmpty().Average();
                return (Tried: tried, Wins: wins, Gain: tried.Spent is { } spent ? (wins - won) / (SmallShare + spent - best.Spent!.Value) : 0);
            }).MaxBy(one => one.Gain);
            if (next.Gain <= 0 || next.Wins - won < Little)
                return best;
            (best, won) = (next.Tried, next.Wins);
        }
    }

    private static IEnumerable<StoryTable.Line> Duels(GameTables tables, Shopping shopping, int later) =>
        StoryTable.Lines(tables, null, new(0, Shopping: shopping)).TakeWhile(line => line.Chapter <= shopping.Market.Chapter + later)
            .Where(line => line.MustWin && line.Chapter == shopping.Market.Chapter + later);

    /// <summary>
    /// What one more point of each attribute, or one more level of an art, wins in a duel. With it even small purchases can be compared,
    /// whose effect would be lost in the chance of the dice.
    /// </summary>
    private sealed class Worth
    {
        private const int Times = 1000, Levels = 3, LeastStep = 5;
        private const double Step = 0.15, Even = 0.5, Chance = 0.02;

        // A few more points may bring one blow more against this opponent and none against the next. So each duel is played against a
        // slightly weaker and a slightly stronger one, too.
        private static readonly double[] Strengths = [0.96, 0.98, 1, 1.02, 1.04];

        private readonly StoryTable.Line _line;
        private readonly IReadOnlyList<Contestant> _foes;
        private readonly Simulator _simulator;
        private readonly double _won;
        private readonly ConcurrentDictionary<string, double> _known = [];

        public Worth(StoryTable.Line line, GameTables tables)
        {
            (_line, _simulator) = (line, new(new(tables), tables));
            // The opponent is made so strong that the hero wins half of the duels. Where he wins nearly all, no purchase would seem to help.
            var equal = Enumerable.Range(0, int.MaxValue).Select(step => Simulator.Times(Contestant.Of(line.Foe), 1 + step / 30.0)).First(foe => line.Play(_simulator, foe, Times).WinRate < Even);
            _foes = [.. Strengths.Select(strength => Simulator.Times(equal, strength))];
            _won = Wins(line);
        }

        public double Of(StoryTable.Line line)
        {
            var points = line.Hero.Attributes.Zip(_line.Hero.Attributes).Index().Where(value => value.Item.First != value.Item.Second)
                .Sum(value => (value.Item.First - value.Item.Second) * Point(value.Index));
            if (!line.Hero.Arts.SequenceEqual(_line.Hero.Arts))
                return points + _known.GetOrAdd(string.Join(' ', line.Hero.Arts), _ => Gain(_line with { Hero = _line.Hero with { Arts = line.Hero.Arts }, Arts = line.Arts }));
            return points + line.Hero.Arts.Sum(art => (line.Arts[art] - _line.Arts[art]) * Level(art));
        }

        private double Point(int attribute) => _known.GetOrAdd($"point {attribute}", _ =>
        {
            var more = _line.Hero.Attributes.ToArray();
            var step = Math.Max(LeastStep, (float)(Step * more[attribute]));
            more[attribute] += step;
            return Gain(_line with { Hero = _line.Hero with { Attributes = more } }) / step;
        });

        private double Level(int art) => _known.GetOrAdd($"level {art}", _ =>
            Gain(_line with { Arts = new Dictionary<int, int>(_line.Arts) { [art] = _line.Arts[art] + Levels } }) / Levels);

        private double Gain(StoryTable.Line line) => Wins(line) - _won is var gain && Math.Abs(gain) > Chance ? gain : 0;

        private double Wins(StoryTable.Line line) => _foes.Average(foe => line.Play(_simulator, foe, Times / Strengths.Length).WinRate);
    }
}
