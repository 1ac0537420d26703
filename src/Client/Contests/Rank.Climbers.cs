/*
 * Fills the tower's tab of the ranking and leads on into the tower. AskForClimbers sends the
 * request, and ShowClimbers draws the answer: the list, the hero's own line, his progress and the
 * button for the next floor. Both ways onward, the next floor and the tower's page, pass through
 * WhenOpen.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Pvpserver;

namespace Mofeng.Client.Contests;

/// <summary>The ranking of all who climb the tower. After a fight in the tower the page opens here, with a button for the next floor.</summary>
public sealed partial class Rank
{
    private const int TowerFunction = 8;

    [Part("Right/tower/ScrollView")] private readonly Rows _climbing = null!;
    [Part("BottomTower/Item_tower")] private readonly RankLine _ownClimb = null!;
    [Part("BottomTower/labmyRank")] private readonly Text labmyRank = null!;
    [Part("BottomTower/Clear")] private readonly Button _tower = null!;
    [Part("BottomTower/next")] private readonly Button _next = null!;
    [Part("BottomTower/next/Text")] private readonly Text _nextFloor = null!;

    private void AskForClimbers() => Link.Ask(this, new C2GS { GetClimbingTowerList = new() { Uid = Game.GetUser().Id } });

    /// <summary>
    /// The hero's line is put together from two sources: rank and best score come from the answer,
    /// name, picture and school from the local user. The progress below it comes from
    /// Game.TowerClimb, not from the answer.
    /// </summary>
    private void ShowClimbers(GetClimbingTowerListRet list)
    {
        _climbing.Show(list.RankList, (RankLine line, RoleInfo role) => line.ShowClimb(role));
        var user = Game.GetUser();
        _ownClimb.ShowClimb(new()
        {
            Rank = list.RoleInfo.Rank,
            HeadId = $"{user.HeadIcon}",
            Name = user.Name,
            MenPai = user.Menpai,
            MaxScore = list.RoleInfo.MaxScore,
        });
        labmyRank.Value = "我的进度:" + (Game.TowerClimb.Floor > 0 ? $"{Game.TowerClimb.Floor}" : "---");
        ShowNextFloor();
        Game.Contests.TellNews();
    }

    /// <summary>
    /// Tables are keyed by the floor number as text: with Floor at 6 the row "7" is looked up. When
    /// there is no such row, the top has been reached and the button is hidden.
    /// </summary>
    private void ShowNextFloor()
    {
        var next = Tables.data_tower.GetValueOrDefault($"{Game.TowerClimb.Floor + 1}");
        _next.Element.Active = next is not null;
        _nextFloor.Value = $"挑战第{Game.TowerClimb.Floor + 1}层";
        if (next is not null)
            _next.SetClick(() => WhenOpen(() => Challenge.Begin(this, next)));
    }

    /// <summary>Opens the page of the tower, where the hero may begin anew and climb in one go.</summary>
    private void OpenTower() => WhenOpen(() =>
    {
        PageOpener.Open("Tower", Element.Parent!);
        PageOpener.LeadBack(AskForClimbers);
    });

    /// <summary>
    /// Tested at the press and not when the page is drawn, so a function that opens in the meantime
    /// works without a redraw.
    /// </summary>
    private void WhenOpen(Action climb)
    {
        if (Game.GetfunctionIsOpen(TowerFunction))
            climb();
        else
            Game.TellClosed(TowerFunction);
    }
}
