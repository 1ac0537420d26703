using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Mofeng.Desktop.Drawing;

/// <summary>Textures under the numbers that draw commands carry.</summary>
internal sealed class TextureShelf(GraphicsDevice device) : IDisposable
{
    /// <summary>So many bytes of pixels may lie about unused before somebody tidies up.</summary>
    private const int MostWaste = 32 << 20;

    private readonly List<Texture2D?> _textures = [null];
    private readonly HashSet<int> _opaque = [];
    private readonly Stack<int> _free = new();
    private int _waste;

    public Texture2D? this[int number] => _textures[number];

    public int Create(int width, int height, byte[] rgba)
    {
        var texture = new Texture2D(device, width, height);
        texture.SetData(rgba);
        var number = Add(texture);
        if (HidesAll(rgba))
            _opaque.Add(number);
        CountWaste(rgba.Length);
        return number;
    }

    /// <summary>Nothing can be seen through any part of it.</summary>
    public bool IsOpaque(int number) => _opaque.Contains(number);

    public int Add(Texture2D texture)
    {
        if (_free.TryPop(out var number))
        {
            _textures[number] = texture;
            return number;
        }

        _textures.Add(texture);
        return _textures.Count - 1;
    }

    public void Release(int number)
    {
        if (_textures[number] is not { } texture)
            return;
        _textures[number] = null;
        _opaque.Remove(number);
        _free.Push(number);
        texture.Dispose();
    }

    public void Dispose()
    {
        foreach (var texture in _textures)
            texture?.Dispose();
    }

    /// <summary>Nobody needs the pixels once the card has them, but arrays of this size would lie in memory for minutes.</summary>
    private void CountWaste(int bytes)
    {
        _waste += bytes;
        if (_waste < MostWaste)
            return;
        _waste = 0;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    private static bool HidesAll(ReadOnlySpan<byte> rgba) => !MemoryMarshal.Cast<byte, uint>(rgba).ContainsAnyInRange(0u, 0xFEFF_FFFFu);
}
