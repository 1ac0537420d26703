using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Layout;

internal static class Preferred
{
    /// <summary>
    /// The size that an element would like to have. If it arranges children, their size counts, and not that of a picture behind them.
    /// </summary>
    public static Vector2 Of(Element element)
    {
        Vector2? best = null;
        for (var i = 0; i < element.Components.Count; i++)
        {
            if (element.Components[i] is not IMeasured measured)
                continue;
            if (measured is ILayoutRule)
                return measured.PreferredSize;
            best = Vector2.Max(best ?? Vector2.Zero, measured.PreferredSize);
        }

        return best ?? element.ActualSize;
    }

    /// <summary>Puts a child's lower left corner at a point counted from its parent's, whatever its anchor and pivot are.</summary>
    public static void Place(Element child, Vector2 corner)
    {
        var parent = child.Parent!;
        child.Position = corner + (child.Pivot * child.ActualSize) - (child.Anchor * parent.ActualSize);
    }

    /// <summary>Sets what a side of an element measures in the end; a side that follows its parent is left alone.</summary>
    public static void Resize(Element element, float? width, float? height)
    {
        var size = element.Size;
        if (width is { } w && (element.Stretch & Stretch.Width) == 0)
            size.X = w;
        if (height is { } h && (element.Stretch & Stretch.Height) == 0)
            size.Y = h;
        element.Size = size;
    }
}
