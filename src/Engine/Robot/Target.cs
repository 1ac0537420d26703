using Mofeng.Engine.Core;

namespace Mofeng.Engine.Robot;

/// <summary>
/// What a command is about: the end of an element path (<c>Buttons/btn_char</c>) or a visible text in quotes,
/// and which of several, counted in drawing order (<c>Row#2</c>).
/// </summary>
public sealed record Target(string Words, bool IsText, int Number = 0)
{
    public static Target Parse(string word, bool quoted, int number)
    {
        if (word.Length == 0)
            throw new FormatException("names nothing");
        return new Target(word, quoted, number);
    }

    public bool Matches(Element element)
    {
        var rest = Words.AsSpan();
        for (var here = element; here is not null; here = here.Parent)
        {
            var slash = rest.LastIndexOf('/');
            if (!rest[(slash + 1)..].SequenceEqual(here.Name))
                return false;
            if (slash < 0)
                return true;
            rest = rest[..slash];
        }

        return false;
    }

    public override string ToString() => (IsText ? $"\"{Words}\"" : Words) + (Number > 0 ? $"#{Number}" : "");
}
