namespace Mofeng.Drive;

internal sealed record DriveOptions
{
    private const string Live = "-";

    private const string Usage = "drive SCRIPT|- [--shots DIR] [--fast] [--data DIR] [--size WxH]";

    /// <summary>A file, or <see cref="Live"/> for lines that are typed while the game runs.</summary>
    public string Script { get; private init; } = "";

    public bool IsLive => Script == Live;

    /// <summary>The name for the log and for the picture that is taken when the script fails.</summary>
    public string ScriptName => IsLive ? "live" : Path.GetFileNameWithoutExtension(Script);

    /// <summary>The path of the game's assembly, or of the program in a folder that was packed for players.</summary>
    public string Program { get; private init; } = "";

    public string? Content { get; private init; }

    public string Shots { get; private init; } = "shots";

    /// <summary>The player's folder. Null for an empty one that is deleted at the end.</summary>
    public string? Data { get; private init; }

    public string? Size { get; private init; }

    public bool Fast { get; private init; }

    public static DriveOptions Parse(string[] args)
    {
        var options = new DriveOptions();
        for (var i = 0; i < args.Length; i++)
        {
            var name = args[i];
            options = name switch
            {
                "--fast" => options with { Fast = true },
                "--program" => options with { Program = Value() },
                "--content" => options with { Content = Value() },
                "--shots" => options with { Shots = Value() },
                "--data" => options with { Data = Value() },
                "--size" => options with { Size = Value() },
                _ when (name.StartsWith('-') && name != Live) || options.Script.Length > 0 => throw new ArgumentException($"{name} is not known: {Usage}"),
                _ => options with { Script = name },
            };

            string Value() => ++i < args.Length ? args[i] : throw new ArgumentException($"{name} needs a value: {Usage}");
        }

        return options.Script.Length > 0 ? options : throw new ArgumentException(Usage);
    }
}
