using System.Globalization;

namespace Mofeng.Engine.Robot;

/// <summary>One line of a script, after it was checked.</summary>
public sealed record RobotCommand(string Name)
{
    // The form of each command: W a target, T text to the end of the line, S seconds or another number, N a whole number, F a single word.
    // What stands in small letters may be left out.
    private static readonly Dictionary<string, string> Forms = new()
    {
        ["tap"] = "W",
        ["away"] = "W",
        ["again"] = "WW",
        ["hold"] = "WS",
        ["touch"] = "W",
        ["release"] = "",
        ["type"] = "WT",
        ["key"] = "F",
        ["drag"] = "WNN",
        ["scroll"] = "WS",
        ["cell"] = "NN",
        ["walk"] = "NN",
        ["wait"] = "Ws",
        ["gone"] = "Ws",
        ["expect"] = "WT",
        ["same"] = "W",
        ["shot"] = "F",
        ["tree"] = "w",
        ["stats"] = "s",
        ["page"] = "F",
        ["include"] = "T",
        ["close"] = "",
        ["kill"] = "",
        ["crash"] = "",
        ["start"] = "",
        ["pause"] = "S",
        ["fight"] = "FS",
        ["take"] = "N",
        ["net"] = "F",
        ["music"] = "f",
        ["spoil"] = "F",
        ["mended"] = "F",
        ["done"] = "NN",
        ["open"] = "NN",
        ["arrive"] = "N",
        ["friend"] = "NN",
        ["stand"] = "FNN",
        ["give"] = "FN",
        ["teach"] = "NN",
        ["master"] = "N",
        ["carry"] = "T",
        ["raise"] = "NN",
        ["absent"] = "N",
        ["date"] = "T",
    };

    public Target? What { get; init; }

    /// <summary>What the command waits for while it deals with <see cref="What"/>.</summary>
    public Target? End { get; init; }

    public string Text { get; init; } = "";

    public double? Seconds { get; init; }

    public (int X, int Y) Numbers { get; init; }

    /// <summary>Whether a number lies between the two numbers of the command, or is one of them.</summary>
    public bool IsInRange(int number) => number >= Numbers.X && number <= Numbers.Y;

    /// <summary>
    /// Reads a line. Returns null for an empty line or a remark, and throws a <see cref="FormatException"/> that says what is wrong.
    /// </summary>
    public static RobotCommand? Parse(string line)
    {
        var words = new WordReader(line);
        if (words.AtEnd)
            return null;
        var name = words.Next(out _, out _);
        if (!Forms.TryGetValue(name, out var form))
            throw new FormatException($"\"{name}\" is no command; there are {string.Join(", ", Forms.Keys)}");

        var command = new RobotCommand(name);
        var numbers = new List<int>();
        foreach (var part in form)
        {
            if (words.AtEnd)
            {
                if (char.IsLower(part))
                    break;
                throw new FormatException($"{name} needs {Describe(form)}");
            }

            switch (char.ToUpperInvariant(part))
            {
                case 'W':
                    var what = words.Next(out var quoted, out var number);
                    var target = Target.Parse(what, quoted, number);
                    command = command.What is null ? command with { What = target } : command with { End = target };
                    break;
                case 'T':
                    command = command with { Text = words.Rest() };
                    break;
                case 'F':
                    command = command with { Text = words.Next(out _, out _) };
                    break;
                case 'S':
                    command = command with { Seconds = Number(words.Next(out _, out _)) };
                    break;
                case 'N':
                    numbers.Add((int)Number(words.Next(out _, out _)));
                    break;
            }
        }

        if (!words.AtEnd)
            throw new FormatException($"\"{words.Rest()}\" is too much: {name} takes {Describe(form)}");
        if (name == "net" && command.Text is not ("on" or "off"))
            throw new FormatException("net is either on or off");
        return numbers.Count > 0 ? command with { Numbers = (numbers[0], numbers[^1]) } : command;
    }

    private static double Number(string word) =>
        double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number
            : throw new FormatException($"\"{word}\" is no number");

    private static string Describe(string form) => form.Length == 0 ? "nothing else" : string.Join(" ", form.Select(part => part switch
    {
        'W' => "WHAT",
        'w' => "[WHAT]",
        'T' => "TEXT",
        'F' => "NAME",
        'f' => "[NAME]",
        'S' => "NUMBER",
        's' => "[NUMBER]",
        _ => "NUMBER",
    }));
}
