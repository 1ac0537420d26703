/*
 * Paints the water from the one path _shape that the constructor builds. Paint lays down a blurred
 * edge and the fill, then clips to the shape so that the tint, echoes, currents and waves stay on
 * water. The shore comes after Restore, since the clip would cut off the outer half of its stroke.
 * Currents and Waves draw from the same dice, so another number of draws in Currents also moves
 * the waves.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.World;

internal sealed partial class Waters
{
    private static readonly SKColor Colour = Palette.Paper.Mix(Palette.Indigo, .42f);
    private static readonly SKColor Line = Palette.Indigo.Mix(Palette.Ink, .45f);

    public void Paint(SKCanvas canvas, Dice dice)
    {
        var moss = Palette.Jade.Mix(Palette.Wash, .4f).Fade(.2f);
        using (var damp = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 46, Color = moss })
        {
            damp.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 16);
            canvas.DrawPath(_shape, damp);
            damp.MaskFilter.Dispose();
        }
        Wash.Fill(canvas, _shape, Colour, 0, 0);
        canvas.Save();
        canvas.ClipPath(_shape, SKClipOperation.Intersect, true);
        Depth(canvas);
        Echo(canvas, 9, .5f);
        Echo(canvas, 19, .32f);
        Echo(canvas, 31, .2f);
        Currents(canvas, dice);
        Waves(canvas, dice);
        canvas.Restore();
        using var shore = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 2.6f,
            Color = Line.Fade(.9f),
            StrokeJoin = SKStrokeJoin.Round
        };
        canvas.DrawPath(_shape, shore);
    }

    /// <summary>Makes the open sea darker than bays and rivers.</summary>
    private void Depth(SKCanvas canvas)
    {
        foreach (var sea in _chart.Of("sea"))
        {
            var far = sea.Points.Max(point => point.X);
            var near = sea.Points.Min(point => point.X);
            // Both ends are indigo, so only the strength grows from the left edge of the sea to
            // its right. DrawPaint covers the whole clip, so rivers and lakes east of that left
            // edge are tinted too.
            using var fall = SKShader.CreateLinearGradient(new(near, 0), new(far, 0), [Palette.Indigo.WithAlpha(0), Palette.Indigo.Fade(.38f)],
                SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = fall };
            canvas.DrawPaint(paint);
        }
    }

    /// <summary>A line at some distance from the shore, as old maps have it on quiet water.</summary>
    private void Echo(SKCanvas canvas, float away, float strength)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeWidth = away * 2 + 1.5f,
            Color = Line.Fade(strength)
        };
        // In a layer of its own, Clear wipes out only this stroke and not the water below. For
        // away = 9 the strokes are 19.5 and 16.5 wide, which leaves a line between 8.25 and 9.75
        // from the shore on both sides; the clip hides the one on land.
        canvas.SaveLayer();
        canvas.DrawPath(_shape, paint);
        paint.StrokeWidth = away * 2 - 1.5f;
        paint.BlendMode = SKBlendMode.Clear;
        canvas.DrawPath(_shape, paint);
        canvas.Restore();
    }

    private void Currents(SKCanvas canvas, Dice dice)
    {
        // The number of streaks grows with length and width: 100 points at width 60 give 100 * 2 /
        // 12 = 16. This width is the one at the mouth, so streaks near a narrow spring can leave
        // the water and are clipped.
        foreach (var (way, width) in _rivers)
            for (var i = way.Length * (int)MathF.Max(2, width / 22) / 12; i > 0; i--)
            {
                int first = dice.Below(way.Length - 2), last = Math.Min(way.Length - 1, first + 3 + dice.Below(8));
                // The slice below leaves out last, so a smaller distance would give fewer than two
                // points.
                if (last - first < 2)
                    continue;
                var aside = dice.Near(0, width * .3f);
                var light = dice.Chance(.4f);
                Brush.Line(canvas, [.. way[first..last].Select(point => new SKPoint(point.X + aside * .3f, point.Y + aside))],
                    dice.Between(1.4f, 3), (light ? SKColors.White : Line).Fade(light ? .6f : .5f), Brush.Leaf);
            }
    }

    /// <summary>Small groups of waves that look like fish scales.</summary>
    private void Waves(SKCanvas canvas, Dice dice)
    {
        foreach (var sea in _chart.Of("sea"))
        {
            float left = sea.Points.Min(point => point.X), top = sea.Points.Min(point => point.Y);
            for (var i = 0; i < 260; i++)
            {
                SKPoint at = new(dice.Between(left, Chart.Width), dice.Between(top, Chart.Height));
                // Open water is needed at the centre and at two points to the left, above and
                // below. Refused places are not replaced, so 260 is an upper limit.
                var open = Holds(at) && Holds(new(at.X - 90, at.Y - 150)) && Holds(new(at.X - 60, at.Y + 130));
                if (!open || _calm.Any(spot => SKPoint.Distance(spot, at) < 170))
                    continue;
                var size = dice.Between(15, 24);
                // The rows have 4, 3 and 2 scales, set like bricks: centres at -3, -1, 1 and 3
                // sizes, then at -2, 0 and 2, then at -1 and 1.
                for (var row = 0; row < 3; row++)
                    for (var scale = 0; scale < 4 - row; scale++)
                        Scale(canvas, at.X + (scale - (3 - row) / 2f) * size * 2, at.Y - row * size * .62f, size, .62f - row * .14f);
            }
        }
    }

    private static void Scale(SKCanvas canvas, float x, float y, float size, float strength)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Colour.Mix(SKColors.White, .25f).Fade(.8f) };
        using var arc = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.5f, Color = Line.Fade(strength) };
        foreach (var ring in (float[])[1, .68f, .36f])
        {
            var box = new SKRect(x - size * ring, y - size * ring * .8f, x + size * ring, y + size * ring * .8f);
            // The outer ring comes first and is the only one filled, so the fill cannot hide the
            // inner arcs.
            if (ring == 1)
                canvas.DrawArc(box, 180, 180, true, paint);
            canvas.DrawArc(box, 180, 180, false, arc);
        }
    }
}
