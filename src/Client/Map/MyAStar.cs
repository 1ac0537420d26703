using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Map;

/// <summary>
/// The map on which the hero walks, with everybody who stands on it. Each of its duties has a file of its own.
/// It outlives the main scene, which is made anew after every battle.
/// </summary>
public sealed partial class MyAStar : GamePart, IRobotWorld
{
    /// <summary>Width and height of a cell in map units.</summary>
    public const float CellSize = 1.2f;

    /// <summary>The scene around the map. Each new one puts itself here.</summary>
    public IMapScene? mainController;

    /// <summary>Raised when the hero stands on a map that is ready.</summary>
    public event Action? MapLoad;

    /// <summary>The cells by column and row, from 1. Those under the border are empty.</summary>
    public Cell?[,] elements = new Cell?[0, 0];

    public int width, heigth;

    /// <summary>The cell on which the hero stands, or to which he is just stepping.</summary>
    public int currentX, currentY;

    [Part("People")] private readonly StageElement _people = null!;
    [Part("People/Player")] private readonly HeroFigure _hero = null!;

    private readonly StTask stTask = new();

    /// <summary>Draws the cells of those who roam.</summary>
    public Random rand { get => field ??= Assets.Settings.Dice(); set; }

    /// <summary>The row of the map that is shown; null before the first one.</summary>
    public DataMap? currentMap { get; private set; }

    /// <summary>What may stand on this map, in the order of the table.</summary>
    public OrderedDictionary<string, DataMapEvent> dic_DataMapEvemt { get; } = [];

    (int X, int Y) IRobotWorld.HeroCell => (currentX, currentY);

    private static BpUser User => Game.GetUser();

    private IMapScene? Scene => mainController is Component { IsDestroyed: true } ? null : mainController;

    private Cell? HeroCell => CellAt(currentX, currentY);

    /// <summary>The cell there; null outside the picture.</summary>
    public Cell? CellAt(int x, int y) =>
        x > 0 && y > 0 && x < elements.GetLength(0) && y < elements.GetLength(1) ? elements[x, y] : null;

    /// <summary>Where somebody stands, by his map event; null when he is not here.</summary>
    public Cell? CellOf(string mapEvent) => PeopledCells.FirstOrDefault(cell => cell.CurrentNpc!.MapEventID == mapEvent);

    /// <summary>Where the hero is, in map units.</summary>
    public Vector2 HeroPlace => _seat ?? _place;

    /// <summary>Ends the walk and remembers where the hero stands.</summary>
    public void Stop()
    {
        InitGrid();
        RememberPlace();
    }

    /// <summary>A name may stand before the middle of the cell behind somebody; a player presses beside it.</summary>
    Vector2 IRobotWorld.PlaceOf(int x, int y)
    {
        var middle = Centre(x, y);
        return CellAt(x, y) is { npc: true } ? middle : Beside.Prepend(default).Select(side => middle + (new Vector2(side.X, side.Y) * CellSize * 0.4f)).FirstOrDefault(IsFree, middle);

        bool IsFree(Vector2 place) => Stage.Pointer.Pick(Stage.Camera.ToCanvas(place))?.GetOrNull<MapFloor>() is not null;
    }

    /// <summary>The middle of a cell in map units.</summary>
    public static Vector2 Centre(int x, int y) => new((x - 0.5f) * CellSize, (y - 0.5f) * CellSize);

    protected override void Wake() => _floor.Tapped = cell => MouseDown(cell, penetrate: false, cell.npc);

    /// <summary>Whoever leaves at once must not find the cover over the next scene.</summary>
    protected override void Disabled() => HideCover();

    private void RememberPlace() => Game.StandAt(currentX, currentY);

    /// <summary>A cell that names a file must not lead out of its folder.</summary>
    private static string FileName(string cell) => cell.AsSpan().IndexOfAny("/\\:") < 0 && !cell.Contains("..") ? cell : "";
}
