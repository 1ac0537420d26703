/*
 * Shows one of four rankings at a time and asks the server for what stands in them. Wake connects
 * the buttons and sends the first request; the first frame draws the chosen tab, and later changes
 * of tab go through Show too. Answers come back through Read, which hands them to the methods that
 * draw them, so asking and drawing are separate steps.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>
/// The contests: the ranking by points, the ladder of masters, and the ranking of the tower. After a fight the page opens at the tab where
/// the player has begun it.
/// </summary>
public sealed partial class Rank : GamePart, IPageAbout<FightKind>, IMessageObserver
{
    /// <summary>
    /// The first four are compared with the chosen tab, so they must follow the order of the tabs
    /// on the page. HelpText is no tab but the number handed to ShowShuoming.
    /// </summary>
    private const int Scores = 0, Masters = 1, Climbers = 2, Fighters = 3, HelpText = 4;

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Left/Btns")] private readonly Tabs _tabs = null!;
    [Part("Right/score")] private readonly Element _scores = null!;
    [Part("Right/mingwang")] private readonly Element _masters = null!;
    [Part("Right/tower")] private readonly Element _climbers = null!;
    [Part("Right/fight")] private readonly Element _fighters = null!;
    [Part("Bottom")] private readonly Element _bottom = null!;
    [Part("BottomTower")] private readonly Element _towerBottom = null!;
    [Part("btnHelp")] private readonly Button _help = null!;

    /// <param name="about">The fight from which the hero has come back.</param>
    public void Init(FightKind about) => _tabs.Chosen = about switch
    {
        FightKind.Tower => Climbers,
        FightKind.Master => Masters,
        _ => Scores,
    };

    /// <summary>
    /// Gives true for an answer dealt with here. A new day or fresh client data gives false like an
    /// unknown message, although it leads to new requests.
    /// </summary>
    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.GetScoreFightRankListRetFieldNumber:
                ShowScores(message.GetScoreFightRankListRet);
                return true;
            case GS2C.GetScoreFightEnemyInfoRetFieldNumber:
                Fight(message.GetScoreFightEnemyInfoRet);
                return true;
            case GS2C.GoldRestoreScoreRetFieldNumber when message.GoldRestoreScoreRet is var purchase:
                TakeRestored(purchase.Result, purchase.RestoreType, purchase.TodayBuyCount);
                ShowStanding();
                return true;
            case GS2C.GoldRestoreRetFieldNumber when message.GoldRestoreRet is var purchase:
                TakeRestored(purchase.Result, purchase.RestoreType, purchase.TodayBuyCount);
                ShowStanding();
                return true;
            case GS2C.ScoreFightRankRetFieldNumber or GS2C.FightRankRetFieldNumber:
                ShowStanding();
                Game.Contests.TellNews();
                return true;
            case GS2C.GetFightRankListRetFieldNumber:
                ShowFighters(message.GetFightRankListRet);
                return true;
            case GS2C.GetFightEnemyInfoRetFieldNumber:
                Fight(message.GetFightEnemyInfoRet);
                return true;
            // A list that failed does not match and falls to the default, so ShowClimbers never
            // gets one.
            case GS2C.GetClimbingTowerListRetFieldNumber when message.GetClimbingTowerListRet.Result == ResultType.Success:
                ShowClimbers(message.GetClimbingTowerListRet);
                return true;
            // On a new day, or after a lost link, other numbers may be left for today.
            case GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber:
                AskForList();
                // The tower's list is asked for again only while it is on view, because Show asks
                // for it whenever that tab is opened.
                if (_tabs.Chosen == Climbers)
                    AskForClimbers();
                return false;
            default:
                return false;
        }
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _help.SetClick(() => Game.ShowShuoming(HelpText, true));
        _challenge.SetClick(ClearXuruo);
        _buy.SetClick(BuyRankCount);
        _shop.SetClick(() => PageOpener.Open("RankShop", Element.Parent!));
        _tabs.Changed += Show;
        _tower.SetClick(OpenTower);
        AskForList();
    }

    protected override void FirstFrame()
    {
        _title.RefeshOtherHuobi(0, 0, 0, 1);
        Show(_tabs.Chosen); // the lists cannot scroll before the first frame
    }

    /// <summary>Only the list tells how many challenges are left today. Until it comes, none can be begun.</summary>
    private void AskForList() =>
        Link.Ask(this, new C2GS { GetScoreFightRankList = new() { Uid = Game.GetUser().Id } }, by: _challenge, missed: () => _challenge.Interactable = false);

    /// <summary>
    /// Shows one list and hides the other three. For tab 2 only _climbers and _towerBottom become
    /// active, and the lines follow later, when the answer reaches Read.
    /// </summary>
    private void Show(int tab)
    {
        (_scores.Active, _masters.Active, _climbers.Active, _fighters.Active) = (tab == Scores, tab == Masters, tab == Climbers, tab == Fighters);
        // The tabs Scores and Fighters share this bar; at the masters' tab both bars are hidden.
        _bottom.Active = tab is Scores or Fighters;
        _towerBottom.Active = tab == Climbers;
        if (tab == Masters)
            ShowLadder();
        else if (tab == Climbers)
            AskForClimbers();
        else
            ShowStanding();
        ShowRest(tab);
    }

    /// <summary>
    /// A person who was not found comes as null and gives an empty text.
    /// </summary>
    private static string NameOf(DataNPC? person) => person?.GetData(DataNPC.DataHeader.NAME) ?? "";
}
