using System.Collections;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A tip: a line that rises into view and disappears by itself.</summary>
public sealed class UItips : GamePart
{
    private const float SecondsShown = 1.5f;

    /// <summary>In canvas units: how far below its place a tip appears, and how far it moves in a second, upward and to the side.</summary>
    private const float Rise = 24, Speed = 500, SpeedAside = 2000;

    [Part("Text")] private readonly Text _text = null!;

    private Routine? _removal;
    private TipPlace? _place;

    /// <summary>Shows the text. Red and green are made for paper, so they are replaced by colours that can be read on the dark ribbon.</summary>
    public void tipsopen(string str)
    {
        Element.Active = true;
        _text.Value = str.Replace("<color=red>", "<color=ember>").Replace("<color=#00ff00ff>", "<color=sprout>");
        _removal?.Stop();
        _removal = StartRoutine(ShowNotice(SecondsShown));
        Element.Alpha = 0;
        Element.FadeTo(1, 0.15f);
    }

    public IEnumerator ShowNotice(float flo)
    {
        yield return Wait.Seconds(flo);
        Element.Destroy();
    }

    /// <summary>Moves the tip to its place on the page in front, as pages can open and close while it is shown.</summary>
    internal void Settle()
    {
        if (Game.TipPlaces.LastOrDefault() is not { } place)
            return;
        var lines = Game.TipLines.ToList();
        var (middle, scale) = place.PlaceOf(lines.IndexOf(this), lines.ConvertAll(static line => line._text.PreferredSize.X));
        var below = _place == place ? Math.Max(0, middle.Y - Element.Position.Y - (Speed * Stage.Clock.RealDelta)) : _place is null ? Rise : 0;
        var aside = _place == place ? Element.Position.X - middle.X : 0;
        aside = MathF.CopySign(Math.Max(0, MathF.Abs(aside) - (SpeedAside * Stage.Clock.RealDelta)), aside);
        Element.Position = middle + new Vector2(aside, -below);
        Element.Scale = new Vector2(scale);
        if (_place == place)
            return;
        _place = place;
        Element.Get<Image>().Colour = place.IsDark ? Rgba.Clear : Rgba.White;
    }

    protected override void EachFrame() => Settle();
}
