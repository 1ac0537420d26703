/*
 * Draws the tower from Game.TowerClimb and sends the player's requests to climb, claim, restart or
 * buy. Wake asks for the list, and its answer in Read leads to Init, which redraws the page and
 * its cards. Read takes no numbers from the messages, so Game.TowerClimb must already hold the new
 * ones when it runs.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>The page of the tower, with a card for each floor. After a climb it tells once what that has brought.</summary>
public sealed partial class Tower : GamePart, IMessageObserver
{
    private const int HelpText = 5;

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("level")] private readonly Text _level = null!;
    [Part("shopbtn")] private readonly Button _shop = null!;
    [Part("btnHelp")] private readonly Button _help = null!;
    [Part("floors")] private readonly Rows _floors = null!;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.GetClimbingTowerListRetFieldNumber:
                if (message.GetClimbingTowerListRet.Result != ResultType.Success)
                    return true;
                // Speaks only if this list was requested after a restart. With 2 restarts left
                // before and 1 now it tells of success; with 2 still left, of failure.
                TellRestart();
                Init();
                ScrollToHero();
                return true;
            case GS2C.SweepTowerRetFieldNumber:
                Init();
                ScrollToHero();
                return true;
            // Neither answer moves the hero to another floor, so the list is not scrolled.
            case GS2C.BuyResetCountRetFieldNumber or GS2C.GetTowerRewardRetFieldNumber:
                Init();
                return true;
            // On a new day, or after a lost link, other numbers may be left for today.
            case GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber:
                AskForList();
                return false;
            default:
                return false;
        }
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _title.RefeshOtherHuobi(0, 0, 1, 0);
        _help.SetClick(() => Game.ShowShuoming(HelpText, true));
        _shop.SetClick(ShopOnclick);
        _run.SetClick(OnyKeyClimbTower);
        _restart.SetClick(ResertTower);
        _restart.Refused = static () => Game.Tips.Show("今天重置够了，点“+”还能再买。");
        _buy.SetClick(AddResertCount);
        // Both stay hidden until an answer leads to Init, which shows them again.
        _floors.Element.Active = _panel.Active = false;
        ShowLevel();
        Game.Contests.TellNews();
        AskForList();
    }

    private void ShopOnclick() => PageOpener.Open("TowerShop", Element.Parent!);

    private void ShowLevel() => _level.Value = "闯关段位：" + Game.TowerClimb.Division;

    private void AskForList(object? about = null) => Link.Ask(this, new C2GS { GetClimbingTowerList = new() { Uid = Game.GetUser().Id } }, about);

    /// <summary>
    /// The cards must be filled before BeginLesson, which may point at the first of them.
    /// </summary>
    private void Init()
    {
        ShowRestarts();
        ShowLevel();
        _floors.Element.Active = _panel.Active = true;
        _floors.Show(Tables.data_tower.Values, (TowerFloor card, DataTower floor) => card.Show(floor, () => OnClickTiaozhan(floor), () => Claim(floor)));
        BeginLesson();
    }

    /// <summary>Scrolls until the last floor that the hero has won stands at the left, and the next one beside it.</summary>
    private void ScrollToHero()
    {
        var list = _floors.Element.Get<ScrollList>();
        list.Share = Vector2.One;
        // After floor 5 this is card 4, the fifth; at floor 0 the -1 is raised to 0. Clamp throws
        // if there are no cards, so Init has to run first.
        list.ScrollTo(_floors[Math.Clamp(Game.TowerClimb.Floor - 1, 0, _floors.Count - 1)]);
    }

    private void OnClickTiaozhan(DataTower floor) => Challenge.Begin(this, floor);

    /// <summary>
    /// The card has already disabled its button; the answer redraws it through Init.
    /// </summary>
    private void Claim(DataTower floor) => Link.Ask(this, new C2GS { GetTowerReward = new() { Score = floor.GetInt(DataTower.DataHeader.SERIAL) } });
}
