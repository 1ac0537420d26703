namespace Mofeng.Sound;

/// <summary>
/// The sound of one voice. In a piece that repeats, notes that still sound at the end go on at the beginning, so that the repetition cannot
/// be heard.
/// </summary>
public sealed class Track(int length, bool loop)
{
    public const int Rate = 32000;

    public float[] Samples { get; } = new float[length];

    public int Length => length;

    public bool Loop => loop;

    /// <summary>How many samples from the end a filter has to hear first, so that it begins in the state in which it ends.</summary>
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
