using System.Diagnostics;
using System.Numerics;
using System.Text.RegularExpressions;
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
using Mofeng.Rules.Tables;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>
/// The whole game from its first start on, with pictures and the real server, only faster and without a window. A test that plays it can
/// only do what a player can: see and press.
/// </summary>
internal sealed partial class PlayedGame : IAsyncDisposable
{
    /// <summary>In seconds. Ten pictures a second are enough, since the test is in no hurry to press.</summary>
    private const double Frame = 0.1;

    private const double Patience = 5;

    /// <summary>The server's answer to a request that the game should not have sent. It always makes the test fail.</summary>
    private const string Refused = "请求无效！";

    /// <summary>The test begins at this time of day, so that midnight does not come while it plays.</summary>
    private static readonly TimeSpan Morning = TimeSpan.FromHours(8);

    /// <summary>The pictures that the player needs to see and press. Landscapes, fighters and sounds are left out to save time.</summary>
    private static readonly string[] Kinds = ["buff", "atticon", "itemicon", "npcsubscript", "skillicon", "head", "city", "minimap", "particle_map"];

    private readonly RunningServer _server;
    private readonly IOnlooker? _onlooker;
    private readonly Action<string, bool> _sink = Log.Sink;
    private readonly Queue<string> _troubles = new();
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private double _seen;

    private PlayedGame(RunningServer server, IOnlooker? onlooker)
    {
        (_server, _onlooker) = (server, onlooker);
        Log.Sink = (line, isError) =>
        {
            if (!isError || line.StartsWith("Cannot open", StringComparison.Ordinal))
                return; // expected: sounds and landscapes were left out
            lock (_troubles)
            {
                _troubles.Enqueue(line);
                if (_troubles.Count > 5)
                    _troubles.Dequeue();
            }
        };
        server.Clock.Move(Morning - server.Clock.Date.TimeOfDay);
        Pack();
        Stage = new Stage(onlooker?.Host ?? new SilentHost());
        GameStart.Begin(Stage, new GameSettings
        {
            PackageFolder = server.Package,
            DataFolder = Path.Combine(server.Package, "player"),
            ConfigurationHost = $"127.0.0.1:{server.World.WebPort}",
            ChannelKeyFile = Path.Combine(server.Data, "channel.key"),
            Luck = TestLuck.Dice,
        });
    }

    public Stage Stage { get; }

    /// <summary>The latest tip that the game has shown.</summary>
    public string LastTip { get; set; } = "";

    public double Time => Stage.Clock.RealTime;

    private static bool IsBusy => ((IRobotLink)StNetworkController.GetInstance()).IsWaiting || StGame.GetInstance().IsStartingUp;

    public static async Task<PlayedGame> Start(IOnlooker? onlooker = null) => new(await RunningServer.Start(luck: TestLuck.Dice), onlooker);

    /// <summary>An element of the screen, or null while it is not shown.</summary>
    public Element? See(string path) => Stage.Canvas.TryFind(path) is { ActiveInTree: true } seen ? seen : null;

    public string Read(string path) => See(path) is { } seen ? Read(seen) : "";

    /// <summary>The text of an element, without colours and line breaks.</summary>
    public static string Read(Element element) => Marks().Replace(element.GetOrNull<Text>()?.Value ?? "", "").Trim();

    /// <summary>Lets the game play on for one picture. While it waits for the server, it runs no faster than real time.</summary>
    public void Look()
    {
        var now = _watch.Elapsed.TotalSeconds;
        var past = now - _seen;
        _seen = now;
        var isHeldUp = IsBusy || See("StGame/Notice/Slider") is not null; // also while the game still works on an answer that it has got
        if (isHeldUp)
            Thread.Sleep(1);
        var played = isHeldUp ? Math.Min(past, Frame) : Frame;
        _server.Clock.Move(TimeSpan.FromSeconds(played - past)); // so that for the server as much time passes as for the hero
        Stage.Tick(played, past);
        _onlooker?.See(this);
        foreach (var tip in Stage.Canvas.Find("StGame").Children)
            if (tip is { Name: "Tips", Active: true } && Read(tip.Find("Text")) is var words && words != LastTip)
                LastTip = words;
        if (Stage.Failures > 0 || LastTip == Refused)
            Assert.Fail($"The game did not expect this: {LastTip} {Lines()} (seen: {Describe()})");
    }

    public void Wait(double seconds)
    {
        for (var end = Time + seconds; Time < end;)
            Look();
    }

    /// <returns>Whether it has happened in time.</returns>
    public bool WaitFor(Func<bool> reached, double seconds = Patience)
    {
        for (var end = Time + seconds; !reached(); Look())
            if (Time >= end)
                return false;
        return true;
    }

    /// <summary>Presses an element. If that is not possible, returns the reason.</summary>
    public string? Press(Element wanted)
    {
        _onlooker?.Before(this, wanted);
        if (!WaitFor(() => Obstacle(wanted, out _) is null))
            return Obstacle(wanted, out _);
        Obstacle(wanted, out var place);
        PressAt(place);
        return null;
    }

    public void PressAt(Vector2 place)
    {
        Stage.Pointer.Move(place);
        while (Stage.Haste.IsBlind(Stage.Pointer.Pick(place), place))
            Look();
        Stage.Pointer.Press(place);
        Look();
        Stage.Pointer.Release(place);
        Look();
    }

    public void Type(Key key)
    {
        while (Stage.Haste.IsReading)
            Look();
        Stage.Keyboard.Press(key);
        Look();
        Stage.Keyboard.Release(key);
    }

    public void Drag(Vector2 from, Vector2 way)
    {
        const int Moves = 4;
        Stage.Pointer.Move(from);
        Stage.Pointer.Press(from);
        Look();
        for (var move = 1; move <= Moves; move++)
        {
            Stage.Pointer.Move(from + (way * move / Moves));
            Look();
        }

        Wait(0.3); // the pointer rests before it lets go, or the list would roll on
        Stage.Pointer.Release(from + way);
        Look();
    }

    /// <summary>
    /// Why the player cannot press an element; null if he can. Its middle and places nearer to its corners are tried, as far as they are on
    /// the screen.
    /// </summary>
    public string? Obstacle(Element wanted, out Vector2 place)
    {
        place = default;
        if (!wanted.ActiveInTree)
            return $"{wanted.Path} is not to be seen";
        Span<Vector2> points = stackalloc Vector2[5];
        wanted.WorldCorners(points);
        var middle = points[4] = (points[0] + points[2]) / 2;
        var reason = $"{wanted.Path} is outside the screen";
        for (var i = points.Length - 1; i >= 0; i--)
        {
            var point = Vector2.Lerp(points[i], middle, 0.4f);
            place = wanted.IsBelow(Stage.Map) ? Stage.Camera.ToCanvas(point) : point;
            if (!IsOnScreen(place))
                continue;
            var hit = Stage.Pointer.Pick(place);
            if (hit is null || !ReferenceEquals(Hears(hit), Hears(wanted)))
                reason = $"{wanted.Path} is covered by {hit?.Path ?? "nothing"}";
            else if (hit.GetInParents<Control>() is { Interactable: false } off)
                return $"{off.Element.Path} is switched off";
            else
                return null;
        }

        return reason;
    }

    public static bool IsOnScreen(Vector2 place) => MathF.Abs(place.X) < Stage.CanvasSize.X / 2 && MathF.Abs(place.Y) < Stage.CanvasSize.Y / 2;

    /// <summary>Makes the hero as strong at once as by days of practice.</summary>
    public void Practise()
    {
        var hero = StGame.GetInstance().GetUser();
        Grow(hero);
        _server.Change(hero.Id, static player => Grow(player.User));

        static void Grow(BpUser user)
        {
            foreach (var name in (BpAttributeName[])[BpAttributeName.Hp, BpAttributeName.Atk])
                user.Attributes[(int)name].Value *= 2;
        }
    }

    /// <summary>Teaches the hero to pick all herbs, for which a player needs a day or two.</summary>
    /// <returns>Whether he did not know it yet.</returns>
    public bool PickHerbs()
    {
        const int Craft = 101, Level = 4;
        var known = StGame.GetInstance().GetWorkSkillByID($"{Craft}")!;
        if (known.Level >= Level)
            return false;
        known.Level = Level;
        _server.Change(StGame.GetInstance().GetUser().Id, static player =>
        {
            if (player.Record.LifeSkill.FirstOrDefault(static skill => skill.Id == Craft) is not { } stored)
                player.Record.LifeSkill.Add(stored = new WorkSkill { Id = Craft, NextExp = 60 });
            stored.Level = Level;
        });
        return true;
    }

    /// <summary>Side tasks and others that have not been done, without the main story and bounties.</summary>
    public IEnumerable<string> TasksLeft =>
        from task in StGame.GetInstance().GetTask()
        where task.Value is { Status: not BpTaskStatus.Done, Type: not (BpTaskType.Zhuxian or BpTaskType.Xuanshang) }
        select $"{task.Key} {StResource.GetInstance().GetDataQuest(task.Key)?.GetData(DataQuest.DataHeader.NAME)}";

    /// <summary>Lets time pass until this hour of the day.</summary>
    public void WaitUntil(TimeSpan hour)
    {
        _server.Clock.Move(hour - _server.Clock.Date.TimeOfDay);
        StGame.GetInstance().GetGameTime();
        Wait(2);
    }

    /// <summary>All texts that the player sees at the moment.</summary>
    public string Describe() => string.Join(" ", Sight.Of(Stage).Where(seen => seen.Text.Length > 0).Select(seen => seen.Text));

    /// <summary>The latest errors in the log.</summary>
    public string Lines()
    {
        lock (_troubles)
            return string.Join('\n', _troubles);
    }

    public async ValueTask DisposeAsync()
    {
        GameStart.End(Stage);
        Log.Sink = _sink;
        await _server.DisposeAsync();
    }

    [GeneratedRegex("<.*?>|\\s")]
    private static partial Regex Marks();

    private static object? Hears(Element element) => element.GetInParents<IPointerClick>() ?? (object?)element.GetInParents<IPointerDown>();

    private void Pack()
    {
        var built = Path.Combine(GameContent.Repository, "build", "content");
        Assert.True(File.Exists(Path.Combine(built, Manifest.FileName)), "There are no pictures yet: tools/build makes them.");
        foreach (var name in PageLibrary.PictureArchives.Append("reels.mossbin"))
            Copy(name);
        if (_onlooker is not null)
            Copy(Mofeng.Client.Map.MapLife.Pictures);
        // Packs pages and tables anew, since those of the last build may be older.
        using (var pages = Archive.Open(Path.Combine(built, PageLibrary.TemplateArchive), new SilentHost())!)
            File.WriteAllBytes(Path.Combine(_server.Package, PageLibrary.TemplateArchive), WaitingGame.PackPages(pages.Text("animations") ?? ""));
        const string Tables = "data/data.mossbin";
        var files = Manifest.Read(File.ReadAllText(Path.Combine(built, Manifest.FileName)));
        foreach (var (key, file) in files.ToArray())
        {
            if (file.url != Tables && (_onlooker is not null || Kinds.Contains(file.tag)))
                Copy(file.url);
            else
                files.Remove(key);
        }

        Directory.CreateDirectory(Path.Combine(_server.Package, "data"));
        File.WriteAllBytes(Path.Combine(_server.Package, Tables), MapContent.Packed.Value);
        files.Add(Tables, new ConfigFile(Tables, "data", Digest.Of(new MemoryStream(MapContent.Packed.Value)), Tables, 1));
        File.WriteAllText(Path.Combine(_server.Package, Manifest.FileName), Manifest.Write(files));

        void Copy(string url)
        {
            var target = Path.Combine(_server.Package, url);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(Path.Combine(built, url), target);
        }
    }
}
