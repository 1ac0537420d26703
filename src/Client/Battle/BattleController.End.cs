using Mofeng.Engine.Core;
using Msg.Fight;

namespace Mofeng.Client.Battle;

/// <summary>A fight ends once: somebody falls, or the hero leaves.</summary>
public sealed partial class BattleController
{
    [Part("settlement")] private readonly Settlement settlement = null!;

    private bool _isAsking, _hasLeft;

    /// <summary>What the fight leaves is booked at the fall; it is seen later.</summary>
    private void Decide()
    {
        btn_return.Interactable = btn_skip.Interactable = false;
        Game.KeepTips();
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
        Game.ShowKeptTips();
        EndLessons();
    }

    /// <summary>A lesson ends with the fight that it is about.</summary>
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
        btn_return.Interactable = false;
        Game.Ask("退出战斗会导致战斗失败，确定要离开吗", "确认", "取消", OnClickConfirm, OnClickCancel);
        KeepTime();
    }

    /// <summary>
    /// Nobody strikes while the player cannot answer: over the question whether to leave, and while the link is out. A great blow
    /// stops the picture, too.
    /// </summary>
    private void KeepTime() => Stage.Clock.Scale = _isAsking || Stroke.IsStill || (Game.IsLinkOut && _duel is { IsOver: false }) ? 0 : 1;

    /// <summary>Another question may have taken the place of this one. Then it counts as not answered, and the fight goes on.</summary>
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
        btn_return.Interactable = true;
    }

    /// <summary>Time goes on, whatever has become of the question.</summary>
    private void StopAsking()
    {
        _isAsking = false;
        KeepTime();
    }
}
