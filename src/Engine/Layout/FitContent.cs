using Mofeng.Engine.Core;

namespace Mofeng.Engine.Layout;

/// <summary>Makes its element as large as its text, its picture or its arranged children want it.</summary>
public sealed class FitContent : Component, ILayoutRule
{
    private bool _width, _height = true;
    private float _mostWidth;

    [Setting]
    public bool Width { get => _width; set => Change(ref _width, value); }

    [Setting]
    public bool Height { get => _height; set => Change(ref _height, value); }

    /// <summary>The text breaks its lines at this width. 0 sets no limit.</summary>
    [Setting]
    public float MostWidth { get => _mostWidth; set => Change(ref _mostWidth, value); }

    public void Arrange()
    {
        if (_width)
        {
            var wish = Preferred.Of(Element).X;
            Preferred.Resize(Element, _mostWidth > 0 ? Math.Min(wish, _mostWidth) : wish, null);
        }

        // Asked again, because the height of a text depends on the width it has just got.
        if (_height)
            Preferred.Resize(Element, null, Preferred.Of(Element).Y);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkLayout();
    }
}
