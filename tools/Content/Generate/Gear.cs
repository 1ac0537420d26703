using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>Equipment from its number, quality and name: 21 to 26 is the place on the body, the next digit the rank.</summary>
public static class Gear
{
    private const int Health = 21, Force = 23, Defence = 24, Agility = 25, Parry = 27, Critical = 28, Inner = 30;

    // What a green piece gives at ranks 1 to 4, for each place on the body.
    private static readonly (int Attribute, double[] ByRank)[][] Places =
    [
        [(Force, [11, 36, 62, 140])],
        [(Defence, [5, 12, 28, 60]), (Health, [40, 100, 240, 520])],
        [(Defence, [3, 8, 18, 40])],
        [(Agility, [3, 6, 11, 18]), (Defence, [1, 3, 7, 15])],
        [(Inner, [6, 16, 38, 85]), (Critical, [1, 2, 3, 4])],
        [(Health, [30, 80, 190, 420]), (Parry, [1, 2, 3, 4])],
    ];

    private static readonly double[] ByQuality = [0.75, 1, 4 / 3.0, 5 / 3.0, 2];
    private static readonly int[] RandomTries = [0, 2, 3, 4, 4];
    // How often a piece of each rank can be strengthened. The second rank can be forged in the third chapter, and fully strengthened it
    // must not decide the duels of the fifth.
    private static readonly int[] Strengthenings = [5, 3, 10, 12];

    // Each strengthening adds the piece's value divided by this. A fully strengthened piece of the last rank is worth twice a new one. For
    // the second rank each step is larger, since there are only three.
    private static readonly double[] Steps = [12, 10, 15, 12];

    // Coats and trousers of the second rank give so little defence that a tenth more would not be noticed.
    private const int Coat = 2, Trousers = 3;
    private const double StepOfSecondClothes = 5;

    private static readonly int[] Mastery = [0, 10, 25, 45];
    private static readonly int[] Weights = [0, 6, 3, 1, 0];
    private static readonly int[] Price = [5, 10, 80, 120];

    public static void Write(Book book)
    {
        var pieces = book["Equipment"].Rows;
        foreach (var piece in book.Each("Equipment"))
            Fill(piece);
        foreach (var like in pieces.GroupBy(piece => piece["remake_group"]).Where(group => group.Key != ""))
            book.Add("DropGroup", "SERIAL", like.Key, "ITEM", string.Join(';', like.Select(piece => $"{piece["SERIAL"]}|1|{Weights[piece.Number("QUALITY") - 1]}")), "COMMENT", "重铸");
    }

    private static void Fill(Row piece)
    {
        var place = piece.Number("SERIAL") / 1000 - 20;
        var rank = piece.Number("SERIAL") / 100 % 10 + 1;
        if (place < 1 || place > Places.Length || rank > Mastery.Length)
            throw piece.Fault($"{piece["SERIAL"]} is no number for a piece: 21 to 26 for the place on the body, then the rank below, 0 to 3");
        piece.Default("QUALITY", 2);
        var quality = piece.Number("QUALITY");
        if (quality < 1 || quality > ByQuality.Length)
            throw piece.Fault($"quality {quality} is not between 1 and {ByQuality.Length}");
        piece["EXTRADESC"] = piece["DESC"] + piece["EXTRADESC"]; // cards show only this one
        piece["POSITION"] = Text(place);
        piece["RANK"] = Text(rank);
        piece.Default("EFFECT", string.Join(';', Places[place - 1].Select(gain => $"{gain.Attribute}|{Math.Round(gain.ByRank[rank - 1] * ByQuality[quality - 1])}")));
        var step = rank == 2 && place is (Coat or Trousers) ? StepOfSecondClothes : Steps[rank - 1];
        piece["growval"] = string.Join(';', piece["EFFECT"].Split(';').Select(pair => (int.Parse(pair.Split('|')[1], CultureInfo.InvariantCulture) / step).ToString("0.0", CultureInfo.InvariantCulture)));
        piece["growcnt"] = Text(Strengthenings[rank - 1]);
        piece["growcost"] = $"30000{rank}";
        piece["fenjie"] = $"30001{rank}";
        if (piece.Take("mastery") is { Length: > 0 } mastery)
            piece["REQATTR"] = $"{mastery}|{Math.Max(1, Mastery[rank - 1])}";
        if (piece["can_remake"] == "0")
            piece["canfenjie"] = piece["SELLPRIC"] = "0"; // the story needs this piece again, so the hero cannot sell it or take it apart
        piece.Default("SELLPRIC", Price[rank - 1] * quality);
        piece["AFFIX"] = place switch { 1 => "1", <= 4 => "2", _ => "3" };
        piece["Affix_rc"] = Text(RandomTries[quality - 1]);
        piece["xilian_cost1"] = $"30002{rank}";
        piece["xilian_cost2"] = $"30003{rank}";
        if (quality == 1)
            piece["can_xilian"] = "0";
        if (quality is 1 or 5 || piece["can_remake"] == "0")
            return;
        piece["can_remake"] = "1";
        piece["remake_cost"] = $"30004{rank}";
        piece["remake_group"] = $"3001{place}{rank}";
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
