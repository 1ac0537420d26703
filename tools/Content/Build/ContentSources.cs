using System.Globalization;
using Mofeng.Client.Config;
using Mofeng.Content.Generate;
using Mofeng.Content.Paint.Icons;
using Mofeng.Content.Paint.Ink;
using Mofeng.Content.Paint.Interface;
using Mofeng.Content.Paint.Landscape;
using Mofeng.Content.Sound;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>Everything that <c>content/</c> holds, as archives that can be built.</summary>
public sealed class ContentSources(string folder)
{
    private const int IconSize = 96;

    public IReadOnlyList<(string Name, string Text)> Tables { get; } = TableSources.Build(Path.Combine(folder, "tables"));

    public IReadOnlyList<(string Name, string Text)> Templates { get; } =
    [
        .. Directory.EnumerateFiles(Path.Combine(folder, "ui"), "*.xml", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .Select(file => (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file))),
    ];

    public string Colours { get; } = File.ReadAllText(Path.Combine(folder, "ui", "colours.txt"));

    /// <summary>Pictures that page templates may name.</summary>
    public IReadOnlyList<Picture> PagePictures => field ??=
    [
        .. InterfacePictures.All.Select(piece => new Picture(piece.Name, $"{piece.Width}x{piece.Height}", piece.Paint,
            new Engine.Draw.Border(piece.Border.Left, piece.Border.Top, piece.Border.Right, piece.Border.Bottom), Opaque: piece.Name == "paper")),
        .. Icons(Path.Combine(folder, "ui", "icons.csv")),
    ];

    public IReadOnlyList<Picture> Landscapes => field ??=
    [
        .. Directory.EnumerateFiles(Path.Combine(folder, "landscapes"), "*.txt").Order(StringComparer.Ordinal).SelectMany(LandscapesOf),
    ];

    public IReadOnlyList<Product> Products() =>
    [
        Product.OfTexts(PageLibrary.TemplateArchive, null, [.. Templates, ("colours", Colours)]),
        Product.OfTexts("reels.mossbin", null, TextsIn("reels")),
        Product.OfPictures("interface.mossbin", null, PagePictures),
        Product.OfPictures("landscape.mossbin", null, Landscapes),
        Product.OfTexts("data/data.mossbin", "data", [.. Tables.Where(table => !table.Name.Contains('/'))]),
        .. SoundBook.All(folder).Select(recording =>
            Product.OfRecording($"audio/{recording.Name.ToLowerInvariant()}.mossbin", "audio", recording)),
    ];

    private (string, string)[] TextsIn(string part) =>
    [
        .. Directory.EnumerateFiles(Path.Combine(folder, part), "*.txt").Order(StringComparer.Ordinal)
            .Select(file => (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file))),
    ];

    private static IEnumerable<Picture> LandscapesOf(string file)
    {
        string text = File.ReadAllText(file);
        return Scene.Read(file).Select(scene => new Picture(scene.Name, text, () => LandscapePainter.Paint(scene), Opaque: !scene.Clear));
    }

    /// <summary>Lines of asset, outline and colour.</summary>
    private static IEnumerable<Picture> Icons(string file)
    {
        foreach (string line in File.ReadLines(file).Skip(1))
        {
            string[] cells = line.Split(',');
            if (cells.Length < 2) continue;
            string outline = cells[1], colour = cells.Length > 2 ? cells[2] : "";
            yield return new Picture(cells[0], $"{outline} {colour}", () => IconPainter.Paint(outline, IconSize, Colour(colour)));
        }
    }

    private static SKColor Colour(string name) => name switch
    {
        "" or "ink" => Palette.Ink,
        "paper" => Palette.Paper,
        "gold" => Palette.Gold,
        "cinnabar" => Palette.Cinnabar,
        "jade" => Palette.Jade,
        "indigo" => Palette.Indigo,
        "wash" => Palette.Wash,
        "pale" => Palette.Pale,
        _ when name.StartsWith("quality", StringComparison.Ordinal) => Palette.Quality(int.Parse(name[7..], CultureInfo.InvariantCulture)),
        _ => SKColor.Parse(name),
    };
}
