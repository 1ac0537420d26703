using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Mofeng.Desktop.Drawing;

/// <summary>Textures under the numbers that draw commands carry.</summary>
internal sealed class TextureShelf(GraphicsDevice device) : IDisposable
{
    private readonly List<Texture2D?> _textures = [null];
    private readonly HashSet<int> _opaque = [];
    private readonly Stack<int> _free = new();

    /// <summary>The framework takes pixels only from arrays. All textures share this one, as one for each would be much garbage.</summary>
    private readonly byte[] _strip = new byte[1 << 20];

    public Texture2D? this[int number] => _textures[number];

    public int Begin(int width, int height)
    {
        var number = Add(new Texture2D(device, width, height));
        _opaque.Add(number);
        return number;
    }

    public void Fill(int number, int top, ReadOnlySpan<byte> rgba)
    {
        var texture = _textures[number]!;
        var row = texture.Width * 4;
        var rows = Math.Max(1, _strip.Length / row);
        for (var done = 0; done < rgba.Length; done += rows * row)
        {
            var strip = rgba[done..Math.Min(done + (rows * row), rgba.Length)];
            strip.CopyTo(_strip);
            texture.SetData(0, new Rectangle(0, top + (done / row), texture.Width, strip.Length / row), _strip, 0, strip.Length);
        }

        if (!HidesAll(rgba))
            _opaque.Remove(number);
    }

    /// <summary>Nothing can be seen through any part of it.</summary>
    public bool IsOpaque(int number) => _opaque.Contains(number);

    /// <summary>How opaque the texture is at each point. All pixels are read back from the card, which is too slow for use in every frame.</summary>
    public Func<System.Numerics.Vector2, float> OpacityOf(int number)
    {
        if (_textures[number] is not { Format: SurfaceFormat.Color } texture || IsOpaque(number))
            return static _ => 1;
        var (width, height) = (texture.Width, texture.Height);
        var colours = new Color[width * height];
        texture.GetData(colours);
        return point => colours[(Math.Clamp((int)(point.Y * height), 0, height - 1) * width) + Math.Clamp((int)(point.X * width), 0, width - 1)].A / 255f;
    }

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

    private static bool HidesAll(ReadOnlySpan<byte> rgba) => !MemoryMarshal.Cast<byte, uint>(rgba).ContainsAnyInRange(0u, 0xFEFF_FFFFu);
}
