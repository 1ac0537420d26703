using System.Globalization;

namespace Mofeng.Drive;

/// <summary>
/// The dice of every game that a test or a play-through plays, so that what is green today is not red tomorrow by chance.
/// <c>LUCK=7 ./test</c> throws others. Tests of the server alone have a number of their own.
/// </summary>
internal static class TestLuck
{
    public static int Dice { get; } =
        Environment.GetEnvironmentVariable("LUCK") is { Length: > 0 } luck ? int.Parse(luck, CultureInfo.InvariantCulture) : 1;
}
