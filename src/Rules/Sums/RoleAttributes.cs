using Google.Protobuf.Collections;
using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

/// <summary>The attribute list of a role, where entry n is the attribute with number n.</summary>
public static class RoleAttributes
{
    /// <summary>Numbers 0 to 59.</summary>
    public const int Count = 60;

    /// <summary>To so many decimals attributes are rounded. The tables have tenths, and a talent can make hundredths of them.</summary>
    private const int Decimals = 2;

    /// <summary>The attributes that a cell like "23|15;24|8" gives.</summary>
    public static IEnumerable<BpAttribute> Read(string cell) =>
        ListCell.Entries(cell)
            .Where(pair => pair.Count >= 2)
            .Select(pair => new BpAttribute { Name = (BpAttributeName)pair.Int(0), Value = pair.Float(1) });

    public static float Of(this RepeatedField<BpAttribute> attributes, BpAttributeName name) =>
        (int)name >= 0 && (int)name < attributes.Count ? attributes[(int)name].Value : 0;

    /// <summary>
    /// Adds the changes one after the other, rounded to hundredths, so that a piece put on and taken off again leaves no remainder. Numbers
    /// that name no attribute are ignored.
    /// </summary>
    public static void Apply(this RepeatedField<BpAttribute> attributes, IEnumerable<AttrChange> changes)
    {
        foreach (var change in changes)
        {
            if (change.Field is < 0 or >= Count)
                continue;
            while (attributes.Count <= change.Field)
                attributes.Add(new BpAttribute());
            attributes[change.Field].Value = Exact((double)attributes[change.Field].Value + change.Value);
        }
    }

    /// <summary>Rounds the attributes to hundredths: many added fractions may have left 31.999998 in place of 32, which would be shown as 31.</summary>
    public static void Settle(this RepeatedField<BpAttribute> attributes)
    {
        foreach (var attribute in attributes)
            attribute.Value = Exact(attribute.Value);
    }

    private static float Exact(double value) => (float)Math.Round(value, Decimals);
}
