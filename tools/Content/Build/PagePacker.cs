using Mofeng.Engine.Archives;
using Mofeng.Engine.Draw;
using Mofeng.Paint;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>Puts pictures side by side on shared textures, so that a page of icons is drawn in one go.</summary>
internal static class PagePacker
{
    private const int PageSize = 2048;

    /// <summary>
    /// In pixels. The size of a page for pictures of which the game shows only a few at a time. It has room for a dozen people on the map,
    /// or for four faces: to show one of them, the whole page is loaded.
    /// </summary>
    private const int FewPage = 640;

    /// <summary>In pixels. A painting larger than the window is cut into parts of this size, since only a few of them are seen at a time.</summary>
    private const int PartWidth = 960, PartHeight = 432;

    /// <summary>In pixels. A picture that is wider or higher than this gets a texture of its own.</summary>
    private const int Alone = 900;

    /// <summary>
    /// Lists show faces and icons smaller than they are painted, and small windows even more so. So a page that holds some is stored in
    /// full, half and a quarter of its size.
    /// </summary>
    private const int Sizes = 3;

    /// <summary>
    /// In pixels. The edge of each picture is repeated around it this often, so that smoothing does not mix it with its neighbour, even at
    /// the smallest size.
    /// </summary>
    private const int Rim = 1 << (Sizes - 1);

    /// <param name="areFew">Only a few of them, or of their parts, are seen at once.</param>
    public static void Pack(IReadOnlyList<Painted> painted, ArchiveWriter archive, bool areFew = false)
    {
        var shared = new List<Painted>();
        foreach (var picture in painted)
        {
            if (picture.What.Opaque && areFew)
                AddInParts(picture, archive);
            else if (picture.What.Opaque || picture.Width > Alone || picture.Height > Alone)
                AddAlone(picture.What, picture.Pixels, archive);
            else
                shared.Add(areFew && picture.What.Border.IsEmpty ? picture.WithoutAir(Rim) : picture);
        }

        // Tall ones first, in rows; equal heights keep the order of the list, so the same list gives the same pages.
        foreach (var page in Arrange([.. shared.OrderByDescending(static picture => picture.Height)], areFew ? FewPage : PageSize))
            AddPage(page, archive);
        foreach (var picture in painted)
            picture.Pixels.Dispose();
    }

    /// <summary>Cuts the picture into parts. They are named by column and row as on a map: the first is the lower left one.</summary>
    private static void AddInParts(Painted picture, ArchiveWriter archive)
    {
        for (var top = 0; top < picture.Height; top += PartHeight)
            for (var left = 0; left < picture.Width; left += PartWidth)
            {
                using var part = Cut(picture.Pixels, SKRectI.Create(left, top, PartWidth, PartHeight));
                AddAlone(picture.What with { Name = $"{picture.What.Name}_{(left / PartWidth) + 1}_{(picture.Height - top) / PartHeight}" }, part, archive);
            }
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

    private static List<List<(Painted Picture, int X, int Y)>> Arrange(IReadOnlyList<Painted> order, int side)
    {
        var pages = new List<List<(Painted, int, int)>>();
        int x = 0, y = 0, rowHeight = 0;
        foreach (var picture in order)
        {
            int width = Whole(picture.Filled.Width) + (2 * Rim), height = Whole(picture.Filled.Height) + (2 * Rim);
            if (x + width > side)
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            if (pages.Count == 0 || y + height > side)
            {
                pages.Add([]);
                (x, y, rowHeight) = (0, 0, 0);
            }

            pages[^1].Add((picture, x + Rim, y + Rim));
            x += width;
            rowHeight = Math.Max(rowHeight, height);
        }

        return pages;
    }

    private static void AddPage(List<(Painted Picture, int X, int Y)> places, ArchiveWriter archive)
    {
        int width = Whole(places.Max(static p => p.X + p.Picture.Filled.Width + Rim)), height = Whole(places.Max(static p => p.Y + p.Picture.Filled.Height + Rim));
        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        sheet.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(sheet))
        {
            using var copy = new SKPaint { BlendMode = SKBlendMode.Src };
            foreach (var (picture, x, y) in places)
            {
                using var bitmap = Cut(picture.Pixels, picture.Filled);
                for (var away = Rim; away > 0; away--)
                    foreach (var (dx, dy) in new[] { (-away, 0), (away, 0), (0, -away), (0, away) })
                        canvas.DrawBitmap(bitmap, x + dx, y + dy, copy);
                canvas.DrawBitmap(bitmap, x, y, copy);
            }
        }

        var page = AddSizes(archive, width, height, sheet.GetPixelSpan(), places.Exists(static place => place.Picture.IsIcon) ? Sizes : 1);
        foreach (var (picture, x, y) in places)
        {
            var filled = picture.Filled;
            archive.AddSprite(picture.What.Name, page, x - filled.Left, y - filled.Top, picture.Width, picture.Height, picture.What.Border,
                filled.Size == picture.Pixels.Info.Size ? null : new PartOfTexture(x, y, x + filled.Width, y + filled.Height));
        }
    }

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

    private static SKBitmap Cut(SKBitmap bitmap, SKRectI part)
    {
        var cut = new SKBitmap();
        bitmap.ExtractSubset(cut, part);
        return cut;
    }
}
