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

/// <summary>A game with all its pages that has not been started: nothing happens in it but what the test does.</summary>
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

    /// <summary>How often the game has wished for a new server because the old one did not answer any more.</summary>
    public int ReplacedServers { get; private set; }

    public string? Question => Game.notice.IsAsking ? Game.notice.Element.Find<Text>("tips/des").Value : null;

    private IEnumerable<string> Tips => Game.Element.Children.Where(child => child.Name == "Tips" && child.ActiveInTree).Select(child => child.Find<Text>("Text").Value);

    /// <summary>Everything that has been written to the log.</summary>
    public string Lines
    {
        get
        {
            lock (_lines)
                return string.Join('\n', _lines);
        }
    }

    /// <summary>Ends the program and starts it again.</summary>
    /// <param name="isKilled">Whether it is killed, without time to save.</param>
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
        while (Stage.Haste.IsReading)
            Tick();
        Stage.Keyboard.Press(key);
        Stage.Keyboard.Release(key);
        Tick();
    }

    /// <summary>
    /// Lets time pass until this has happened. The game runs far faster than real time, except while it waits for an answer, since the
    /// server takes just as long as ever. Fails after some minutes of play; for what the server sends without being asked there are a few
    /// real seconds more, and many on a busy machine.
    /// </summary>
    /// <param name="awaited">The condition as the test has written it, for the message when it fails.</param>
    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "")
    {
        const double Frame = 1 / 30.0, LongestPlay = 200, LongestSilence = 5, LongestBusySilence = 30, LongestAnswer = 30;
        const double Rest = 0.001, BusyRest = 2 * Rest;
        var watch = Stopwatch.StartNew();
        double past = 0, played = 0, asked = 0, rested = 0;
        for (var rests = 0; !reached(); rests++)
        {
            var now = watch.Elapsed.TotalSeconds;
            // If this thread sleeps longer than it wanted to, the processor is busy, and the server has to wait for it, too.
            var isBusy = rested > rests * BusyRest;
            if ((played > LongestPlay && now > (isBusy ? LongestBusySilence : LongestSilence)) || asked > LongestAnswer)
                Require(false, $"This does not come: {awaited}\nThe game asks: {Question}, and tells: {string.Join(", ", Tips)}");

            // On a busy machine much real time may pass between two frames. The game gets no more than one frame of it, so that nothing can
            // appear and vanish unseen.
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

    /// <summary>
    /// Fails the test if this does not hold, and tells the first error of the game or the last lines of its log: the whole log could be
    /// very long.
    /// </summary>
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

    /// <summary>Packs all page templates as they are in their files.</summary>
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
