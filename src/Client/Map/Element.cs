// The class Element of this folder hides the engine's own Element. So the game calls the class of this folder Cell.
global using Cell = Mofeng.Client.Map.Element;
using Mofeng.Client.Game;

namespace Mofeng.Client.Map;

/// <summary>One cell of the map that can be seen. A map has some thousand of them, so they are mere data.</summary>
public sealed class Element(MyGrid grid)
{
    public readonly MyGrid grid = grid;

    public readonly int x = grid.x, y = grid.y;

    /// <summary>The person or thing on this cell.</summary>
    public BpNPC? CurrentNpc => Person?.Npc;

    /// <summary>A person or thing stands here, so no way leads through this cell.</summary>
    public bool npc => Person is not null;

    public MapPerson? Person { get; set; }

    /// <summary>The hero can leave it on at least one side.</summary>
    internal bool IsOpen => grid.cross != default;

    public override string ToString() => $"({x}, {y})";
}
