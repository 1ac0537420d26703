using System.Globalization;

namespace Mofeng.Server;

/// <summary>The options with which the server was started.</summary>
public sealed record ServerOptions
{
    /// <summary>The folder of the database.</summary>
    public required string Data { get; init; }

    /// <summary>The built content that clients fetch. Its folder "tables" is the usual place of the tables.</summary>
    public string Package { get; init; } = Path.Combine("build", "content");

    public string Tables { get => field ?? Path.Combine(Package, "tables"); init; } = null!;

    /// <summary>Ports on the loopback address; 0 takes any free one.</summary>
    public int Tcp { get; init; } = 8100;
    public int Http { get; init; } = 8101;

    /// <summary>How many seconds pass on the game's clock in a real one. More than 1 is only for tests.</summary>
    public double Clock { get; init; } = 1;

    /// <summary>What the game's clock shows at the start; null for the computer's time.</summary>
    public DateTime? Date { get; init; }

    /// <summary>A number for the dice: with the same number, all draws and chances come out the same in each run. Null for real chance.</summary>
    public int? Luck { get; init; }

    /// <summary>
    /// The server ends when its standard input is closed, at the latest with the program that has started it. A date that comes in there
    /// sets the game's clock.
    /// </summary>
    public bool WithParent { get; init; }

    /// <summary>After this time the spare copy of the database is made anew. If the disk damages a hero, it is about the most that he loses.</summary>
    internal TimeSpan SpareAge { get; init; } = TimeSpan.FromMinutes(3);

    /// <summary>How many rounds of hashing a password goes through. The more rounds, the longer it takes to try out passwords.</summary>
    internal int PasswordRounds { get; init; } = 600_000;

    /// <exception cref="FormatException">An argument is unknown or lacks its value. The message says which.</exception>
    public static ServerOptions Read(IEnumerable<string> arguments)
    {
        var options = new ServerOptions { Data = "data" };
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out var name))
            options = name switch
            {
                "--data" => options with { Data = Value(name) },
                "--package" => options with { Package = Value(name) },
                "--tables" => options with { Tables = Value(name) },
                "--tcp" => options with { Tcp = Port(name) },
                "--http" => options with { Http = Port(name) },
                "--clock" => options with { Clock = Speed(name) },
                "--date" => options with { Date = Moment(name) },
                "--luck" => options with { Luck = Luck(name) },
                "--with-parent" => options with { WithParent = true },
                _ => throw new FormatException($"未知参数 {name}"),
            };
        return options;

        string Value(string name) => rest.TryDequeue(out var value) ? value : throw new FormatException($"{name} 后面缺少内容");

        int Port(string name) => ushort.TryParse(Value(name), NumberStyles.None, CultureInfo.InvariantCulture, out var port)
            ? port
            : throw new FormatException($"{name} 需要 0 到 65535 的端口号");

        double Speed(string name) => double.TryParse(Value(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var speed) && speed > 0
            ? speed
            : throw new FormatException($"{name} 需要大于 0 的数");

        DateTime Moment(string name) => DateTime.TryParse(Value(name), CultureInfo.InvariantCulture, out var date)
            ? date
            : throw new FormatException($"{name} 需要日期");

        int Luck(string name) => int.TryParse(Value(name), CultureInfo.InvariantCulture, out var luck)
            ? luck
            : throw new FormatException($"{name} 需要整数");
    }
}
