namespace Mofeng.Content.Generate;

/// <summary>Finds the person, the map and the place that belong to a row of Mapevent.csv.</summary>
internal static class Places
{
    /// <param name="word">The note that names the person: from or to.</param>
    public static Row Event(Book book, Quest task, string word) =>
        book["Mapevent"].Find(task.Note(word)) ?? throw task.Fault($"'{word}': there is no event '{task.Note(word)}'", task.All(word).FirstOrDefault());

    public static string PersonOf(Row place) => place.Has("NPCID") ? place["NPCID"] : place["SERIAL"];

    public static string NameOf(Book book, Row place) =>
        book["Npc"].Find(PersonOf(place))?["NAME"] ?? throw place.Fault($"there is no person {PersonOf(place)}");

    public static string MapOf(Book book, Row place) => book["Map"].Find(place["MAPID"])?["NAME"] ?? "";

    public static Row NodeOf(Book book, Row place)
    {
        var map = book["Map"].Find(place["MAPID"]) ?? throw place.Fault($"there is no map {place["MAPID"]}");
        return book["cfg_node"].Find(map["MAPGROUP"]) ?? throw map.Fault($"there is no place {map["MAPGROUP"]}");
    }

    /// <summary>
    /// The row of a person who speaks in this task, on the map where the talk takes place. If he has several rows there, it is the one that
    /// belongs to this task, or else one that lasts.
    /// </summary>
    public static string Speaker(Book book, Quest task, Quest.Entry line, Row where)
    {
        bool Speaks(Row row) => row["MAPID"] == where["MAPID"] && book["Npc"].Find(PersonOf(row))?["NAME"] == line.Word;
        var speaker = Speaks(where) ? where
            : book["Mapevent"].Rows.Where(Speaks).OrderByDescending(row => row["COME2"].Contains(task.Id, StringComparison.Ordinal))
                .ThenBy(static row => row["COME2"] is "" or "0" ? 0 : 1).FirstOrDefault();
        return speaker?["SERIAL"] ?? throw task.Fault($"{line.Word} does not stand on map {where["MAPID"]}", line);
    }
}
