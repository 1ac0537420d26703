using System.Runtime.CompilerServices;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Client.Map;
using Cell = Mofeng.Client.Map.Element;

namespace Mofeng.Tests.Client;

/// <summary>
/// A new hero on a map, with the real tables. In place of the main scene stands this class, which writes down what the map wants from it.
/// </summary>
internal sealed class MapGame : IDisposable, IMapScene, IRobotProgram
{
    public const string Village = "20011";

    private readonly WaitingGame _game = new();
    private readonly RobotPlayer _robot;

    /// <param name="drawing">Drawn map that takes the place of the village.</param>
    public MapGame(DrawnMap? drawing = null)
    {
        MapContent.Load(_game.Stage);
        if (drawing is not null)
            Tables.data_mapEvemt.Clear(); // people of the village could stand in the drawn map's walls
        Game.accountdata = new StGame.Account();
        Game.bptempuser = new BpUser { HeadIcon = 100 };
        Game.CreatRole();
        Game.StopWatch();
        User.Guide = 2;
        if (drawing is not null)
            Draw(Village, drawing);
        Game.Stage.Canvas.Find("Backdrop").Destroy();
        _robot = new RobotPlayer(Game.Stage, this);
        Game.Scenes.City.Active = true;
        Walker.mainController = this;
    }

    public static GameTables Tables => Assets;

    public static StResource Assets => StResource.GetInstance();

    public static StGame Game => StGame.GetInstance();

    public static BpUser User => Game.GetUser();

    public static MyAStar Walker => Game.Scenes.City.Get<MyAStar>();

    public static BpNode Place => Game.listnode["2001"];

    /// <summary>What the map has wanted from the scene, in order.</summary>
    public List<string> Asked { get; } = [];

    public bool AcceptsWalking { get; set; } = true;

    public bool PressedPage { get; set; }

    public bool ShowsWorldMap { get; set; }

    public bool ShowsReward => false;

    public bool SkipPause() => false;

    /// <summary>Buttons and lists of the main scene cover the canvas above this height.</summary>
    public float Frame { get; set; } = float.PositiveInfinity;

    public bool Covers(System.Numerics.Vector2 min, System.Numerics.Vector2 max) => max.Y > Frame;

    public Cell? currentElement { get; set; }

    public static (int, int) Hero => (Walker.currentX, Walker.currentY);

    public static Cell At(int x, int y) => Walker.CellAt(x, y)!;

    /// <summary>The people on the map, named by their rows in the table of map events.</summary>
    public static List<string> People => [.. Walker.elements.Cast<Cell?>().Where(cell => cell is { npc: true }).Select(cell => cell!.CurrentNpc!.MapEventID)];

    /// <summary>Everything that has been written to the log.</summary>
    public string Lines => _game.Lines;

    public bool ShowsTip(string text) => _game.ShowsTip(text);

    /// <summary>Puts the hero on a cell, and waits until the map is shown.</summary>
    public void Enter(int x, int y)
    {
        Walker.Init(Place, Place.Maps[0], (x, y));
        Play(1.2);
    }

    /// <summary>Time passes in fixed steps, one for each picture.</summary>
    public void Play(double seconds)
    {
        for (var i = (int)Math.Round(seconds / Clock.FixedStep); i > 0; i--)
            Game.Stage.Tick(Clock.FixedStep);
        _game.Require(Game.Stage.Failures == 0);
    }

    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "") => _game.Until(reached, awaited);

    public void Tap(int x, int y) => Walker.MouseDown(At(x, y), penetrate: false, npc: At(x, y).npc);

    /// <summary>Lets the robot play one line, written as in a play-through.</summary>
    public void Do(string line)
    {
        _robot.Begin(RobotCommand.Parse(line)!);
        do
            Game.Stage.Tick(1 / 30.0);
        while (_robot.Continue() is null);
    }

    /// <summary>Changes a cell in the table of map events.</summary>
    public static void Change(string place, DataMapEvent.DataHeader column, string cell) => Tables.data_mapEvemt[place].data[(int)column] = cell;

    public static void SetTask(int id, BpTaskStatus status) => Game.GetTask($"{id}")!.Status = status;

    public bool IsDealing { get; set; }

    public bool IsAwaitedBy(Cell person) => false;

    public void ShowWorldMap() => Asked.Add("world map");

    public void MoveToNPC(Cell element) => Asked.Add("meet " + element.CurrentNpc!.MapEventID);

    public void ReturnToNPC(Cell element) => Asked.Add("return to " + element.CurrentNpc!.MapEventID);

    public void Talking(Cell element) => Asked.Add("talk to " + element.CurrentNpc!.MapEventID);

    public void Hear(MapPasser passer) => Asked.Add("hear " + passer.Name);

    public void Chat(Cell speaker, string words, params (string Answer, string Reply)[] answers) => Asked.Add("chat with " + speaker.CurrentNpc!.MapEventID);

    public System.Collections.IEnumerator Talk6(DataTalk talk)
    {
        Asked.Add("hear");
        yield return Wait.Seconds(1);
    }

    public void Duel(BpNPC npc)
    {
        Asked.Add("fight " + npc.MapEventID);
        Game.Scenes.City.Active = false; // hides the map, as for each scene without one
    }

    public void ITalk2(BpTask task) => Asked.Add($"finish {task.Id}");

    public void ITalk3(BpTask task) => Asked.Add($"take {task.Id}");

    public void Dispose()
    {
        Game.Scenes.City.Destroy();
        _game.Dispose();
    }

    Func<System.Numerics.Vector2, float> IRobotProgram.OpacityOf(int texture) => throw new NotSupportedException();

    void IRobotProgram.SavePicture(string file) => throw new NotSupportedException();

    void IRobotProgram.ShowPage(string name) => throw new NotSupportedException();

    void IRobotProgram.TurnWheel(int notches) => throw new NotSupportedException();

    void IRobotProgram.SetDate(string date) => throw new NotSupportedException();

    string IRobotProgram.Measure() => throw new NotSupportedException();

    void IRobotProgram.Close() => throw new NotSupportedException();

    private static void Draw(string id, DrawnMap map)
    {
        Game.listMyMap[id] = map.Grid();
        var record = Game.listnode.Values.SelectMany(place => place.Maps).Single(one => $"{one.Id}" == id);
        (record.Width, record.Height) = (map.Width, map.Height);
    }
}
