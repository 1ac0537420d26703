/*
 * Drives the game through a script or typed lines and turns the replies into output and a verdict.
 * Both ways in pass their commands to one dispatcher, which handles dates and file changes itself,
 * starts the game on demand and sends most other commands on to it. The game and the stored hero
 * share one data folder, so hero changes are refused while a game is held. Clock, waiting date and
 * remembered texts outlive a single game, so a script can close it and start again. At the end the
 * game is closed and its log searched.
 */
using System.Globalization;
using Mofeng.Engine.Robot;
using Mofeng.Server;

namespace Mofeng.Drive;

/// <summary>Plays a script: starts the game when it is needed, passes the commands on, and says what did not hold.</summary>
internal sealed class Session : IDisposable
{
    private const string FastSize = "1920x1080";

    private readonly DriveOptions _options;
    private readonly string _data;
    private readonly string _log;
    private readonly SpoiledFiles _spoiled;
    private readonly StoredHero _hero;
    private readonly ServerHero _serverHero;
    private readonly VirtualDisplay? _display;
    private readonly Dictionary<string, string> _remembered = [];
    private GameProcess? _game;
    /// <summary>
    /// Set by the first start and not cleared again: after a close or kill only an explicit start
    /// brings the game back, and other commands for it fail.
    /// </summary>
    private bool _wasStarted;

    /// <summary>
    /// The server hero gets this same object, and each game is started with its date.
    /// </summary>
    private readonly GameClock _clock = new(date: TestDay.Start);

    /// <summary>The date for the game's clock at the next start; null lets the clock go on.</summary>
    private DateTime? _date;

    public Session(DriveOptions options)
    {
        _options = options;
        _data = Path.GetFullPath(options.Data ?? Directory.CreateTempSubdirectory("mofeng-").FullName);
        Directory.CreateDirectory(_data);
        _spoiled = new SpoiledFiles(_data);
        _hero = new StoredHero(_data);
        _serverHero = new ServerHero(_data, options.Content ?? "content", _clock);
        Directory.CreateDirectory(options.Shots);
        _log = Path.GetFullPath(Path.Combine(options.Shots, options.ScriptName + ".log"));
        // Every game of this session appends to the log, so an old one is removed once, here. The
        // folder must exist by now, or the delete would throw.
        File.Delete(_log);
        if (VirtualDisplay.IsNeeded(options.Fast))
            _display = VirtualDisplay.Start(options.Size ?? FastSize);
    }

    public bool Play(IReadOnlyList<ScriptLine> script)
    {
        foreach (var line in script)
        {
            var reply = Play(line.Command, line.Text);
            if (reply.Held)
            {
                if (reply.Text.Length > 0)
                    Console.WriteLine(reply.Text);
                continue;
            }

            Report(line, reply.Text);
            // The farewell is skipped; the game is left for Dispose to kill.
            return false;
        }

        return SayFarewell();
    }

    /// <summary>
    /// Plays commands as they are typed, to the end of the input. Each line gets at least one line as an answer, so that the writer knows
    /// when to go on. A check that fails does not end the session.
    /// </summary>
    public bool PlayLive(TextReader input)
    {
        for (var number = 1; input.ReadLine() is { } typed; number++)
            Console.WriteLine(Answer(typed, number));
        return SayFarewell();
    }

    /// <summary>
    /// The game goes first, since it uses both the display and the folder that are removed after
    /// it.
    /// </summary>
    public void Dispose()
    {
        _game?.Dispose();
        _display?.Dispose();
        if (_options.Data is null)
            Directory.Delete(_data, recursive: true);
    }

    private string Answer(string typed, int number)
    {
        try
        {
            // One typed include can yield many commands. Their texts are joined, and the first
            // failure is answered instead of them.
            var said = "";
            foreach (var line in Script.ReadTyped(typed, number))
            {
                var reply = Play(line.Command, line.Text);
                if (!reply.Held)
                    return $"{line}: {reply.Text}";
                said += reply.Text;
            }

            // A line that parses to no command comes here with nothing said, and is still
            // answered.
            return said.Length > 0 ? said : "held";
        }
        catch (ScriptException fault)
        {
            return fault.Message;
        }
    }

    private bool SayFarewell()
    {
        // Matches only a farewell that failed. With no game, or one that closed well, the log
        // decides.
        if (_game?.Close() is not { Held: false } farewell)
            return MissesNothing();
        Console.Error.WriteLine(farewell.Text);
        return false;
    }

    /// <summary>
    /// False if a picture or sound was missing. The game goes on without it and only writes it into the log, so the log is read here.
    /// </summary>
    private bool MissesNothing()
    {
        // The log exists only once a game has written to its error output.
        var missing = File.Exists(_log) ? File.ReadLines(_log).Where(IsMissing).Distinct().ToList() : [];
        missing.ForEach(Console.Error.WriteLine);
        return missing.Count == 0;

        static bool IsMissing(string line) => line.Contains("Not Find ") || line.Contains("Can't no Get Resource");
    }

    /// <summary>
    /// The order of the checks matters: dates, spoiled files and hero changes return before the
    /// start below, so they do not launch a game.
    /// </summary>
    private RobotReply Play(RobotCommand command, string text)
    {
        if (command.Name == "date")
            return SetDate(command.Text);
        // These commands change files, whether or not the game runs.
        if (command.Name == "spoil")
            return Reply(_spoiled.Spoil(command.Text));
        if (command.Name == "mended")
            return Reply(_spoiled.CheckMended(command.Text));
        if (ChangeOf(command) is { } change)
            return _game is null ? Reply(change()) : new RobotReply(false, "the game would write over it: close it first");

        if (_game is null && (command.Name == "start" || !_wasStarted))
        {
            // A page command that causes the start becomes an argument of the game. With a game
            // already running it is passed on as text.
            var isPage = command.Name == "page";
            Start(isPage ? ["--page", command.Text] : []);
            if (isPage || command.Name == "start")
                return _game!.Ask(""); // this is answered when the game is ready
        }

        if (_game is null)
            return new RobotReply(false, "the game is not running");
        // A command that has just caused the start is played here too, against the new game.
        switch (command.Name)
        {
            case "start":
                return new RobotReply(false, "the game is running already");
            case "kill":
                _game.Dispose();
                // Null is what allows start and hero changes again.
                _game = null;
                return new RobotReply(true, "");
            case "crash":
                return Reply(_game.CrashServer());
            case "close":
                var farewell = _game.Close();
                // Done even when the farewell failed, so a game that hangs is killed before the
                // field is emptied.
                _game.Dispose();
                _game = null;
                return farewell;
            case "shot":
                return _game.Ask($"shot \"{Picture(command.Text)}\"");
            case "same":
                return Compare(text[command.Name.Length..]);
            default:
                return _game.Ask(text);
        }
    }

    /// <summary>The change that the command makes to the stored hero; null if it makes none. The change returns what went wrong, or null.</summary>
    private Func<string?>? ChangeOf(RobotCommand command) => command.Name switch
    {
        "done" => () => _hero.Finish(command.IsInRange),
        "open" => () => _hero.Open(command.IsInRange),
        "arrive" => () => _serverHero.Arrive(command.Numbers.X, _hero),
        "friend" => () => _hero.Befriend(command.Numbers.X, command.Numbers.Y),
        "stand" => () => _hero.Stand(command.Text, command.Numbers),
        "give" => () => _serverHero.Give(command.Text, command.Numbers.X),
        "teach" => () => _serverHero.Teach(command.Numbers.X, command.Numbers.Y),
        "master" => () => _serverHero.Master(command.Numbers.X),
        "carry" => () => _serverHero.Carry(command.Text),
        "raise" => () => _serverHero.Raise(command.Numbers.X, command.Numbers.Y),
        "absent" => () => _serverHero.StayAway(TimeSpan.FromHours(command.Numbers.X)),
        _ => null,
    };

    private RobotReply SetDate(string date)
    {
        if (!DateTime.TryParse(date, CultureInfo.InvariantCulture, out var shown))
            return new RobotReply(false, $"{date} is no date");
        if (_game is null)
        {
            // The clock keeps its old date until the next start; a second date before then
            // replaces this one.
            _date = shown;
            return new RobotReply(true, "");
        }

        // Set here as well as in the game, so that a later start goes on from this date.
        _clock.Set(shown);
        return _game.Ask($"date {shown:s}");
    }

    /// <summary>Checks that the page shows the same texts as when the script first asked, even if the game was started again since.</summary>
    private RobotReply Compare(string what)
    {
        // The argument keeps its leading space: "same X" asks for "tree X" and is remembered under
        // " X".
        var tree = _game!.Ask("tree" + what);
        if (!tree.Held)
            return tree;
        var texts = string.Join(", ", Texts(tree.Text));
        // The first request adds the texts and holds. Later ones fail to add and are compared; a
        // mismatch leaves the first texts in place.
        return _remembered.TryAdd(what, texts) || _remembered[what] == texts
            ? new RobotReply(true, "")
            : new RobotReply(false, $"it showed {_remembered[what]}\n  and now {texts}");
    }

    /// <summary>
    /// Keeps the lines that end with a quoted text, or with one marked off, and cuts what stands
    /// before the first quote: a line such as button "Save"  off gives "Save"  off.
    /// </summary>
    private static IEnumerable<string> Texts(string tree) =>
        tree.Split('\n').Where(one => one.EndsWith('"') || one.EndsWith("\"  off", StringComparison.Ordinal)).Select(one => one[one.IndexOf('"')..]);

    private static RobotReply Reply(string? trouble) => new(trouble is null, trouble ?? "");

    private void Start(string[] page)
    {
        _wasStarted = true;
        if (_date is { } date)
            _clock.Set(date);
        // Used up, or each later start would set the clock back to it.
        _date = null;
        List<string> arguments = ["--data", _data, "--date", _clock.Date.ToString("s"), .. page];
        if (_options.Content is { } content)
            arguments.AddRange(["--content", content]);
        if (_options.Fast)
            arguments.AddRange(["--fast", "--luck", TestLuck.Dice.ToString(CultureInfo.InvariantCulture)]);
        // The same fallback as for the display, so both get one size. Without --size and --fast
        // the argument is left out.
        if ((_options.Size ?? (_options.Fast ? FastSize : null)) is { } size)
            arguments.AddRange(["--size", size]);
        _game = new GameProcess(_options.Program, arguments, _display?.Name, _log);
    }

    private void Report(ScriptLine line, string reason)
    {
        Console.Error.WriteLine($"{line}\n  {reason}");
        // A game that has ended or gone mute gives a reply that is not held, so texts and picture
        // are skipped and only the log is shown.
        if (_game?.Ask("tree") is { Held: true } tree)
        {
            Console.Error.WriteLine("  Visible instead: " + string.Join(", ", Texts(tree.Text)));
            var picture = Picture(_options.ScriptName + "-failed");
            if (_game.Ask($"shot \"{picture}\"").Held)
                Console.Error.WriteLine($"  Picture: {picture}");
        }

        if (!File.Exists(_log))
            return;
        Console.Error.WriteLine($"  Log: {_log}");
        foreach (var last in File.ReadLines(_log).TakeLast(12))
            Console.Error.WriteLine("    " + last);
    }

    private string Picture(string name) => Path.GetFullPath(Path.Combine(_options.Shots, name + ".png"));
}
