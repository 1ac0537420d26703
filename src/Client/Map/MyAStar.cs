using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Map;

/// <summary>
/// The map on which the hero walks, with all people and things on it. Each of its duties has a file of its own. It stays while the main
/// scene is made anew after each battle.
/// </summary>
public sealed partial class MyAStar : GamePart, IRobotWorld
{
    /// <summary>Width and height of a cell in map units.</summary>
    public const float CellSize = 1.2f;

    /// <summary>The scene around the map. Each new one puts itself here.</summary>
    public IMapScene? mainController;

    /// <summary>Raised when the map is ready and the hero stands on it.</summary>
    public event Action? MapLoad;

    /// <summary>The cells by column and row, counted from 1; null at the edges, where the hero cannot stand.</summary>
    public Cell?[,] elements = new Cell?[0, 0];

    public int width, heigth;

    /// <summary>The cell on which the hero stands, or to which he is just stepping.</summary>
    public int currentX, currentY;

    [Part("People")] private readonly StageElement _people = null!;
    [Part("People/Player")] private readonly HeroFigure _hero = null!;

    private readonly StTask stTask = new();

    /// <summary>The generator for the cells of people without a fixed place.</summary>
    public Random rand { get => field ??= Assets.Settings.Dice(); set; }

    /// <summary>The row of the map that is shown; null before the first one.</summary>
    public DataMap? currentMap { get; private set; }

    /// <summary>All rows of the table for this map, in their order: people and things that may stand on it.</summary>
    public OrderedDictionary<string, DataMapEvent> dic_DataMapEvemt { get; } = [];

    (int X, int Y) IRobotWorld.HeroCell => (currentX, currentY);

    private static BpUser User => Game.GetUser();

    private IMapScene? Scene => mainController is Component { IsDestroyed: true } ? null : mainController;

    private Cell? HeroCell => CellAt(currentX, currentY);

    /// <summary>The cell in this column and row; null outside the painted map.</summary>
    public Cell? CellAt(int x, int y) =>
        x > 0 && y > 0 && x < elements.GetLength(0) && y < elements.GetLength(1) ? elements[x, y] : null;

    /// <summary>The cell of a person or thing, found by its map event; null when it is not on the map now.</summary>
    public Cell? CellOf(string mapEvent) => PeopledCells.FirstOrDefault(cell => cell.CurrentNpc!.MapEventID == mapEvent);

    /// <summary>Where the hero is drawn, in map units.</summary>
    public Vector2 HeroPlace => _seat ?? _place;

    /// <summary>Ends the walk and remembers where the hero stands.</summary>
    public void Stop()
    {
        InitGrid();
        RememberPlace();
    }

    /// <summary>
    /// For the robot's taps. The name of a person may cover the middle of the cell behind him, so the robot presses beside it, as a player
    /// would.
    /// </summary>
    Vector2 IRobotWorld.PlaceOf(int x, int y)
    {
        var middle = Centre(x, y);
        return CellAt(x, y) is { npc: true } ? middle : Beside.Prepend(default).Select(side => middle + (new Vector2(side.X, side.Y) * CellSize * 0.4f)).FirstOrDefault(IsFree, middle);

        bool IsFree(Vector2 place) => Stage.Pointer.Pick(Stage.Camera.ToCanvas(place))?.GetOrNull<MapFloor>() is not null;
    }

    /// <summary>The middle of a cell in map units.</summary>
    public static Vector2 Centre(int x, int y) => new((x - 0.5f) * CellSize, (y - 0.5f) * CellSize);

    protected override void Wake() => _floor.Tapped = cell => MouseDown(cell, penetrate: false, cell.npc);

    /// <summary>
    /// Hides the sheet that covers the map while it is being made. If the hero leaves the map before that is over, the sheet would
    /// otherwise cover the next scene. No errand goes on after a fight, nor with another hero.
    /// </summary>
    protected override void Disabled()
    {
        HideCover();
        Errand = null;
    }

    private void RememberPlace() => Game.StandAt(currentX, currentY);

    /// <summary>A file name from the table; empty if it would lead out of its folder.</summary>
    private static string FileName(string cell) => cell.AsSpan().IndexOfAny("/\\:") < 0 && !cell.Contains("..") ? cell : "";
}
