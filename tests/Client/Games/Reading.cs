using Mofeng.Engine.Widgets;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client;

/// <summary>What a player can read on a page, as text, to compare it with an earlier state.</summary>
internal static class Reading
{
    /// <summary>The visible texts with their places, and the buttons that are switched off.</summary>
    public static string Read(this Element page) => string.Join('\n', page.Below().Where(static one => one.ActiveInTree).Select(Line).Where(static line => line.Length > 0));

    /// <summary>All elements in this one, each before its own children.</summary>
    public static IEnumerable<Element> Below(this Element element) => element.Children.SelectMany(static child => child.Below().Prepend(child));

    private static string Line(Element one) =>
        one.GetOrNull<Text>() is { Value.Length: > 0 } text ? $"{one.Parent!.Name}/{one.Name}: {text.Value}"
        : one.GetOrNull<Button>() is { Interactable: false } ? $"{one.Name} is off" : "";
}
