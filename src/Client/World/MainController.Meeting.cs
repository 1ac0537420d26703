using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Quests;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>What happens when the hero has walked up to a person or thing.</summary>
public sealed partial class MainController
{
    /// <summary>Seconds between the hero's arrival at a person and the first word.</summary>
    private const float PauseBeforeTalk = 0.3f;

    private Routine? _meeting;

    /// <summary>The cell on which the hero stands while a person is about to receive him.</summary>
    private (int X, int Y) _ground;

    private bool IsAwaited => _talk.Arrival != Arrival.None;

    /// <summary>Something else has begun while the hero was waiting for the first word.</summary>
    private bool HasGoneOn => transform_cityMap_dialogAndTaskBox.Active || astar.b_mouseclick || _ground != (astar.currentX, astar.currentY);

    bool Map.IMapScene.IsAwaitedBy(Cell person) => IsAwaited && person == currentElement && !HasGoneOn;

    bool Map.IMapScene.IsDealing => IsAwaited || transform_cityMap_dialogAndTaskBox.Active || npcs.Element.Active;

    public void MoveToNPC(Cell element)
    {
        if (element.CurrentNpc is not { } npc || EventAt(element) is not { } place || Tables.GetDataNPC(KeyOf(npc.CfgId)) is null)
            return;
        currentElement = element;
        _meeting?.Stop();
        _talk.Arrival = Arrival.None;
        _meeting = StartRoutine(sttask.CheckNpc(npc) ? IMoveToNpc(element, npc, place) : IMoveToNpcNO(place));
    }

    /// <summary>After a won fight beside his opponent: a task that is done now is handed in at once, without the ring.</summary>
    public void ReturnToNPC(Cell element)
    {
        if (element.CurrentNpc is not { } npc || EventAt(element) is not { } place || !sttask.CheckNpc(npc))
            return;
        currentElement = element;
        if (IsPerson(place))
            TakeBack(npc);
    }

    private IEnumerator IMoveToNpc(Cell element, BpNPC npc, DataMapEvent place)
    {
        switch (place.Kind)
        {
            // A thing to be gathered counts as met only when it is empty, so these cases end here.
            case NPCType.InteractedNonDestroyedItem:
                Gather(element, place, isGone: false);
                yield break;
            case NPCType.InteractedDestroyedNonrenewedItem or NPCType.InteractedDestroyedRenewedItem:
                Gather(element, place, isGone: true);
                yield break;
            case NPCType.SendWorld:
                Log.Info("STOp");
                OpenWorldMap(toTravel: true);
                break;
            case NPCType.SendOther:
                SendOther(place);
                break;
            case NPCType.Board:
                OnClickBoard(place);
                break;
            case NPCType.FishingNpc:
                PageOpener.Open("FishPanel", Element);
                break;
            case NPCType.ShengWang:
                if (Game.GetShengWangUnlock(place.GetInt(DataMapEvent.DataHeader.MAPID)))
                    _menu.CreatPrestigePanel();
                else
                    Game.TellPrestigeClosed(place.GetInt(DataMapEvent.DataHeader.MAPID));
                break;
            case var _ when IsPerson(place):
                _ground = (astar.currentX, astar.currentY);
                _talk.Arrival = astar.Errand is { IsToTalk: true } ? Arrival.Sent : Arrival.Tapped;
                yield return Wait.Seconds(PauseBeforeTalk);
                yield return Wait.Until(() => enableHit || HasGoneOn); // nobody would be heard behind a page that the player has opened meanwhile
                if (HasGoneOn)
                {
                    _talk.Arrival = Arrival.None;
                    yield break;
                }

                Receive(element, npc, place);
                _talk.Arrival = Arrival.None;
                break;
        }

        Game.HaveMet(npc);
    }

    /// <summary>The hero cannot deal with this person or thing yet. People say nothing; a plant says what it needs.</summary>
    private IEnumerator IMoveToNpcNO(DataMapEvent place)
    {
        if (place.Kind is
                NPCType.InteractedNonDestroyedItem or NPCType.InteractedDestroyedNonrenewedItem or NPCType.InteractedDestroyedRenewedItem &&
            Tables.GetDataTalk_1(place.GetData(DataMapEvent.DataHeader.TALK)) is { } line)
            yield return Talk6(line);
    }

    private void Receive(Cell element, BpNPC npc, DataMapEvent place)
    {
        if (element.CurrentNpc != npc)
            return; // the person has left meanwhile
        element.Person!.Face(astar.HeroPlace);
        if (TakeBack(npc))
            return;
        if (place.GetInt(DataMapEvent.DataHeader.showcircle) != 1)
        {
            if (Tables.GetDataTalk_1(place.GetData(DataMapEvent.DataHeader.TALK)) is { } line)
                StartRoutine(Talk6(line)); // a thing that can only be looked at
            return;
        }

        ShowCityMapNPCS();
        npcs.InitNPC(npc, element.Person.Worn);
        npcs.Surround(Stage.Camera.ToCanvas(Map.MyAStar.Centre(element.x, element.y)));
        if (!ShowRingLesson(npc) && _talk.Arrival == Arrival.Sent && npcs.IsOnlyToTalk)
            Talking(element); // the player has said already what he wants here
    }

    /// <returns>Whether there was a task to be handed in.</returns>
    private bool TakeBack(BpNPC npc)
    {
        switch (sttask.UpdateTask(npc))
        {
            case [var task]:
                ITalk2(task);
                return true;
            case { Count: > 1 } tasks:
                _talk.ShowCompleteTasks(tasks);
                return true;
            case var _ when UpdateTarget_null(npc) is { } task:
                ITalk2(task);
                return true;
            default:
                return false;
        }
    }

    private static bool IsPerson(DataMapEvent place) => place.Kind is
        NPCType.InteractedNonDestroyed or NPCType.InteractedDestroyedNonrenewed or NPCType.InteractedDestroyedRenewed or NPCType.SuiJiNpc;

    private void Gather(Cell element, DataMapEvent place, bool isGone)
    {
        if (Tables.GetDataNPC(place.GetData(DataMapEvent.DataHeader.NPCID)) is not { } point)
            return;
        var skill = point.GetData(DataNPC.DataHeader.caijitype);
        if (!JudgeSkillIsEnough(skill, point.GetData(DataNPC.DataHeader.caiji)))
            return;
        caijiflag = isGone;
        if (skill == NoSkill)
            JinduFun(element, isGone ? 1 : 0);
        else
            WorkSkillXiaohao(point.GetInt(DataNPC.DataHeader.caijitype), place.GetInt(DataMapEvent.DataHeader.SERIAL));
    }
}
