using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A floating line that rises into view and takes itself away.</summary>
public sealed class UItips : Component
{
    private const float Life = 1.5f;

    [Part("Text")] private readonly Text _text = null!;

    private Routine? _removal;

    /// <summary>The colours of pages are made for paper; the ribbon is dark and has its own.</summary>
    public void tipsopen(string str)
    {
        Element.Active = true;
        _text.Value = str.Replace("<color=red>", "<color=ember>").Replace("<color=#00ff00ff>", "<color=sprout>");
        _removal?.Stop();
        _removal = StartRoutine(ShowNotice(Life));
        Element.Alpha = 0;
        Element.FadeTo(1, 0.15f);
        Element.Scale = new(0.9f);
        Element.ScaleTo(1, 0.25f);
    }

    public IEnumerator ShowNotice(float flo)
    {
        yield return Wait.Seconds(flo);
        Element.Destroy();
    }
}
