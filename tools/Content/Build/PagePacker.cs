using Mofeng.Engine.Archives;
using Mofeng.Paint;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>Puts pictures side by side on shared textures, so that a page of icons is drawn in one go.</summary>
internal static class PagePacker
{
    private const int PageSize = 2048;

    /// <summary>A picture this large gains nothing from sharing.</summary>
    private const int Alone = 900;

    /// <summary>Each picture's edge is repeated once around it: smoothing at its rim must not meet the neighbour.</summary>
    private const int Rim = 1;

    public static void Pack(IReadOnlyList<Picture> pictures, ArchiveWriter archive)
    {
        var painted = new SKBitmap[pictures.Count];
        Parallel.For(0, painted.Length, i => painted[i] = Premultiplied(pictures[i].Paint()));
        var shared = new List<int>();
        for (var i = 0; i < painted.Length; i++)
        {
            if (pictures[i].Opaque || painted[i].Width > Alone || painted[i].Height > Alone)
                AddAlone(pictures[i], painted[i], archive);
            else
                shared.Add(i);
        }

        // Tall ones first, in rows; equal heights keep the order of the list, so the same list gives the same pages.
        foreach (var page in Arrange([.. shared.OrderByDescending(i => painted[i].Height)], painted))
            AddPage(page, pictures, painted, archive);
        foreach (var bitmap in painted)
            bitmap.Dispose();
    }

    private static void AddAlone(Picture picture, SKBitmap bitmap, ArchiveWriter archive)
    {
        int page;
        if (picture.Opaque)
        {
            using var data = bitmap.Encode(SKEncodedImageFormat.Jpeg, 92);
            page = archive.AddJpegPage(bitmap.Width, bitmap.Height, data.ToArray());
        }
        else
        {
            page = archive.AddPage(bitmap.Width, bitmap.Height, bitmap.GetPixelSpan());
        }

        archive.AddSprite(picture.Name, page, 0, 0, bitmap.Width, bitmap.Height, picture.Border);
    }

    private static List<List<(int Picture, int X, int Y)>> Arrange(List<int> order, SKBitmap[] painted)
    {
        var pages = new List<List<(int, int, int)>>();
        int x = 0, y = 0, rowHeight = 0;
        foreach (var i in order)
        {
            int width = painted[i].Width + (2 * Rim), height = painted[i].Height + (2 * Rim);
            if (x + width > PageSize)
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            if (pages.Count == 0 || y + height > PageSize)
            {
                pages.Add([]);
                (x, y, rowHeight) = (0, 0, 0);
            }

            pages[^1].Add((i, x + Rim, y + Rim));
            x += width;
            rowHeight = Math.Max(rowHeight, height);
        }

        return pages;
    }

    private static void AddPage(List<(int Picture, int X, int Y)> places, IReadOnlyList<Picture> pictures, SKBitmap[] painted, ArchiveWriter archive)
    {
        int width = places.Max(p => p.X + painted[p.Picture].Width + Rim), height = places.Max(p => p.Y + painted[p.Picture].Height + Rim);
        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        sheet.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(sheet))
        {
            using var copy = new SKPaint { BlendMode = SKBlendMode.Src };
            foreach (var (i, x, y) in places)
            {
                var bitmap = painted[i];
                foreach (var (dx, dy) in new[] { (-Rim, 0), (Rim, 0), (0, -Rim), (0, Rim), (0, 0) })
                    canvas.DrawBitmap(bitmap, x + dx, y + dy, copy);
            }
        }

        var page = archive.AddPage(width, height, sheet.GetPixelSpan());
        foreach (var (i, x, y) in places)
            archive.AddSprite(pictures[i].Name, page, x, y, painted[i].Width, painted[i].Height, pictures[i].Border);
    }

    private static SKBitmap Premultiplied(SKBitmap bitmap)
    {
        if (bitmap.ColorType == SKColorType.Rgba8888 && bitmap.AlphaType is SKAlphaType.Premul or SKAlphaType.Opaque)
            return bitmap;
        var converted = new SKBitmap(new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(converted))
            canvas.DrawBitmap(bitmap, 0, 0);
        bitmap.Dispose();
        return converted;
    }
}
