namespace Mofeng.Content.Generate;

/// <summary>
/// What stands on the maps. The source says where (<c>at</c>: "17 10" or an area "12-16 8"), when (<c>from</c> and <c>until</c> a task is done,
/// <c>during</c> a task until it is handed in, <c>while</c> it is not done yet), and what somebody <c>says</c>, <c>greets</c> with, <c>drops</c> and <c>costs</c>.
/// </summary>
public static class Events
{
    private const string Landing = "300", Way = "301", Trial = "5";

    /// <summary>A condition that is never met: to have less than 0 coins.</summary>
    private const string Never = "10:2:0";

    /// <summary>
    /// A thing that only has a line says it as soon as the hero is there, like a plant that cannot be picked yet. If a task leads to it or
    /// a page opens there, it is met like a person.
    /// </summary>
    public static void LetThingsSpeak(Book book)
    {
        var wanted = book["target"].Rows.SelectMany(static goal => goal["TARGETID"].Split('|')).Concat(book["quest"].Rows.Select(static quest => quest["ENDNPC"])).ToHashSet();
        foreach (var row in book["Mapevent"].Rows.Where(row => row["SORT"] is "" or "100" && row.Has("TALK") && !row.Has("TASK") && !wanted.Contains(row["SERIAL"])))
            if (IsThing(row["NPCID"]) && book["Npc"].Find(row["NPCID"]) is { } thing && !thing.Has("make"))
                (row["SORT"], row["LIMIT_QUEST"], row["showcircle"]) = ("200", Never, "0");
    }

    private static bool IsThing(string npc) => npc.Length == 5 && npc.StartsWith("25", StringComparison.Ordinal);

    public static void Write(Book book)
    {
        foreach (var row in book.Each("Mapevent"))
        {
            var id = row["SERIAL"];
            Place(row);
            Time(row);
            if (row.Take("says") is { Length: > 0 } says)
            {
                Lines.Add(book, "Talk1", id, id, says);
                row["TALK"] = id;
            }
            if (row.Take("drops") is { Length: > 0 } drops)
                row["DROP"] = Bags.Add(book, $"2{id}", drops, row["NAME"]);
            if (row.Take("costs") is { Length: > 0 } costs)
                row["XIAOHAO"] = Bags.Add(book, $"3{id}", costs, row["NAME"]);
            Look(row);
            Ground(book, row);
        }
    }

    private static void Place(Row row)
    {
        var place = row.Take("at").Split(' ');
        if (place.Length != 2)
            throw row.Fault("'at' needs a column and a row");
        foreach (var (range, axis) in place.Zip("XY"))
        {
            var ends = range.Split('-');
            row[$"START_{axis}"] = ends[0];
            row[$"END_{axis}"] = ends[^1];
        }
    }

    private static void Time(Row row)
    {
        const string Done = "2", Running = "3", Ready = "4";
        if (row.Take("from") is { Length: > 0 } from)
            row["COME"] = Any(from, Done);
        if (row.Take("until") is { Length: > 0 } until)
            row["OUT1"] = Any(until, Done);
        if (row.Take("while") is { Length: > 0 } undone)
            row["COME2"] = Any(undone, Running);
        if (row.Take("during") is not { Length: > 0 } during)
            return;
        row["COME2"] = Any(during, Running, Ready);
        if (row["drops"] != "")
            throw row.Fault("who stays until the task is handed in could be beaten for his drops again and again: give them as its reward, or use 'while'");
    }

    /// <summary>The condition that one of these tasks is in one of these states.</summary>
    private static string Any(string tasks, params string[] states) =>
        string.Join(';', tasks.Split(' ').SelectMany(task => states.Select(state => $"1:{task}:{state}")));

    private static void Look(Row row)
    {
        var kind = row["SORT"];
        if (kind is Landing or Way)
            row.Default("FLASH", "chuansong");
        else if (kind is "200" or "201" or "202")
        {
            row.Default("FLASH", "caiji");
            row.Default("JINDUTIAO", 1);
        }
        else if (kind is "" or "100" or "101" or "102" or "502")
            row.Default("showcircle", 1);
    }

    /// <summary>
    /// Each fight has a background of the place where it begins. All grades of a trial share one, and a person who is fought at another
    /// hour may have his own.
    /// </summary>
    private static void Ground(Book book, Row row)
    {
        var place = Places.NodeOf(book, row);
        var ground = book.HasGround(row["SERIAL"]) ? row["SERIAL"] : place["MIAN"] == Trial ? place["SERIAL"] : row["MAPID"];
        (row["BATTLEFIELD"], row["BATTLEFIELD2"]) = ($"bf-{ground}-1", $"bf-{ground}-2");
    }
}
