using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>Five layers of twenty meridians, from a line for each: its points in order and the attributes they raise in turn.</summary>
public static class Meridians
{
    private const int Layers = 5, FirstCost = 4, NextCost = 2;
    private const double DearerEachLayer = 1.5;

    // What one point of the first layer gives; the second layer gives twice as much, and so on.
    private static readonly Dictionary<string, int> Gain = new() { ["21"] = 8, ["23"] = 1, ["24"] = 1, ["30"] = 1, ["29"] = 5, ["31"] = 5, ["32"] = 5, ["33"] = 5, ["34"] = 5, ["35"] = 5 };

    // Chances and agility would run away if they grew with the layer.
    private static readonly HashSet<string> Even = ["25", "26", "27", "28", "29", "31", "32", "33", "34", "35"];

    public static void Write(Book book)
    {
        foreach (var meridian in book.Each("Jingmai_type"))
        {
            var id = meridian.Number("SERIAL");
            var points = meridian.Take("points").Split(' ');
            var raises = meridian.Take("raises").Split(' ');
            var first = id < 200 ? 10 * (id - 101) + 1 : 100 + 10 * (id - 201) + 1;
            for (var layer = 1; layer <= Layers; layer++)
            {
                for (var i = 0; i < points.Length; i++)
                    book.Add("Jingmai", "SERIAL", 1000 * layer + first + i, "NAME", points[i], "TYPE", id, "SEQ", i + 1, "RANK", layer,
                        "ATTRIBUTE", Raise(raises[i % raises.Length], layer), "COST", Cost(i, layer));
                if (layer < Layers)
                    Breakthrough(book, meridian, id, layer);
            }
        }
    }

    private static string Raise(string attribute, int layer) =>
        $"{attribute}|{Gain.GetValueOrDefault(attribute, 1) * (Even.Contains(attribute) ? 1 : layer)}";

    private static string Cost(int place, int layer) =>
        Math.Round((FirstCost + NextCost * place) * Math.Pow(DearerEachLayer, layer - 1)).ToString(CultureInfo.InvariantCulture);

    private static void Breakthrough(Book book, Row meridian, int id, int layer)
    {
        // The page finds the price under the number of the step itself.
        var step = $"6{id}{layer:00}";
        book.Add("Jingmai_tupo", "SERIAL", step, "type", id, "RANK", layer);
        Bags.Add(book, step, $"32011 {layer}; {(layer < 3 ? "31081" : "31082")} {layer}", $"{meridian["NAME"]}第{layer}重");
    }
}
