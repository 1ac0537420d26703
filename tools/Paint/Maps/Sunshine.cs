using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// What the sun does on a day map: broad light lies on the ground, everything that stands throws its own shape to the lower right,
/// and what is far from all paths steps back into the shade.
/// </summary>
/// <param name="strength">1 on a fair morning, less under clouds.</param>
public sealed class Sunshine(MapView view, Dice dice, float strength)
{
    /// <summary>How far a shadow falls to the right and down, for each pixel that a thing is high.</summary>
    private const float Aside = .48f, Down = .2f;

    /// <summary>The front of a house stands a little behind the edge of its plot.</summary>
    private const float Plinth = 14, Step = 9;

    /// <summary>Shadows have soft edges, so a quarter of the size does; and on one sheet none darkens another.</summary>
    private const int Coarse = 4, Broad = 12;

    private static readonly SKColor Cool = new(0x2C, 0x36, 0x48), Warm = new(0xFF, 0xEE, 0xC0), Distant = new(0x6E, 0x80, 0x90);

    /// <summary>Clouds below a cliff are as bright as any path.</summary>
    private readonly Distance paths = new(view, Terrain.Cloud);
    private readonly Noise clouds = new(dice);

    /// <summary>On the ground only: roofs and trees have their own lights.</summary>
    public void Light(SKCanvas canvas) => Lay(canvas, SKBlendMode.SoftLight, (x, y) =>
    {
        var near = 1 - Smooth(.3f, 3.2f, paths.At(x, y));
        return Warm.Fade((Lit(x, y) * .75f + .25f) * (.35f + .65f * near) * .95f * strength);
    });

    /// <param name="things">With the line on which each stands, and how deep it is behind that.</param>
    public void Shadows(SKCanvas canvas, IEnumerable<(float Foot, float Deep, SKPicture Shape)> things)
    {
        using var sheet = Sheet.Paint(view.Width / Coarse, view.Height / Coarse, shade =>
        {
            shade.Scale(1f / Coarse);
            foreach (var (foot, deep, shape) in things)
                for (var back = deep > 0 ? Plinth : 0; back <= deep; back += Step)
                {
                    // Folded down along the line on which it stands; a house stands on many.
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

    /// <summary>Over everything, so that the eye goes to where one can go.</summary>
    public void Shade(SKCanvas canvas) => Lay(canvas, SKBlendMode.Multiply, (x, y) =>
        SKColors.White.Mix(Distant, (Smooth(.9f, 5, paths.At(x, y)) * .62f + (1 - Lit(x, y)) * .1f) * (.45f + .55f * strength)));

    /// <summary>Clouds pass between the sun and the land; their edges run with the light.</summary>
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
