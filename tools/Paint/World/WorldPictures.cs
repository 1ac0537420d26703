using System.Globalization;

namespace Mofeng.Paint.World;

/// <summary>The world map with its places, and the pictures for chapters and activities.</summary>
/// <param name="folder">The folder content/world.</param>
/// <param name="places">The text of the finished cfg_node.csv, with the names and positions of the places.</param>
public sealed class WorldPictures(string folder, string places)
{
    private const int Story = 1, School = 3;

    private readonly IReadOnlyList<Place> _places = Read(places);

    public Picture Map
    {
        get
        {
            var text = File.ReadAllText(Path.Combine(folder, "map.txt"));
            var spots = _places.Where(place => place.Kind is >= Story and <= School).Select(place => place.Spot).ToArray();
            return new("bg", text + string.Join('\n', spots.AsEnumerable()), () => ChartPainter.Paint(text, spots), Opaque: true, Seconds: 1.8);
        }
    }

    /// <summary>A small picture for each place, and one with its name.</summary>
    public IReadOnlyList<Picture> Places =>
    [
        .. Album("places.txt", 200, 160, clear: true),
        .. _places.Select(place => new Picture("village_" + place.Text, $"{place.Spot.Name} {place.Kind}", () => NamePlate.Paint(place.Spot.Name, place.Kind))),
    ];

    public IReadOnlyList<Picture> Chapters => Album("chapters.txt", 780, 283);

    /// <summary>
    /// The scenes of the chapters as long strips, called story_1 and so on. Their left side is quiet, so that text can stand there.
    /// </summary>
    public IReadOnlyList<Picture> Strips => [.. Album("chapters.txt", 1226, 240)
        .Select(static strip => strip with { Name = strip.Name.Replace("chapter", "story", StringComparison.Ordinal) })];

    public IReadOnlyList<Picture> Activities => Album("activities.txt", 1280, 360);

    private Picture[] Album(string file, int width, int height, bool clear = false)
    {
        var path = Path.Combine(folder, file);
        var text = File.ReadAllText(path);
        return [.. World.Album.Read(path, width, height, clear).Select(scene => new Picture(scene.Name, text, () => World.Album.Paint(scene), Opaque: !clear, Seconds: width * height / 7e5))];
    }

    private static Place[] Read(string table)
    {
        var lines = table.Split('\n');
        var header = lines[0].Split(',');
        return [.. lines.Skip(1).Select(line => line.Split(',')).Select(cells =>
        {
            string Cell(string column) => cells[Array.IndexOf(header, column)];
            float Number(string column) => float.Parse(Cell(column), CultureInfo.InvariantCulture);
            return new Place(new(Cell("SERIAL"), Cell("NAME"), Number("X"), Number("Y")), Cell("TEXT"), (int)Number("MIAN"));
        })];
    }

    private sealed record Place(Spot Spot, string Text, int Kind);
}
