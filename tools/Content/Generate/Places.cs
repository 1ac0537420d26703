namespace Mofeng.Content.Generate;

/// <summary>Who stands where.</summary>
internal static class Places
{
    public static Row Event(Book book, Quest task, string id) => book["Mapevent"].Find(id) ?? throw task.Fault($"there is no event '{id}'");

    public static string PersonOf(Row place) => place.Has("NPCID") ? place["NPCID"] : place["SERIAL"];

    public static Row NodeOf(Book book, Row place) => book["cfg_node"].Find(book["Map"].Find(place["MAPID"])!["MAPGROUP"])!;

    public static string Speaker(Book book, Quest task, string name, Row where)
    {
        bool Speaks(Row row) => row["MAPID"] == where["MAPID"] && book["Npc"].Find(PersonOf(row))?["NAME"] == name;
        var speaker = Speaks(where) ? where : book["Mapevent"].Rows.Find(Speaks);
        return speaker?["SERIAL"] ?? throw task.Fault($"{name} does not stand on map {where["MAPID"]}");
    }
}
