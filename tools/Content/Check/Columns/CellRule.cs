/*
 * Checks one cell against the words of a column's rule and says what is wrong with it. Fault tries
 * the words in turn, Try tells lists and words for the whole cell from single entries, TryList and
 * TryEntry cut the text into parts, and TryValue judges a part with References, NumberRule or
 * ClauseRule. In all of them null means right.
 */
using System.Globalization;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check.Columns;

/// <summary>
/// What a column may hold, written as alternatives: "=0 @item" is 0 or the key of an item, "empty ;@item|1.." nothing or
/// a list of items with their counts. See <see cref="ColumnRules"/> for all words.
/// </summary>
internal sealed class CellRule(string words, References references)
{
    private readonly string[] _words = words.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>What is wrong with the cell; null when it is right.</summary>
    public string? Fault(string cell)
    {
        string? fault = null;
        foreach (var word in _words)
            if ((fault = Try(word, cell)) is null)
                return null;
        return cell.Length == 0 ? "must not be empty." : fault;
    }

    private string? Try(string word, string cell) => word[0] switch
    {
        '=' => cell == word[1..] ? null : $"has to be {word[1..]}.",
        ';' or ':' or '|' => TryList(word[0], word[1..], cell),
        _ when word == "unread" => null,
        _ when word == "empty" => cell.Length == 0 ? null : "has to be empty.",
        _ => TryEntry(word, cell),
    };

    private string? TryList(char separator, string entry, string cell)
    {
        var entries = ListCell.Ids(cell, separator);
        if (entries.Length == 0)
            return "must not be empty.";
        if (entries.Contains(""))
            return $"has an empty entry. Nothing may stand before or behind the list, and no '{separator}' twice.";
        // Stops at the first faulty entry; the rows named behind it are not marked as used.
        return entries.Select(text => TryEntry(entry, text)).FirstOrDefault(fault => fault is not null);
    }

    private string? TryEntry(string form, string entry)
    {
        // The separator is sought in the form, not in the entry: a condition full of ';' and ':'
        // has a form without them and goes to TryValue whole.
        var between = form.Contains('|') ? '|' : form.Contains(':') ? ':' : form.Contains(';') ? ';' : '\0';
        if (between == '\0')
            return TryValue(form, entry);

        var forms = form.Split(between);
        // A text at the end may hold '|' itself: under "1..99|text" the entry "3|a|b" becomes "3"
        // and "a|b".
        var parts = entry.Split(between, between == '|' && forms[^1] == "text" ? forms.Length : int.MaxValue);
        // Zip ends with the shorter side, so a missing or extra part has to be caught here.
        if (parts.Length != forms.Length)
            return $"'{entry}' has {parts.Length} parts instead of {forms.Length}, with '{between}' between them.";
        return forms.Zip(parts, TryValue).FirstOrDefault(fault => fault is not null);
    }

    /// <summary>
    /// For "num+" the least value is float.Epsilon, the smallest float above 0, so 0 fails. An
    /// unknown word throws, since the mistake is in the rule and not in the content.
    /// </summary>
    private string? TryValue(string form, string value) => form[0] switch
    {
        '@' => references.Find(form[1..], value),
        '^' => references.Asset(form[1..], value),
        >= '0' and <= '9' or '-' => NumberRule.Range(form, value),
        _ => form switch
        {
            "text" or "line" => value.Length == 0 ? "must not be empty." : null,
            "int" => NumberRule.Whole(value),
            "num" => NumberRule.Decimal(value, float.NegativeInfinity),
            "num0" => NumberRule.Decimal(value, 0),
            "num+" => NumberRule.Decimal(value, float.Epsilon),
            "date" => DateTime.TryParse(value, CultureInfo.InvariantCulture, out _) ? null : $"'{value}' is no date: 2027-01-31, with a time of day if you like.",
            "condition" => ClauseRule.Condition(value, references),
            "stop" => ClauseRule.StopList(value, references),
            "need" => ClauseRule.Requirement(value, references),
            _ => throw new ArgumentException($"Unknown word '{form}' in a column rule."),
        },
    };
}
