using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Fills the records of things in the bag with what the tables say of their kind.</summary>
internal static class Describing
{
    /// <summary>Makes a record with what the tables say of a kind of thing; an empty record when there is no such kind.</summary>
    public static BpBagData Kind(int id, GameTables tables)
    {
        var kind = new BpBagData { Id = id };
        kind.Describe(tables);
        return kind;
    }

    /// <summary>Makes a record of a thing that the server gives. The tables have not been asked about its kind yet.</summary>
    public static BpBagData ToEntry(this RewardItem given) => new()
    {
        Id = given.Id,
        Onlyid = given.Onlyid,
        NumBag = given.NumBag,
        Randomatt = { given.Randomatt },
        Isnew = given.Isnew,
        StrengthenCount = given.StrengthenCount,
        StrengthenAttr = { given.StrengthenAttr },
        GridIndex = given.GridIndex,
    };

    /// <summary>False when there is no such thing; the record then stays as it was.</summary>
    public static bool Describe(this BpBagData entry, GameTables tables)
    {
        var id = $"{entry.Id}";
        if (tables.data_item.TryGetValue(id, out var item))
            Describe(entry, item);
        else if (tables.data_equipment.TryGetValue(id, out var piece))
            Describe(entry, piece, tables);
        else
            return false;
        return true;
    }

    /// <summary>The name, with a number for how often the thing was strengthened.</summary>
    public static string FullName(this BpBagData thing) => thing.StrengthenCount > 0 ? $"{thing.Name}+{thing.StrengthenCount}" : thing.Name;

    /// <summary>Works out the score by which pieces are compared. Called whenever a piece has changed.</summary>
    public static void Rate(this BpBagData piece, GameTables tables) => piece.EquipScore = Piece.Score(piece, tables);

    private static void Describe(BpBagData entry, DataItem row)
    {
        entry.Type = BpItemType.Item;
        entry.Itemtype = row.GetInt(DataItem.DataHeader.TYPE);
        entry.Icon = row.GetData(DataItem.DataHeader.ICON);
        entry.Name = row.GetData(DataItem.DataHeader.NAME);
        entry.Desc = row.GetData(DataItem.DataHeader.DESC);
        entry.Price = row.GetInt(DataItem.DataHeader.PRICE);
        entry.Quality = (BpQuality)row.GetInt(DataItem.DataHeader.QUALITY);
        entry.Quantity = row.GetInt(DataItem.DataHeader.QUANTITY);
        entry.ReqLv = row.GetInt(DataItem.DataHeader.REQLV);
        entry.Effect.Clear();
        entry.Effect.AddRange(RoleAttributes.Read(row.GetData(DataItem.DataHeader.EFFECT)));
        entry.Attribute.Clear();
        entry.Attribute.AddRange(entry.Effect
            .Take(ListCell.Ids(row.GetData(DataItem.DataHeader.REQATTR)).Length)
            .Where(effect => (int)effect.Name != ItemEffects.Manual));
    }

    private static void Describe(BpBagData entry, DataEquipment row, GameTables tables)
    {
        entry.Type = BpItemType.Equipment;
        entry.Icon = row.GetData(DataEquipment.DataHeader.ICON);
        entry.Name = row.GetData(DataEquipment.DataHeader.NAME);
        entry.Desc = row.GetData(DataEquipment.DataHeader.DESC);
        entry.Price = row.GetInt(DataEquipment.DataHeader.SELLPRIC);
        entry.Quality = (BpQuality)row.GetInt(DataEquipment.DataHeader.QUALITY);
        entry.Position = (BpPosition)row.GetInt(DataEquipment.DataHeader.POSITION);
        entry.Passive = row.GetInt(DataEquipment.DataHeader.PASSIVE) == 1;
        entry.ReqLv = row.GetInt(DataEquipment.DataHeader.REQLV);
        entry.Effect.Clear();
        entry.Effect.AddRange(RoleAttributes.Read(row.GetData(DataEquipment.DataHeader.EFFECT)));
        entry.Attribute.Clear();
        entry.Attribute.AddRange(Piece.MainAttributes(row));
        entry.Rate(tables);
    }
}
