using System.Diagnostics;
using System.Runtime.CompilerServices;
using Mofeng.Client;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Drive;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>A game with all its pages that has not begun to start: the test decides what comes.</summary>
internal sealed class WaitingGame : IDisposable
{
    private static readonly Lazy<byte[]> Pages = new(static () => PackPages());

    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-link-").FullName;
    private readonly Action<string, bool> _sink = Log.Sink;
    private readonly List<string> _lines = [];
    private readonly GameSettings _settings;

    public WaitingGame(string configurationHost = "127.0.0.1:1", string channelKey = "", Func<ServerPorts?>? ownServer = null)
    {
        Log.Sink = (line, _) =>
        {
            lock (_lines)
                _lines.Add(line);
        };
        File.WriteAllBytes(Path.Combine(_folder, PageLibrary.TemplateArchive), Pages.Value);
        File.WriteAllText(Path.Combine(_folder, Manifest.FileName), "{}");
        _settings = new GameSettings
        {
            PackageFolder = _folder,
            DataFolder = Path.Combine(_folder, "data"),
            ConfigurationHost = configurationHost,
            ServerPatience = TimeSpan.Zero,
            ChannelKeyFile = channelKey,
            Page = "Backdrop",
            Luck = TestLuck.Dice,
            OwnServer = ownServer,
            ReplaceServer = () => ReplacedServers++,
        };
        Stage = Start();
    }

    public Stage Stage { get; private set; }

    public StGame Game => StGame.GetInstance();

    public StNetworkController Link => StNetworkController.GetInstance();

    /// <summary>How often the game has asked for another server in the place of one that hangs.</summary>
    public int ReplacedServers { get; private set; }

    public string? Question => Game.notice.IsAsking ? Game.notice.Element.Find<Text>("tips/des").Value : null;

    private IEnumerable<string> Tips => Game.Element.Children.Where(child => child.Name == "Tips" && child.ActiveInTree).Select(child => child.Find<Text>("Text").Value);

    /// <summary>Everything that was written to the log so far.</summary>
    public string Lines
    {
        get
        {
            lock (_lines)
                return string.Join('\n', _lines);
        }
    }

    /// <summary>The player closes the program and starts it again.</summary>
    /// <param name="isKilled">It gets no time to say goodbye.</param>
    public void Restart(bool isKilled = false)
    {
        if (!isKilled)
            Stage.TellClosing();
        GameStart.End(Stage);
        Require(Stage.Failures == 0);
        Stage = Start();
    }

    public void Tick() => Stage.Tick(1 / 30.0);

    /// <summary>He reads a question before he answers it.</summary>
    public void Press(Key key)
    {
        while (Stage.Pointer.IsReading)
            Tick();
        Stage.Keyboard.Press(key);
        Stage.Keyboard.Release(key);
        Tick();
    }

    /// <summary>
    /// Plays on, far faster than real time except while the server is asked: it answers no sooner on a fast clock. What has not
    /// come after minutes of play never will; what the server says unasked gets a few real seconds besides, and more where others
    /// keep the machine busy.
    /// </summary>
    /// <param name="awaited">How the test has written it, for the message when it does not come.</param>
    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "")
    {
        const double Frame = 1 / 30.0, LongestPlay = 200, LongestSilence = 5, LongestBusySilence = 30, LongestAnswer = 30;
        const double Rest = 0.001, BusyRest = 2 * Rest;
        var watch = Stopwatch.StartNew();
        double past = 0, played = 0, asked = 0, rested = 0;
        for (var rests = 0; !reached(); rests++)
        {
            var now = watch.Elapsed.TotalSeconds;
            // Who wakes up late has waited for a processor, and the server waits for one, too.
            var isBusy = rested > rests * BusyRest;
            if ((played > LongestPlay && now > (isBusy ? LongestBusySilence : LongestSilence)) || asked > LongestAnswer)
                Require(false, $"This does not come: {awaited}\nThe game asks: {Question}, and tells: {string.Join(", ", Tips)}");

            // On a busy machine a moment may be long. Nothing may come and go within it.
            var isAsking = ((IRobotLink)Link).IsWaiting;
            var step = isAsking ? Math.Min(now - past, Frame) : Frame;
            Stage.Tick(step, now - past);
            played += step;
            asked = isAsking ? asked + step : 0;
            past = now;
            var before = watch.Elapsed;
            Thread.Sleep(TimeSpan.FromSeconds(Rest));
            rested += (watch.Elapsed - before).TotalSeconds;
        }

        Require(Stage.Failures == 0);
    }

    /// <summary>Else the test fails and tells the first failure of the game, or what was logged last: after an hour of play the whole log fills a book.</summary>
    public void Require(bool holds, string trouble = "")
    {
        const int Told = 10;
        if (holds)
            return;
        lock (_lines)
        {
            var failure = _lines.FindIndex(static line => line.Contains("\n   at ", StringComparison.Ordinal));
            var words = string.Join('\n', failure < 0 ? _lines.TakeLast(Told) : _lines.Skip(failure).Take(1)).Split('\n');
            Assert.Fail($"{trouble}\n{string.Join('\n', words.Take(Told))}");
        }
    }

    public bool ShowsTip(string text) => Tips.Contains(text);

    public void AnswerYes() => Game.notice.Element.Find<Button>("tips/btnlist/1").Click();

    public Element Scene(string name) => Stage.Canvas.Find(name);

    public bool Shows(string scene) => Stage.Canvas.TryFind(scene) is not null;

    public void Dispose()
    {
        GameStart.End(Stage);
        Log.Sink = _sink;
        var failures = Stage.Failures;
        Directory.Delete(_folder, recursive: true);
        Require(failures == 0);
    }

    private Stage Start()
    {
        var stage = new Stage(new SilentHost());
        GameStart.Begin(stage, _settings);
        return stage;
    }

    /// <summary>All templates as they stand in their files.</summary>
    public static byte[] PackPages(string animations = "")
    {
        var pages = new ArchiveWriter();
        pages.AddText("animations", animations);
        var source = Path.Combine(GameContent.Repository, "content", "ui");
        foreach (var file in Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories))
            pages.AddText(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        pages.AddText("colours", File.ReadAllText(Path.Combine(source, "colours.txt")));
        var memory = new MemoryStream();
        pages.Write(memory);
        return memory.ToArray();
    }
}
