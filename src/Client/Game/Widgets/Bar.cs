using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A bar that shows how much there is of something, as a length and in figures.</summary>
public sealed class Bar : Component
{
    [Part("Fill")] private readonly Image _fill = null!;
    [Part("Text")] private readonly Text _text = null!;

    /// <summary>Writes the numbers on the bar, such as "30/100", or the given words.</summary>
    public void Show(float reached, float most, string? text = null)
    {
        _fill.Amount = most > 0 ? reached / most : 0;
        _text.Value = text ?? $"{(int)reached}/{(int)most}";
    }
}
