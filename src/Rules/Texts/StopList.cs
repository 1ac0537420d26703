namespace Mofeng.Rules.Texts;

/// <summary>
/// When a person stops the hero on his way. Written like a <see cref="Condition"/>, but it only compares with "at least", and an empty text
/// is always met.
/// </summary>
public static class StopList
{
    public static readonly IReadOnlyDictionary<string, Field[]> Forms = new Dictionary<string, Field[]>
    {
        ["1"] = [Field.Task, Field.Status],
        ["2"] = [Field.Item, Field.Number],
        ["3"] = [Field.School],
        ["4"] = [Field.Npc, Field.Number],
        ["5"] = [Field.Skill, Field.Number],
    };

    public static bool Holds(string text, IPlayerState player) =>
        text.Split(';').Any(clause => ClauseHolds(clause.Split(':'), player));

    private static bool ClauseHolds(string[] fields, IPlayerState player)
    {
        if (fields.Length < 2)
            return true;

        var value = fields.Length > 2 ? Comparison.Number(fields[2]) : null;
        return fields[0] switch
        {
            "1" => value is not null && player.TaskStatus(fields[1]) == value,
            "2" => player.ItemCount(fields[1]) >= value,
            "3" => player.School == Comparison.Number(fields[1]),
            "4" => player.FavourPoints(fields[1]) >= value,
            "5" => player.SkillLevel(fields[1]) >= value,
            _ => false,
        };
    }
}
