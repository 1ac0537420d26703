using System.Globalization;

namespace Mofeng.Rules.Sums;

/// <summary>How fractions become whole numbers and texts, in the same way in the game and on the server.</summary>
public static class Figures
{
    /// <summary>The whole part. Too large a value stops at the largest number.</summary>
    public static int Cut(float value) => (int)value;

    /// <inheritdoc cref="Cut(float)"/>
    public static int Cut(double value) => (int)value;

    /// <summary>A purse after a gain or, below 0, a payment. It never runs over or falls below nothing.</summary>
    public static int Balance(int held, long change) => (int)Math.Clamp(held + change, 0, int.MaxValue);

    /// <summary>At most seven significant digits and no zeros at the end: 10, 2.5.</summary>
    public static string Text(float value) => value.ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>The same for the screen, without the traces of adding fractions: 93.4, never 93.39999.</summary>
    public static string Shown(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);
}
