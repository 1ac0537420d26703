/*
 * Reads the people table from text and turns a row of it into the full look of one person. Parse
 * keeps only filled cells, so a missing key in a row means that Find has to choose. Find seeds its
 * dice with the id alone and draws in a fixed order, which gives the same person the same look on
 * each run. Adding, removing or moving a roll therefore changes the people whose later cells are
 * empty.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>
/// The file content/people.csv: one line for each person, with a column for each thing that can be seen. Empty cells are filled by chance,
/// but always in the same way for the same person.
/// </summary>
public sealed class PeopleTable
{
    private readonly Dictionary<string, Dictionary<string, string>> rows = [];

    public static PeopleTable Read(string file) => Parse(File.ReadAllText(file));

    public static PeopleTable Parse(string text)
    {
        // The first line that is neither blank nor a note is the heading. Rows are then keyed by
        // their first cell, and a second row with the same id makes Add throw.
        var table = new PeopleTable();
        string[]? columns = null;
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            // Counts blank lines and notes too, so that the number in the error is the line in the
            // file.
            number++;
            var cells = line.TrimEnd('\r').Split(',');
            // The test for a blank line comes first, because line[0] would fail on an empty one.
            if (line.Trim().Length == 0 || line[0] == '#')
                continue;
            if (columns is null)
                columns = cells;
            else if (cells.Length != columns.Length)
                throw new FormatException($"people.csv({number}): {cells.Length} cells, the heading has {columns.Length}.");
            else
                table.rows.Add(cells[0], columns.Zip(cells).Where(pair => pair.Second.Length > 0).ToDictionary(pair => pair.First, pair => pair.Second.Trim()));
        }
        return table;
    }

    public IEnumerable<string> Ids => rows.Keys;

    /// <summary>The numbers of all people who throw no shadow. The game needs them, because it draws shadows itself.</summary>
    public string Shadowless => string.Join(' ', Ids.Where(id => Find(id).Has("shadowless")));

    /// <summary>All on which the pictures of this person depend.</summary>
    public string Recipe(string id) => id + ":" + string.Join(',', rows.GetValueOrDefault(id, []).Select(cell => cell.Key + "=" + cell.Value));

    /// <summary>The look of a person. One who is not in the table gets one by chance.</summary>
    public Person Find(string id)
    {
        var row = rows.GetValueOrDefault(id, []);
        // Depends on the id and not on the row, so editing a cell does not reseed the person.
        var dice = Dice.For("person" + id);
        T Roll<T>(string column, params T[] choice) where T : struct, Enum
        {
            // Draws even when the cell is filled, so that filling it leaves the rolls after it as
            // they were.
            var rolled = dice.Pick(choice);
            if (!row.TryGetValue(column, out var word))
                return rolled;
            return Enum.TryParse<T>(word, true, out var named) ? named
                : throw new FormatException($"people.csv, {id}: '{word}' is no {column}. There are: {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}.");
        }
        SKColor Colour(string column, params string[] choice)
        {
            var rolled = dice.Pick(choice);
            return Dye.Named(row.GetValueOrDefault(column, rolled));
        }

        var creature = Roll("kind", Creature.Human);
        var woman = row.TryGetValue("sex", out var sex) ? sex == "f" : dice.Chance(.4f);
        var rolledAge = 18 + dice.Below(44);
        var age = row.TryGetValue("age", out var years) ? int.Parse(years, System.Globalization.CultureInfo.InvariantCulture) : rolledAge;
        // A name given twice is twice as likely: a man has two chances in five of a normal build.
        // Huge comes only from the table.
        var frame = woman ? Roll("build", Frame.Slender, Frame.Normal, Frame.Normal) : Roll("build", Frame.Thin, Frame.Normal, Frame.Normal, Frame.Strong, Frame.Stout);
        var mood = Roll("mood", Mood.Calm, Mood.Merry, Mood.Stern, Mood.Tired, Mood.Sly, Mood.Proud);
        var skin = Colour("skin", "#F2D6B8", "#EDCBA6", "#E6BE96", "#DCAE85");
        var hair = woman ? Roll("hair", age < 14 ? Hair.TwoBuns : Hair.Bun, age < 14 ? Hair.TwoBuns : Hair.HighBun, Hair.Braid) : Roll("hair", Hair.Knot, Hair.Knot, Hair.Tail);
        // The first match counts: 70 gives white, 60 silver, 50 the grey brown and 48 the darkest.
        var hairColour = Colour("haircolour", age switch { > 66 => "white", > 56 => "silver", > 48 => "#5C5650", _ => "#2A2422" });
        var hat = Roll("hat", Hat.None, Hat.None, woman ? Hat.Pins : Hat.Cloth, woman ? Hat.None : Hat.Band);
        var beard = woman || age < 25 ? Roll("beard", Beard.None) : Roll("beard", Beard.None, Beard.Moustache, Beard.Stubble, Beard.Goatee, Beard.Full);
        var robe = woman ? Roll("robe", Robe.Robe, Robe.Gown) : Roll("robe", Robe.Robe, Robe.Short, Robe.Short);
        var colour = Colour("colour", "grey", "brown", "indigo", "green", "rust", "teal", "wine", "moss");
        // Arguments are evaluated from left to right, so the hat's colour, trim, sash and arm are
        // rolled in this order. The only choice for the arm is None, so a weapon must stand in the
        // table.
        return new(id, creature, woman, age, frame, mood, skin, hair, hairColour, hat, Colour("hatcolour", "ink", "brown", "indigo"), beard,
            robe, colour, Colour("trim", "cream", "ink", "ash", "gold"), Colour("sash", "ink", "red", "ochre", "indigo"), Roll("arm", Arm.None),
            row.GetValueOrDefault("marks", "").Split(' ', StringSplitOptions.RemoveEmptyEntries).ToHashSet());
    }
}
