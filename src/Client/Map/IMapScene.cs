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

    /// <summary>Buttons or lists around the map cover this part of the canvas, and are not pale at the moment.</summary>
    bool Covers(Vector2 min, Vector2 max);

    /// <summary>The cell of the person with whom the hero is dealing.</summary>
    Cell? currentElement { get; set; }

    /// <summary>The hero is talking with that person, or choosing what to do with him.</summary>
    bool IsDealing { get; }

    /// <summary>The hero stands beside this person, who is about to receive him.</summary>
    bool IsAwaitedBy(Cell person);

    /// <summary>The reward of a finished task is being shown.</summary>
    bool ShowsReward { get; }

    /// <summary>Ends the pause before a person goes on speaking. In such a pause a tap on the ground does that, and the hero does not walk.</summary>
    /// <returns>Whether there is such a pause.</returns>
    bool SkipPause();

    void ShowWorldMap();

    /// <summary>The hero has walked up to this person or thing.</summary>
    void MoveToNPC(Cell element);

    /// <summary>The hero is back from a fight and stands beside his opponent.</summary>
    void ReturnToNPC(Cell element);

    /// <summary>The person on this cell begins to speak to the hero.</summary>
    void Talking(Cell element);

    /// <summary>A passer in the street has stopped for the hero and says a word.</summary>
    void Hear(MapPasser passer);

    /// <summary>A person says something that belongs to no task. If there are answers, the hero chooses one and hears the reply.</summary>
    void Chat(Cell speaker, string words, params (string Answer, string Reply)[] answers);

    /// <summary>Lets the current person say a line, and ends when it has been read.</summary>
    IEnumerator Talk6(DataTalk talk);

    void Duel(BpNPC npc);

    /// <summary>The current person takes a finished task back.</summary>
    void ITalk2(BpTask task);

    /// <summary>The current person offers a task.</summary>
    void ITalk3(BpTask task);
}
