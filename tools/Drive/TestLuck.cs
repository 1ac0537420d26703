using System.Globalization;

namespace Mofeng.Drive;

/// <summary>
/// The seed of the random numbers in each game that a test or a play-through starts. So a test that passes today does not fail tomorrow by
/// chance. <c>LUCK=7 ./test</c> sets another seed. Tests of the server alone have a seed of their own.
/// </summary>
internal static class TestLuck
{
    public static int Dice { get; } =
        Environment.GetEnvironmentVariable("LUCK") is { Length: > 0 } luck ? int.Parse(luck, CultureInfo.InvariantCulture) : 1;
}
