/*
 * Keeps the true qi display running between answers from the server and offers the ways to refill
 * it. GetZhenqi asks for the remaining time, Read hands the answer to BeginCountdown, and Settime
 * then raises the local amount while it counts down. Buying, resting and pills each check for a
 * full pool before they go further.
 */
using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Act;

namespace Mofeng.Client.Arts;

/// <summary>True qi: how much the hero has, when it will be full, and three ways to get it sooner.</summary>
public sealed partial class jingmaiscr
{
    /// <summary>
    /// The attribute's number doubles as the effect number of a pill, which is how Use recognises
    /// one that refills the pool.
    /// </summary>
    private const int RefillsPool = (int)BpAttributeName.Zhenqizhi;

    [Part("about/Slider")] private readonly Bar _bar = null!;
    [Part("about/needtime")] private readonly Text _timeLeft = null!;
    [Part("about/fill")] private readonly Button _fill = null!;
    [Part("about/Use")] private readonly Button _use = null!;
    [Part("about/Adbtn")] private readonly Button _advert = null!;
    [Part("about/Adtxt")] private readonly Text _advertOffer = null!;
    [Part("choose")] private readonly PillChoice ChoosePage = null!;

    private Routine? _countdown;

    /// <summary>
    /// The upper limit, held in a different attribute from the current amount that TrueQi reads.
    /// </summary>
    private static float MostTrueQi => Game.GetUser().Attributes.Of(BpAttributeName.Zhengqi);

    /// <summary>
    /// The limit loses its fraction first, so with a limit of 100.6 the pool counts as full at 100.
    /// </summary>
    private static bool IsPoolFull => TrueQi >= (int)MostTrueQi;

    /// <summary>
    /// Strictly less than half: of 100, 49 is low and 50 is not.
    /// </summary>
    private static bool IsPoolLow => 2 * TrueQi < (int)MostTrueQi;

    private static IEnumerable<int> Pills => ListCell.Ids(Tables.GetDataParameter().GetData(DataParameter.DataHeader.zhenqi_item)).Select(int.Parse);

    public void OpenChoosePage() => ChoosePage.Open("补气丹药", Pills, Use);

    private void WakePool()
    {
        _fill.SetClick(SpeedUPOnclick);
        _use.SetClick(OpenChoosePage);
        _advert.SetClick(Rest);
    }

    /// <summary>The hero can rest only once a day, so the rest is refused while his true qi is full.</summary>
    private void Rest()
    {
        if (IsPoolFull)
            Game.Tips.Show("真气已达上限！");
        else
            Game.Adverts.Watch(this, Operate.Jingmai, _advert);
    }

    private void GetZhenqi() => Link.Ask(this, new C2GS { QueryZhenQiZhi = new() });

    private void ShowPool()
    {
        _bar.Show(TrueQi, MostTrueQi);
        _advertOffer.Value = $"{Game.Adverts.Offer(Operate.Jingmai, _advert)}\n{Adverts.Truth}";
    }

    private void BeginCountdown(int seconds)
    {
        // The old routine must end first, or two would count at once and true qi would grow twice
        // as fast.
        _countdown?.Stop();
        _countdown = StartRoutine(Settime(seconds));
        Show(); // there may be enough for the next point now
    }

    /// <summary>Counts the seconds until true qi is full, from the number that the server has told, and lets it grow on the way.</summary>
    private IEnumerator Settime(int RecoverTime)
    {
        // At least 1, since a zero from the table would make the remainder below divide by zero.
        var step = Math.Max(1, Tables.GetDataParameter().GetInt(DataParameter.DataHeader.zhenqi_rec));
        for (; RecoverTime > 0; RecoverTime--)
        {
            // Growth falls on multiples of the step: from 12 seconds with a step of 5, it comes at
            // 10 and at 5. Starting from zero skips the loop and only clears the text.
            if (RecoverTime % step == 0)
            {
                Game.Meridians.RecoverTrueQi(1);
                Show();
            }

            _timeLeft.Value = "回满剩余： " + TimeText(TimeSpan.FromSeconds(RecoverTime));
            yield return Wait.RealSeconds(1);
        }

        _timeLeft.Value = "";
    }

    private void SpeedUPOnclick()
    {
        // A price of zero is taken to mean a full pool; otherwise the request goes out only once
        // the player confirms.
        var price = GoldPrices.TrueQi(Game.GetUser().Attributes, Tables);
        if (price == 0)
            Game.Tips.Show("真气已达上限！");
        else
            Game.Ask($"是否花费{price}元宝立即补满真气！", "确认", "取消", () => Link.Ask(this, new C2GS { BuyZhenQi = new() }, by: _fill));
    }

    private static bool JudgeIsOpenChoosePage() => Pills.Any(static pill => Game.Bag.Count(pill) > 0);

    private void Use(int pill)
    {
        var effect = ListCell.Single(Tables.GetDataItem($"{pill}")?.GetData(DataItem.DataHeader.EFFECT) ?? "").Int(0);
        // The full pool is tested first, so such a pill never reaches the request. An effect that
        // is no attribute does nothing at all.
        if (effect == RefillsPool && IsPoolFull)
            Game.Tips.Show("真气已满！");
        else if (ItemEffects.IsAttribute(effect))
            Game.Consumables.UseUnlessWasted(pill, 1, () => Link.Ask(this, new C2GS { UseItemChangeAttr = new() { Id = pill, NumBag = 1 } }, by: _use));
    }

    /// <summary>
    /// Shows the two largest units and drops the rest: 3725 seconds give 1 hour 2 minutes, and 65
    /// seconds give 1 minute 5 seconds.
    /// </summary>
    private static string TimeText(TimeSpan time) =>
        time.Days > 0 ? $"{time.Days}天{time.Hours}小时" : time.Hours > 0 ? $"{time.Hours}小时{time.Minutes}分" : $"{time.Minutes}分{time.Seconds}秒";
}
