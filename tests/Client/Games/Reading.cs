using Mofeng.Engine.Widgets;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client;

/// <summary>A page as its player reads it, to be compared with what it showed before.</summary>
internal static class Reading
{
    /// <summary>The visible texts with their places, and which buttons are off.</summary>
    public static string Read(this Element page) => string.Join('\n', Below(page).Where(static one => one.ActiveInTree).Select(Line).Where(static line => line.Length > 0));

    private static string Line(Element one) =>
        one.GetOrNull<Text>() is { Value.Length: > 0 } text ? $"{one.Parent!.Name}/{one.Name}: {text.Value}"
        : one.GetOrNull<Button>() is { Interactable: false } ? $"{one.Name} is off" : "";

    private static IEnumerable<Element> Below(Element element) => element.Children.SelectMany(static child => Below(child).Prepend(child));
}
