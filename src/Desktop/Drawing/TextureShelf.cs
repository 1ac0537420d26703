using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Mofeng.Desktop.Drawing;

/// <summary>Textures under the numbers that draw commands carry.</summary>
internal sealed class TextureShelf(GraphicsDevice device) : IDisposable
{
    private readonly List<Texture2D?> _textures = [null];
    private readonly HashSet<int> _opaque = [];
    private readonly Stack<int> _free = new();

    public Texture2D? this[int number] => _textures[number];

    public int Create(int width, int height, ReadOnlySpan<byte> rgba)
    {
        var texture = new Texture2D(device, width, height);
        texture.SetData(rgba.ToArray());
        int number = Add(texture);
        if (HidesAll(rgba)) _opaque.Add(number);
        return number;
    }

    /// <summary>Nothing can be seen through any part of it.</summary>
    public bool IsOpaque(int number) => _opaque.Contains(number);

    public int Add(Texture2D texture)
    {
        if (_free.TryPop(out int number))
        {
            _textures[number] = texture;
            return number;
        }

        _textures.Add(texture);
        return _textures.Count - 1;
    }

    public void Release(int number)
    {
        if (_textures[number] is not { } texture) return;
        _textures[number] = null;
        _opaque.Remove(number);
        _free.Push(number);
        texture.Dispose();
    }

    public void Dispose()
    {
        foreach (var texture in _textures) texture?.Dispose();
    }

    private static bool HidesAll(ReadOnlySpan<byte> rgba)
    {
        foreach (uint pixel in MemoryMarshal.Cast<byte, uint>(rgba))
            if (pixel >> 24 != byte.MaxValue) return false;
        return true;
    }
}
