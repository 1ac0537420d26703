using System.Collections;
using System.Numerics;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Map;

/// <summary>What the walker asks of the scene around the map: whether the hero may walk, and what comes of the people he meets.</summary>
public interface IMapScene
{
    /// <summary>No page or talk stands in the way of walking.</summary>
    bool AcceptsWalking { get; }

    /// <summary>The last press began on a page, so the map must not take it.</summary>
    bool PressedPage { get; }

    bool ShowsWorldMap { get; }

    /// <summary>Something of the frame around the map lies over this part of the canvas, and nobody sees through it.</summary>
    bool Covers(Vector2 min, Vector2 max);

    /// <summary>The cell of the person that is being dealt with.</summary>
    Cell? currentElement { get; set; }

    /// <summary>The hero is talking with that person, or choosing what to do with him.</summary>
    bool IsDealing { get; }

    /// <summary>He is being told what a finished task has paid.</summary>
    bool ShowsReward { get; }

    /// <summary>Shortens the pause before somebody goes on speaking. A tap on the ground means that, and not a walk.</summary>
    /// <returns>Whether there is such a pause.</returns>
    bool SkipPause();

    void ShowWorldMap();

    /// <summary>The hero has walked up to somebody.</summary>
    void MoveToNPC(Cell element);

    /// <summary>The hero stands again beside the one he has just fought.</summary>
    void ReturnToNPC(Cell element);

    /// <summary>Somebody speaks to the hero.</summary>
    void Talking(Cell element);

    /// <summary>Somebody of the street has stopped for the hero.</summary>
    void Hear(MapPasser passer);

    /// <summary>Somebody says something beside all errands. The hero chooses what he answers, if there is a choice, and hears what comes back.</summary>
    void Chat(Cell speaker, string words, params (string Answer, string Reply)[] answers);

    /// <summary>Lets the current person say a line, and ends when it has been read.</summary>
    IEnumerator Talk6(DataTalk talk);

    void Duel(BpNPC npc);

    /// <summary>The current person takes a finished task back.</summary>
    void ITalk2(BpTask task);

    /// <summary>The current person offers a task.</summary>
    void ITalk3(BpTask task);
}
