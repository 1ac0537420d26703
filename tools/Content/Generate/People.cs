/*
 * Turns the notes on rows of Npc, gift and sell into finished columns, changing those rows in
 * place. Write goes through the three tables in turn: Read makes a strength from the text of a
 * fights note and Arm writes it down, Befriend ties a gift row to its person, and Stock lays out a
 * shop. Ladders calls Arm and Whole for opponents and rivals of its own. The skills must be in a
 * row before Arm gets it, because Arm looks at them.
 */
using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>
/// People who <c>fights</c>: "170 21 8 10 8" is health, force, defence, inner power and agility, "common 4" or "leader 4"
/// an opponent of that chapter, "leader of 1550" one who suits a hero of that score. <c>arts</c> are the skills in the order in which they are used.
/// </summary>
public static class People
{
    public static void Write(Book book)
    {
        foreach (var row in book.Each("Npc"))
        {
            // Must come before Arm, which stops early when ATK_Skill is empty. "50003;50004"
            // becomes "50003|1;50004|1".
            if (row.Take("arts") is { Length: > 0 } arts)
                row["ATK_Skill"] = string.Join(';', arts.Split(';').Select(art => art + "|1"));
            if (row.Has("TEXT2"))
                row.Default("SHOWINFO", 1);
            // Empty lessons among SKILL1 to SKILL5 are left out, so the joined list has no gaps.
            if (book["teach"].Find(row["TEACH"]) is { } lessons)
                row["SkILL"] = string.Join(';', Enumerable.Range(1, 5).Select(i => lessons[$"SKILL{i}"]).Where(art => art != ""));
            if (row.Take("fights") is not { Length: > 0 } fights)
                continue;
            Arm(row, Read(row, fights));
            if (fights.StartsWith("leader", StringComparison.Ordinal))
                row.Default("MUSIC", "Battle02");
        }
        foreach (var row in book.Each("gift"))
            Befriend(book, row);
        foreach (var row in book.Each("sell"))
            Stock(row);
    }

    /// <summary>
    /// A row without ATK_Skill gets its figures and PK1, but neither ATTACk nor the values for CRI,
    /// PAR and EVA.
    /// </summary>
    public static void Arm(Row row, Curve.Strength strength)
    {
        row["HP"] = Whole(strength.Health);
        row["ATK"] = Whole(strength.Force);
        row["DEF"] = Whole(strength.Defence);
        row["NEI"] = Whole(strength.Inner);
        row["DEX"] = Whole(strength.Agility);
        row["PK1"] = "1";
        if (!row.Has("ATK_Skill"))
            return;
        row["ATTACk"] = "1";
        row.Default("CRI", 5);
        row.Default("PAR", 5);
        row.Default("EVA", 4);
    }

    /// <summary>
    /// Math.Round takes a half to the even neighbour: 2.5 gives "2" and 3.5 gives "4".
    /// </summary>
    public static string Whole(double number) => Math.Round(number).ToString(CultureInfo.InvariantCulture);

    private static Curve.Strength Read(Row row, string fights)
    {
        var words = fights.Split(' ');
        // A chapter outside 1 to Curve.Chapters does not fail here. It falls through to the check
        // for five figures, which rejects it because there are only two words.
        if (words is ["common" or "leader", var name] && int.TryParse(name, CultureInfo.InvariantCulture, out var chapter) && chapter >= 1 && chapter <= Curve.Chapters)
            return Curve.OfChapter(chapter, words[0] == "leader");
        if (words is ["common" or "leader", "of", var number] && double.TryParse(number, CultureInfo.InvariantCulture, out var score))
            return Curve.For(score, words[0] == "leader");
        // -1 marks a word that is no number, so one check refuses both such words and negative
        // figures.
        var figures = words.Select(word => double.TryParse(word, CultureInfo.InvariantCulture, out var figure) ? figure : -1).ToArray();
        if (figures.Length != 5 || figures.Any(figure => figure < 0))
            throw row.Fault($"'{fights}' is neither five figures nor the opponent of one of the {Curve.Chapters} chapters");
        return new(figures[0], figures[1], figures[2], figures[3], figures[4]);
    }

    /// <summary>
    /// Writes which things a person likes, the favourite first, which counts more. Companions also give something back for it.
    /// </summary>
    private static void Befriend(Book book, Row gift)
    {
        var person = book["Npc"].Find(gift["who"]) ?? throw gift.Fault($"there is no person {gift["who"]}");
        gift.Take("who");
        person["QUEST"] = gift["SERIAL"];
        // "a/b" thanks with a for the favourite and with b for the other things. With no slash,
        // first and last are the same text and it serves for both.
        var (joy, thanks) = (gift.Take("joy"), gift.Take("thanks").Split('/'));
        foreach (var (thing, i) in gift.Take("likes").Split(' ').Select((thing, i) => (thing, i + 1)))
        {
            gift[$"ITEM{i}"] = thing;
            gift[$"REWARD{i}"] = i == 1 ? $"{(joy == "" ? "30" : joy)};{thanks[0]}" : $"12;{thanks[^1]}";
        }
        // The key is the number of the present doubled: the first is "2|" and a bag whose number
        // ends in 02, the second "4|" and one ending in 04.
        var presents = gift.Take("returns").Split('/', StringSplitOptions.RemoveEmptyEntries).Select((gives, i) =>
            $"{2 * i + 2}|{Bags.Add(book, $"8{gift["SERIAL"]}{2 * i + 2:00}", gives, person["NAME"])}");
        person["LIKEREWARD"] = string.Join(';', presents);
    }

    /// <summary>Goods are "thing price [purchases a day]"; <c>purse</c> is 1 coins, 2 ingots, 3 contribution.</summary>
    private static void Stock(Row shop)
    {
        var purse = shop.Take("purse") is { Length: > 0 } named ? named : "1";
        // "32011*5 100 2" as the first of the goods gives ITEM1 "32011:5", PRICEL1 "1:100" with
        // the usual purse, and LIMIT1 "2". Without a star the pack is 1.
        foreach (var (words, i) in shop.Take("goods").Split(';').Select((good, i) => (good.Split(' '), i + 1)))
        {
            // A shop with no goods fails here too, since splitting an empty text still gives one
            // word.
            if (words.Length is < 2 or > 3 || i > 6)
                throw shop.Fault("up to six goods, each a thing and its price");
            shop[$"ITEM{i}"] = words[0].Split('*') is [var thing, var pack] ? $"{thing}:{pack}" : words[0] + ":1";
            shop[$"PRICEL{i}"] = $"{purse}:{words[1]}";
            if (words.Length == 3)
                shop[$"LIMIT{i}"] = words[2];
        }
    }
}
