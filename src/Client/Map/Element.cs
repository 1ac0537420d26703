// The game calls it a cell: with its own name it is easily taken for an element of the stage, which it hides in this folder.
global using Cell = Mofeng.Client.Map.Element;
using Mofeng.Client.Game;

namespace Mofeng.Client.Map;

/// <summary>One cell of the map that can be seen. A map has some thousand of them, so they are mere data.</summary>
public sealed class Element(MyGrid grid)
{
    public readonly MyGrid grid = grid;

    public readonly int x = grid.x, y = grid.y;

    /// <summary>Who or what stands here.</summary>
    public BpNPC? CurrentNpc => Person?.Npc;

    /// <summary>Somebody stands here: no way leads through.</summary>
    public bool npc => Person is not null;

    public MapPerson? Person { get; set; }

    /// <summary>It can be left by some side.</summary>
    internal bool IsOpen => grid.cross != default;

    public override string ToString() => $"({x}, {y})";
}
