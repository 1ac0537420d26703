using Mofeng.Duels.Heroes;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// What one evening brings in each way to grow (practice, lessons, equipment and so on). Each may take a third of the purses, as there are
/// others.
/// </summary>
public static class EveningTable
{
    private const double Share = 1 / 3.0;
    private const int Times = 1000;

    /// <summary>The evenings before these chapters are measured.</summary>
    public static readonly int[] Chapters = [3, 6];

    internal static readonly Dictionary<Market.Way, string> Names = new()
    {
        [Market.Way.Piece] = "新装备",
        [Market.Way.Lesson] = "学武",
        [Market.Way.Practice] = "练功",
        [Market.Way.Breakthrough] = "突破武学",
        [Market.Way.Meridian] = "打通经脉",
        [Market.Way.Strengthening] = "强化装备",
        [Market.Way.Rerolling] = "洗练属性",
        [Market.Way.Friend] = "结交朋友",
        [Market.Way.Pill] = "丹药",
    };

    /// <param name="Won">
    /// The share of duels, 0 to 1, that the hero wins more often against opponents whom he would beat every second time without it.
    /// </param>
    public sealed record Line(Market.Way Way, double Won, Shopping Shopping);

    public static IEnumerable<Line> Measure(GameTables tables, ServerTables server, int chapter, IReadOnlyCollection<Market.Way> ways)
    {
        var duels = new EvenDuels(tables, chapter, Times);
        var market = new Market(tables, server, chapter);
        foreach (var (way, offers) in market.Offers.Where(offer => ways.Contains(offer.Way)))
        {
            // A breakthrough needs an art at its highest level, so he is given one first, and only what comes after that is counted.
            var isLast = way == Market.Way.Breakthrough;
            IReadOnlyList<Market.Offer> before = isLast ? [hero => hero.MasterBest()] : [];
            var list = isLast ? [hero => hero.BreakThroughBest()] : BestBuyer.Search(tables, market, [.. offers], 0, Share).List;
            var shopping = new Shopping(market, [.. before, .. list], Share: Share);
            yield return new(way, duels.Gain(shopping) - (isLast ? duels.Gain(new(market, before)) : 0), shopping);
        }
    }

    public static void Write(GameTables tables, ServerTables server, TextWriter output)
    {
        var lines = Chapters.SelectMany(chapter => Measure(tables, server, chapter, Names.Keys)).ToLookup(line => line.Way);
        output.WriteLine($"| way | {string.Join(" | ", Chapters.Select(chapter => $"chapter {chapter} | coins | gold | what he did"))} |");
        output.WriteLine($"|---|{string.Concat(Chapters.Select(_ => "--:|--:|--:|---|"))}");
        foreach (var way in lines)
            output.WriteLine($"| {Names[way.Key]} | {string.Join(" | ", way.Select(line => FormattableString.Invariant(
                $"{line.Won * 100:+0;-0;0} | {line.Shopping.Paid[(int)Money.Coin]:0} | {line.Shopping.Paid[(int)Money.Gold]:0} | {HeroTable.Names(line.Shopping.Bought)}")))} |");
    }
}
