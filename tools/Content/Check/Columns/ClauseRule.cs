/*
 * Checks the small language of conditions, stop lists and requirements that a cell may hold. Each
 * of the three entry methods settles its special text itself and hands the rest to All with the
 * forms of its language. All cuts the text at ';' into clauses, Clause cuts these at ':' into a
 * kind and its fields, and Value checks each field by its type. Rows named in a clause are marked
 * as used in References, like those named by a whole cell.
 */
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check.Columns;

/// <summary>Checks whether conditions have a form that the game can read.</summary>
internal static class ClauseRule
{
    /// <summary>
    /// The full name is needed here and in the two methods below, because the short one would mean
    /// the method of this class.
    /// </summary>
    public static string? Condition(string text, References references) =>
        text.Length == 0 ? "An empty condition never holds. Write 0 for 'always'." : All(text, Mofeng.Rules.Texts.Condition.Forms, references);

    public static string? StopList(string text, References references) =>
        text.Length == 0 ? null : All(text, Mofeng.Rules.Texts.StopList.Forms, references);

    public static string? Requirement(string text, References references) =>
        text == "-1" ? null : All(text, Mofeng.Rules.Texts.Requirement.Forms, references);

    private static string? All(string text, IReadOnlyDictionary<string, Field[]> forms, References references) =>
        text.Split(';').Select(clause => Clause(clause, forms, references)).FirstOrDefault(fault => fault is not null);

    private static string? Clause(string clause, IReadOnlyDictionary<string, Field[]> forms, References references)
    {
        var fields = clause.Split(':');
        if (!forms.TryGetValue(fields[0], out var form))
            return $"'{clause}' begins with an unknown kind. Known are {string.Join(", ", forms.Keys)}.";
        // A form lists the fields without the kind, so a form of two fields needs three parts in
        // the clause. Zip would silently drop what is missing or too much.
        if (fields.Length != form.Length + 1)
            return $"'{clause}' has {fields.Length} fields instead of {form.Length + 1} ({string.Join(", ", form.Select(field => field.ToString()).Prepend("kind"))}).";

        return form.Zip(fields.Skip(1), (field, value) => Value(field, value, references))
            .Select(fault => fault is null ? null : $"'{clause}': {fault}").FirstOrDefault(fault => fault is not null);
    }

    /// <summary>
    /// For a time, Range comes first, so int.Parse only meets a whole number: 1275 passes the
    /// range, but its last two digits, 75, are no minutes. A field type not named here only has to
    /// be a whole number; one that refers to a table needs its own line.
    /// </summary>
    private static string? Value(Field field, string value, References references) => field switch
    {
        Field.Task => references.Find("quest", value),
        Field.Item => references.Find("item/Equipment", value),
        Field.Skill => references.Find("Skill", value),
        Field.Npc => references.Find("Npc", value),
        Field.Attribute => references.Find("Attribute", value),
        Field.Meridian => references.Find("Jingmai_type", value),
        Field.School => references.Find("School", value),
        Field.Status => NumberRule.Range("1..5", value),
        Field.Comparison => value is "1" or "2" ? null : $"'{value}' is no comparison: 1 is 'at least', 2 is 'below'.",
        Field.Time => NumberRule.Range("0..2359", value) ?? (int.Parse(value) % 100 < 60 ? null : $"{value} is no time of day: 1205 is 12:05."),
        Field.Percent => NumberRule.Range("0..100", value),
        _ => NumberRule.Whole(value),
    };
}
