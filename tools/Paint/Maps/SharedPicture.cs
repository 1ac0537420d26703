using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// A large picture that is cut into parts. It is painted when the first part is asked for, and its memory is freed after the last one.
/// </summary>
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
            picture.ExtractSubset(cut, part); // the part keeps the pixels of the whole picture in memory as long as it needs them
            if (++taken % parts == 0)
            {
                picture.Dispose();
                picture = null;
            }
            return cut;
        }
    }
}
