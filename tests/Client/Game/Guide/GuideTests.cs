/*
 * Drives the guide overlay, which highlights one spot and waits for a press there, through a
 * running game. SetPosition takes a canvas position, an element or a map cell, and a handler for
 * the press. Tests then tap, press Escape or let frames pass, and check whether the handler ran,
 * whether the overlay is still active and whether its hint went with it.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Cell = Mofeng.Client.Map.Element;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class GuideTests : IDisposable
{
    private readonly WaitingGame _game = new();
    private int _pressed;

    private Guide Guide => _game.Game.Element.Find<Guide>("Guide");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Only_the_highlighted_spot_takes_the_press()
    {
        // The spot reaches from 200 to 400 across and from 150 to 250 up, so (390, 240) is just
        // inside its corner.
        Guide.SetPosition(new Vector2(300, 200), () => _pressed++, 200, 100);
        Tap(new Vector2(-400, -300));
        Assert.Equal((0, true), (_pressed, Guide.Element.Active));

        Tap(new Vector2(390, 240));
        Assert.Equal((1, false), (_pressed, Guide.Element.Active));
    }

    [Fact]
    public void Hole_closes_in_on_the_spot()
    {
        Guide.SetPosition(Vector2.Zero, null, 80, 60);
        var mask = Guide.Element.Get<HoleMask>();
        // Read before the first tick, because the hole shrinks from frame to frame. The corners of
        // a 1920 by 1080 screen are about 1101 from its centre; after 60 frames the radius is near
        // 100.
        var first = mask.Radius;
        for (var frame = 0; frame < 60; frame++)
            _game.Tick();

        Assert.True(first >= 1100, $"{first} does not reach the corners");
        Assert.InRange(mask.Radius, 90, 110); // half the diagonal of the target, as always
        Assert.Equal(new Vector2(40, 30), mask.HalfSize);
    }

    [Fact]
    public void Step_may_show_the_next_one_at_once()
    {
        // The handler sets up the next step while the first is still being finished, so closing
        // the old step must not close the new one.
        Guide.SetPosition(Vector2.Zero, () => Guide.SetPosition(new Vector2(500, 0), () => _pressed++, 100, 100), 100, 100);
        Tap(Vector2.Zero);
        Assert.True(Guide.Element.Active);

        Tap(new Vector2(500, 0));
        Assert.Equal((1, false), (_pressed, Guide.Element.Active));

        // Both steps share one spot here, so only the timing of the second tap keeps it from
        // counting; _pressed stays at the 1 from before.
        Guide.SetPosition(Vector2.Zero, () => Guide.SetPosition(Vector2.Zero, () => _pressed++, 100, 100), 100, 100);
        Tap(Vector2.Zero);
        Tap(Vector2.Zero); // of a double click, which does not skip a step
        Assert.Equal((1, true), (_pressed, Guide.Element.Active));
    }

    [Fact]
    public void Escape_ends_the_step_and_takes_its_hint_along()
    {
        Guide.SetPosition(Vector2.Zero, () => _pressed++, 100, 100);
        _game.Game.ShowYindaoText("点击背包", default);
        _game.Press(Key.Escape);

        Assert.Equal((0, false), (_pressed, Guide.Element.Active));
        Assert.Empty(_game.Game.nowyindaotext);
        Assert.False(_game.Game.notice.IsAsking);
    }

    [Fact]
    public void Cell_of_the_map_is_found_where_the_camera_shows_it()
    {
        var cell = new Cell(new MyGrid(7, 4, "1111"));
        // The camera stands 2 left of and 1 below the cell, which therefore appears at (200, 100)
        // on the canvas, 100 units for each unit of the map. The tap is 60 off in both directions
        // and must still hit.
        _game.Stage.Camera.Position = MyAStar.Centre(7, 4) - new Vector2(2, 1);
        Cell? reached = null;
        Guide.SetPosition(cell, at => reached = at);
        Tap(new Vector2(200, 100) + new Vector2(60));

        Assert.Same(cell, reached);
    }

    [Fact]
    public void Somebody_on_the_map_can_be_pressed_on_the_head()
    {
        var cell = new Cell(new MyGrid(7, 4, "1111")) { Person = StResource.GetInstance().Pages.Open<MapPerson>("MapPerson", _game.Stage.Map) };
        // With the camera on the person's own position, he stands at the canvas centre and the tap
        // lands 108 above it.
        cell.Person.Element.Position = _game.Stage.Camera.Position = MyAStar.Centre(7, 4);
        Cell? reached = null;
        Guide.SetPosition(cell, at => reached = at);
        Tap(new Vector2(0, 108));

        Assert.Same(cell, reached);
    }

    [Fact]
    public void Step_ends_when_its_spot_lies_beyond_the_screen()
    {
        Guide.SetPosition(new Vector2(5000, 0), () => _pressed++, 100, 100);
        _game.Game.ShowYindaoText("点击背包", default);
        _game.Tick();

        Assert.False(Guide.Element.Active);
        Assert.Empty(_game.Game.nowyindaotext);
    }

    [Fact]
    public void Highlight_follows_its_button_and_goes_with_it()
    {
        var button = new Element("Button", _game.Stage.Canvas) { Size = new Vector2(200, 60) };
        Guide.SetPosition(button, () => _pressed++);
        // Moved after the guide was set, so the highlight has to read the button's place again on
        // the next tick.
        button.Position = new Vector2(-300, 100);
        _game.Tick();
        Assert.Equal((new Vector2(-300, 100), new Vector2(100, 30)), (Guide.Element.Get<HoleMask>().Centre, Guide.Element.Get<HoleMask>().HalfSize));

        button.Destroy();
        _game.Tick();
        Assert.False(Guide.Element.Active);
    }

    private void Tap(Vector2 canvas)
    {
        _game.Stage.Pointer.Press(canvas);
        _game.Tick();
        _game.Stage.Pointer.Release(canvas);
        _game.Tick();
    }
}
