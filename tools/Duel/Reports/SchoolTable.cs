using Mofeng.Duels.Heroes;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>Compares the eight schools in three ways: with auto-fight, with taps that follow no plan, and with the school's own plan.</summary>
public static class SchoolTable
{
    /// <summary>The main task at which the members are measured.</summary>
    public const string Stage = "10107";

    private const int Schools = 8, ArtLevel = 10, Times = 200;
    private const int Net = 10206, Trip = 10203;

    /// <summary>How often the members win with their plans, on average over all schools. The opponents are made as strong as that takes.</summary>
    private const double Won = 0.75;

    private const double EverySecond = 0.5;

    /// <summary>Masters and floors of the tower. The schools were balanced against these ten, so a change should be tried on others, too.</summary>
    private static readonly string[] Opponents = ["31007", "31014", "31017", "31020", "31024", "30026", "30033", "30043", "30048", "30053"];

    /// <summary>A member of a school, with three of its arts or with all six.</summary>
    /// <param name="Cards">The free blow and the school's arts, as <see cref="Hand"/> knows them.</param>
    /// <param name="Seats">
    /// His loadout for auto-fight: first arts with lasting effects, and arts that gather strength before those that spend it.
    /// </param>
    public sealed record Member(int School, Contestant Cards, Contestant Seats, IReadOnlyDictionary<int, int> Levels);

    /// <summary>The shares of duels that he wins in each way (0 to 1), and how strong the opponents may be (1 is as they were measured).</summary>
    /// <param name="Strength">With opponents so strong he still wins as often by his plan as the average member does.</param>
    /// <param name="StrengthAlone">With opponents so strong he still wins half of the duels with auto-fight.</param>
    public sealed record Line(string School, double ByHimself, double UsualTaps, double OwnPlan, double Strength, double StrengthAlone);

    public static Member Read(GameTables tables, int school, int arts)
    {
        var hero = Wanderer.At(Stage, tables)!;
        hero.Join(school, arts, ArtLevel);
        var own = hero.Loadout;
        var last = own.ElementAtOrDefault(3) is > 0 and var inner ? inner : Trip;
        int[] seats = school == Plans.InARow ? [Net, own[0], own[1], last, own[2]] : [Net, own[1], last, own[0], own[2]];
        return new(school, new(hero.Attributes, [Hand.FreeBlow, .. own]), new(hero.Attributes, seats), hero.Arts);
    }

    public static void Write(GameTables tables, TextWriter output)
    {
        foreach (var arts in (int[])[3, 6])
            Write(arts, Measure(tables, arts), output);
    }

    public static void Write(int arts, IEnumerable<Line> lines, TextWriter output)
    {
        output.WriteLine($"| {arts} arts | by himself | usual taps | own plan | strength by plan | by himself |");
        output.WriteLine("|---|--:|--:|--:|--:|--:|");
        foreach (var line in lines)
            output.WriteLine(FormattableString.Invariant(
                $"| {line.School} | {line.ByHimself * 100:0} | {line.UsualTaps * 100:0} | {line.OwnPlan * 100:0} | {(line.Strength - 1) * 100:+0;-0;0} % | {(line.StrengthAlone - 1) * 100:+0;-0;0} % |"));
        output.WriteLine();
    }

    public static IReadOnlyList<Line> Measure(GameTables tables, int arts)
    {
        var fights = new FightTables(tables);
        var members = Enumerable.Range(1, Schools).Select(school => Read(tables, school, arts)).ToList();
        var foes = Each(Opponents, id => Equal(fights.Person(id)!));
        return Each(members, member => new Line(
            tables.GetDataSchool($"{member.School}")!.GetData(DataSchool.DataHeader.NAME),
            Wins(member, foes, Times, null),
            Wins(member, foes, Times, false),
            Wins(member, foes, Times, true),
            Factor(factor => Wins(member, foes.Select(foe => Simulator.Times(foe, factor)), Times / 2, true), Won),
            Factor(factor => Wins(member, foes.Select(foe => Simulator.Times(foe, factor)), Times / 2, null), EverySecond)));

        Contestant Equal(Contestant foe) =>
            Simulator.Times(foe, Factor(factor => members.Average(member => Wins(member, [Simulator.Times(foe, factor)], Times / 4, true)), Won));

        // "hasPlan" is null for auto-fight.
        double Wins(Member member, IEnumerable<Contestant> foes, int times, bool? hasPlan) => foes.Average(foe => new Simulator(fights, tables)
            .Play(hasPlan is null ? member.Seats : member.Cards, member.Levels, foe, times, 1, hasPlan switch { null => null, true => Plans.Of(member.School), _ => Hand.Usual }).WinRate);
    }

    /// <summary>By which factor the opponents have to be stronger for this share of won duels.</summary>
    private static double Factor(Func<double, double> wins, double wanted)
    {
        var (weak, strong) = (0.02, 3.0);
        while (strong / weak > 1.005)
        {
            var middle = Math.Sqrt(weak * strong);
            if (wins(middle) > wanted)
                weak = middle;
            else
                strong = middle;
        }

        return weak;
    }

    private static TResult[] Each<T, TResult>(IEnumerable<T> all, Func<T, TResult> of) => [.. all.AsParallel().AsOrdered().Select(of)];
}
