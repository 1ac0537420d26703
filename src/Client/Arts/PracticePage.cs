/*
 * Keeps three practice places in step with the hero's seats and sends the server the requests
 * behind their buttons. Show hands each place its seat when the page opens and whenever arts or
 * money change, while a routine ticks the places once a second. Collecting, cancelling, speeding
 * up and unlocking go out through Link with this page as the observer, and Read takes the answers.
 * Only a collected practice opens the result window.
 */
using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Msg.Act;

namespace Mofeng.Client.Arts;

/// <summary>The three seats in which arts are practised while time passes, with buttons for each.</summary>
public sealed class PracticePage : GamePart, IMessageObserver
{
    private const int Help = 7;

    [Part("btnHelp")] private readonly Button _help = null!;
    [Part("1")] private readonly PracticePlace _first = null!;
    [Part("2")] private readonly PracticePlace _second = null!;
    [Part("3")] private readonly PracticePlace _third = null!;
    [Part("Result")] private readonly PracticeResult _result = null!;

    /// <summary>
    /// Built at first use, because the parts are still null while the object is constructed. The
    /// order matters: Show pairs these with the seats by position.
    /// </summary>
    private PracticePlace[] Places => field ??= [_first, _second, _third];

    /// <summary>Asks the server for what a finished practice has brought.</summary>
    public void Collect(PracticeSeat seat, Button by)
    {
        // After the answer the seat is empty and the art has grown, but the player wants to see what the art was before. So that is noted here.
        var art = Game.GetSkill($"{seat.Held.Art}")?.Clone() ?? new();
        // The art is a clone, so later growth of the hero's own skill does not alter it. The
        // record travels with the request as its "about", and Read gets it back from Link.
        var before = new PracticeResult.Before(seat.Held, art, Game.Prowess.Of(art.Serial, art.Level));
        Link.Ask(this, new C2GS { LgChangeAttr = new() { Id = seat.Held.Art, IsGetLgReward = true } }, about: before, by: by);
    }

    public void CancelLianGong(PracticeSeat seat, Button by)
    {
        // Read before the question is put, so the request names the art that the player was asked
        // about.
        var art = seat.Held.Art;
        Game.AskForGood("是否取消练功，取消后将没有任何收益！\n付过的铜币和吃食也不退。", () => Link.Ask(this, new C2GS { LgChangeAttr = new() { Id = art } }, by: by));
    }

    public void SpeedUpLianGong(PracticeSeat seat, Button by)
    {
        var art = seat.Held.Art;
        // The price only fills the question; the request carries the art's id alone.
        var price = Practice.SpeedUpPrice(Game.PracticeSeats.SinceStart(seat), seat.Held.Hours, Tables);
        Game.Ask($"是否消耗{price}元宝加速练功", "确认", "取消", () => Link.Ask(this, new C2GS { FastLearnSkill = new() { SkillId = art } }, by: by));
    }

    public void WatctAd(PracticeSeat seat, Button by) => Game.Adverts.Watch(this, Operate.Liangong, by, seat.Held.Art);

    public void JiefengOnclick(PracticeSeat seat, Button by)
    {
        var (money, price) = PracticeSeats.PriceOf(seat);
        Game.Ask($"是否花费{money.Name()}X{price}解封练功位置？", "确认", "取消", () =>
            Link.Ask(this, new C2GS { UnlockSkillSeat = new() { Location = seat.Location } }, by: by));
    }

    public bool Read(GS2C message)
    {
        if (!Link.IsFor(this))
            return false;
        // A failure, an answer without the reward flag (Collect sets it, a cancel does not), or a
        // page that is hidden by now opens no window, yet the message still counts as read.
        if (message.LgChangeAttrRet is { Result: ResultType.Success, IsGetLgReward: true } collected && Link.About<PracticeResult.Before>() is { } before && Element.ActiveInTree)
            _result.OpenAndFillResultPage(before, collected);
        return true;
    }

    protected override void Wake() => _help.SetClick(static () => Game.ShowShuoming(Help, true));

    protected override void Enabled()
    {
        base.Enabled();
        Show();
        StartRoutine(CountDown());
    }

    protected override void Listen(bool listens)
    {
        Hook.Set(ref Game.ArtsMoved, Show, listens);
        // Money matters here because the colour of an unlock price, and what its button does,
        // depend on it.
        Hook.Set(ref Game.Action_RefreshMoney, Show, listens);
    }

    private void Show()
    {
        foreach (var (place, seat) in Places.Zip(Game.PracticeSeats.All))
            place.Show(seat);
    }

    private IEnumerator CountDown()
    {
        while (true)
        {
            // Waits first, since Enabled has just drawn the times.
            yield return Wait.RealSeconds(1);
            foreach (var place in Places)
                place.CountDown();
        }
    }
}
