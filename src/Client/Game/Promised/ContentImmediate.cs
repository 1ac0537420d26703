using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>Tells how large an element must be for its content, without waiting for the next layout.</summary>
public sealed class ContentImmediate : Component
{
    public Vector2 GetPreferredSize()
    {
        Element.LayoutNow();
        return Element.ActualSize;
    }
}
