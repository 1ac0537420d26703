using System.Collections.Concurrent;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Heroes;

/// <summary>
/// Looks for the strongest hero: on one evening he does, step by step, what wins most two chapters later for its share of his purses.
/// </summary>
public static class BestBuyer
{
    public const int Later = 2;

    /// <summary>What wins less than this is not worth the walk, and a purse that it hardly touches counts as much as this.</summary>
    private const double Little = 0.001, SmallShare = 0.01;

    public static Shopping Search(GameTables tables, Market market)
    {
        var worth = Duels(tables, new(market, [])).Select(line => new Worth(line, tables)).ToList();
        var (best, won) = (new Shopping(market, []) { Spent = 0 }, 0.0);
        while (true)
        {
            var next = Partitioner.Create([.. market.Offers], true).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(offer =>
            {
                var tried = new Shopping(market, [.. best.List, offer], IsTrial: true);
                var wins = Duels(tables, tried).Zip(worth, (line, duel) => duel.Of(line)).DefaultIfEmpty().Average();
                return (Tried: tried, Wins: wins, Gain: tried.Spent is { } spent ? (wins - won) / (SmallShare + spent - best.Spent!.Value) : 0);
            }).MaxBy(one => one.Gain);
            if (next.Gain <= 0 || next.Wins - won < Little)
                return best;
            (best, won) = (next.Tried, next.Wins);
        }
    }

    private static IEnumerable<StoryTable.Line> Duels(GameTables tables, Shopping shopping) =>
        StoryTable.Lines(tables, null, new(0, Shopping: shopping)).TakeWhile(line => line.Chapter <= shopping.Market.Chapter + Later)
            .Where(line => line.MustWin && line.Chapter == shopping.Market.Chapter + Later);

    /// <summary>What a point more of each attribute wins in one duel. So things can be compared that are too small for chance to show.</summary>
    private sealed class Worth
    {
        private const int Times = 1000, Levels = 3, LeastStep = 5;
        private const double Step = 0.15, Even = 0.5, Chance = 0.02;

        private readonly StoryTable.Line _line;
        private readonly Contestant _foe;
        private readonly Simulator _simulator;
        private readonly double _won;
        private readonly ConcurrentDictionary<string, double> _known = [];

        public Worth(StoryTable.Line line, GameTables tables)
        {
            (_line, _simulator) = (line, new(new(tables), tables));
            // Where nearly all duels are won nothing seems to be worth its price.
            _foe = Enumerable.Range(0, int.MaxValue).Select(step => Simulator.Times(Contestant.Of(line.Foe), 1 + step / 30.0)).First(foe => line.Play(_simulator, foe, Times).WinRate < Even);
            _won = line.Play(_simulator, _foe, Times).WinRate;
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

        private double Gain(StoryTable.Line line) => line.Play(_simulator, _foe, Times).WinRate - _won is var gain && Math.Abs(gain) > Chance ? gain : 0;
    }
}
