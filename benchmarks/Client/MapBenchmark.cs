/*
 * Measures the map in a game that is started for real, on a host without a screen. BeginGame
 * prepares everything once: it starts the game, enters the map, lets 100 frames pass and picks two
 * cells that lie far apart. The benchmarks then work on that shared stage and search.
 */
using System.Runtime.CompilerServices;
using BenchmarkDotNet.Attributes;
using Mofeng.Client;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Cell = Mofeng.Client.Map.Element;

namespace Mofeng.Benchmarks.Client;

/// <summary>
/// How long things take on the largest map of the game, 46 × 24 cells, without a graphics device: entering it, finding a way, and a frame
/// in which nothing happens.
/// </summary>
[MemoryDiagnoser]
public class MapBenchmark
{
    private const string Town = "2004";

    private readonly Stage _stage = new(new SilentHost());
    private readonly Stack<Cell> _way = new(1000);
    private PathSearch _search = null!;
    private Cell _first = null!, _last = null!;

    private static StGame Game => StGame.GetInstance();

    private static MyAStar Walker => Game.Scenes.City.Get<MyAStar>();

    [GlobalSetup]
    public void BeginGame()
    {
        Log.Sink = static (_, _) => { };
        var content = Environment.GetEnvironmentVariable("MOFENG_CONTENT") ?? Path.Combine(Repository(), "build", "content");
        GameStart.Begin(_stage, new GameSettings { PackageFolder = content, DataFolder = content, Page = "Backdrop" });
        Game.bptempuser = new BpUser { HeadIcon = 100 };
        Game.CreatRole();
        Game.StopWatch();
        Game.Scenes.City.Active = true;
        Walker.mainController = new QuietScene();
        EnterMap();
        for (var i = 0; i < 100; i++)
            _stage.Tick(1 / 60.0);

        _search = new PathSearch(Walker.elements);
        // Two sweeps find a long way: first the cell farthest from the hero, then the cell
        // farthest from that one.
        _first = FarthestFrom(Walker.CellAt(Walker.currentX, Walker.currentY)!);
        _last = FarthestFrom(_first);
        // Searches once more, because the sweep leaves _way with the last cell it tried, not with
        // the farthest.
        _search.Find(_first, _last, Dicrection.NON, _way);
        Console.WriteLine($"// From {_first} to {_last} it is {_way.Count} steps.");
    }

    [Benchmark]
    public void EnterMap()
    {
        Game.first_map = true;
        Walker.Init(Game.listnode[Town]);
    }

    [Benchmark]
    public bool FindWayAcross() => _search.Find(_first, _last, Dicrection.NON, _way);

    [Benchmark]
    public DrawList StandThere()
    {
        _stage.Tick(1 / 60.0);
        return _stage.Compose();
    }

    /// <summary>
    /// Runs one search for each cell, up to 1,104 on a map of 46 × 24. OfType drops empty places,
    /// and a cell that cannot be reached counts as 0 steps.
    /// </summary>
    private Cell FarthestFrom(Cell start) =>
        Walker.elements.Cast<Cell?>().OfType<Cell>().MaxBy(cell => _search.Find(start, cell, Dicrection.NON, _way) ? _way.Count : 0)!;

    private static string Repository([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "..", "..", ".."));
}
