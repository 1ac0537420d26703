using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Templates;

/// <summary>Attributes that place an element, whatever components it has.</summary>
internal static class Geometry
{
    private static readonly Dictionary<string, Vector2> Places = new()
    {
        ["top-left"] = new(0, 1),
        ["top"] = new(0.5f, 1),
        ["top-right"] = new(1, 1),
        ["left"] = new(0, 0.5f),
        ["centre"] = new(0.5f, 0.5f),
        ["right"] = new(1, 0.5f),
        ["bottom-left"] = new(0, 0),
        ["bottom"] = new(0.5f, 0),
        ["bottom-right"] = new(1, 0),
    };

    /// <summary>False when the attribute does not place an element.</summary>
    public static bool Apply(Element element, string name, string text, out string? problem)
    {
        problem = null;
        switch (name)
        {
            case "at" when Values.Pair(text) is { } place: element.Position = place; return true;
            case "size" when Values.Pair(text) is { } size: element.Size = size; return true;
            case "scale" when Values.Pair(text) is { } scale: element.Scale = scale; return true;
            case "turn" when Values.Pair(text) is { } turn: element.Rotation = turn.X; return true;
            case "alpha" when Values.Pair(text) is { } alpha: element.Alpha = alpha.X; return true;
            // anchor="..." also sets the pivot, which is what nearly every element at an edge needs; pivot="..." can change that.
            case "anchor" when Place(text) is { } anchor: element.Anchor = element.Pivot = anchor; return true;
            case "pivot" when Place(text) is { } pivot: element.Pivot = pivot; return true;
            case "hidden" when bool.TryParse(text, out var hidden): element.Active = !hidden; return true;
            case "stretch" when Enum.TryParse(text, ignoreCase: true, out Stretch stretch):
                element.Stretch = stretch;
                // On a stretched side the size is what is added to the parent's; so the usual default size becomes 0 there.
                element.Size = new Vector2(
                    (stretch & Stretch.Width) != 0 ? 0 : element.Size.X, (stretch & Stretch.Height) != 0 ? 0 : element.Size.Y);
                return true;
            case "at" or "size" or "scale" or "turn" or "alpha" or "anchor" or "pivot" or "hidden" or "stretch":
                problem = $"{name}=\"{text}\" makes no sense";
                return true;
            default: return false;
        }
    }

    /// <summary>Order in which geometry must be applied: later ones build on the earlier.</summary>
    public static int Rank(string name) => name switch { "stretch" => 0, "anchor" => 1, _ => 2 };

    private static Vector2? Place(string text) => Places.TryGetValue(text, out var place) ? place : Values.Pair(text);
}
