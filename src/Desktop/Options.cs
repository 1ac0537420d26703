using System.Globalization;

namespace Mofeng.Desktop;

/// <summary>What the command line may set. Without arguments the game just starts.</summary>
internal sealed record Options
{
    /// <summary>
    /// Archives, templates and typefaces that the content build has made. In a packed game they lie beside the program's own folder,
    /// wherever it is started from.
    /// </summary>
    public string Content { get; init; } =
        Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "content")) is var beside && Directory.Exists(beside)
            ? beside
            : Path.Combine("build", "content");

    /// <summary>Settings, role files and the local server's database.</summary>
    public string Data { get => field ?? Path.Combine(HomeFolder, "mofeng"); init; } = null!;

    /// <summary>The address of another server; without one the game starts its own.</summary>
    public string? Server { get; init; }

    /// <summary>The date that the server's clock shows at the start, to test a certain day.</summary>
    public string? Date { get; init; }

    /// <summary>With the same number, all draws and chances come out the same in each run.</summary>
    public int? Luck { get; init; }

    /// <summary>Shows this template alone, without the game.</summary>
    public string? Page { get; init; }

    public (int Width, int Height)? Size { get; init; }

    /// <summary>Takes commands from standard input and answers on standard output.</summary>
    public bool Robot { get; init; }

    /// <summary>For the robot: time runs as fast as the machine allows, and stands still between its commands.</summary>
    public bool Fast { get; init; }

    private const string Usage =
        "There are --data DIR, --size WIDTHxHEIGHT, --server HOST:PORT, --date DATE, --luck NUMBER, --page NAME, --content DIR, --robot and --fast.";

    /// <summary>The path alone, neither checked nor created, so that an error message can name it when the folder cannot be made.</summary>
    private static string HomeFolder =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    public static Options Parse(string[] args)
    {
        var options = new Options();
        for (var i = 0; i < args.Length; i++)
        {
            var name = args[i];
            options = name switch
            {
                "--robot" => options with { Robot = true },
                "--fast" => options with { Fast = true },
                "--content" => options with { Content = Value() },
                "--data" => options with { Data = Value() },
                "--server" => options with { Server = Value() },
                "--date" => options with { Date = CheckDate(Value()) },
                "--luck" => options with { Luck = ParseLuck(Value()) },
                "--page" => options with { Page = Value() },
                "--size" => options with { Size = ParseSize(Value()) },
                _ => throw new ArgumentException($"Unknown option {name}. {Usage}"),
            };

            string Value() => ++i < args.Length ? args[i] : throw new ArgumentException($"{name} needs a value");
        }

        return options;
    }

    /// <summary>A wrong date is reported here. The server would report it too, but later and where the player does not see it.</summary>
    private static string CheckDate(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out _) ? text : throw new ArgumentException($"A date is written like 2027-01-04, not {text}");

    private static int ParseLuck(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var luck) ? luck : throw new ArgumentException($"Luck is a whole number, not {text}");

    private static (int Width, int Height) ParseSize(string text)
    {
        var parts = text.Split('x');
        return parts.Length == 2 &&
               int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out var width) &&
               int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out var height) &&
               width is >= 64 and <= 16384 && height is >= 64 and <= 16384
            ? (width, height)
            : throw new ArgumentException($"A size is written like 1600x900, not {text}");
    }
}
