/*
 * Show redraws the icon only when the number of layers changes, and hides it at zero. SetClick
 * leaves the answer to a tap to the caller.
 */
using System.Globalization;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>A state that lies on a fighter, and how often. A tap tells what it does.</summary>
public sealed class StateIcon : Component
{
    [Part("Picture")] private readonly Image _picture = null!;
    [Part("Count")] private readonly Text _count = null!;

    private int _layers;

    public void SetClick(Action ask) => Element.Get<Button>().SetClick(ask);

    public void Show(State state)
    {
        // The picture is skipped too, so one icon must stay with one state: another state with the
        // same count would keep the old picture.
        if (_layers == state.Layers)
            return;
        _layers = state.Layers;
        Element.Active = _layers > 0;
        _count.Value = _layers > 1 ? _layers.ToString(CultureInfo.InvariantCulture) : "";
        if (_layers > 0)
            _picture.Picture = StResource.GetInstance().GetBuffIcon(state.Icon.ToString(CultureInfo.InvariantCulture));
    }
}
