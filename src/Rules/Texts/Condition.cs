namespace Mofeng.Rules.Texts;

/// <summary>
/// The conditions that open tasks, people and functions: "1:10001:2;10:1:5000" holds when task 10001 is finished or the
/// purse holds 5000 coins. Any clause is enough; an empty text never holds.
/// </summary>
public static class Condition
{
    /// <summary>The fields behind the kind of each clause.</summary>
    public static readonly IReadOnlyDictionary<string, Field[]> Forms = new Dictionary<string, Field[]>
    {
        ["0"] = [],
        ["1"] = [Field.Task, Field.Status],
        ["2"] = [Field.Item, Field.Comparison, Field.Number],
        ["3"] = [Field.Skill, Field.Comparison, Field.Number],
        ["4"] = [Field.Npc, Field.Comparison, Field.Number],
        ["5"] = [],
        ["6"] = [Field.Attribute, Field.Comparison, Field.Number],
        ["7"] = [Field.Comparison, Field.Number],
        ["8"] = [],
        ["9"] = [Field.Comparison, Field.Time],
        ["10"] = [Field.Comparison, Field.Number],
        ["11"] = [Field.Comparison, Field.Percent],
    };

    public static bool Holds(string text, IPlayerState player)
    {
        foreach (var clause in text.Split(';'))
        {
            var fields = clause.Split(':');
            if (!Forms.TryGetValue(fields[0], out var form))
                continue;

            // A clause with too many or too few fields counts as met, so that a slip in a table never locks a player out of the story.
            if (form.Length == 0 || fields.Length != form.Length + 1 || ClauseHolds(fields, player))
                return true;
        }

        return false;
    }

    private static bool ClauseHolds(string[] fields, IPlayerState player) => fields[0] switch
    {
        "1" => player.TaskStatus(fields[1]) is { } status && Comparison.Number(fields[2]) == status,
        "2" => Comparison.Holds(player.ItemCount(fields[1]), fields[2], fields[3]),
        "3" => Comparison.Holds(player.SkillLevel(fields[1]), fields[2], fields[3]),
        "4" => Comparison.Holds(player.FavourLevel(fields[1]), fields[2], fields[3]),
        "6" => Comparison.Number(fields[1]) is { } number && Comparison.Holds((int?)player.Attribute(number), fields[2], fields[3]),
        "7" => Comparison.Holds(player.Prestige, fields[1], fields[2]),
        "9" => Comparison.Holds(player.Now.Hour * 100 + player.Now.Minute, fields[1], fields[2]),
        "10" => Comparison.Holds(player.Coins, fields[1], fields[2]),
        "11" => fields[1] == "1" && player.Draw() < Comparison.Number(fields[2]),
        _ => false,
    };
}
