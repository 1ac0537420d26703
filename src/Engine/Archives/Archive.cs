using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using SkiaSharp;

namespace Mofeng.Engine.Archives;

/// <summary>
/// A packed file of named assets. Opening reads the list only; an asset is read when it is asked for,
/// and a texture goes to the host when one of its pictures is first drawn.
/// </summary>
public sealed class Archive : IDisposable
{
    /// <summary>
    /// In milliseconds. After a picture could not be read, the next try waits this long: a disk error may have passed by then, and a
    /// damaged picture must not hold up the others in every frame.
    /// </summary>
    private const int PauseAfterFault = 5000;

    /// <summary>Bytes that go to the host at a time: less than a millisecond of work.</summary>
    private const int PartOfPage = 1 << 20;

    /// <summary>
    /// In bytes. The file is unpacked through a small buffer: a whole picture in one array would be large garbage, and the game would stop
    /// while it is cleared.
    /// </summary>
    private const int ReadAtOnce = 1 << 16;

    private readonly Dictionary<(AssetKind, string), AssetEntry> _entries = [];
    private readonly Dictionary<string, Sprite> _sprites = [];
    private readonly List<AssetEntry> _pageEntries = [];
    private readonly List<TexturePage> _pages = [];
    private readonly IHost _host;
    private readonly string _file;
    private readonly long _start;

    private Archive(string file, IHost host)
    {
        _file = file;
        _host = host;
        using var stream = File.OpenRead(file);
        using var reader = new BinaryReader(stream, Encoding.UTF8);
        if (reader.ReadUInt32() != ArchiveFormat.Magic)
            throw new InvalidDataException($"{file} is no archive");
        var count = reader.ReadInt32();
        for (var i = 0; i < count; i++)
        {
            var kind = (AssetKind)reader.ReadByte();
            var name = reader.ReadString();
            var offset = reader.ReadInt64();
            int length = reader.ReadInt32(), rawLength = reader.ReadInt32();
            var numbers = new int[reader.ReadByte()];
            for (var n = 0; n < numbers.Length; n++)
                numbers[n] = reader.ReadInt32();
            var entry = new AssetEntry(kind, name, offset, length, rawLength, numbers);
            _entries.TryAdd((kind, name), entry);
            if (kind == AssetKind.Page)
                _pageEntries.Add(entry);
        }

        _start = stream.Position;
        foreach (var page in _pageEntries)
            _pages.Add(PageOf(page));
        for (var i = 0; i < _pages.Count; i++)
            if (_pageEntries[i].Numbers is [_, _, _, >= 0 and var smaller, ..])
                _pages[i].Smaller = _pages[smaller];
    }

    /// <summary>True after <see cref="Release"/>. Code that still refers to the archive must treat it as absent.</summary>
    public bool IsReleased { get; private set; }

    public IEnumerable<string> TextNames => _entries.Keys.Where(key => key.Item1 == AssetKind.Text).Select(key => key.Item2);

    /// <summary>
    /// Loads the library that unpacks pictures, on another thread. The library first reads all typefaces of the system, which takes longer
    /// than unpacking ten pictures.
    /// </summary>
    /// <returns>Fails when the library is missing.</returns>
    public static Task WakeUnpacker() => Task.Run(static () => SKData.Empty);

    /// <summary>Null when the file is missing or damaged, with a line in the log.</summary>
    public static Archive? Open(string file, IHost host)
    {
        try
        {
            return new Archive(file, host);
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Core.Log.Error($"Cannot open {file}: {failure.Message}");
            return null;
        }
    }

    public Sprite? Sprite(string name)
    {
        if (_sprites.TryGetValue(name, out var known))
            return known;
        if (IsReleased || !_entries.TryGetValue((AssetKind.Sprite, name), out var entry))
            return null;
        var n = entry.Numbers;
        var sprite = new Sprite(name, _pages[n[0]], n[1], n[2], n[3], n[4], new Border(n[5], n[6], n[7], n[8]),
            n is [_, _, _, _, _, _, _, _, _, var left, var top, var right, var bottom] ? new PartOfTexture(left, top, right, bottom) : null);
        _sprites.Add(name, sprite);
        return sprite;
    }

    public string? Text(string name)
    {
        if (IsReleased || !_entries.TryGetValue((AssetKind.Text, name), out var entry))
            return null;
        var bytes = new byte[entry.RawLength];
        Inflate(entry, bytes);
        return Encoding.UTF8.GetString(bytes);
    }

    public AudioClip? Clip(string name)
    {
        if (IsReleased || !_entries.TryGetValue((AssetKind.Clip, name), out var entry))
            return null;
        var coded = Read(entry);
        var info = AudioCodec.ReadInfo(coded);
        return new AudioClip(name, info.Rate, info.Channels, info.Frames, samples => AudioCodec.Decode(coded, samples));
    }

    /// <summary>Marks the archive as released. Its pictures stay usable: a texture that was given back is loaded again when it is next drawn.</summary>
    public void Release(bool withTextures)
    {
        IsReleased = true;
        if (withTextures)
            ReleaseTextures();
    }

    /// <summary>Gives the textures back. What is drawn after that loads itself again.</summary>
    public void ReleaseTextures()
    {
        foreach (var page in _pages)
            if (page.Forget() is { } texture)
                _host.ReleaseTexture(texture);
    }

    public void Dispose() => Release(withTextures: true);

    private TexturePage PageOf(AssetEntry entry)
    {
        int width = entry.Numbers[0], height = entry.Numbers[1];
        Task<(SKBitmap Picture, Coverage?)>? unpacking = null;
        var begun = 0L;
        TexturePage page = null!;
        SKBitmap? sending = null;
        int texture = 0, sent = 0;
        return page = new TexturePage(width, height, Load, Prepare, Drop, LoadPart);

        bool Prepare()
        {
            if (sending is not null)
                return true;
            if (unpacking is null || (unpacking.IsFaulted && Environment.TickCount64 - begun > PauseAfterFault))
                (unpacking, begun) = (Task.Run(() => Unpack(entry)), Environment.TickCount64);
            return unpacking.IsCompleted;
        }

        void Drop()
        {
            unpacking?.ContinueWith(static done => done.Result.Picture.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
            unpacking = null;
            if (sending is null)
                return;
            sending.Dispose();
            sending = null;
            _host.ReleaseTexture(texture);
        }

        int Load()
        {
            while (true)
                if (LoadPart() is { } whole)
                    return whole;
        }

        int? LoadPart()
        {
            if (sending is null)
            {
                (sending, page.Coverage) = unpacking?.GetAwaiter().GetResult() ?? Unpack(entry);
                (unpacking, texture, sent) = (null, _host.BeginTexture(width, height), 0);
            }

            var row = width * 4;
            var rows = Math.Min(Math.Max(1, PartOfPage / row), height - sent);
            _host.FillTexture(texture, sent, sending.GetPixelSpan().Slice(sent * row, rows * row));
            sent += rows;
            if (sent < height)
                return null;
            sending.Dispose();
            sending = null;
            return texture;
        }
    }

    /// <summary>The pixels lie outside of managed memory. In an array they would stay there as garbage for minutes.</summary>
    private (SKBitmap Picture, Coverage? Coverage) Unpack(AssetEntry page)
    {
        var picture = new SKBitmap(new SKImageInfo(page.Numbers[0], page.Numbers[1], SKColorType.Rgba8888, SKAlphaType.Premul));
        if ((PageCoding)page.Numbers[2] == PageCoding.Jpeg)
        {
            Decode(page, picture);
            return (picture, null);
        }

        Inflate(page, picture.GetPixelSpan());
        return (picture, new Coverage(picture.GetPixelSpan(), picture.Width, picture.Height));
    }

    private void Decode(AssetEntry page, SKBitmap picture)
    {
        using var data = SKData.Create(page.Length);
        Read(page, MemoryMarshal.CreateSpan(ref MemoryMarshal.GetReference(data.Span), page.Length));
        using var codec = SKCodec.Create(data);
        if (codec?.GetPixels(picture.Info, picture.GetPixels()) != SKCodecResult.Success)
            throw new InvalidDataException("The picture is damaged");
    }

    private void Inflate(AssetEntry entry, Span<byte> target)
    {
        using var file = new FileStream(_file, FileMode.Open, FileAccess.Read, FileShare.Read, ReadAtOnce);
        file.Position = _start + entry.Offset;
        using var inflate = new DeflateStream(file, CompressionMode.Decompress);
        inflate.ReadExactly(target);
    }

    private byte[] Read(AssetEntry entry)
    {
        var bytes = new byte[entry.Length];
        Read(entry, bytes);
        return bytes;
    }

    private void Read(AssetEntry entry, Span<byte> target)
    {
        using var handle = File.OpenHandle(_file);
        var done = 0;
        while (done < target.Length)
        {
            var count = RandomAccess.Read(handle, target[done..], _start + entry.Offset + done);
            if (count == 0)
                throw new EndOfStreamException($"{_file} is cut off");
            done += count;
        }
    }
}
