using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

/// <summary>
/// A description may say where a thing can be found (the thing's source, the card of a place, the page of the trials). It must really be
/// found there.
/// </summary>
internal static class PromiseRules
{
    /// <summary>Money comes in purses, not as a thing.</summary>
    private static readonly string[] Purse = ["30000", "30001"];

    public static void Check(GameContent content)
    {
        var givers = new Givers(content);
        foreach (var (id, place) in content.Tables.data_node)
            if (content.Tables.data_itembag.TryGetValue(place.GetData(DataNode.DataHeader.DROPLIST), out var card))
                foreach (var thing in content.Tables.ItemsOf(place.GetData(DataNode.DataHeader.DROPLIST)).Select(static entry => entry[0]).Where(thing => !givers.IsFoundAt(id, thing)))
                    content.Report.Stop(card, DataItemBag.DataHeader.DROPITEM, $"shows {thing}, which nobody gives again and again at {place.GetData(DataNode.DataHeader.NAME)}.");

        var things = Sources.Of(content);
        foreach (var (id, item) in content.Tables.data_item)
            if (things.Contains(id) && !Purse.Contains(id) && item.GetData(DataItem.DataHeader.address) is { Length: > 1 } source)
                foreach (var fault in Faults(id, source, givers))
                    content.Report.Stop(item, DataItem.DataHeader.address, fault);
    }

    private static IEnumerable<string> Faults(string thing, string source, Givers givers)
    {
        foreach (var words in source.Split('、'))
        {
            var names = givers.NamedIn(words);
            if (names.Count == 0)
                yield return $"names nobody and no place with '{words}'.";
            foreach (var name in names.Where(name => !givers.Gives(name, thing)))
                yield return $"is wrong: this is not to be had from {name}.";
        }

        if (givers.SellersOf(thing).ToList() is { Count: > 0 } sellers && !sellers.Exists(seller => source.Contains(seller, StringComparison.Ordinal)))
            yield return $"leaves out who sells it: {string.Join(", ", sellers)}.";
        if (givers.Gives(Givers.Stores, thing) && !source.Contains(Givers.Stores, StringComparison.Ordinal))
            yield return $"leaves out {Givers.Stores}, which all have it.";
    }
}
