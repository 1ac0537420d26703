/*
 * Lets the player pick hours and food for one art, previews the outcome and asks the server to
 * begin. ChooseLiangongSkill checks the art and the seats, then Open resets the window. The
 * toggles lead through Choose, and the food through its Changed event, to Foresee, which redraws
 * the preview from _art, _hours and the chosen food. The enter button only sends the request; the
 * window closes once ArtsMoved is raised and a seat holds the art.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Arts;

/// <summary>Sets up a practice: how long, with what to eat, and what will come of it.</summary>
public sealed class PracticeSetup : GamePart, IMessageObserver
{
    [Part("panel/title/return")] private readonly Button _back = null!;
    [Part("panel/time/toggle/1")] private readonly Toggle _short = null!;
    [Part("panel/time/toggle/2")] private readonly Toggle _middle = null!;
    [Part("panel/time/toggle/3")] private readonly Toggle _long = null!;
    [Part("panel/food/luckey")] private readonly TakenPill _food = null!;
    [Part("panel/enterbtn")] private readonly Button _enter = null!;
    [Part("panel/price")] private readonly Price _price = null!;
    [Part("panel/result")] private readonly PracticePreview _preview = null!;
    [Part("choose")] private readonly PillChoice _choice = null!;

    private int _art, _hours;

    /// <summary>The free seat with the highest number; null when all are taken.</summary>
    private static PracticeSeat? FreeSeat => Game.PracticeSeats.All.LastOrDefault(static seat => seat is { IsOpen: true, IsTaken: false });

    private int Cost => PracticeSeats.PriceOf(_hours);

    /// <returns>False when the art cannot be practised now; the player has been told why.</returns>
    public bool ChooseLiangongSkill(BpSkill skill)
    {
        if (IsPractised(skill.Serial))
            Game.Tips.Show("正在练功中！");
        else if (skill.Level >= Game.LevelToMaxLevel(skill.Tupo))
            Game.Tips.Show("等级已达到上限，请先去突破！");
        else if (FreeSeat is null)
            Game.Tips.Show("当前没有空余练功栏位！");
        else
            Open(skill.Serial);
        return Element.Active;
    }

    /// <summary>
    /// Claims the answer to its own request but takes nothing from it: closing depends on the
    /// seats, which LeaveWhenBegun looks at.
    /// </summary>
    public bool Read(GS2C message) => Link.IsFor(this);

    protected override void Wake()
    {
        _back.SetClick(Close);
        _enter.SetClick(LiangongEnterOnclick);
        // Places count from 0, so the three toggles stand for one, two and three times the
        // shortest practice. A toggle going off is ignored, so Open can clear them without
        // choosing hours.
        foreach (var (place, toggle) in new[] { _short, _middle, _long }.Index())
            toggle.Changed += isOn =>
            {
                if (isOn)
                    Choose((place + 1) * Practice.ShortestHours);
            };
        _food.SetOffer(() => _choice.Open("吃食", ListCell.Ids(Tables.GetDataParameter().GetData(DataParameter.DataHeader.liangong_item)).Select(int.Parse), _food.Take));
        _food.Changed += Foresee;
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.ArtsMoved, LeaveWhenBegun, listens);

    /// <summary>
    /// Closes this window when the practice has begun. The seat shows that after the server's answer, or, if the link was lost, when the
    /// role has come back.
    /// </summary>
    private void LeaveWhenBegun()
    {
        // The event alone does not prove a start. ChooseLiangongSkill refuses an art that already
        // has a seat, so finding it in one now means that its practice has begun.
        if (!IsPractised(_art))
            return;
        Close();
        Element.GetInParents<SkillScr>()!.OpenLiangongPage("");
    }

    private static bool IsPractised(int art) => Game.PracticeSeats.All.Any(seat => seat.Held.Art == art);

    private void Open(int art)
    {
        _art = art;
        Element.Active = true;
        Element.ToFront();
        _short.On = _middle.On = _long.On = false;
        // Put raises no Changed, so the preview is drawn by Choose(0) below, when the art and the
        // empty food place are both set.
        _food.Put(0);
        Choose(0);
    }

    private void Close() => Element.Active = false;

    private void Choose(int hours)
    {
        // Set first, because Cost and Foresee both read it. At 0 hours the price is hidden.
        _hours = hours;
        _price.Element.Active = hours > 0;
        _price.Show(Money.Coin, Cost);
        Foresee();
    }

    private void Foresee() => _preview.Show(Game.GetSkill($"{_art}")!, _hours, Practice.FoodPercent(_food.Chosen, Tables) ?? 0);

    /// <summary>
    /// Coins and seats are checked at the press, since they may have changed after the window
    /// opened. The seat found here is the one named in the request.
    /// </summary>
    private void LiangongEnterOnclick()
    {
        if (_hours == 0)
            Game.Tips.Show("请选择练功时间！");
        else if (Game.GetUser().Coin < Cost)
        {
            Game.Tips.Show("资源不足！");
            Game.Tips.Show(Shortage.OfCoins(Cost));
        }
        else if (FreeSeat is not { } seat)
            Game.Tips.Show("当前没有空余练功栏位！");
        else
        {
            var start = new Msg.Skill.StartLG { SkillId = _art, Hours = _hours, Location = seat.Location };
            // 0 stands for no food, so the request then carries no item at all.
            if (_food.Chosen != 0)
                start.ItemId.Add(_food.Chosen);
            Link.Ask(this, new C2GS { StartLg = start }, by: _enter);
        }
    }
}
