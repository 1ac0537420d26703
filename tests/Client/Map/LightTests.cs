/*
 * Lets the light of one lamp fall on images at several distances and compares the colours that
 * Light.FallOn leaves on them. Both tests share one parsed Light, so each makes its own images,
 * which carry the state of a fade from call to call.
 */
using System.Numerics;
using Mofeng.Client.Map;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Map;

/// <summary>The light on figures at night. One lamp stands to the right of the map's corner, where the first figure is.</summary>
public sealed class LightTests
{
    private static readonly Light Night = Light.Read("6E7494 fair\nlamp 3 0 4\nflame 1 1");

    [Fact]
    public void A_lamp_warms_the_side_that_is_turned_to_it()
    {
        Image near = new(), far = new(), thing = new();
        Night.FallOn(near, default);
        Night.FallOn(far, new Vector2(-20, 0));
        Night.FallOn(thing, new Vector2(-20, 0), share: 0.5f);

        Assert.True(Warmth(near.ColourAtRight!.Value) > Warmth(near.Colour) && Warmth(near.Colour) > Warmth(far.Colour));
        Assert.True(far.Colour == far.ColourAtRight && far.Colour.B > far.Colour.R);
        Assert.InRange(thing.Colour.R, far.Colour.R + 1, 254);
    }

    [Fact]
    public void Nightfall_comes_little_by_little_and_then_is_there()
    {
        Image figure = new(), other = new();
        // An earlier, plain light gives this figure a colour to change from; the other meets the
        // night as its first light and shows the final colour at once.
        new Light().FallOn(figure, default);
        Night.FallOn(other, default);

        Night.FallOn(figure, default);
        Assert.InRange(figure.Colour.R, other.Colour.R + 1, 254);
        for (var i = 0; i < 30; i++)
            Night.FallOn(figure, default);
        Assert.Equal((other.Colour, other.ColourAtRight), (figure.Colour, figure.ColourAtRight));
    }

    /// <summary>
    /// Red 200 with blue 150 gives 50; a bluish colour gives less than zero.
    /// </summary>
    private static int Warmth(Rgba colour) => colour.R - colour.B;
}
