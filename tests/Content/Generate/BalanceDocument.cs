using System.Globalization;
using System.Text.RegularExpressions;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The figures in docs/balance.md. They show what a change of arts, people or rules does to the duels, so they must be up to date. Tests
/// that measure them anyway compare them with the document.
/// </summary>
internal static partial class BalanceDocument
{
    /// <summary>A difference of so many duels in a hundred is allowed, because it may be chance, and to measure anew takes an hour.</summary>
    private const double Near = 5;

    private static readonly string[] Lines = File.ReadAllLines(Path.Combine(TableSourcesTests.Content, "../docs/balance.md"));

    /// <param name="write">Writes the measured table with its head, or some of its rows.</param>
    /// <param name="named">The number of cells at the beginning of a row that name it. The others are figures.</param>
    public static void Tells(Action<TextWriter> write, int named = 1)
    {
        var output = new StringWriter { NewLine = "\n" };
        write(output);
        var rows = output.ToString().TrimEnd().Split('\n');
        var begin = Array.IndexOf(Lines, rows[0]);
        Assert.True(begin >= 0, $"docs/balance.md has no table {rows[0]}");
        var told = Lines.Skip(begin + 2).TakeWhile(line => line.StartsWith('|')).ToLookup(Name);

        Assert.All(rows.Skip(2), row => Assert.True(told[Name(row)].Any(line => IsNear(Figures(line), Figures(row))),
            $"docs/balance.md is out of date, ./duel --write docs/balance.md mends it. Now: {row}\n{string.Join('\n', told[Name(row)])}"));

        string Name(string row) => string.Join('|', row.Split('|').Take(named + 1));

        double[] Figures(string row) => [.. Figure().Matches(string.Join('|', row.Split('|').Skip(named + 1))).Select(figure => double.Parse(figure.Value, CultureInfo.InvariantCulture))];
    }

    private static bool IsNear(double[] told, double[] now) => told.Length == now.Length && told.Zip(now).All(pair => Math.Abs(pair.First - pair.Second) <= Near);

    [GeneratedRegex(@"-?\d+(\.\d+)?")]
    private static partial Regex Figure();
}
