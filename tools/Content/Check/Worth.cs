using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Bag = Mofeng.Rules.Tables.DataItemBag.DataHeader;
using Gear = Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// How many coins a player can get for a thing in the best way: if he sells it as it is, takes it apart, opens it, or makes something of
/// it.
/// </summary>
internal sealed class Worth(GameTables tables)
{
    private const int Certain = 100;
    private const string Pack = "51";

    private readonly Dictionary<string, double> _known = [];

    public double Of(string thing)
    {
        if (_known.TryGetValue(thing, out var known))
            return known;
        var price = tables.data_item.TryGetValue(thing, out var item) ? item.GetInt(DataItem.DataHeader.PRICE)
            : tables.data_equipment.TryGetValue(thing, out var piece) ? piece.GetInt(Gear.SELLPRIC) : 0;
        _known[thing] = price; // so a pack that contains itself does not run for ever here; BagRules reports it
        return _known[thing] = Math.Max(price, OfContent(thing));
    }

    public double OfBag(string id) => !tables.data_itembag.TryGetValue(id, out var bag) ? 0
        : bag.GetInt(Bag.COIN)
            + Group(bag.GetData(Bag.DROPITEM)).Sum(entry => entry.Int(1) * Of(entry[0]))
            + ListCell.Entries(bag.GetData(Bag.DROPRND)).Sum(group => Math.Min(1, group.Int(1) == Certain ? 1 : group.Float(1))
                * Group(group[0]).Select(entry => entry.Int(1) * Of(entry[0])).DefaultIfEmpty().Average());

    private double OfContent(string thing)
    {
        if (tables.data_equipment.TryGetValue(thing, out var piece))
            return piece.GetInt(Gear.canfenjie) == 1 ? OfBag(piece.GetData(Gear.fenjie)) : 0;
        if (!tables.data_item.TryGetValue(thing, out var item) || ListCell.Single(item.GetData(DataItem.DataHeader.EFFECT)) is not { Count: > 1 } effect || effect[0] != Pack)
            return 0;
        return OfBag(effect[1]) / Math.Max(1, item.GetInt(DataItem.DataHeader.usenum));
    }

    private Entry[] Group(string id) =>
        tables.data_dropGroup.TryGetValue(id, out var group) ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)) : [];
}
