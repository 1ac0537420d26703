using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A button for one of several pages. The chosen one is red, a little wider to the left, and ignores presses.</summary>
public sealed class Tab : Component
{
    [Part("Text")] private readonly Text _caption = null!;

    private bool _chosen, _standsOut;

    [Setting]
    public Sprite? Plain { get; set; }

    [Setting]
    public Sprite? On { get; set; }

    /// <summary>In canvas units: how much wider the chosen tab is than the others.</summary>
    [Setting]
    public float StandsOut { get; set; } = 16;

    [Setting]
    public Rgba PlainColour { get; set; }

    [Setting]
    public Rgba OnColour { get; set; }

    [Setting]
    public bool Chosen
    {
        get => _chosen;
        set
        {
            if (_chosen == value)
                return;
            _chosen = value;
            if (_caption is not null)
                Apply();
        }
    }

    protected override void Wake()
    {
        if (_chosen)
            Apply();
    }

    private void Apply()
    {
        var face = Element.Get<Image>();
        face.Picture = _chosen ? On : Plain;
        _caption.Colour = _chosen ? OnColour : PlainColour;
        Element.Get<Button>().Interactable = !_chosen;
        if (_standsOut == _chosen)
            return;
        _standsOut = _chosen;
        Element.Size += new Vector2(_chosen ? StandsOut : -StandsOut, 0);
        Element.Position -= new Vector2(_chosen ? StandsOut / 2 : -StandsOut / 2, 0);
    }
}
