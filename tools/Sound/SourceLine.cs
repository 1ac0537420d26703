/*
 * Cuts source text into words and turns them into typed values for the readers. Lines are made
 * only through Of, which drops those without words, so there is a first word in every line handed
 * out. Number, Key, Instrument and Sign fetch their word through the indexer, and all report
 * trouble through Fault, which adds file, line and column.
 */
using System.Globalization;

namespace Mofeng.Sound;

/// <summary>A line of a source text, cut into words. Each word knows its place, for messages about faults.</summary>
public sealed class SourceLine
{
    private readonly string _file;
    private readonly int _number;
    private readonly List<(string Text, int Column)> _words = [];

    private SourceLine(string file, int number, string text)
    {
        (_file, _number) = (file, number);
        var end = text.IndexOf('#');
        if (end >= 0)
            text = text[..end];
        // Moves on by a whole word or by one blank. Columns count from 1: in "key D4" the words
        // stand at 1 and 5.
        for (var i = 0; i < text.Length;)
        {
            var start = i;
            while (i < text.Length && !char.IsWhiteSpace(text[i]))
                i++;
            if (i > start)
                _words.Add((text[start..i], start + 1));
            else
                i++;
        }
    }

    public int Count => _words.Count;

    /// <summary>
    /// A missing word becomes a fault in the text, so callers need not check Count first.
    /// </summary>
    public string this[int index] => index < _words.Count ? _words[index].Text : throw Fault(index, "something is missing here");

    /// <summary>All lines that are not empty. A remark begins with "#".</summary>
    public static IEnumerable<SourceLine> Of(string file, string text, int first = 1) =>
        text.Split('\n').Select((line, i) => new SourceLine(file, first + i, line.TrimEnd('\r'))).Where(line => line.Count > 0);

    /// <summary>
    /// Both limits are allowed. The invariant culture makes the point the decimal sign on every
    /// machine, and NaN fails the comparisons.
    /// </summary>
    public double Number(int index, double low, double high) =>
        double.TryParse(this[index], NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && value >= low && value <= high
            ? value
            : throw Fault(index, string.Create(CultureInfo.InvariantCulture, $"'{this[index]}' is no number from {low} to {high}"));

    public double Key(int index) =>
        Scale.TryKey(this[index], out var key) ? key : throw Fault(index, $"'{this[index]}' is no key; write it like D4 or bB3");

    public IInstrument Instrument(int index) =>
        Instruments.Find(this[index])
            ?? throw Fault(index, $"nobody plays '{this[index]}'; there are {string.Join(", ", Instruments.Names)}");

    public Sign Sign(int index)
    {
        try
        {
            return NoteReader.Read(this[index]);
        }
        catch (FormatException fault)
        {
            // The reader of notes does not know the place of the word, so it is added here.
            throw Fault(index, fault.Message);
        }
    }

    public SourceException Fault(int index, string fault)
    {
        // For a missing word the column is the one just behind the last word: 7 for "key D4". This
        // relies on the line having at least one word.
        var column = index < _words.Count ? _words[index].Column : _words[^1].Column + _words[^1].Text.Length;
        return new SourceException(_file, _number, column, fault);
    }
}
