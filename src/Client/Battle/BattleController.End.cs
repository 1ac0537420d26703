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
        if (_duel.IsWon)
            Game.WinFight();
        else
            Game.LoseFight();
    }

    private void EnemyDeadAnimOver()
    {
        settlement.SendBattleDrop(Game.ClaimLoot());
        settlement.Win(_duel.Cards.Select((_, i) => new SkillUse { Id = i < Loadout().Count ? Loadout()[i] : 0, Count = _duel.Uses[i] }).Take(Loadout().Count));
        EndLessons();
    }

    private void MeDeadAnimOver()
    {
        settlement.Lose();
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
        Stage.Clock.Scale = 0;
    }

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
        Game.LoseFight();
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
        if (!_isAsking)
            return;
        _isAsking = false;
        Stage.Clock.Scale = 1;
    }
}
