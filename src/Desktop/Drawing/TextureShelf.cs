using Microsoft.Xna.Framework.Graphics;

namespace Mofeng.Desktop.Drawing;

/// <summary>Textures under the numbers that draw commands carry.</summary>
internal sealed class TextureShelf(GraphicsDevice device) : IDisposable
{
    private readonly List<Texture2D?> _textures = [null];
    private readonly Stack<int> _free = new();

    public Texture2D? this[int number] => _textures[number];

    public int Create(int width, int height, ReadOnlySpan<byte> rgba)
    {
        var texture = new Texture2D(device, width, height);
        texture.SetData(rgba.ToArray());
        return Add(texture);
    }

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
        _free.Push(number);
        texture.Dispose();
    }

    public void Dispose()
    {
        foreach (var texture in _textures) texture?.Dispose();
    }
}
