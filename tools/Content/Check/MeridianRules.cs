/*
 * Checks that the meridian tables fit the fixed places of the page and agree with each other. For
 * each meridian, Check groups the points by layer, walks from layer 1 to maxtupo, and passes the
 * attributes of each layer to CheckGain. The rows for leaving a layer are tested twice: for gaps
 * within that walk, and for their COST in a loop of their own.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Break = Mofeng.Rules.Tables.DataJingmaiTupo.DataHeader;
using Point = Mofeng.Rules.Tables.DataJingmai.DataHeader;

namespace Mofeng.Content.Check;

internal static class MeridianRules
{
    public static void Check(GameContent content)
    {
        var (tables, report) = (content.Tables, content.Report);
        if (tables.data_jingmaiType.Count != 20)
            report.Stop("Jingmai_type.csv", "", "", $"There are {tables.data_jingmaiType.Count} meridians; the page has twenty.");

        foreach (var (id, meridian) in tables.data_jingmaiType)
        {
            // A lookup gives an empty sequence for a layer without points, so the loop below can
            // ask for each layer without a test.
            var layers = tables.data_jingmai.Values.Where(point => point.GetData(Point.TYPE) == id).ToLookup(point => point.GetInt(Point.RANK));
            var breaks = tables.data_jingmaitupo.Values.Where(row => row.GetData(Break.type) == id).Select(row => row.GetInt(Break.RANK)).ToHashSet();
            var top = meridian.GetInt(DataJingmaiType.DataHeader.maxtupo);
            for (var layer = 1; layer <= top; layer++)
            {
                var points = layers[layer].ToList();
                // The test for 0 is needed for layer 1, which would otherwise agree with itself
                // even when empty.
                if (points.Count == 0 || points.Count != layers[1].Count())
                    report.Stop(meridian, DataJingmaiType.DataHeader.maxtupo, $"Layer {layer} has {points.Count} points, the first has {layers[1].Count()}. The page has one place for each.");
                if (points.Select(point => ListCell.Single(point.GetData(Point.ATTRIBUTE))[0]).Distinct().Count() > 5)
                    report.Stop(meridian, DataJingmaiType.DataHeader.maxtupo, $"Layer {layer} raises more than the five attributes that are shown.");
                // Runs for each layer, so an attribute that several layers raise is checked again
                // in each of them.
                foreach (var attribute in points.Select(point => ListCell.Single(point.GetData(Point.ATTRIBUTE))[0]).Distinct())
                    CheckGain(meridian, attribute, content);
                // The top layer needs no row: with a maxtupo of 4, rows for 1, 2 and 3 are enough.
                if (layer < top && !breaks.Contains(layer))
                    report.Stop(meridian, DataJingmaiType.DataHeader.maxtupo, $"Jingmai_tupo.csv has no row for leaving layer {layer}.");
            }
        }

        foreach (var row in tables.data_jingmaitupo.Values)
            if (row.GetData(Break.SERIAL) != row.GetData(Break.COST))
                report.Stop(row, Break.COST, "has to be the row's own number.");
    }

    /// <summary>
    /// What a meridian gives must be named in its description, and must be of use in duels or for weapons: opening it costs much true qi.
    /// </summary>
    private static void CheckGain(DataJingmaiType meridian, string attribute, GameContent content)
    {
        // An attribute that is not in the table is skipped here without a report.
        if (!content.Tables.data_attribute.TryGetValue(attribute, out var row))
            return;
        var name = row.GetData(DataAttribute.DataHeader.NAME);
        if (!meridian.GetData(DataJingmaiType.DataHeader.desc).Contains(name))
            content.Report.Stop(meridian, DataJingmaiType.DataHeader.desc, $"does not tell that it raises {name}.");
        // A weight of 0 or none is accepted if some piece of equipment asks for the attribute; the
        // search covers all equipment, not only weapons.
        if (row.GetInt(DataAttribute.DataHeader.pingfen) == 0
            && !content.Tables.data_equipment.Values.Any(piece => ListCell.Entries(piece.GetData(DataEquipment.DataHeader.REQATTR)).Any(need => need[0] == attribute)))
            content.Report.Stop(meridian, DataJingmaiType.DataHeader.desc, $"raises {name}, which does nothing.");
    }
}
