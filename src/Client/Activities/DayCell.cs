/*
 * Draws one day from the flags that the calendar works out, and hands presses on to the thing
 * inside it, which also supplies the button that claims are tied to.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>A day of the sign-in calendar.</summary>
public sealed class DayCell : Component
{
    [Part("thing")] private readonly Thing _thing = null!;
    [Part("day")] private readonly Text _day = null!;
    [Part("ling")] private readonly Element _signed = null!;
    [Part("bu")] private readonly Element _missed = null!;
    [Part("choose")] private readonly Element _today = null!;
    [Part("sign")] private readonly Element _toSign = null!;

    public Button Button => _thing.Element.Get<Button>();

    public void Show(int number, ActivityDetail step, bool isSigned, bool isMissed, bool isToday)
    {
        // A step without items leaves the thing as it was; only the first item of a step is shown.
        if (step.Item.Count > 0)
            _thing.Show(step.Item[0]);
        _day.Value = $"{number}";
        _signed.Active = isSigned;
        _missed.Active = isMissed;
        _today.Active = isToday;
        // The call to sign appears on today's cell alone and goes once the day is signed, while
        // the mark for today stays.
        _toSign.Active = isToday && !isSigned;
    }

    /// <param name="click">What a press does; null for a card about the day's reward.</param>
    public void SetClick(Action? click) => _thing.SetClick(click);
}
