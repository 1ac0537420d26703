using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>The long climbs after the story: lamp tower, fame ladder and the rivals of the contest. Sources name who waits there.</summary>
public static class Ladders
{
    private const double TowerStart = 850, TowerStep = 1.053;
    private const double MastersFrom = 1000, MastersTo = 18000;
    private const double RivalsFrom = 300, RivalsTo = 9000;
    private const int FirstRivalPoints = 560, RivalPoints = 40;

    public static void Write(Book book)
    {
        Tower(book);
        Masters(book);
        Rivals(book);
    }

    private static void Tower(Book book)
    {
        foreach (var (floor, n) in book.Each("Tower").Select((floor, i) => (floor, i + 1)))
        {
            var leader = n % 10 == 0;
            floor["SERIAL"] = Text(n);
            // The dead in the tower use the portrait of a living person. In the duel they have the name that is on their card.
            var speaker = floor["DESC"].Split('：') is [{ Length: > 0 } who, _, ..] ? who : throw floor.Fault("nobody speaks in DESC");
            floor["NPC"] = Opponent(book, floor, 30000 + n, TowerStart * Math.Pow(TowerStep, n), leader, speaker);
            floor["dwlv"] = Text((n + 5) / 10 + 1);
            floor["REWARD"] = Bags.Add(book, $"71{n:0000}", $"coin {30 + 6 * n}; courage {2 + n / 5}", $"引魂塔第{n}层");
            var gift = floor.Take("gift") is { Length: > 0 } named ? named : leader ? $"gold 10; 32011 {1 + n / 20}" : n % 5 == 0 ? "32002 1" : "31031 1";
            floor["FREWARD"] = Bags.Add(book, $"72{n:0000}", $"coin {100 + 20 * n}; courage {5 + n / 2}; {gift}", $"引魂塔第{n}层首胜");
        }
    }

    private static void Masters(Book book)
    {
        var masters = book["BiwuNpc"].Rows;
        foreach (var (master, i) in masters.Select((master, i) => (master, i)))
        {
            master["id"] = Text(i + 1);
            master["REWARD"] = $"73{i + 1:0000}";
            var known = book["Npc"].Find(master["who"]);
            master["npcid"] = Opponent(book, master, 31001 + i, Between(MastersFrom, MastersTo, i, masters.Count), false);
            // After a victory over a master, the player reads more about him.
            book["Npc"].Find(master["npcid"])!["TEXT2"] = known!.Has("TEXT2") ? known["TEXT2"] : known["DESC"];
        }
    }

    private static void Rivals(Book book)
    {
        var rivals = book["server/Rival"].Rows;
        foreach (var (rival, i) in rivals.Select((rival, i) => (rival, i)))
        {
            var strength = Curve.For(Between(RivalsFrom, RivalsTo, i, rivals.Count), false).Times(Strong(rival));
            rival["id"] = Text(i + 1);
            rival["score"] = Text(FirstRivalPoints + RivalPoints * i);
            (rival["HP"], rival["ATK"], rival["DEF"], rival["NEI"], rival["DEX"]) =
                (People.Whole(strength.Health), People.Whole(strength.Force), People.Whole(strength.Defence), People.Whole(strength.Inner), People.Whole(strength.Agility));
            (rival["CRI"], rival["PAR"], rival["EVA"]) = ("5", "5", "4");
            rival["skills"] = string.Join(';', rival["skills"].Split(';').Select(art => art + "|1"));
        }
    }

    /// <summary>
    /// Makes an opponent of his own row for a person known from the story: the game remembers a cleared floor by the number of the person.
    /// </summary>
    private static string Opponent(Book book, Row place, int id, double score, bool leader, string? name = null)
    {
        var known = book["Npc"].Find(place["who"]) ?? throw place.Fault($"there is no person {place["who"]}");
        place.Take("who");
        var face = place.Take("face") is { Length: > 0 } other ? other : known.Has("ICON") ? known["ICON"] : known["SERIAL"];
        var person = book.Add("Npc", "SERIAL", id, "NAME", name ?? known["NAME"], "ICON", face,
            "DESC", known["DESC"], "ATK_Skill", place.Take("arts") is { Length: > 0 } arts ? string.Join(';', arts.Split(';').Select(art => art + "|1")) : known["ATK_Skill"]);
        person.Default("ATK_Skill", leader ? "50003|1;50004|1;50005|1" : "50003|1;50004|1");
        if (leader)
            person["MUSIC"] = "Battle02";
        People.Arm(person, Curve.For(score, leader).Times(Strong(place)));
        return person["SERIAL"];
    }

    /// <summary>Some arts make an opponent much stronger or weaker than his attributes say. The note "strong" (in percent) makes up for that.</summary>
    private static double Strong(Row place) =>
        place.Take("strong") is { Length: > 0 } percent ? int.Parse(percent, CultureInfo.InvariantCulture) / 100.0 : 1;

    private static double Between(double from, double to, int place, int places) => from * Math.Pow(to / from, place / (places - 1.0));

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
