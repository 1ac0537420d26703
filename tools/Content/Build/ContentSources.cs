using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Content.Generate;
using Mofeng.Paint;
using Mofeng.Paint.Effects;
using Mofeng.Paint.Icons;
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using Mofeng.Paint.Landscape;
using Mofeng.Paint.Maps;
using Mofeng.Paint.People;
using Mofeng.Paint.Props;
using Mofeng.Paint.World;
using Mofeng.Sound;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>Everything that <c>content/</c> holds, as archives that can be built.</summary>
public sealed class ContentSources(string folder)
{
    private const int IconSize = 96;

    private readonly Makers _makers = new(Path.Combine(folder, "..", "tools"));

    private readonly (IReadOnlyList<(string Name, string Text)> Texts, IReadOnlyDictionary<(string File, string Key), string> Origins) _tables =
        TableSources.Read(Path.Combine(folder, "tables"));

    public IReadOnlyList<(string Name, string Text)> Tables => _tables.Texts;

    /// <summary>The file and line of the source from which this row of a finished table was made.</summary>
    public string? OriginOf(string file, string key) => _tables.Origins.GetValueOrDefault((file, key));

    /// <summary>Files of page templates; a template is called like its file.</summary>
    public IReadOnlyList<string> TemplateFiles { get; } =
        [.. Directory.EnumerateFiles(Path.Combine(folder, "ui"), "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];

    public IReadOnlyList<(string Name, string Text)> Templates => field ??=
        [.. TemplateFiles.Select(file => (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)))];

    /// <summary>Films: which picture, how long, which words.</summary>
    public IReadOnlyList<(string Name, string Text)> Reels { get; } =
    [
        .. Directory.EnumerateFiles(Path.Combine(folder, "reels"), "*.txt").Order(StringComparer.Ordinal)
            .Select(file => (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file))),
    ];

    public string Colours { get; } = File.ReadAllText(Path.Combine(folder, "ui", "colours.txt"));

    public string Animations { get; } = File.ReadAllText(Path.Combine(folder, "ui", "animations.txt"));

    /// <summary>Pictures that page templates may name.</summary>
    public IReadOnlyList<Picture> PagePictures => field ??=
    [
        .. InterfacePictures.All.Select(piece => new Picture(piece.Name, $"{piece.Width}x{piece.Height}", piece.Paint,
            new Engine.Draw.Border(piece.Border.Left, piece.Border.Top, piece.Border.Right, piece.Border.Bottom), Opaque: piece.Name == "paper")),
        .. Icons(Path.Combine(folder, "ui", "icons.csv")),
        .. World.Chapters,
    ];

    public IReadOnlyList<Picture> Landscapes => field ??=
    [
        .. Directory.EnumerateFiles(Path.Combine(folder, "landscapes"), "*.txt").Order(StringComparer.Ordinal).SelectMany(LandscapesOf),
    ];

    public IReadOnlyList<MapArt> Maps => field ??= MapPainter.All(Path.Combine(folder, "maps"));

    public WorldPictures World => field ??= new(Path.Combine(folder, "world"), Tables.First(table => table.Name == "cfg_node.csv").Text);

    public IReadOnlyList<PersonArt> People => field ??= PeoplePainter.All(Path.Combine(folder, "people.csv"));

    /// <summary>How people and things on the map look in single scenes of the story.</summary>
    public IReadOnlyList<Look> Looks => field ??= PeoplePainter.InScenes(Path.Combine(folder, "people.csv"), Path.Combine(folder, "scenes.csv"),
        row => OriginOf("Mapevent.csv", row) is not null);

    /// <summary>Icons of things, arts, states and marks, by their asset names.</summary>
    public IReadOnlyList<Picture> GameIcons => field ??=
    [
        .. Icons(Path.Combine(folder, "icons.csv")),
        // An empty picture, for people who have nothing to say.
        new("im_0", "", () => Sheet.Paint(IconSize, IconSize, _ => { })),
    ];

    public IReadOnlyList<Recording> Recordings => field ??= SoundBook.All(folder);

    /// <summary>Everything that the content check reads, the server's own tables too.</summary>
    public IReadOnlyDictionary<string, string> AllTexts =>
        Tables.Concat(Grids).ToDictionary(text => text.Name, text => text.Text);

    private IEnumerable<(string Name, string Text)> Grids => Maps.Where(static map => !map.Source.IsHour).Select(map => ($"Map_{map.Source.Id}.csv", map.Grid));

    /// <summary>Tables and map grids as the client reads them, and who throws no shadow.</summary>
    public IReadOnlyList<(string Name, string Text)> ClientTexts =>
    [
        .. Tables.Where(table => !table.Name.Contains('/')),
        .. Grids,
        (StResource.Shadowless, PeopleTable.Read(Path.Combine(folder, "people.csv")).Shadowless),
    ];

    public IReadOnlyList<Product> Products() =>
    [
        Product.OfTexts(PageLibrary.TemplateArchive, null, [.. Templates, ("colours", Colours), ("animations", Animations)]),
        Product.OfTexts("reels.mossbin", null, Reels),
        Product.OfPictures("interface.mossbin", null, _makers.Painters("Interface", "Icons", "World"), PagePictures),
        Product.OfPictures("landscape.mossbin", null, _makers.Painters("Landscape"), [.. Landscapes.Where(picture => !IsBattlefield(picture))]),
        .. IconKinds.Select(kind => Product.OfPictures($"{kind.Tag}/{kind.Tag}.mossbin", kind.Tag, _makers.Painters("Icons"),
            [.. GameIcons.Where(icon => icon.Name.StartsWith(kind.Prefix, StringComparison.Ordinal))])),
        Product.OfPictures("head/head.mossbin", "head", _makers.Painters("People"), [.. People.SelectMany(person => person.Figures.Prepend(person.Portrait))], areFew: true),
        Product.OfPictures("head/scenes.mossbin", "head", _makers.Painters("People"), [.. Looks.Where(static look => look.IsPerson).Select(static look => look.Figure)], areFew: true),
        Product.OfPictures("head/things.mossbin", "head", _makers.Painters("Props"), PropPainter.All, areFew: true),
        .. People.Where(person => person.Fight.Count > 0).Select(person => Product.OfPictures($"body/{person.Id}.mossbin", "body", _makers.Painters("People"), [person.Body, .. person.Fight], areFew: true)),
        .. PeoplePainter.Armed(Path.Combine(folder, "people.csv")).Select(hero => Product.OfPictures($"body/{hero.Id}.mossbin", "body", _makers.Painters("People"), hero.Fight, areFew: true)),
        Product.OfPictures("minimap/minimap.mossbin", "minimap", _makers.Painters("Maps"), [.. Maps.Where(static map => !map.Source.IsHour).Select(map => map.Minimap)], areFew: true),
        Moving(),
        Product.OfPictures("city/city.mossbin", "city", _makers.Painters("World"), World.Places),
        Product.OfPictures("active/active.mossbin", "active", _makers.Painters("World"), World.Activities),
        Product.OfPictures("background/bg.mossbin", "background", _makers.Painters("World"), [World.Map], areFew: true),
        Product.OfTexts("data/data.mossbin", "data", ClientTexts),
        .. Series.Fights.Select(effect => Moving("particle", effect, areFew: true)),
        .. Series.Maps.Select(effect => Moving("particle_map", effect)),
        .. Maps.Where(map => !IsAsAlways(map.Source)).SelectMany(map => map.Tiles.Select(tile => Alone("background", "Maps", tile) with { Painting = map.Source.Id })),
        .. World.Strips.Select(strip => Alone("background", "World", strip)),
        .. Landscapes.Where(IsBattlefield).Select(ground => Alone("background", "Landscape", ground)),
        .. Recordings.Select(recording =>
            Product.OfRecording($"audio/{recording.Name.ToLowerInvariant()}.mossbin", "audio", _makers.Musicians, recording)),
    ];

    /// <summary>Icons whose names begin with the same prefix are in one archive, in the folder that is called like the tag.</summary>
    public static readonly (string Tag, string Prefix)[] IconKinds =
    [
        ("buff", "buff_"), ("atticon", "attr_"), ("itemicon", "item_"), ("npcsubscript", "im_"), ("skillicon", "skill_"),
    ];

    private static bool IsBattlefield(Picture picture) => picture.Name.StartsWith("bf-", StringComparison.Ordinal);

    /// <summary>The backgrounds of duels, as <c>content/landscapes</c> describes them.</summary>
    public IEnumerable<Mofeng.Paint.Landscape.Scene> Grounds =>
        Mofeng.Paint.Landscape.Scene.All(Path.Combine(folder, "landscapes")).Where(static ground => ground.Name.StartsWith("bf-", StringComparison.Ordinal));

    /// <summary>Large pictures come one a file, because only a few are shown at a time.</summary>
    private Product Alone(string tag, string painters, Picture picture) =>
        Product.OfPictures($"{tag}/{picture.Name.ToLowerInvariant()}.mossbin", tag, _makers.Painters(painters), [picture]);

    /// <summary>The archive with everything that moves on the maps: the pictures, and for each map the places where they are.</summary>
    private Product Moving()
    {
        var pictures = Product.OfPictures(MapLife.Pictures, null, _makers.Painters("Maps"), Stirring.Pictures);
        var looks = string.Join('\n', Looks.Select(look => $"{look.Place} {look.Figure.Name} {(look.When == "" ? "0" : Moment.Condition(look.When, LineOf))}"));
        var grounds = Grounds.Select(static ground => (ground.Name, Light: GroundLight.Of(ground))).ToList();
        // The hour may begin with a line of a talk. Its number changes when other lines are put before it, so it is looked up here.
        var hours = Maps.ToDictionary(static map => map.Source.Id, map => HoursOf(map.Source.Id));
        return pictures with
        {
            Recipe = pictures.Recipe + looks + string.Concat(grounds) + string.Join('\n', Maps.Select(map => map.Source.Id + map.Source.Recipe + hours[map.Source.Id])),
            Fill = archive =>
            {
                pictures.Fill(archive);
                archive.AddText(MapLife.Looks, looks);
                foreach (var (ground, light) in grounds)
                    archive.AddText(ground, light);
                foreach (var map in Maps)
                    archive.AddText(map.Source.Id, MapPicture.Moving(map.Source) + PassersOf(map.Source) + hours[map.Source.Id]);
            },
        };
    }

    /// <summary>
    /// The condition "from this line on": finds the line with these words in the talk of a task, or of the person in that row of the map;
    /// null if there is none.
    /// </summary>
    private string? LineOf(string task, string words) => Tables.Where(static table => table.Name is "Talk.csv" or "Talk1.csv" or "Talk2.csv").OrderBy(static table => table.Name)
        .SelectMany(static table => table.Text.Split('\n'))
        .Where(line => line.Replace("$", "").Contains(words)).Select(static line => line.Split(',')[1]).Where(id => id.StartsWith(task, StringComparison.Ordinal))
        .Select(static id => MapLife.Line + id).FirstOrDefault();

    /// <summary>
    /// The people who walk in the streets at another hour of the map. If its light is not that of the day, it is night, and they stay at
    /// home.
    /// </summary>
    private string PassersOf(MapSource map) => map.IsHour && map.Light == Maps.First(day => day.Source.Id == map.Seed).Source.Light
        ? string.Concat(map.Things.Where(static thing => thing.Kind == MapThing.Passer).Select(static thing => FormattableString.Invariant($"{thing.Kind} {thing.X} {thing.Y} {thing.Wide}\n")))
        : "";

    /// <summary>
    /// True if the file of an hour only says when it begins: the map then looks as usual, and the hours after it in the list do not count.
    /// </summary>
    private bool IsAsAlways(MapSource hour) => hour.IsHour && File.ReadLines(Path.Combine(folder, "maps", hour.File))
        .All(static line => line.Length == 0 || line.StartsWith("like ", StringComparison.Ordinal) || line.StartsWith("when ", StringComparison.Ordinal));

    private string HoursOf(string id) => string.Concat(
        from hour in Maps.Select(static map => map.Source)
        where hour.IsHour && hour.Seed == id
        select $"hour {(IsAsAlways(hour) ? id : hour.Id)} {Moment.Condition(hour.When, LineOf)} {(hour.Music == "" ? "-" : hour.Music)} {(Landscapes.Any(ground => ground.Name == $"bf-{hour.Id}-1") ? $"bf-{hour.Id}" : "-")}\n");

    /// <summary>The archive of an effect: its frames, and under the name of the effect one picture of it.</summary>
    private Product Moving(string tag, Series effect, bool areFew = false) => Product.OfPictures($"{tag}/{effect.Name.ToLowerInvariant()}.mossbin", tag, _makers.Painters("Effects"),
        [new(effect.Name, "", effect.Still), .. effect.Frames.Select(frame => new Picture(frame.Name, "", frame.Paint))], areFew);

    private static IEnumerable<Picture> LandscapesOf(string file)
    {
        var text = File.ReadAllText(file);
        return Mofeng.Paint.Landscape.Scene.Read(file).Select(scene => new Picture(scene.Name, text, () => LandscapePainter.Paint(scene), Opaque: !scene.Clear, Seconds: scene.Clear ? .02 : .34));
    }

    /// <summary>Reads a list of icons. A line has the name of the icon, its outline in the icon set, and its colour.</summary>
    private static IEnumerable<Picture> Icons(string file)
    {
        var number = 0;
        var lines = new Dictionary<string, int>();
        foreach (var line in File.ReadLines(file))
        {
            var cells = line.Split(',', StringSplitOptions.TrimEntries);
            if (++number == 1 || line.StartsWith('#') || line.Length == 0)
                continue;
            if (cells.Length is < 2 or > 3)
                throw new FormatException($"{file}:{number}: an icon is a name, an outline and a colour");
            if (!lines.TryAdd(cells[0], number))
                throw new FormatException($"{file}:{number}: there is an icon \"{cells[0]}\" already, in line {lines[cells[0]]}");
            string outline = cells[1], colour = cells.Length > 2 ? cells[2] : "";
            if (!IconOutlines.Has(outline))
                throw new FormatException($"{file}:{number}: the icon set has no outline \"{outline}\"");
            var ink = Colour(colour) ??
                throw new FormatException($"{file}:{number}: no colour is called \"{colour}\" ({string.Join(", ", IconColours.Keys)} or #RRGGBB)");
            yield return new Picture(cells[0], $"{outline} {colour}", () => IconPainter.Paint(outline, IconSize, ink));
        }
    }

    private static readonly Dictionary<string, SKColor> IconColours = new()
    {
        ["ink"] = Palette.Ink,
        ["paper"] = Palette.Paper,
        ["gold"] = Palette.Gold,
        ["cinnabar"] = Palette.Cinnabar,
        ["jade"] = Palette.Jade,
        ["indigo"] = Palette.Indigo,
        ["wash"] = Palette.Wash,
        ["pale"] = Palette.Pale,
        ["quality1"] = Palette.Quality(1),
        ["quality2"] = Palette.Quality(2),
        ["quality3"] = Palette.Quality(3),
        ["quality4"] = Palette.Quality(4),
        ["quality5"] = Palette.Quality(5),
    };

    private static SKColor? Colour(string name) =>
        name.Length == 0 ? Palette.Ink :
        IconColours.TryGetValue(name, out var colour) || SKColor.TryParse(name, out colour) ? colour : null;
}
