/*
 * Reads a line from left to right with one cursor that only moves forward. The constructor cuts
 * off the remark and the outer spaces; after that, Next takes one word with its number and stops
 * at the start of the following word, and Rest takes whatever remains. Next looks at a character
 * at once, so AtEnd must be false before it is called.
 */
using System.Globalization;

namespace Mofeng.Engine.Robot;

/// <summary>Splits a line into words, words in quotes, and a remark at the end.</summary>
internal sealed class WordReader
{
    private readonly string _line;
    private int _at;

    public WordReader(string line)
    {
        _line = WithoutRemark(line).Trim();
    }

    public bool AtEnd => _at >= _line.Length;

    /// <summary>The next word. A number after "#" picks one of several things of that name.</summary>
    public string Next(out bool quoted, out int number)
    {
        quoted = _line[_at] == '"';
        int end, start = _at;
        if (quoted)
        {
            end = _line.IndexOf('"', ++start);
            if (end < 0)
                throw new FormatException("a quote is not closed");
            _at = end + 1;
        }
        else
        {
            end = _line.AsSpan(_at).IndexOfAny(' ', '\t') is >= 0 and var length ? _at + length : _line.Length;
            // The number is no part of the word: Row#2 gives the word Row, and the cursor stays on
            // the # for Number to read.
            if (_line.IndexOf('#', _at, end - _at) is > 0 and var mark)
                end = mark;
            _at = end;
        }

        var word = _line[start..end];
        number = Number();
        if (!AtEnd && !char.IsWhiteSpace(_line[_at]))
            throw new FormatException($"a space is missing after {word}");
        SkipSpace();
        return word;
    }

    /// <summary>All that is left; quotes around it keep its outer spaces.</summary>
    public string Rest()
    {
        var rest = _line[_at..];
        _at = _line.Length;
        return rest is ['"', .. var inner, '"'] ? inner : rest;
    }

    private int Number()
    {
        // 0 stands for no number given, which is why a written #0 is refused below.
        if (AtEnd || _line[_at] != '#')
            return 0;
        var end = _at + 1;
        while (end < _line.Length && char.IsAsciiDigit(_line[end]))
            end++;
        if (!int.TryParse(_line.AsSpan(_at + 1, end - _at - 1), NumberStyles.None, CultureInfo.InvariantCulture, out var number) || number == 0)
            throw new FormatException("after # stands which one is meant, from 1");
        _at = end;
        return number;
    }

    private void SkipSpace()
    {
        while (!AtEnd && char.IsWhiteSpace(_line[_at]))
            _at++;
    }

    private static string WithoutRemark(string line)
    {
        var quoted = false;
        for (var i = 0; i < line.Length; i++)
        {
            if (line[i] == '"')
                quoted = !quoted;
            // A # inside a word, as in Row#2, is kept for Number; only one at the start or after
            // white space, outside quotes, begins a remark.
            if (line[i] == '#' && !quoted && (i == 0 || char.IsWhiteSpace(line[i - 1])))
                return line[..i];
        }

        return line;
    }
}
