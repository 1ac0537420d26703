using Mofeng.Engine.Archives;
using Mofeng.Paint;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>Puts pictures side by side on shared textures, so that a page of icons is drawn in one go.</summary>
internal static class PagePacker
{
    private const int PageSize = 2048;

    /// <summary>Room for four poses of a fighter. They are shown one at a time, and a larger page takes longer to hand over than a frame lasts.</summary>
    private const int SmallPage = 1320;

    /// <summary>A picture this large gains nothing from sharing.</summary>
    private const int Alone = 900;

    /// <summary>Faces and icons are shown as small as fits a list, in a small window smaller still: a page that holds some is there in full, half and a quarter of its size.</summary>
    private const int Sizes = 3, LargestIcon = 260;

    /// <summary>Each picture's edge is repeated around it: smoothing at its rim must not meet the neighbour, at the smallest size neither.</summary>
    private const int Rim = 1 << (Sizes - 1);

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
        var side = order.Exists(i => IsIcon(painted[i])) ? PageSize : SmallPage;
        var pages = new List<List<(int, int, int)>>();
        int x = 0, y = 0, rowHeight = 0;
        foreach (var i in order)
        {
            int width = Whole(painted[i].Width) + (2 * Rim), height = Whole(painted[i].Height) + (2 * Rim);
            if (x + width > side)
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            if (pages.Count == 0 || y + height > side)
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
        int width = Whole(places.Max(p => p.X + painted[p.Picture].Width + Rim)), height = Whole(places.Max(p => p.Y + painted[p.Picture].Height + Rim));
        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        sheet.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(sheet))
        {
            using var copy = new SKPaint { BlendMode = SKBlendMode.Src };
            foreach (var (i, x, y) in places)
            {
                var bitmap = painted[i];
                for (var away = Rim; away > 0; away--)
                    foreach (var (dx, dy) in new[] { (-away, 0), (away, 0), (0, -away), (0, away) })
                        canvas.DrawBitmap(bitmap, x + dx, y + dy, copy);
                canvas.DrawBitmap(bitmap, x, y, copy);
            }
        }

        var hasIcons = places.Exists(place => IsIcon(painted[place.Picture]));
        var page = AddSizes(archive, width, height, sheet.GetPixelSpan(), hasIcons ? Sizes : 1);
        foreach (var (i, x, y) in places)
            archive.AddSprite(pictures[i].Name, page, x, y, painted[i].Width, painted[i].Height, pictures[i].Border);
    }

    private static bool IsIcon(SKBitmap picture) => Math.Max(picture.Width, picture.Height) <= LargestIcon;

    private static int AddSizes(ArchiveWriter archive, int width, int height, ReadOnlySpan<byte> pixels, int sizes) => sizes == 1
        ? archive.AddPage(width, height, pixels)
        : archive.AddPage(width, height, pixels, AddSizes(archive, width / 2, height / 2, Halved(pixels, width, height), sizes - 1));

    /// <summary>The mean of each four pixels.</summary>
    private static byte[] Halved(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var half = new byte[pixels.Length / 4];
        var row = width * 4;
        for (int y = 0, at = 0; y < height; y += 2)
            for (var x = 0; x < row; x += 8)
                for (var part = 0; part < 4; part++, at++)
                {
                    var from = (y * row) + x + part;
                    half[at] = (byte)((pixels[from] + pixels[from + 4] + pixels[from + row] + pixels[from + row + 4] + 2) / 4);
                }

        return half;
    }

    /// <summary>Up to the next length that can be halved.</summary>
    private static int Whole(int length) => (length + Rim - 1) / Rim * Rim;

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
