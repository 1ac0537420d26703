using System.IO.Compression;
using System.Text;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Archives;

/// <summary>Collects assets and writes them as one archive. The same assets in the same order give the same bytes.</summary>
public sealed class ArchiveWriter
{
    private readonly List<(AssetEntry Entry, byte[] Bytes)> _assets = [];
    private int _pages;

    /// <summary>Adds a texture and returns its number, for <see cref="AddSprite"/>. The pixels are premultiplied RGBA.</summary>
    /// <param name="smaller">The number of the same page at half the size, for pictures that are shown small; -1 when there is none.</param>
    public int AddPage(int width, int height, ReadOnlySpan<byte> pixels, int smaller = ArchiveFormat.NoPage)
    {
        Add(AssetKind.Page, $"page{_pages}", Deflate(pixels), pixels.Length, width, height, (int)PageCoding.Pixels, smaller);
        return _pages++;
    }

    public int AddJpegPage(int width, int height, byte[] jpeg)
    {
        Add(AssetKind.Page, $"page{_pages}", jpeg, jpeg.Length, width, height, (int)PageCoding.Jpeg);
        return _pages++;
    }

    /// <param name="filled">The part of the picture that lies on the page, if its clear edges were left out.</param>
    public void AddSprite(string name, int page, int x, int y, int width, int height, Border border = default, PartOfTexture? filled = null) =>
        Add(AssetKind.Sprite, name, [], 0, [page, x, y, width, height,
            (int)border.Left, (int)border.Top, (int)border.Right, (int)border.Bottom,
            .. filled is { } part ? (int[])[part.Left, part.Top, part.Right, part.Bottom] : []]);

    public void AddText(string name, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        Add(AssetKind.Text, name, Deflate(bytes), bytes.Length);
    }

    /// <summary>The sound is already coded; see <see cref="AudioCodec"/>.</summary>
    public void AddClip(string name, byte[] coded) => Add(AssetKind.Clip, name, coded, coded.Length);

    public void Write(Stream target)
    {
        using var writer = new BinaryWriter(target, Encoding.UTF8, leaveOpen: true);
        writer.Write(ArchiveFormat.Magic);
        writer.Write(_assets.Count);
        long offset = 0;
        foreach (var (entry, bytes) in _assets)
        {
            writer.Write((byte)entry.Kind);
            writer.Write(entry.Name);
            writer.Write(offset);
            writer.Write(bytes.Length);
            writer.Write(entry.RawLength);
            writer.Write((byte)entry.Numbers.Length);
            foreach (var number in entry.Numbers)
                writer.Write(number);
            offset += bytes.Length;
        }

        foreach (var (_, bytes) in _assets)
            writer.Write(bytes);
    }

    private void Add(AssetKind kind, string name, byte[] bytes, int rawLength, params int[] numbers) =>
        _assets.Add((new AssetEntry(kind, name, 0, bytes.Length, rawLength, numbers), bytes));

    private static byte[] Deflate(ReadOnlySpan<byte> bytes)
    {
        using var memory = new MemoryStream();
        using (var deflate = new DeflateStream(memory, CompressionLevel.Optimal))
            deflate.Write(bytes);
        return memory.ToArray();
    }
}
