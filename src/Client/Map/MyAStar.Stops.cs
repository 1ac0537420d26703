using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>People who speak to the hero of their own accord: when he passes them, and when he arrives beside them.</summary>
public sealed partial class MyAStar
{
    private static readonly (int X, int Y)[] Beside = [(0, 1), (0, -1), (1, 0), (-1, 0)];

    /// <summary>The hero has come to a cell: people beside it may speak to him, even through a wall.</summary>
    private void CheckTaskReceived(Cell cell)
    {
        foreach (var (x, y) in Beside)
        {
            if (CellAt(cell.x + x, cell.y + y) is not { CurrentNpc: { Interacted: false, Pk: false } npc } other)
                continue;
            if (Tables.GetDataNPC(KeyOf(npc.CfgId))?.GetData(DataNPC.DataHeader.STOP) != "1" || !StopPlayer(npc))
                continue;
            InitGrid();
            StopGo(other, npc);
            if (!Element.ActiveInTree)
                return; // the fight has begun
        }
    }

    private static bool StopPlayer(BpNPC npc) =>
        Tables.GetDataMapEvemt(npc.MapEventID) is { } place &&
        StopList.Holds(place.GetData(STOPLIMIT_1), Game) && StopList.Holds(place.GetData(STOPLIMIT_2), Game) && StopList.Holds(place.GetData(STOPLIMIT_3), Game);

    private void StopGo(Cell cell, BpNPC npc)
    {
        if (Scene is not { } scene || Tables.GetDataMapEvemt(npc.MapEventID) is not { } place)
            return;
        scene.currentElement = cell;
        _met = Centre(cell.x, cell.y); // the hero turns to the person who has stopped him on his way
        var action = ListCell.Single(place.GetData(STOPGO), ':');
        var task = Game.GetTask(action[1]);
        switch (action[0])
        {
            case "1":
                StartRoutine(StopGoDuel(Tables.GetDataTalk_1(place.GetData(TALK)), npc));
                break;
            case "2" when task is not null:
                scene.ITalk2(task);
                break;
            case "3" when task is { Status: BpTaskStatus.Non }:
                scene.ITalk3(task);
                break;
        }
    }

    private IEnumerator StopGoDuel(DataTalk? talk, BpNPC npc)
    {
        if (talk is not null && Scene is { } scene)
            yield return scene.Talk6(talk);
        Scene?.Duel(npc);
    }

    /// <summary>A newcomer is on his first map: the person beside him begins to speak.</summary>
    private void StartTalk()
    {
        if (Neighbours().FirstOrDefault() is { } cell && IsPerson(cell))
        {
            Scene?.Talking(cell);
            return;
        }

        Log.Error("ERROR");
        Log.Error($"Nobody stands beside the newcomer on map {User.CurrentMapName} to speak to him");
    }

    /// <summary>A landing place or a board cannot speak. The talk would only hide the hero's surroundings.</summary>
    private static bool IsPerson(Cell cell) =>
        Tables.GetDataMapEvemt(cell.CurrentNpc!.MapEventID) is { } place && (place.Kind == NPCType.InteractedNonDestroyed || IsRoamingPerson(place.Kind));

    /// <summary>After a duel, the talk with the opponent goes on.</summary>
    private void StartTalk_Task()
    {
        if (Neighbours().FirstOrDefault(static cell => cell.CurrentNpc?.Id == User.Duijuduishou) is { } opponent)
            Scene?.ReturnToNPC(opponent);
    }

    private IEnumerable<Cell> Neighbours()
    {
        if (HeroCell is not { } here)
            yield break;
        for (var side = Dicrection.TOP; side <= Dicrection.RIGHT; side++)
            if (PathSearch.Beyond(elements, here, side) is { npc: true } cell)
                yield return cell;
    }
}
