namespace Mofeng.Rules.Texts;

/// <summary>One thing that a teacher asks for: "3:10202:1:5" is level 5 in skill 10202.</summary>
/// <param name="Missing">How much more of it the pupil would need.</param>
public readonly record struct Need(Field Kind, string Id, string Value, bool IsMet, double Missing);

/// <summary>What a teacher asks of a pupil before a lesson. All of it has to be met.</summary>
public static class Requirement
{
    public static readonly IReadOnlyDictionary<string, Field[]> Forms = new Dictionary<string, Field[]>
    {
        ["3"] = [Field.Skill, Field.Comparison, Field.Number],
        ["5"] = [Field.Meridian, Field.Comparison, Field.Number],
        ["6"] = [Field.Attribute, Field.Comparison, Field.Number],
    };

    public static bool IsMet(string text, IPlayerState player) => TryRead(text, player, out var needs) && needs.All(need => need.IsMet);

    /// <summary>Reads the requirements to show. False when an entry has too many or too few fields: then the lesson is closed to all pupils.</summary>
    public static bool TryRead(string text, IPlayerState player, out List<Need> needs)
    {
        needs = [];
        foreach (var entry in text.Split(';'))
        {
            var fields = entry.Split(':');
            if (fields[0] == "-1")
                return true;
            if (!Forms.TryGetValue(fields[0], out var form))
                continue;
            if (fields.Length != form.Length + 1)
                return false;

            // An entry with another comparison is no requirement.
            if (fields[2] is not ("1" or "2"))
                continue;
            var held = Held(form[0], fields[1], player);
            needs.Add(new Need(form[0], fields[1], fields[3], Comparison.Holds(held, fields[2], fields[3]), (Comparison.Number(fields[3]) ?? 0) - (held ?? 0)));
        }

        return true;
    }

    private static double? Held(Field kind, string id, IPlayerState player) => kind switch
    {
        Field.Skill => player.SkillLevel(id),
        Field.Meridian => player.MeridianLayer(id),
        _ => Comparison.Number(id) is { } number ? player.Attribute(number) : null,
    };
}
