using System.Collections;
using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Net.Channel;

/// <summary>Takes the place of an advert: a few quiet seconds by the river.</summary>
internal sealed class Advert : Component
{
    private const int Seconds = 5;

    [Part("count")] private readonly Text _count = null!;

    /// <summary>A player who closes the page before its end gets no reward.</summary>
    public void Show(AndroidSDK bridge, string placement)
    {
        Element.Get<Shortcut>().Action = Element.Destroy;
        StartRoutine(Rest(bridge, placement));
    }

    private IEnumerator Rest(AndroidSDK bridge, string placement)
    {
        for (var left = Seconds; left > 0; left--)
        {
            _count.Value = left.ToString(CultureInfo.InvariantCulture);
            yield return Wait.RealSeconds(1);
        }

        Element.Destroy();
        bridge.CallBackAdAward(placement);
    }
}
