using System.Globalization;

namespace Mofeng.Drive;

/// <summary>
/// The dice of every test and play-through, so that what is green today is not red tomorrow by chance. <c>LUCK=7 ./test</c> plays
/// everything with others.
/// </summary>
internal static class TestLuck
{
    public static int Dice { get; } =
        Environment.GetEnvironmentVariable("LUCK") is { Length: > 0 } luck ? int.Parse(luck, CultureInfo.InvariantCulture) : 1;
}
