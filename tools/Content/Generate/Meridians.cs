using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>Five layers of twenty meridians, from a line for each: its points in order and the attributes they raise in turn.</summary>
public static class Meridians
{
    private const int Layers = 5, FirstCost = 4;
    private const double NextCost = 4.25, DearerEachLayer = 1.5;

    // What one point gives in each layer. A hero can open some points of the first layer on one evening, and trials open the way to the
    // second. Both must be felt in duels, but must not decide those of the story.
    private static readonly int[] Vigour = [2, 12, 24, 32, 40], Strength = [1, 1, 3, 4, 5];

    // The guide shows one meridian that raises nothing but force and skill. Two or three of its points must be visible in each blow.
    private static readonly int[] OnlyForce = [3, 4, 5, 6, 7];

    // Chances and agility rise by the same amount in each layer. If later layers gave more of them, they would become far too high.
    private static readonly HashSet<string> Even = ["25", "26", "27", "28"];

    private const string Health = "21", Force = "23";

    /// <summary>Skills with weapons. A layer raises them by a fixed sum, however many points it has.</summary>
    private static readonly HashSet<string> Masteries = ["31", "32", "33", "34", "35"];

    private const int Mastery = 10;

    public static void Write(Book book)
    {
        foreach (var meridian in book.Each("Jingmai_type"))
        {
            var id = meridian.Number("SERIAL");
            var points = meridian.Take("points").Split(' ');
            var raises = meridian.Take("raises").Split(' ');
            string[] inTurn = [.. points.Select((_, i) => raises[i % raises.Length])];
            var first = id < 200 ? 10 * (id - 101) + 1 : 100 + 10 * (id - 201) + 1;
            for (var layer = 1; layer <= Layers; layer++)
            {
                for (var i = 0; i < points.Length; i++)
                    book.Add("Jingmai", "SERIAL", 1000 * layer + first + i, "NAME", points[i], "TYPE", id, "SEQ", i + 1, "RANK", layer,
                        "ATTRIBUTE", Raise(inTurn, i, layer), "COST", Cost(i, layer));
                if (layer < Layers)
                    Breakthrough(book, meridian, id, layer);
            }
        }
    }

    private static string Raise(string[] raises, int place, int layer)
    {
        var attribute = raises[place];
        if (Masteries.Contains(attribute))
            return $"{attribute}|{Mastery / raises.Count(other => other == attribute)}";
        if (raises.Where(IsStrength).All(known => known == Force))
            return $"{Force}|{OnlyForce[layer - 1]}";
        // All points of the first layer give health. Only the last point that could give something else does so.
        if (layer == 1)
            attribute = place == Array.FindLastIndex(raises, IsStrength) ? Array.Find(raises, known => IsStrength(known) && known != Health)! : Health;
        return $"{attribute}|{(attribute == Health ? Vigour[layer - 1] : Even.Contains(attribute) ? 1 : Strength[layer - 1])}";
    }

    private static bool IsStrength(string attribute) => !Masteries.Contains(attribute);

    private static string Cost(int place, int layer) =>
        Math.Round((FirstCost + NextCost * place) * Math.Pow(DearerEachLayer, layer - 1)).ToString(CultureInfo.InvariantCulture);

    private static void Breakthrough(Book book, Row meridian, int id, int layer)
    {
        // The page looks for the price under the number of the step. The maps for the first step cannot be bought on one evening.
        var step = $"6{id}{layer:00}";
        book.Add("Jingmai_tupo", "SERIAL", step, "type", id, "RANK", layer);
        Bags.Add(book, step, $"32011 {layer}; {(layer < 3 ? "31081" : "31082")} {layer + 4}", $"{meridian["NAME"]}第{layer}重");
    }
}
