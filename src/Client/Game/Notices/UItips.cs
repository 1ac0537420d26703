using System.Collections;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A floating line that rises into view and takes itself away.</summary>
public sealed class UItips : GamePart
{
    private const float Life = 1.5f;

    /// <summary>How far below its place a line appears, and how fast it rises and makes room, in canvas units and the same a second.</summary>
    private const float Rise = 24, Speed = 500, SpeedAside = 2000;

    [Part("Text")] private readonly Text _text = null!;

    private Routine? _removal;
    private TipPlace? _place;

    /// <summary>The colours of pages are made for paper; the ribbon is dark and has its own.</summary>
    public void tipsopen(string str)
    {
        Element.Active = true;
        _text.Value = str.Replace("<color=red>", "<color=ember>").Replace("<color=#00ff00ff>", "<color=sprout>");
        _removal?.Stop();
        _removal = StartRoutine(ShowNotice(Life));
        Element.Alpha = 0;
        Element.FadeTo(1, 0.15f);
    }

    public IEnumerator ShowNotice(float flo)
    {
        yield return Wait.Seconds(flo);
        Element.Destroy();
    }

    /// <summary>Pages open and close while a line can be read, and it always stands where the present one has room.</summary>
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
