namespace Mofeng.Content.Generate;

/// <summary>Who stands where.</summary>
internal static class Places
{
    public static Row Event(Book book, Quest task, string id) => book["Mapevent"].Find(id) ?? throw task.Fault($"there is no event '{id}'");

    public static string PersonOf(Row place) => place.Has("NPCID") ? place["NPCID"] : place["SERIAL"];

    public static string NameOf(Book book, Row place) =>
        book["Npc"].Find(PersonOf(place))?["NAME"] ?? throw place.Fault($"there is no person {PersonOf(place)}");

    public static Row NodeOf(Book book, Row place)
    {
        var map = book["Map"].Find(place["MAPID"]) ?? throw place.Fault($"there is no map {place["MAPID"]}");
        return book["cfg_node"].Find(map["MAPGROUP"]) ?? throw map.Fault($"there is no place {map["MAPGROUP"]}");
    }

    public static string Speaker(Book book, Quest task, string name, Row where)
    {
        bool Speaks(Row row) => row["MAPID"] == where["MAPID"] && book["Npc"].Find(PersonOf(row))?["NAME"] == name;
        var speaker = Speaks(where) ? where : book["Mapevent"].Rows.Find(Speaks);
        return speaker?["SERIAL"] ?? throw task.Fault($"{name} does not stand on map {where["MAPID"]}");
    }
}
