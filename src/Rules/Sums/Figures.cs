using System.Globalization;

namespace Mofeng.Rules.Sums;

/// <summary>How fractions become whole numbers and texts, in the same way in the game and on the server.</summary>
public static class Figures
{
    /// <summary>The whole part. Too large a value stops at the largest number.</summary>
    public static int Cut(float value) => (int)value;

    /// <inheritdoc cref="Cut(float)"/>
    public static int Cut(double value) => (int)value;

    /// <summary>
    /// How much money is left after a gain or, below 0, a payment: never less than 0, and never more than the largest number.
    /// </summary>
    public static int Balance(int held, long change) => (int)Math.Clamp(held + change, 0, int.MaxValue);

    /// <summary>At most seven significant digits and no zeros at the end: 10, 2.5.</summary>
    public static string Text(float value) => value.ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>A number as the player reads it, with at most two decimals: 93.4, and not 93.39999 as a sum of fractions may be.</summary>
    public static string Shown(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);
}
