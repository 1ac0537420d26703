using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>
/// The page of all activities: a button for each, then two for the gift codes and the month card, and beside them the chosen one.
/// </summary>
public sealed class ActivePanel : GamePart, IPageAbout<IMenu>
{
    private const string MonthCard = "豪杰联盟";

    private static readonly string[] Fixed = ["兑换码", MonthCard];

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("buttons")] private readonly Rows _buttons = null!;
    [Part("page/title")] private readonly Text labTitle = null!;
    [Part("page/days")] private readonly ActiveQiDaoPanel qiDaoPanel = null!;
    [Part("page/goals")] private readonly ActiveQiRiPanel qiRiPanel = null!;
    [Part("page/places")] private readonly ActiveMap mapPanel = null!;
    [Part("page/shop")] private readonly ActiveShopActive shopPanel = null!;
    [Part("page/notice")] private readonly Element OnlyImage = null!;
    [Part("page/notice/picture")] private readonly Image _notice = null!;
    [Part("page/notice/time")] private readonly Text _time = null!;
    [Part("page/notice/Button")] private readonly Button _go = null!;
    [Part("page/code")] private readonly ActiveDuihuan _code = null!;
    [Part("page/card")] private readonly ActiveChargeCArd _card = null!;

    /// <summary>The place of the chosen button, from 0: first the activities, then the two buttons that are always there.</summary>
    private int nowSelect;

    /// <summary>How many activities there were when the buttons were drawn last.</summary>
    private int _count;

    private bool allCompletState;

    private IMenu? _menu;

    private static List<ActivityRecord> Activities => Game.ActivityData;

    private static Map.MyAStar Walker => Game.Scenes.City.Get<Map.MyAStar>();

    public void Init(IMenu about)
    {
        _menu = about;
        ShowWayToWater();
    }

    public void CloseActive()
    {
        Element.Destroy();
        Game.OnActiveRefesh?.Invoke(allCompletState);
    }

    protected override void Wake()
    {
        _title.SetBackAction(CloseActive);
        shopPanel.CloseActive = LeaveForShop;
        Choose(0);
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.OnActiveRefesh, Refresh, listens);

    /// <summary>The shop has just opened from here. Its way back leads to this page, with the same activity.</summary>
    private void LeaveForShop()
    {
        var (layer, menu, button) = (Element.Parent!, _menu!, nowSelect);
        CloseActive();
        PageOpener.LeadBack(() => PageOpener.Open(nameof(ActivePanel), layer, menu)?.Get<ActivePanel>().Choose(button));
    }

    private void Choose(int button)
    {
        nowSelect = button;
        Element[] pages = [qiDaoPanel.Element, qiRiPanel.Element, mapPanel.Element, shopPanel.Element, OnlyImage, _code.Element, _card.Element];
        foreach (var page in pages)
            page.Active = false;
        ShowPage();
        InitButton();
    }

    /// <summary>
    /// The activities have changed, and there may be more or fewer of them. The same button stays chosen; the last two buttons stay at the end.
    /// </summary>
    private void Refresh(bool _)
    {
        if (nowSelect < _count)
        {
            Choose(Math.Min(nowSelect, Activities.Count));
            return;
        }

        nowSelect += Activities.Count - _count;
        InitButton();
    }

    /// <summary>Called before the buttons are drawn: a notice that the player sees now has no red point any more.</summary>
    private void ShowPage()
    {
        if (nowSelect >= Activities.Count)
        {
            var place = nowSelect - Activities.Count;
            labTitle.Value = Fixed[place];
            (place == 0 ? _code.Element : _card.Element).Active = true;
            return;
        }

        var activity = Activities[nowSelect];
        labTitle.Value = activity.Title;
        switch (activity.ActivityType)
        {
            case ActivityConditionType.DailySign: qiDaoPanel.InitShow(activity); break;
            case ActivityConditionType.SevenDaySign or ActivityConditionType.FightEnemy: qiRiPanel.InitShow(activity); break;
            case ActivityConditionType.ShopActive: shopPanel.InitShow(activity); break;
            case ActivityConditionType.MapActive: mapPanel.InitShow(activity); break;
            case ActivityConditionType.FishingActivity: ShowNotice(activity); break;
        }
    }

    private void ShowNotice(ActivityRecord activity)
    {
        var (start, end) = (Game.GetDateTime(activity.StartTime), Game.GetDateTime(activity.EndTime));
        ShowWayToWater();
        _time.Value = $"{start.Month}月{start.Day}日--{end.Month}月{end.Day}日";
        Game.GetActiveImage(activity.TitleIcon, picture =>
        {
            _notice.Picture = picture;
            OnlyImage.Active = true;
            Game.fishIsClick = true;
            Game.LookAtNotice(activity);
        });
    }

    /// <summary>The button that leads to the nearest water where the hero can fish.</summary>
    private void ShowWayToWater()
    {
        var water = _menu is null ? null : Tables.data_mapEvemt.Values.FirstOrDefault(place =>
            place.Kind == NPCType.FishingNpc && _menu.Reaches(place) && Walker.HasWayTo(place));
        _go.Interactable = water is not null;
        _go.Refused = static () => Game.Tips.Show(Map.MyAStar.NoWay);
        _go.SetClick(() =>
        {
            CloseActive();
            Walker.GoTo(water!, toTalk: true);
        });
    }

    private void InitButton()
    {
        (string Title, bool Waits)[] entries =
        [
            .. Activities.Select(static activity => (activity.Title, Game.JudgeEventHaveCompleted(activity))),
            .. Fixed.Select(static title => (title, title == MonthCard && Game.Recharge.IsCardGoldWaiting)),
        ];
        _count = Activities.Count;
        allCompletState = Array.Exists(entries, static entry => entry.Waits);
        _buttons.Show(entries.Index(), (Tab tab, (int Place, (string Title, bool Waits) Entry) button) =>
        {
            tab.Chosen = button.Place == nowSelect;
            tab.Element.Find<Text>("Text").Value = button.Entry.Title;
            tab.Element.Find("Image").Active = button.Entry.Waits;
            tab.Element.Get<Button>().SetClick(() => Choose(button.Place));
        });
    }
}
