using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>A piece of equipment: what wearing it does, who may wear it, what it is worth.</summary>
public static class Piece
{
    /// <summary>The forge and the detail popup show no more attributes.</summary>
    private const int MostGrowing = 2;

    /// <summary>The attributes printed on the piece. A piece that has no requirement for its wearer gives none.</summary>
    public static IEnumerable<BpAttribute> MainAttributes(DataEquipment row) =>
        row.GetData(REQATTR).Length > 0 ? RoleAttributes.Read(row.GetData(EFFECT)) : [];

    /// <summary>What changes on the role when the piece is put on, or, with a sign of -1, taken off.</summary>
    public static List<AttrChange> Changes(BpBagData piece, int sign, GameTables tables)
    {
        var changes = new List<AttrChange>();
        foreach (var bonus in piece.StrengthenAttr.Concat(tables.GetDataEquipment($"{piece.Id}") is { } row ? MainAttributes(row) : []))
            if (bonus.Name != BpAttributeName.None)
                changes.AddRange(Growth.Gain(bonus.Name, sign * bonus.Value, tables));

        // Random inner power does not raise the cap of true qi.
        foreach (var random in RandomAttribute.ReadAll(piece.Randomatt))
            changes.Add(new() { Field = random.Attribute, Value = sign * random.Value });
        return changes;
    }

    /// <summary>What strengthening once adds, for each printed attribute that can grow.</summary>
    public static List<BpAttribute> Strengthening(DataEquipment row)
    {
        var values = ListCell.Ids(row.GetData(growval));
        return MainAttributes(row).Take(MostGrowing)
            .Select((main, index) => new BpAttribute { Name = main.Name, Value = ListCell.Single(values.ElementAtOrDefault(index) ?? "").Float(0) })
            .ToList();
    }

    public static bool CanWear(DataEquipment row, RepeatedField<BpAttribute> attributes) =>
        ListCell.Entries(row.GetData(REQATTR)).All(need => need.Count < 2 || Meets(need, attributes));

    /// <param name="need">One attribute and how much of it the piece asks for.</param>
    public static bool Meets(Entry need, RepeatedField<BpAttribute> attributes) =>
        attributes.Of((BpAttributeName)need.Int(0)) >= need.Float(1);

    /// <summary>The score by which pieces are compared.</summary>
    public static int Score(BpBagData piece, GameTables tables)
    {
        var printed = tables.GetDataEquipment($"{piece.Id}") is { } row ? RoleAttributes.Read(row.GetData(EFFECT)) : [];
        return printed.Concat(piece.StrengthenAttr).Sum(bonus => Scores.Of((int)bonus.Name, bonus.Value, tables))
            + RandomAttribute.ReadAll(piece.Randomatt).Sum(random => Scores.Of(random.Attribute, random.Value, tables));
    }
}
