using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Msg.Act;

namespace Mofeng.Client.Game;

/// <summary>Adverts that give the player something, a few times a day at each of five places.</summary>
public sealed class Adverts : Room
{
    /// <summary>Stands beside each offer, for players who would rather do without than watch an advert.</summary>
    public const string Truth = "没有广告，只有江。";

    /// <summary>
    /// What the page of each place promises. The server pays by a table of its own, Advert.csv, and the content check holds it to these words.
    /// </summary>
    public static IReadOnlyDictionary<Operate, (int ADay, string Promise, string Placement)> Places { get; } = new Dictionary<Operate, (int, string, string)>
    {
        [Operate.Huoli] = (1, "观看广告,回复30点活力(无法超过上限).", "hjad_1"),
        [Operate.Liangong] = (2, "观看广告,加速练功4小时.", "hjad_2"),
        [Operate.Jingmai] = (1, "观看广告,回复20点真气.", "hjad_3"),
        [Operate.Xuanshang] = (1, "观看广告,可增加悬赏任务一次.", "hjad_4"),
        [Operate.Shangcheng] = (3, "观看广告后总计可获得50元宝,", "hjad_5"),
    };

    private Action<string>? _claim;

    private int LeftAt(Operate place) => Math.Max(0, Places[place].ADay - place switch
    {
        Operate.Huoli => Game.ADCount.HuoliCount,
        Operate.Liangong => Game.ADCount.LiangongCount,
        Operate.Jingmai => Game.ADCount.JingmaiCount,
        Operate.Xuanshang => Game.ADCount.XuanshangCount,
        _ => Game.ADCount.GoldCount,
    });

    /// <summary>Switches a page's advert button on or off. When none is left for today, a press says so.</summary>
    /// <returns>What an advert brings here, and how many are left today.</returns>
    public string Offer(Operate place, Button button)
    {
        var left = LeftAt(place);
        button.Interactable = left > 0;
        button.Refused = () =>
        {
            if (LeftAt(place) == 0) // otherwise the button is only off until the server answers
                Tell("今天歇够了，明天再来。");
        };
        return $"{Places[place].Promise}剩余次数:{left}";
    }

    /// <summary>
    /// Shows an advert. When the player has watched it to its end, the game asks the server for the reward on behalf of this page.
    /// </summary>
    /// <param name="page">Reads the answer, after the game has booked it.</param>
    /// <param name="place">The place of the advert, which decides on the reward.</param>
    /// <param name="by">The button that was pressed.</param>
    /// <param name="art">If the reward shortens a practice: the art that is practised.</param>
    public void Watch<TPage>(TPage page, Operate place, Button by, int art = 0) where TPage : Component, IMessageObserver
    {
        Clear(); // the player may not have watched an earlier advert to its end
        var channel = AndroidSDK.GetSinagle();
        _claim = _ =>
        {
            Clear();
            if (!page.IsDestroyed)
                Link.Ask(page, new C2GS { WatchAnnouncement = new WatchAnnouncement { Operate = place, SkillId = art } }, about: place, by: by);
        };
        channel.OnAdAward += _claim;
        channel.ShowScene(Places[place].Placement, "0", "0", "0", "0");
    }

    public bool Apply(WatchAnnouncementRet advert)
    {
        if (!IsGranted(advert.Result, advert.Reason) || !Places.TryGetValue(advert.Operate, out var place))
            return false;
        var watched = place.ADay - advert.RestCount;
        switch (advert.Operate)
        {
            case Operate.Huoli:
                Game.ADCount.HuoliCount = watched;
                Hero.Vitality = advert.Value;
                break;
            case Operate.Liangong:
                Game.ADCount.LiangongCount = watched;
                Game.SetClock(advert.NowTime);
                if (Game.PracticeSeats.All.FirstOrDefault(seat => seat.IsTaken && seat.Held.Art == advert.SkillId) is { } hurried)
                    hurried.Held = hurried.Held with { Start = Game.GetDateTime(advert.Value) };
                break;
            case Operate.Jingmai:
                Game.ADCount.JingmaiCount = watched;
                Game.Meridians.SetTrueQi(Math.Min(advert.Value, Hero.Attributes.Of(BpAttributeName.Zhengqi)));
                break;
            case Operate.Xuanshang:
                Game.ADCount.XuanshangCount = watched;
                if (Game.accountdata is not null)
                    (Game.accountdata.WatchBoardAD ??= [])[KeyOf(Hero.Id)] = true;
                Game.SaveAccount();
                break;
            case Operate.Shangcheng:
                Game.ADCount.GoldCount = watched;
                Hero.Gold = Figures.Balance(Hero.Gold, advert.Value);
                ShowAnew(Stale.Money);
                break;
        }

        ShowAnew(Stale.Arts);
        return true;
    }

    internal override void Clear()
    {
        AndroidSDK.GetSinagle().OnAdAward -= _claim;
        _claim = null;
    }
}
