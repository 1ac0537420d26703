namespace Mofeng.Content.Check;

/// <summary>Rows that nothing leads to were probably forgotten. It runs last, when all references have been followed.</summary>
internal static class UnusedRules
{
    private static readonly string[] Named =
    [
        "item", "Equipment", "itembag", "DropGroup", "Skill", "Skilleffect", "Skillbuff", "Skilltexiao", "Skillcost", "Talk", "Talk1", "Talk2",
        "target", "questlist", "teach", "make", "gift", "sell", "TP", "Npc", "Affix", "Affixgroup",
    ];

    public static void Check(GameContent content)
    {
        foreach (var table in content.Tables.All)
            if (Named.Contains(Path.GetFileNameWithoutExtension(table.File)))
                foreach (var (key, _) in table.Rows)
                    if (!content.References.IsUsed(Path.GetFileNameWithoutExtension(table.File), key))
                        content.Report.Warn(table.File, key, "", "Nothing refers to this row.");
    }
}
