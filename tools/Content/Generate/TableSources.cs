namespace Mofeng.Content.Generate;

/// <summary>Makes the game's finished tables from the sources in <c>content/tables</c>.</summary>
public static class TableSources
{
    // Texts that are copied along with the tables: words that no name may contain, and the announcement for the login page.
    private static readonly string[] Plain = ["banned.txt", "server/announcement.json"];

    /// <summary>Every table with its file name, complete and without a line break at the end, and the texts beside them.
    /// A source that cannot be understood stops with its place in the message.</summary>
    public static IReadOnlyList<(string Name, string Text)> Build(string folder) => Read(folder).Texts;

    /// <summary>The tables, and for each row of them the file and line in which its writer has written it.</summary>
    public static (IReadOnlyList<(string Name, string Text)> Texts, IReadOnlyDictionary<(string File, string Key), string> Origins) Read(string folder)
    {
        if (new[] { "columns.txt", "tasks" }.Concat(Plain).FirstOrDefault(name => !Path.Exists(Path.Combine(folder, name))) is { } missing)
            throw new InvalidDataException($"{missing} is missing in {folder}");
        var book = new Book(folder);
        try
        {
            Write(book, folder);
        }
        catch (Exception slip) when (slip is not (InvalidDataException or IOException))
        {
            throw new InvalidDataException($"{book.Origin}: {slip.Message}", slip);
        }
        var origins = new Dictionary<(string, string), string>();
        foreach (var (row, origin) in book.Origins())
            origins.TryAdd(row, origin);
        return ([.. book.Texts(), .. Plain.Select(name => (name, File.ReadAllText(Path.Combine(folder, name)).TrimEnd()))], origins);
    }

    private static void Write(Book book, string folder)
    {
        Figures.Write(book);
        Meridians.Write(book);
        Gear.Write(book);
        Arts.Write(book);
        People.Write(book);
        Ladders.Write(book);
        Stops.Write(book);
        Events.Write(book);
        Quests.Write(book, Path.Combine(folder, "tasks"));
        Events.LetThingsSpeak(book);
        Bags.Write(book);
    }
}
