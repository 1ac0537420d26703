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

/// <summary>A newcomer on a map, with the real tables, and a scene around it that only writes down what the map asks of it.</summary>
internal sealed class MapGame : IDisposable, IMapScene, IRobotProgram
{
    public const string Village = "20011";

    private readonly WaitingGame _game = new();
    private readonly RobotPlayer _robot;

    /// <param name="drawing">In place of the village's own ground.</param>
    public MapGame(DrawnMap? drawing = null)
    {
        MapContent.Load(_game.Stage);
        if (drawing is not null)
            Tables.data_mapEvemt.Clear(); // its people would stand in the walls
        Game.accountdata = new StGame.Account();
        Game.bptempuser = new BpUser { HeadIcon = 100 };
        Game.CreatRole();
        Game.StopWatch();
        User.Guide = 2;
        if (drawing is not null)
            Draw(Village, drawing);
        Game.Stage.Canvas.Find("Backdrop").Destroy();
        _robot = new RobotPlayer(Game.Stage, this);
        Game.transform_City.Active = true;
        Walker.mainController = this;
    }

    public static GameTables Tables => Assets;

    public static StResource Assets => StResource.GetInstance();

    public static StGame Game => StGame.GetInstance();

    public static BpUser User => Game.GetUser();

    public static MyAStar Walker => Game.transform_City.Get<MyAStar>();

    public static BpNode Place => Game.listnode["2001"];

    /// <summary>What the map has asked for, in its order.</summary>
    public List<string> Asked { get; } = [];

    public bool AcceptsWalking { get; set; } = true;

    public bool PressedPage { get; set; }

    public bool ShowsWorldMap { get; set; }

    public bool ShowsReward => false;

    public bool SkipPause() => false;

    /// <summary>The frame around the map lies over everything above this height of the canvas.</summary>
    public float Frame { get; set; } = float.PositiveInfinity;

    public bool Covers(System.Numerics.Vector2 min, System.Numerics.Vector2 max) => max.Y > Frame;

    public Cell? currentElement { get; set; }

    public static (int, int) Hero => (Walker.currentX, Walker.currentY);

    public static Cell At(int x, int y) => Walker.CellAt(x, y)!;

    /// <summary>Who stands on the map, by the rows of the event table.</summary>
    public static List<string> People => [.. Walker.elements.Cast<Cell?>().Where(cell => cell is { npc: true }).Select(cell => cell!.CurrentNpc!.MapEventID)];

    /// <summary>Everything that was written to the log so far.</summary>
    public string Lines => _game.Lines;

    public bool ShowsTip(string text) => _game.ShowsTip(text);

    /// <summary>Puts the hero on a cell and lets the cover go.</summary>
    public void Enter(int x, int y)
    {
        Walker.Init(Place, Place.Maps[0], (x, y));
        Play(1.2);
    }

    /// <summary>One tick is one fixed step here.</summary>
    public void Play(double seconds)
    {
        for (var i = (int)Math.Round(seconds / Clock.FixedStep); i > 0; i--)
            Game.Stage.Tick(Clock.FixedStep);
        _game.Require(Game.Stage.Failures == 0);
    }

    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "") => _game.Until(reached, awaited);

    public void Tap(int x, int y) => Walker.MouseDown(At(x, y), penetrate: false, npc: At(x, y).npc);

    /// <summary>Lets the robot play one line of a script.</summary>
    public void Do(string line)
    {
        _robot.Begin(RobotCommand.Parse(line)!);
        do
            Game.Stage.Tick(1 / 30.0);
        while (_robot.Continue() is null);
    }

    /// <summary>Writes into the event table.</summary>
    public static void Change(string place, DataMapEvent.DataHeader column, string cell) => Tables.data_mapEvemt[place].data[(int)column] = cell;

    public static void SetTask(int id, BpTaskStatus status) => Game.GetTask($"{id}")!.Status = status;

    public bool IsDealing { get; set; }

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
        Game.transform_City.Active = false; // as with every scene that is not on the map
    }

    public void ITalk2(BpTask task) => Asked.Add($"finish {task.Id}");

    public void ITalk3(BpTask task) => Asked.Add($"take {task.Id}");

    public void Dispose()
    {
        Game.transform_City.Destroy();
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
