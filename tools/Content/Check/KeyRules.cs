/*
 * Reports keys that are empty, have blanks around them, are no number, or are 0 where 0 means
 * "none"; sheets without a KeyCell are skipped.
 */
using Mofeng.Content.Check.Columns;

namespace Mofeng.Content.Check;

internal static class KeyRules
{
    /// <summary>
    /// Keys of these tables may be words, so Fault tests them only for blanks and emptiness.
    /// </summary>
    private static readonly string[] WithTexts = ["Skilltexiao", "GiftCode", "Mail"];

    /// <summary>Tables in which a row may have the key 0. In all others 0 means "none".</summary>
    private static readonly string[] WithZero = ["School", "Skilltupo", "Towerrank", "Advert", "RivalGroup"];

    public static void Check(IEnumerable<Sheet> sheets, Report report)
    {
        foreach (var sheet in sheets.Where(sheet => sheet.KeyCell is not null))
            foreach (var key in sheet.Keys)
                if (Fault(sheet.Name, key) is { } fault)
                    report.Stop(sheet.File, key, "", fault);
    }

    /// <summary>
    /// The first fault found wins, so " 0" is reported for its blank and not for being 0.
    /// </summary>
    private static string? Fault(string table, string key) =>
        key.Trim() != key || key.Length == 0 ? "A key has to be filled, without blanks around it."
        : WithTexts.Contains(table) ? null
        : NumberRule.Range("0..", key) is { } fault ? $"This key is no number: {fault}"
        : key == "0" && !WithZero.Contains(table) ? "0 means 'none' and cannot be a key here."
        : null;
}
