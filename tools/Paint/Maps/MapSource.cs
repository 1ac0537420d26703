namespace Mofeng.Paint.Maps;

/// <summary>What a line of the text like "light morning" has chosen, and where that line is.</summary>
public readonly record struct MapChoice(string Of, string Word, string File, int Row);

/// <summary>
/// The text of one map, with its drawing. The drawing shows only the cells that the player can see. The grid on which the game works is
/// larger: it has a margin on all sides.
/// </summary>
public sealed class MapSource
{
    public const int MarginX = 8, MarginY = 4;

    private readonly List<MapThing> things = [];
    private readonly List<MapChoice> choices = [];
    private readonly List<MapFault> faults = [];
    private readonly List<(int Y, string Signs, string File, int Row)> rows = [];
    private char fill = Terrain.Tree;
    private char outside = Terrain.Tree;

    private MapSource(string id, string file) => (Id, File, Seed) = (id, file, id);

    public string Id { get; }
    public string File { get; }
    public string Name { get; private set; } = "";
    public string Light { get; private set; } = "morning";
    public string Ground { get; private set; } = "grass";
    public string Pool { get; private set; } = "river";

    /// <summary>How the roads of a town look: "laid" with kerbs, or "worn" without them.</summary>
    public string Lanes { get; private set; } = "laid";

    /// <summary>How the edge of the water looks: "worn" if it is natural, "laid" if it is built.</summary>
    public string Shore { get; private set; } = "worn";
    public IReadOnlyList<MapThing> Things => things;

    /// <summary>The words in the text that must be one of a few names.</summary>
    public IReadOnlyList<MapChoice> Choices => choices;

    /// <summary>Faults in the text itself. Even so, the map can be drawn.</summary>
    public IReadOnlyList<MapFault> Faults => faults;

    /// <summary>Width and height of the drawing, in cells.</summary>
    public int Columns { get; private set; }
    public int Rows => rows.Count;

    /// <summary>Width and height of the whole grid with its margins.</summary>
    public int Width => Columns + 2 * MarginX;
    public int Height => Rows + 2 * MarginY;

    /// <summary>For a map that only shows another one at a certain hour: the condition for that, and its own music.</summary>
    public string When { get; private set; } = "";
    public string Music { get; private set; } = "";
    public bool IsHour => When != "";

    /// <summary>Seed for everything random on the map. A map that is "like" another one has the same seed, and so the same trees.</summary>
    public string Seed { get; private set; }

    /// <summary>All texts from which this map is made. If they have not changed, the map need not be painted again.</summary>
    public string Recipe { get; private set; } = "";

    /// <summary>All parts of the text that change the look of the ground.</summary>
    public string Bed => $"{Seed} {Ground} {Pool} {Lanes} {Shore} {outside}\n{string.Join('\n', rows.Select(row => row.Signs))}";

    public MapSource ByDay()
    {
        var day = (MapSource)MemberwiseClone();
        day.Light = "noon";
        return day;
    }

    public static MapSource Read(string path)
    {
        var source = new MapSource(Path.GetFileNameWithoutExtension(path), Path.GetFileName(path));
        source.Take(source.File, System.IO.File.ReadAllLines(path), Path.GetDirectoryName(path)!);
        return source.Finish();
    }

    public static MapSource Parse(string id, string text)
    {
        var source = new MapSource(id, id + ".txt");
        source.Take(source.File, text.Split('\n'), "");
        return source.Finish();
    }

    /// <summary>The sign at a cell of the grid. Outside the drawing, it is that of the nearest cell inside.</summary>
    public char At(int x, int y)
    {
        var column = Math.Clamp(x - MarginX - 1, 0, Columns - 1);
        var row = Math.Clamp(Height - MarginY - y, 0, Rows - 1);
        var sign = rows[row].Signs[column];
        return !Contains(x, y) && Terrain.IsBuilt(sign) ? outside : sign;
    }

    public bool Contains(int x, int y) =>
        x > MarginX && x <= Width - MarginX && y > MarginY && y <= Height - MarginY;

    public bool IsOpen(int x, int y) => Contains(x, y) && Terrain.IsOpen(At(x, y));

    /// <summary>A fault at this cell, with its place in the source file.</summary>
    public MapFault Fault(int x, int y, string text)
    {
        var (_, signs, file, row) = rows[Math.Clamp(Height - MarginY - y, 0, Rows - 1)];
        return new(file, row, Math.Clamp(x - MarginX, 1, signs.Length) + 3, text);
    }

    /// <param name="file">The file of these lines. A map that is like another one has lines from two files.</param>
    private void Take(string file, string[] lines, string folder)
    {
        Recipe += string.Join('\n', lines);
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].Trim();
            if (line.Length == 0 || line == "map" || line.StartsWith("//"))
                continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (int.TryParse(words[0], out var y))
                rows.Add((y, words.Length > 1 ? words[1] : "", file, i + 1));
            else if (words[0] == "like" && words.Length > 1)
            {
                Seed = words[1];
                var other = Path.Combine(folder, Seed + ".txt");
                if (System.IO.File.Exists(other))
                    Take(Seed + ".txt", System.IO.File.ReadAllLines(other), folder);
                else
                    faults.Add(new(file, i + 1, 1, $"There is no map {Seed}."));
            }
            else
                Describe(words, file, i + 1);
        }
    }

    private void Describe(string[] words, string file, int row)
    {
        var value = words.Length > 1 ? words[1] : "";
        switch (words[0])
        {
            case "name": Name = value; break;
            case "light": Light = Choose(); break;
            case "ground": Ground = Choose(); break;
            case "water": Pool = Choose(); break;
            case "lanes": Lanes = Choose(); break;
            case "shore": Shore = Choose(); break;
            case "when": When = string.Join(' ', words[1..]); break;
            case "music": Music = value; break;
            case "without": things.RemoveAll(thing => thing.Kind == value); break;
            case "fill" when value is [var sign] && Terrain.IsKnown(sign): fill = sign; break;
            case "outside" when value is [var sign] && Terrain.IsKnown(sign): outside = sign; break;
            default:
                if (MapThing.Parse(words[0], words[1..], file, row) is { } thing)
                    things.Add(thing);
                else
                    faults.Add(new(file, row, 1, $"Nobody understands '{string.Join(' ', words)}'."));
                break;
        }

        string Choose()
        {
            choices.Add(new(words[0], value, file, row));
            return value;
        }
    }

    private MapSource Finish()
    {
        if (rows.Count == 0)
        {
            faults.Add(new(File, 1, 1, "The drawing is missing."));
            rows.Add((MarginY + 1, Terrain.Fill.ToString(), File, 1));
        }
        Columns = rows.Max(row => row.Signs.Length);
        for (var i = 0; i < rows.Count; i++)
        {
            var (y, signs, file, row) = rows[i];
            if (y != Height - MarginY - i)
                faults.Add(new(file, row, 1, $"This row is number {Height - MarginY - i}, not {y}."));
            if (signs.Length != Columns)
                faults.Add(new(file, row, signs.Length + 4, $"{signs.Length} cells, where the widest row has {Columns}."));
            rows[i] = (y, Clean(signs, file, row), file, row);
        }
        return this;
    }

    private string Clean(string signs, string file, int row)
    {
        var cells = signs.PadRight(Columns, Terrain.Fill).ToCharArray();
        for (var i = 0; i < cells.Length; i++)
        {
            if (cells[i] != Terrain.Fill && !Terrain.IsKnown(cells[i]))
            {
                faults.Add(new(file, row, i + 4, $"'{cells[i]}' is no sign of a map."));
                cells[i] = Terrain.Fill;
            }
            if (cells[i] == Terrain.Fill)
                cells[i] = fill;
        }
        return new(cells);
    }
}
