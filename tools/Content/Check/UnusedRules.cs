namespace Mofeng.Content.Check;

/// <summary>Rows that nothing leads to were probably forgotten. It runs last, when all references have been followed.</summary>
internal static class UnusedRules
{
    private static readonly string[] Named =
    [
        "item", "Equipment", "itembag", "DropGroup", "Skill", "Skilleffect", "Skillbuff", "Skilltexiao", "Skillcost", "Talk", "Talk1", "Talk2",
        "target", "questlist", "teach", "make", "gift", "sell", "TP", "Npc", "Affix", "Affixgroup",
    ];

    /// <summary>
    /// Things that can no longer be had, but may still be in the bags of older roles; and a state that no art brings, but that each blow
    /// asks about.
    /// </summary>
    private static readonly HashSet<string> Kept = [.. Enumerable.Range(35022, 7).Select(static id => $"item {id}"), "Skillbuff 122"];

    public static void Check(GameContent content)
    {
        foreach (var table in content.Tables.All)
            if (Named.Contains(Path.GetFileNameWithoutExtension(table.File)))
                foreach (var (key, _) in table.Rows)
                    if (Path.GetFileNameWithoutExtension(table.File) is var name && !content.References.IsUsed(name, key) && !Kept.Contains($"{name} {key}"))
                        content.Report.Warn(table.File, key, "", "Nothing refers to this row.");
    }
}
