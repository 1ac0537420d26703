using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>A large picture that is painted when its first part is asked for and dropped after the last.</summary>
public sealed class SharedPicture(Func<SKBitmap> paint, int parts)
{
    private readonly Lock gate = new();
    private SKBitmap? picture;
    private int taken;

    public SKBitmap Cut(SKRectI part)
    {
        lock (gate)
        {
            picture ??= paint();
            var cut = new SKBitmap();
            picture.ExtractSubset(cut, part); // whose pixels stay for as long as somebody needs them
            if (++taken % parts == 0)
            {
                picture.Dispose();
                picture = null;
            }
            return cut;
        }
    }
}
