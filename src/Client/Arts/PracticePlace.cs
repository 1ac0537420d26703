/*
 * Shows one practice seat and turns presses on its buttons into calls on the PracticePage above
 * it. Show stores the seat, switches the elements to fit its state and fills in the time or the
 * price. CountDown, which the page calls, rewrites the time and goes back to Show when the
 * practice ends. The handlers set in Wake read the stored seat at the moment of the press, so they
 * act on the one shown last.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Msg.Act;

namespace Mofeng.Client.Arts;

/// <summary>One seat as the player sees it: still locked, free, taken, or with a result that waits.</summary>
public sealed class PracticePlace : GamePart
{
    [Part("item")] private readonly ArtStep _art = null!;
    [Part("time")] private readonly Element _time = null!;
    [Part("time/until")] private readonly Text _until = null!;
    [Part("time/left/num")] private readonly Text _number = null!;
    [Part("time/left/text")] private readonly Text _unit = null!;
    [Part("endtext")] private readonly Element _over = null!;
    [Part("end")] private readonly Button _collect = null!;
    [Part("cancel")] private readonly Button _cancel = null!;
    [Part("speedup")] private readonly Button _hurry = null!;
    [Part("Adbtn")] private readonly Button _advert = null!;
    [Part("Adtxt")] private readonly Text _advertOffer = null!;
    [Part("Empty")] private readonly Button _empty = null!;
    [Part("lock")] private readonly Element _lock = null!;
    [Part("jiefeng")] private readonly Button _unlock = null!;
    [Part("jiefengtext")] private readonly Text _price = null!;

    private PracticeSeat? _seat;
    /// <summary>
    /// Set by Show when a taken seat's time is up. From then on CountDown leaves the place alone
    /// until another Show.
    /// </summary>
    private bool _isOver;

    public void Show(PracticeSeat seat)
    {
        _seat = seat;
        // A taken seat is either running or over, and a free or locked one is neither, so the two
        // flags are never true together.
        var isRunning = seat.IsTaken && !Game.PracticeSeats.IsOver(seat);
        _isOver = seat.IsTaken && !isRunning;
        _art.Element.Active = seat.IsTaken;
        _time.Active = _cancel.Element.Active = _hurry.Element.Active = _advert.Element.Active = _advertOffer.Element.Active = isRunning;
        _over.Active = _collect.Element.Active = _isOver;
        _empty.Element.Active = seat.IsOpen && !seat.IsTaken;
        _lock.Active = _unlock.Element.Active = _price.Element.Active = !seat.IsOpen;
        if (seat.IsTaken && Tables.GetDataSkill($"{seat.Held.Art}") is { } row)
            _art.Show(row, $"{Game.GetSkill($"{seat.Held.Art}")?.Level}级");
        if (isRunning)
            ShowRunning(seat);
        if (!seat.IsOpen)
            ShowPrice(seat);
    }

    /// <summary>Called each second.</summary>
    public void CountDown()
    {
        if (_seat is not { IsTaken: true } seat || _isOver)
            return;
        // The full Show swaps the time and its buttons for the collect button and sets _isOver, so
        // this branch runs once for each finished practice.
        if (Game.PracticeSeats.IsOver(seat))
            Show(seat);
        else
            ShowTime(seat);
    }

    protected override void Wake()
    {
        // The unlock button gets no handler here: its action depends on the hero's money, so
        // ShowPrice sets it.
        var page = Element.GetInParents<PracticePage>()!;
        _empty.SetClick(static () => Game.Tips.Show("先点左侧的武学，再点“练功”。"));
        _collect.SetClick(() => page.Collect(_seat!, _collect));
        _cancel.SetClick(() => page.CancelLianGong(_seat!, _cancel));
        _hurry.SetClick(() => page.SpeedUpLianGong(_seat!, _hurry));
        _advert.SetClick(() => page.WatctAd(_seat!, _advert));
    }

    /// <summary>
    /// The time that is left is rounded up to whole hours, so the time of the day at which the practice ends stands beside it.
    /// </summary>
    private void ShowTime(PracticeSeat seat)
    {
        // With 8 hours set and 2.5 gone, 5.5 hours or 19800 seconds are added to the current game
        // time. The end is then exact to the second, while the number beside it reads 6 hours.
        var end = Game.Gametime + (long)(TimeSpan.FromHours(seat.Held.Hours) - Game.PracticeSeats.SinceStart(seat)).TotalSeconds;
        _until.Value = $"{PracticeClock.End(end, Game.Gametime)}练成，还需";
        (_number.Value, _unit.Value) = PracticeClock.Left(Game.PracticeSeats.SinceStart(seat), seat.Held.Hours);
    }

    private void ShowRunning(PracticeSeat seat)
    {
        ShowTime(seat);
        // Set only by a full Show; the tick each second goes to ShowTime and leaves the offer as
        // it is.
        _advertOffer.Value = $"{Game.Adverts.Offer(Operate.Liangong, _advert)}\n{Adverts.Truth}";
    }

    private void ShowPrice(PracticeSeat seat)
    {
        var (money, price) = PracticeSeats.PriceOf(seat);
        // Having exactly the price is enough: 100 held against a price of 100 is not short.
        var isShort = Game.GetUser().Of(money) < price;
        var text = $"需要{money.Name()}X{price}";
        _price.Value = isShort ? $"<color=red>{text}</color>" : text;
        // The handler is replaced on every Show and keeps the outcome of this check, so the place
        // must be shown again when money changes; the page listens for that.
        _unlock.SetClick(isShort
            ? static () => Game.Tips.Show("资源不足")
            : () => Element.GetInParents<PracticePage>()!.JiefengOnclick(seat, _unlock));
    }
}
