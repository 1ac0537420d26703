using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.World;

/// <summary>Where the hero stands when the scene opens: where he left the map, or where a battle has brought him back to.</summary>
public sealed partial class MainController
{
    /// <summary>Answers of the server are only heard at the end, when the scene can show what they change.</summary>
    private IEnumerator IStart()
    {
        ListenToGame(true);
        HideMap();
        if (Game.TakeOutcome() is { } outcome)
            ComeBack(outcome);
        else
            EnterWorld();
        Link.AddObserverReceive(this);
        ShowPaidTasks();
        yield return null;
    }

    private void ListenToGame(bool listens)
    {
        Hook.Set(ref Game.Action_RefreshMoney, UpdateUser, listens);
        Hook.Set(ref Game.RefreshTitle, RefreshTitle, listens);
        Hook.Set(ref Game.Action_RefreshTaskTarget, UpdateTarget, listens);
        Hook.Set(ref Game.Action_RefreshRewardBtn, RefreshRewardBtn, listens);
        Hook.Set(ref Game.TasksMoved, ShowTasks, listens);
        Hook.Set(ref Game.TravelBegins, JinRuByTP, listens);
        Hook.Set(ref Game.OpenHeroPage, _menu.RoleBtnOnClick, listens);
        ListenToLessons(listens);
    }

    private void ComeBack(Outcome outcome)
    {
        if (outcome.Remedy != Remedy.None)
            StartRoutine(Seek(outcome.Remedy, outcome.Fight));
        else if (outcome.Fight.Kind != FightKind.Duel)
            ReturnToContests(outcome.Fight.Kind);
        UpdateTarget(); // the loot may be what a task asks for
        KuaijieJinruMap(CurrentPlace());
    }

    private void EnterWorld()
    {
        Log.Info("关卡数" + Tables.data_node.Count);
        InitWorldMap();
        ShowWorldMap();
        ShowReturn();
        if (currentNode is not null)
            UpdateContentPosition(currentNode);
        if (User.Guide == Lesson.NobodyMet && currentNode?.node.Isfirst == true)
            OnClickJinru();
        else
            OnClickKaijieJinru();
        Lesson.TakeUp();
    }
}
