using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// Measures what an evening's purchases win. The hero without a school fights the opponents of one chapter, who are made so strong that he
/// wins half of the duels without the purchases: there a gain shows best.
/// </summary>
public sealed class EvenDuels
{
    private const double Even = 0.5;

    // A few more points may bring one blow more, so each opponent also comes a little weaker and a little stronger.
    private static readonly double[] Strengths = [0.96, 0.98, 1, 1.02, 1.04];

    private readonly GameTables _tables;
    private readonly int _chapter, _times;
    private readonly Simulator _simulator;
    private readonly List<(List<Contestant> Foes, double Won)> _duels;

    /// <param name="times">How often each duel is played.</param>
    public EvenDuels(GameTables tables, int chapter, int times)
    {
        (_tables, _chapter, _times, _simulator) = (tables, chapter, times, new(new(tables), tables));
        _duels = [.. Lines(null).Select(hero =>
        {
            var equal = _simulator.Fit(hero.Hero, hero.Arts, Contestant.Of(hero.Foe), Even, _times);
            List<Contestant> foes = [.. Strengths.Select(strength => Simulator.Times(equal, strength))];
            return (foes, Won(hero, foes));
        })];
    }

    /// <summary>The share of duels (0 to 1) that the hero wins more often if he has bought this on the evening before the chapter.</summary>
    public double Gain(Shopping shopping) => Lines(shopping).Zip(_duels, (hero, duel) => Won(hero, duel.Foes) - duel.Won).DefaultIfEmpty().Average();

    private double Won(StoryTable.Line hero, List<Contestant> foes) => foes.Average(foe => hero.Play(_simulator, foe, _times).WinRate);

    private List<StoryTable.Line> Lines(Shopping? shopping) =>
        [.. StoryTable.Lines(_tables, null, new(0, Shopping: shopping)).TakeWhile(line => line.Chapter <= _chapter).Where(line => line.MustWin && line.Chapter == _chapter)];
}
