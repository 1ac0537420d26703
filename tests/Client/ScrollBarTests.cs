using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client;

/// <summary>A list that can be scrolled has to show a bar, or the player would not know that it goes on below.</summary>
[Collection(GameCollection.Name)]
public sealed class ScrollBarTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_list_shows_beside_its_rows_that_it_goes_on()
    {
        var pages = StResource.GetInstance().Pages;
        List<string> slips = [];
        var seen = 0;
        foreach (var name in pages.Names)
        {
            // The page is not started: its behaviour does not matter here, and many pages need a hero.
            var page = pages.Open(name, _game.Stage.Canvas, active: false);
            foreach (var list in Below(page).Where(IsList).ToList())
            {
                seen++;
                var path = list.Path;
                var content = Bare(list);
                if (WhatIsWrong(list, content) is { } fault)
                    slips.Add($"{path}: {fault}");
                list.Destroy();
            }
            page.Destroy();
        }

        Assert.True(slips.Count == 0, string.Join('\n', slips));
        Assert.True(seen > 40, $"Only {seen} lists were found");
    }

    /// <summary>
    /// Pictures that can be dragged in all directions, like the world map, do not count as lists, nor do shared pieces without a sample
    /// row.
    /// </summary>
    private static bool IsList(Element element) =>
        element.GetOrNull<ScrollList>() is { } scroll && scroll.Horizontal != scroll.Vertical && Sample(element) is not null;

    private static Element? Sample(Element list) => list.TryFind("Row") ?? list.Find(list.Get<ScrollList>().Content).Children.LastOrDefault();

    /// <summary>Shows the list alone, without its page, with one plain box in place of its rows.</summary>
    private Element Bare(Element list)
    {
        var size = list.ActualSize;
        list.Stretch = Stretch.None;
        list.Size = size;
        var content = list.Find(list.Get<ScrollList>().Content);
        var row = Sample(list)!;
        var (width, height) = (row.ActualSize.X, row.ActualSize.Y);
        if (row.Parent == list)
            row.Destroy();
        content.DestroyChildren();
        new Element("Row", list.GetOrNull<Rows>() is null ? content : list) { Size = new(width, height) }.Add<Plain>();
        list.Active = true;
        _game.Stage.Canvas.Add(list);
        return content;
    }

    private string? WhatIsWrong(Element list, Element content)
    {
        var scroll = list.Get<ScrollList>();
        if (list.TryFind(scroll.Bar) is not { } bar)
            return "has no <ScrollBar name=\"Bar\"/>";
        var sample = Sample(list)!;
        sample.Active = false;
        for (var i = 0; i < 60; i++)
            sample.Copy(content).Active = true;
        _game.Tick();
        if (!bar.ActiveInTree)
            return "goes on and shows no bar";

        const float Hair = 0.01f, Air = 2;
        var (knob, frame) = (Box(bar.Find("Knob")), Box(list));
        if (Vector2.Min(knob.Low - frame.Low, frame.High - knob.High) is not { X: > -Hair, Y: > -Hair })
            return $"cuts its bar off: {knob} in {frame}";
        var row = Box(content.Children[^1]);
        if (scroll.Vertical ? row.High.X > knob.Low.X + Hair - Air : row.Low.Y < knob.High.Y - Hair + Air)
            return $"has its bar on its rows: {knob} on {row}";

        list.Size = content.ActualSize * 1.1f;
        _game.Tick();
        return bar.ActiveInTree ? "shows a bar where all rows have room" : null;
    }

    private static (Vector2 Low, Vector2 High) Box(Element element)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        element.WorldCorners(corners);
        return (corners[0], corners[2]);
    }

    private static IEnumerable<Element> Below(Element element) => element.Children.SelectMany(Below).Prepend(element);
}
