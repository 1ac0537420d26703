using Mofeng.Engine.Core;
using Msg.Fight;

namespace Mofeng.Client.Battle;

/// <summary>A fight ends when a fighter falls, or when the hero leaves.</summary>
public sealed partial class BattleController
{
    [Part("settlement")] private readonly Settlement settlement = null!;

    private bool _isAsking, _hasLeft;

    /// <summary>The result is booked as soon as a fighter falls. The player sees it later, after the animation.</summary>
    private void Decide()
    {
        _leave.Interactable = _skip.Interactable = false;
        Game.Tips.AreHeldBack = true;
        if (_duel.IsWon)
            Game.WinFight(Loadout().Select((art, place) => new SkillUse { Id = art, Count = _duel.Uses[place] }));
        else
            Game.LoseFight();
    }

    private void EnemyDeadAnimOver() => End(settlement.Win);

    private void MeDeadAnimOver() => End(settlement.Lose);

    private static void End(Action showResult)
    {
        foreach (var side in Sides)
            side.HasShadow = false;
        showResult();
        Game.Tips.AreHeldBack = false;
        EndLessons();
    }

    /// <summary>Closes the guide: its hints are about the fight that is over.</summary>
    private static void EndLessons()
    {
        Game.Element.Find("Guide").Active = false;
        Game.HideYindaoText();
    }

    private void OnClickReturn()
    {
        if (_duel is null || _duel.IsOver || _isAsking)
            return;
        _isAsking = true;
        _leave.Interactable = false;
        Game.Ask("退出战斗会导致战斗失败，确定要离开吗", "确认", "取消", OnClickConfirm, OnClickCancel);
        KeepTime();
    }

    /// <summary>
    /// Stops the fight while the player cannot act: during the question whether to leave, and while the link is lost. A great blow also
    /// stops it for a moment.
    /// </summary>
    private void KeepTime() => Stage.Clock.Scale = _isAsking || Stroke.IsStill || (Game.IsLinkOut && _duel is { IsOver: false }) ? 0 : 1;

    /// <summary>If another question has replaced the one whether to leave, the player has not answered it, and the fight goes on.</summary>
    private void NoticeLostQuestion()
    {
        if (_isAsking && !Game.notice.IsAsking)
            OnClickCancel();
    }

    private void OnClickConfirm()
    {
        StopAsking();
        if (_hasLeft || _duel.IsOver)
            return;
        _hasLeft = true;
        EndLessons();
        Game.LeaveFight();
    }

    private void OnClickCancel()
    {
        StopAsking();
        _leave.Interactable = true;
    }

    /// <summary>The question is gone, so the fight may go on.</summary>
    private void StopAsking()
    {
        _isAsking = false;
        KeepTime();
    }
}
