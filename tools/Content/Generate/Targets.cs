namespace Mofeng.Content.Generate;

/// <summary>Reads the goals of a task. Each also gets the person or thing to which the arrow at the hero's feet leads.</summary>
internal static class Targets
{
    private static readonly Dictionary<string, int> Verbs = new()
    {
        ["beat"] = 1,
        ["hold"] = 2,
        ["gather"] = 4,
        ["talk"] = 5,
        ["reach"] = 6,
        ["fight"] = 7,
        ["finish"] = 8,
    };

    /// <param name="line">VERB WHAT [COUNT] TEXT [@EVENT]. The arrow leads to EVENT, or without one to WHAT.</param>
    public static string Add(Book book, Quest task, Quest.Entry line, int number)
    {
        book.Origin = task.Place(line);
        var words = line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        if (words.Count < 3)
            throw task.Fault($"'{line.Word} {line.Text}' is no target", line);
        var spot = words[^1][0] == '@' ? words[^1][1..] : words[1];
        if (words[^1][0] == '@')
            words.RemoveAt(words.Count - 1);
        if (words.Count is < 3 or > 4 || !Verbs.TryGetValue(words[0], out var kind))
            throw task.Fault($"'{line.Word} {line.Text}' is no target", line);
        var target = book.Add("target", "SERIAL", $"{task.Id}{number}", "TYPE", kind, "TARGETID", words[1], "DESC", words[^1]);
        if (words.Count == 4)
            target["COUNT"] = words[2];
        if (line.Word == "next")
            target["AFTER"] = number > 1 ? $"{task.Id}{number - 1}" : throw task.Fault("'next' follows no other target", line);
        if (book["Mapevent"].Find(spot) is { } there)
        {
            target["TARGETGROUP"] = Places.NodeOf(book, there)["SERIAL"];
            target["TARGETMAP"] = there["MAPID"];
            target["TARGETNPC"] = spot;
        }
        else if (kind is not (2 or 8))
            throw task.Fault($"nobody stands at event {spot}", line);
        return target["SERIAL"];
    }
}
