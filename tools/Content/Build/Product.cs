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
    // The build stamps of their makers: new painters paint everything anew, a new instrument leaves the pictures alone.
    private static readonly string Painters = StampOf(typeof(Picture)), Musicians = StampOf(typeof(Recording));

    public static Product OfPictures(string url, string? tag, IReadOnlyList<Picture> pictures) =>
        new(url, tag, Key(pictures.Select(p => $"{p.Name} {p.Border} {p.Recipe}").Prepend(Painters)), archive => PagePacker.Pack(pictures, archive));

    public static Product OfTexts(string url, string? tag, IReadOnlyList<(string Name, string Text)> texts) =>
        new(url, tag, Key(texts.Select(t => t.Name + "\n" + t.Text)), archive =>
        {
            foreach (var (name, text) in texts)
                archive.AddText(name, text);
        });

    public static Product OfRecording(string url, string tag, Recording recording) =>
        new(url, tag, Musicians + recording.Name + recording.Source, archive =>
        {
            var clip = recording.Render();
            var info = new AudioInfo(clip.Rate, clip.Channels, clip.Samples.Length / clip.Channels, clip.Loop);
            archive.AddClip(recording.Name, AudioCodec.Encode(info, clip.Samples));
        });

    private static string StampOf(Type maker) => maker.Module.ModuleVersionId.ToString("N");

    private static string Key(IEnumerable<string> parts) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\u0001', parts))));
}
