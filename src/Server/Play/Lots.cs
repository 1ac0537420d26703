using Mofeng.Rules.Texts;

namespace Mofeng.Server.Play;

internal static class Lots
{
    /// <summary>
    /// Draws one of several entries. One part of each entry, with the number <paramref name="weight"/>, tells how likely it is.
    /// </summary>
    public static Entry? Draw(IEnumerable<Entry> entries, int weight, Random random)
    {
        var lots = entries.Where(entry => entry.Int(weight) > 0).ToList();
        var drawn = random.Next(Math.Max(1, lots.Sum(entry => entry.Int(weight))));
        foreach (var entry in lots)
            if ((drawn -= entry.Int(weight)) < 0)
                return entry;
        return null;
    }
}
