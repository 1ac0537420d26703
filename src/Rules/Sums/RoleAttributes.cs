using Google.Protobuf.Collections;
using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

/// <summary>The attribute list of a role, where entry n is the attribute with number n.</summary>
public static class RoleAttributes
{
    /// <summary>Numbers 0 to 59.</summary>
    public const int Count = 60;

    /// <summary>The tables know tenths, and a talent makes hundredths of them.</summary>
    private const int Decimals = 2;

    /// <summary>The attributes that a cell like "23|15;24|8" gives.</summary>
    public static IEnumerable<BpAttribute> Read(string cell) =>
        ListCell.Entries(cell)
            .Where(pair => pair.Count >= 2)
            .Select(pair => new BpAttribute { Name = (BpAttributeName)pair.Int(0), Value = pair.Float(1) });

    public static float Of(this RepeatedField<BpAttribute> attributes, BpAttributeName name) =>
        (int)name >= 0 && (int)name < attributes.Count ? attributes[(int)name].Value : 0;

    /// <summary>
    /// Adds every change, one after the other, so exactly that what is taken off again leaves no trace. A number that names no
    /// attribute is passed over.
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

    /// <summary>Gives back what sums of fractions have taken: 31.999998 is shown as 31 and was 32.</summary>
    public static void Settle(this RepeatedField<BpAttribute> attributes)
    {
        foreach (var attribute in attributes)
            attribute.Value = Exact(attribute.Value);
    }

    private static float Exact(double value) => (float)Math.Round(value, Decimals);
}
