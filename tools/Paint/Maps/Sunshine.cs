using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// The sun on a map by day: it lights the ground, and everything that stands throws a shadow to the lower right. Places far from all paths
/// are darker.
/// </summary>
/// <param name="strength">1 on a clear morning, less under clouds.</param>
public sealed class Sunshine(MapView view, Dice dice, float strength)
{
    /// <summary>For each pixel of a thing's height, its shadow goes so many pixels to the right and down.</summary>
    private const float Aside = .48f, Down = .2f;

    /// <summary>In pixels: a house begins so far behind the front edge of its cells.</summary>
    private const float Plinth = 14, Step = 9;

    /// <summary>
    /// Shadows have soft edges, so they are painted at a quarter of the size. They are all on one sheet, so that two of them together are
    /// not darker than one.
    /// </summary>
    private const int Coarse = 4, Broad = 12;

    private static readonly SKColor Cool = new(0x2C, 0x36, 0x48), Warm = new(0xFF, 0xEE, 0xC0), Distant = new(0x6E, 0x80, 0x90);

    /// <summary>Distances to the next path. Clouds below a cliff count like a path, because they are as bright.</summary>
    private readonly Distance paths = new(view, Terrain.Cloud);
    private readonly Noise clouds = new(dice);

    /// <summary>Lights only the ground. Roofs and trees are painted with light and shade already.</summary>
    public void Light(SKCanvas canvas) => Lay(canvas, SKBlendMode.SoftLight, (x, y) =>
    {
        var near = 1 - Smooth(.3f, 3.2f, paths.At(x, y));
        return Warm.Fade((Lit(x, y) * .75f + .25f) * (.35f + .65f * near) * .95f * strength);
    });

    /// <param name="things">What stands on the map, with the line on which it stands, and how far it reaches back from there.</param>
    public void Shadows(SKCanvas canvas, IEnumerable<(float Foot, float Deep, SKPicture Shape)> things)
    {
        using var sheet = Sheet.Paint(view.Width / Coarse, view.Height / Coarse, shade =>
        {
            shade.Scale(1f / Coarse);
            foreach (var (foot, deep, shape) in things)
                for (var back = deep > 0 ? Plinth : 0; back <= deep; back += Step)
                {
                    // The shape is folded down along the line on which the thing stands. A house is deep, so it has several such lines.
                    var fall = new SKMatrix(1, -Aside, Aside * foot, 0, -Down, foot - back + foot * Down, 0, 0, 1);
                    shade.DrawPicture(shape, in fall);
                }
        });
        using var image = SKImage.FromBitmap(sheet);
        using var soft = SKImageFilter.CreateBlur(7, 7);
        using var dark = SKColorFilter.CreateBlendMode(Cool, SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = dark, ImageFilter = soft, Color = SKColors.White.Fade(.42f * strength) };
        canvas.DrawImage(image, new SKRect(0, 0, view.Width, view.Height), new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
    }

    /// <summary>Makes places far from all paths darker, so that the player looks at those where he can go.</summary>
    public void Shade(SKCanvas canvas) => Lay(canvas, SKBlendMode.Multiply, (x, y) =>
        SKColors.White.Mix(Distant, (Smooth(.9f, 5, paths.At(x, y)) * .62f + (1 - Lit(x, y)) * .1f) * (.45f + .55f * strength)));

    /// <summary>How much sun a place gets between the shadows of clouds, which follow the direction of the light.</summary>
    private float Lit(float x, float y) => Smooth(-.3f, .2f, clouds.Fractal((x - y * .9f) * .2f + 3, (x * .35f + y) * .16f, 3));

    private void Lay(SKCanvas canvas, SKBlendMode mode, Func<float, float, SKColor> colour)
    {
        const float cell = (float)Broad / MapView.Cell;
        using var sheet = Sheet.Compute(view.Width / Broad, view.Height / Broad, (x, y) => colour(x * cell, y * cell));
        using var image = SKImage.FromBitmap(sheet);
        using var paint = new SKPaint { BlendMode = mode };
        canvas.DrawImage(image, new SKRect(0, 0, view.Width, view.Height), new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
    }

    private static float Smooth(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
