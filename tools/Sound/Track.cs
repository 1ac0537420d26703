namespace Mofeng.Sound;

/// <summary>
/// One voice on its way to the mix. In a loop what rings past the end goes on at the beginning,
/// which is why the loop has no seam.
/// </summary>
public sealed class Track(int length, bool loop)
{
    public const int Rate = 32000;

    public float[] Samples { get; } = new float[length];

    public int Length => length;

    public bool Loop => loop;

    /// <summary>How many samples a filter has to hear before the first one, to be in the state it has at the end.</summary>
    public int RunUp => loop ? Math.Min(length, 5 * Rate) : 0;

    public void Add(int at, double value)
    {
        if ((uint)at >= (uint)length)
        {
            if (!loop)
                return;
            at %= length;
        }
        Samples[at] += (float)value;
    }

    public static int At(double seconds) => (int)Math.Round(seconds * Rate);
}
