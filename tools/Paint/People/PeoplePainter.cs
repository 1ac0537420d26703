using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using Mofeng.Paint.Props;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>All pictures of one person.</summary>
/// <param name="Portrait">"img_npc_ID": the face, for round and square frames.</param>
/// <param name="Body">"Body_ID": the person down to the hips, for talks.</param>
/// <param name="Figures">
/// "map_ID": the figure on the map, as high as the person is. The figures of heroes also walk, and are all of one size: "map_ID_walk1",
/// "_walk2", and the same after "_back".
/// </param>
/// <param name="Fight">
/// "battle_ID" and "battle_ID_strike", "_hurt" and "_fallen": the fighter, who looks to the right. People who only pass by have none.
/// </param>
public sealed record PersonArt(string Id, Picture Portrait, Picture Body, IReadOnlyList<Picture> Figures, IReadOnlyList<Picture> Fight);

/// <summary>How a person looks at one place on the maps, during one scene.</summary>
/// <param name="Place">Number of the map event.</param>
/// <param name="When">The time in the story when the person looks like this; empty for always.</param>
/// <param name="IsPerson">False for a thing, which then gets another thing's picture.</param>
public sealed record Look(string Place, string When, Picture Figure, bool IsPerson = true);

public static class PeoplePainter
{
    /// <summary>In pixels: how far up a person on a roof is painted.</summary>
    private const int Aloft = 312;

    /// <summary>In pixels: how far up a person is painted who is inside the house behind his cell.</summary>
    private const int Indoors = 84;

    private const int PortraitSize = 256, BodyWidth = 700, BodyHeight = 900, FighterSize = 640;

    /// <param name="file">The file content/people.csv.</param>
    /// <param name="ids">People for whom the game needs pictures besides those in the file.</param>
    public static IReadOnlyList<PersonArt> All(string file, IEnumerable<string>? ids = null)
    {
        var table = PeopleTable.Read(file);
        return [.. table.Ids.Union(ids ?? []).Select(id => Of(table.Find(id), table.Recipe(id)))];
    }

    /// <summary>Pictures of people for scenes of the story. Such a picture contains its own shadow, or has none.</summary>
    /// <param name="file">The file content/people.csv.</param>
    /// <param name="scenes">The file content/scenes.csv.</param>
    /// <param name="isPlace">Whether this number is a map event.</param>
    public static IReadOnlyList<Look> InScenes(string file, string scenes, Predicate<string> isPlace)
    {
        var table = PeopleTable.Read(file);
        var looks = new List<Look>();
        foreach (var line in File.ReadLines(scenes).Where(static line => line.Length > 0 && line[0] != '#').Skip(1))
        {
            if (line.Split(',') is not [var place, var id, var words, var when] || !isPlace(place))
                throw new FormatException($"scenes.csv: '{line}' needs an event of the maps, who it is, how he looks there and when");
            if (PropPainter.All.FirstOrDefault(picture => picture.Name == "thing_" + words) is { } thing)
            {
                looks.Add(new(place, when, thing, IsPerson: false));
                continue;
            }
            if (words == "unseen")
            {
                looks.Add(new(place, when, new(words, "", static () => Sheet.Paint(1, 1, static _ => { })), IsPerson: false));
                continue;
            }
            if (!table.Ids.Contains(id))
                throw new FormatException($"scenes.csv: '{line}': {id} is nobody of people.csv, and {words} no thing");
            // The hero has no map event of his own. The place is then where he sits down, or the person beside whom he stands.
            looks.Add(new(table.Find(id).As(words).Has("walks") ? $"{place}{(words.Contains("here") ? '+' : words.Contains("sill") ? '=' : '/')}{id}" : place, when, new($"map_at_{place}_{looks.Count}{Turned(table.Find(id).As(words))}", $"{table.Recipe(id)} {words}", () => InScene(table.Find(id).As(words)))));
        }
        return looks;
    }

    /// <summary>
    /// The end of the picture's name tells the game what to do with it: mirror it, or let the person turn round when the hero speaks to
    /// him.
    /// </summary>
    private static string Turned(Person person) => person.Has("gazes") ? "_gazes" : person.Has("left") ? "_left" : "";

    public static PersonArt Of(Person person, string recipe, string? called = null)
    {
        Picture New(string name, Func<SKBitmap> paint, double seconds = .01) => new(name, recipe, paint, Seconds: seconds);
        var id = called ?? person.Id;
        var figures = new List<Picture>();
        if (!person.Has("walks"))
        {
            figures.Add(New($"map_{id}", () => Sheet.WithoutTop(Figure(person, 0, false))));
        }
        else
        {
            figures.Add(New($"map_{id}", () => Figure(person, 0, false)));
            figures.Add(New($"map_{id}_walk1", () => Figure(person, 1, false)));
            figures.Add(New($"map_{id}_walk2", () => Figure(person, -1, false)));
            figures.Add(New($"map_{id}_back", () => Figure(person, 0, true)));
            figures.Add(New($"map_{id}_back_walk1", () => Figure(person, 1, true)));
            figures.Add(New($"map_{id}_back_walk2", () => Figure(person, -1, true)));
        }
        return new(id,
            New($"img_npc_{id}", () => Portrait(person)),
            New($"Body_{id}", () => Body(person), .02),
            figures,
            person.Has("passer") ? [] : [.. Pose.Of(person).Select(pose => New(pose == Pose.Stand ? $"battle_{id}" : $"battle_{id}_{pose.Name}", () => Fight(person, pose), .02))]);
    }

    /// <summary>A hero holds the weapon that he wears, so there are fighting pictures for each kind, by its name.</summary>
    public static IEnumerable<(string Id, IReadOnlyList<Picture> Fight)> Armed(string file)
    {
        var table = PeopleTable.Read(file);
        return
            from id in table.Ids
            let hero = table.Find(id)
            where hero.Has("walks") && !hero.Has("passer")
            from hands in new[] { "none", "club", "gloves", "hook", "chopper", "sabre", "spear", "whip", "darts" }
            let armed = hero.As(hands switch { "gloves" => "none gloves", "hook" => "hook hookhand", _ => hands })
            select ($"{id}-{hands}", Of(armed, table.Recipe(id), $"{id}-{hands}").Fight);
    }

    private static SKBitmap Portrait(Person person) => Sheet.Paint(PortraitSize, PortraitSize, canvas =>
    {
        const float middle = PortraitSize / 2f, reach = middle - 5;
        using var disc = new SKPath();
        disc.AddCircle(middle, middle, reach);
        var ground = Palette.Panel.Mix(person.Colour, .26f);
        Wash.Fill(canvas, disc, ground, 0, .5f);
        canvas.Save();
        canvas.ClipPath(disc, SKClipOperation.Intersect, true);
        Wash.Cloud(canvas, middle * .8f, middle * .7f, 110, 90, Palette.Panel.Fade(.8f));
        if (person.Creature == Creature.Human)
        {
            canvas.Translate(middle, middle + (person.Hat is Hat.Straw or Hat.Scholar ? 22 : 14));
            canvas.Scale(person.Hat is Hat.Straw or Hat.Officer or Hat.Scholar ? .58f : .66f);
            new Bust(canvas, person).Paint();
        }
        else
        {
            var (face, size) = Beast.Face(person.Creature);
            canvas.Translate(middle, middle);
            canvas.Scale(reach / size);
            canvas.Translate(-face.X, -face.Y);
            new Beast(canvas, person).Paint(Pose.Stand);
        }
        canvas.Restore();
        using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, Color = Palette.Ink.Fade(.7f) };
        canvas.DrawCircle(middle, middle, reach, rim);
    });

    private static SKBitmap Body(Person person) => Sheet.Paint(BodyWidth, BodyHeight, canvas =>
    {
        if (person.Creature != Creature.Human)
        {
            canvas.Translate(30, 190);
            new Beast(canvas, person).Paint(Pose.Stand);
            return;
        }
        canvas.Translate(BodyWidth / 2f, person.Child ? 420 : 300);
        canvas.Scale(person.Child ? .94f : 1);
        new Bust(canvas, person).Paint();
    });

    private static SKBitmap Figure(Person person, int step, bool away) => Sheet.Paint(Walker.Width, Walker.Height, canvas =>
    {
        if (person.Creature == Creature.Human)
        {
            new Walker(canvas, person, step, away).Paint();
            return;
        }
        canvas.Translate(0, Walker.Height - 8);
        canvas.Scale(person.Creature == Creature.Dummy ? .2f : .165f);
        canvas.Translate(person.Creature == Creature.Dummy ? -60 : 0, -688);
        new Beast(canvas, person, 2).Paint(Pose.Stand);
    });

    private static SKBitmap InScene(Person person) =>
        person.Creature != Creature.Human ? OnBox(person) : person.Has("sill") ? OnSill(Placed(person), person) : Placed(person);

    /// <summary>In a scene, an animal can only sit on a box.</summary>
    private static SKBitmap OnBox(Person beast) => Sheet.WithoutTop(Sheet.Paint(Walker.Width, Walker.Height, canvas =>
    {
        const float ground = Walker.Height - 10, high = 34;
        Wash.Cloud(canvas, 56, ground - 2, 46, 15, Palette.Ink.Fade(.45f));
        Pen.Rect(canvas, new(20, ground - high + 9, 92, ground), Pen.DarkWood.Mix(Pen.Wood, .35f), 2.8f);
        Pen.Rect(canvas, new(17, ground - high, 95, ground - high + 10), Pen.DarkWood.Mix(Palette.Cinnabar, .3f), 2.6f);
        Pen.Rect(canvas, new(50, ground - high + 13, 62, ground - high + 24), Palette.Gold, 1.8f);
        using var figure = Figure(beast, 0, false);
        canvas.DrawBitmap(figure, 0, -high + 6);
    }));

    /// <summary>Adds the sill of the house behind a person. The hero sits there only beside another person, at the right end.</summary>
    private static SKBitmap OnSill(SKBitmap figure, Person person)
    {
        const float middle = 102;
        using (figure)
            return person.Has("walks")
                ? Sheet.Paint(2 * (int)middle, figure.Height + Indoors + 8, canvas => canvas.DrawBitmap(figure, middle + 64 - figure.Width / 2f, 0))
                : Sheet.Paint(2 * (int)middle, figure.Height + Indoors, canvas =>
                {
                    Pen.Block(canvas, new(3, figure.Height - 24, 201, figure.Height - 12), 12, Pen.DarkWood.Mix(Palette.Cinnabar, .2f));
                    canvas.DrawBitmap(figure, middle - (person.Has("aside") ? 26 : 0) - figure.Width / 2f, 0);
                });
    }

    private static SKBitmap Placed(Person person) => Sheet.WithoutTop(person.Has("doorway")
        ? Sheet.Paint(Walker.Width + 48, Walker.Height + 24 + Indoors, canvas =>
        {
            canvas.Translate(24, 24);
            new Walker(canvas, person, 0, false).PaintInDoor();
        })
        : person.Has("ladder") || person.Has("casts") || person.Has("yoke")
        ? Sheet.Paint(Walker.Width + 140, Walker.Height, canvas =>
        {
            canvas.Translate(70, 0);
            new Walker(canvas, person, 0, false).Paint();
        })
        : person.Has("caged")
        ? Sheet.Paint(Leavings.CellWidth, Walker.Height + 26, canvas =>
        {
            canvas.Translate((Leavings.CellWidth - Walker.Width) / 2f, 26);
            new Walker(canvas, person, 0, false).PaintInCell();
        })
        : person.Has("aloft")
        ? Sheet.Paint(Walker.Width, Walker.Height + Aloft, canvas => new Walker(canvas, person, 0, false).Paint())
        : person.Has("lies")
        ? Sheet.Paint(Walker.LyingWidth, Walker.LyingHeight, canvas =>
        {
            if (person.Has("turned"))
                canvas.Scale(-1, 1, Walker.LyingWidth / 2f, 0);
            new Walker(canvas, person, 0, false).PaintLying();
        })
        : Sheet.Paint(Walker.Width, Walker.Height, canvas =>
        {
            if (!person.Has("shadowless"))
                Wash.Cloud(canvas, 56, Walker.Height - 12, 42, 15, Palette.Ink.Fade(.45f));
            new Walker(canvas, person, 0, person.Has("away") || person.Has("gazes")).Paint();
        }));

    private static SKBitmap Fight(Person person, Pose pose) => Sheet.Paint(FighterSize, FighterSize, canvas =>
    {
        canvas.Scale(FighterSize / (float)Fighter.Width);
        if (person.Creature == Creature.Human)
        {
            new Fighter(canvas, person, pose).Paint();
            return;
        }
        canvas.Translate(70, 0);
        new Beast(canvas, person).Paint(pose);
    });
}
