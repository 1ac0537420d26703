using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

public static class Scores
{
    /// <summary>The score of one attribute. It is cut to a whole number before the scores are added: two of 1.5 make 2.</summary>
    public static int Of(int attribute, float value, GameTables tables) =>
        tables.data_attribute.TryGetValue($"{attribute}", out var row)
            ? Figures.Cut(value * row.GetFloat(DataAttribute.DataHeader.pingfen))
            : 0;

    /// <summary>The score of a role, which decides its title.</summary>
    public static int Role(RepeatedField<BpAttribute> attributes, GameTables tables) =>
        attributes.Select((attribute, number) => Of(number, attribute.Value, tables)).Sum();
}
