using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Client.Activities;

/// <summary>What the hero can do today, and what makes him stronger, each with a button that leads there.</summary>
public sealed partial class PracticePanel : GamePart, IPageAbout<IMenu>, IMessageObserver
{
    private const string Trials = "1", Contests = "2";

    /// <summary>Up to this number, the errands have room below high cards. With more of them the player sees lower cards and lower rows.</summary>
    private const int FewErrands = 2;

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Tabs")] private readonly Tabs _tabs = null!;
    [Part("Tabs/todo/Image")] private readonly Element _point = null!;
    [Part("panel/day")] private readonly Element _day = null!;
    [Part("panel/day/few")] private readonly Element _few = null!;
    [Part("panel/day/many")] private readonly Element _many = null!;
    [Part("panel/items")] private readonly Rows items = null!;

    private IMenu? btnList;

    public void Init(IMenu about)
    {
        btnList = about;
        ShowEveryDayToDo();
        ShowNeedStrong();
    }

    public bool Read(GS2C message)
    {
        if (message.Field == GS2C.QueryZhenQiZhiRetFieldNumber)
            ShowEveryDayToDo();
        return false;
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _tabs.SetPages(_day, items.Element);
        Link.AddObserverReceive(this);
        if (Game.GetfunctionIsOpen(MeridianFunction))
            Link.Send(new C2GS { QueryZhenQiZhi = new() }); // true qi grows with time, and the list below needs to know whether it is full
    }

    /// <summary>The counts of a new day may have come while the page was hidden.</summary>
    protected override void Enabled()
    {
        base.Enabled();
        ShowEveryDayToDo();
        ShowNeedStrong();
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.OnPraticeIRefesh, ShowEveryDayToDo, listens);

    private void ShowEveryDayToDo()
    {
        _point.Active = btnList?.HasWorkToday == true;
        List<(string Name, string Content, Action Go)> errands = btnList is null ? [] : [.. Tonight(), .. Errands()];
        var page = errands.Count > FewErrands ? _many : _few;
        (_few.Active, _many.Active) = (page == _few, page == _many);
        page.Find<Rows>("today").Show(Tables.data_DailyDo.Values, (TodayCard card, Dailydo row) =>
        {
            var kind = row.GetData(Dailydo.DataHeader.type);
            var (done, times) = kind switch
            {
                Trials => (Game.GetDailyDoTimes(dailyItemType.Trial), Tables.GetDataParameter().GetInt(DataParameter.DataHeader.trial_free)),
                Contests => (Game.GetDailyDoTimes(dailyItemType.Pvp), Tables.GetDataParameter().GetInt(DataParameter.DataHeader.biwu_cnt)),
                _ => (0, 0),
            };
            var function = row.GetInt(Dailydo.DataHeader.unlockid);
            card.InitShow(row, done, times, IsClosed(function), WayTo(function, menu => OpneEver(menu, kind)));
        });
        page.Find<Rows>("errands").Show(errands, (TodayErrand row, (string Name, string Content, Action Go) errand) => row.Show(errand.Name, errand.Content, errand.Go));
    }

    private static bool IsClosed(int function) => function != -1 && !Game.GetfunctionIsOpen(function);

    /// <summary>Leads to a page. While the story has not opened it, the player is told so and stays.</summary>
    /// <param name="function">The function that must be open; -1 for none.</param>
    /// <param name="open">Opens the page, called when the player presses the button.</param>
    private Action WayTo(int function, Action<IMenu> open) => () =>
    {
        if (IsClosed(function))
        {
            Game.TellClosed(function);
            return;
        }

        var (menu, tab) = (btnList!, _tabs.Chosen);
        Element.Destroy();
        open(menu);
        PageOpener.LeadBack(() =>
        {
            menu.PracticeOnClick();
            if (PageOpener.Newest?.GetOrNull<PracticePanel>() is { } again)
                again._tabs.Chosen = tab;
        });
    };

    private static void OpneEver(IMenu menu, string type)
    {
        if (type == Trials)
            menu.ShilianBtnOnClick();
        else if (type == Contests)
            menu.RankOnclick();
    }
}
