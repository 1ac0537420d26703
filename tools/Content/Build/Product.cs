using System.Security.Cryptography;
using System.Text;
using Mofeng.Engine.Archives;
using Mofeng.Paint;
using Mofeng.Sound;

namespace Mofeng.Content.Build;

/// <summary>One archive of the game.</summary>
/// <param name="Url">Its path below the content folder.</param>
/// <param name="Tag">The folder in the manifest, or null for what the game reads from its own package only.</param>
/// <param name="Recipe">Differs whenever the archive would.</param>
public sealed record Product(string Url, string? Tag, string Recipe, Action<ArchiveWriter> Fill)
{
    /// <summary>
    /// About how many seconds one core needs for the archive. The order of the work and the reported progress depend on this number, and
    /// nothing else does.
    /// </summary>
    public double Work { get; init; }

    /// <summary>Work that can be done before the archive is filled, side by side: painting the pictures of a large archive.</summary>
    public IReadOnlyList<Action> Ahead { get; init; } = [];

    /// <summary>
    /// The painting from which the archive is cut, if others are cut from it as well. These are built one after the other, so that none has
    /// to wait while another one paints.
    /// </summary>
    public string Painting { get; init; } = Url;

    /// <param name="painters">A text that changes when the code of these painters changes.</param>
    /// <param name="areFew">Only a few of them, or of their parts, are seen at once.</param>
    public static Product OfPictures(string url, string? tag, string painters, IReadOnlyList<Picture> pictures, bool areFew = false)
    {
        var painted = pictures.Select(static picture => new Lazy<Painted>(() => Painted.By(picture))).ToList();
        return new(url, tag, Key(pictures.Select(p => $"{p.Name} {p.Border} {p.Recipe}").Prepend(areFew ? painters + "few" : painters)),
            archive => PagePacker.Pack([.. painted.Select(static picture => picture.Value)], archive, areFew))
        {
            Work = pictures.Sum(static picture => picture.Seconds),
            Ahead = painted.Count > 1 ? [.. painted.Select(static picture => (Action)(() => _ = picture.Value))] : [],
        };
    }

    public static Product OfTexts(string url, string? tag, IReadOnlyList<(string Name, string Text)> texts) =>
        new(url, tag, Key(texts.Select(t => t.Name + "\n" + t.Text)), archive =>
        {
            foreach (var (name, text) in texts)
                archive.AddText(name, text);
        });

    public static Product OfRecording(string url, string tag, string musicians, Recording recording) =>
        new(url, tag, musicians + recording.Name + recording.Source, archive =>
        {
            var clip = recording.Render();
            var info = new AudioInfo(clip.Rate, clip.Channels, clip.Samples.Length / clip.Channels, clip.Loop);
            archive.AddClip(recording.Name, AudioCodec.Encode(info, clip.Samples));
        })
        { Work = recording.Seconds / 64 };

    private static string Key(IEnumerable<string> parts) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\u0001', parts))));
}
