using System.Security.Cryptography;
using System.Text;

namespace Mofeng.Sound;

/// <param name="Name">The name by which the game asks for it.</param>
/// <param name="Source">The text from which it is made, to see whether it has changed.</param>
/// <param name="Seconds">Its length in seconds.</param>
/// <param name="Render">Makes the sound. This takes up to some seconds, and several can be made at the same time.</param>
public sealed record Recording(string Name, string Source, double Seconds, Func<Clip> Render);

/// <summary>All music and sounds of the game.</summary>
public static class SoundBook
{
    /// <summary>Reads all texts first, so that a fault in any of them is found before the long work begins.</summary>
    /// <exception cref="SourceException">A text has a fault. The message names the file, the line and the column.</exception>
    public static IReadOnlyList<Recording> All(string contentFolder)
    {
        var book = new List<Recording>();
        foreach (var (file, text) in Texts(contentFolder, "music"))
        {
            book.Add(Entry(text, ScoreReader.Read(file, text)));
        }
        foreach (var (file, text) in Texts(contentFolder, "sounds"))
        {
            book.AddRange(EffectReader.Split(text).Select(sound => Entry(sound.Text, EffectReader.Read(file, sound.Text, sound.Line))));
        }
        return book;
    }

    private static Recording Entry(string text, Score score) => new(score.Name, KeyOf(text), score.Seconds, () => Studio.Record(score));

    private static string KeyOf(string text) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text.ReplaceLineEndings("\n"))));

    private static IEnumerable<(string File, string Text)> Texts(string contentFolder, string kind) =>
        Directory.GetFiles(Path.Combine(contentFolder, kind), "*.txt")
            .Order(StringComparer.Ordinal)
            .Select(file => (file, File.ReadAllText(file)));
}
