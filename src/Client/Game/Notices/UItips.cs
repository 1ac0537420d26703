using System.Collections;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A tip: a short message that rises into view and disappears after a moment.</summary>
public sealed class UItips : GamePart
{
    private const float SecondsShown = 1.5f;

    /// <summary>
    /// In canvas units: how far below its place a tip appears. And in canvas units a second: how fast it rises, and how fast it moves aside
    /// for others.
    /// </summary>
    private const float Rise = 24, Speed = 500, SpeedAside = 2000;

    [Part("Text")] private readonly Text _text = null!;

    private Routine? _removal;
    private TipPlace? _place;

    /// <summary>
    /// Shows the text. Colours of pages are made for light paper, so on the dark ribbon of a tip they are replaced by lighter ones.
    /// </summary>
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

    /// <summary>
    /// Moves the tip to where the page in front has room for it. That changes when a page opens or closes while the tip is shown.
    /// </summary>
    internal void Settle()
    {
        if (Game.Tips.Places.LastOrDefault() is not { } place)
            return;
        var lines = Game.Tips.LinesInView.ToList();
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
