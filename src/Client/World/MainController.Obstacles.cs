using Mofeng.Client.Game;

namespace Mofeng.Client.World;

/// <summary>Everything in this scene that keeps the hero from walking. None of it can last for ever.</summary>
public sealed partial class MainController
{
    /// <summary>In seconds. After this time the answer counts as lost, and the hero can walk again.</summary>
    private const double LongestWait = 10;

    private double _answerDue;

    /// <summary>The hero can walk: no page, talk or cover is in the way.</summary>
    public static bool enableHit => MapGate.IsOpen;

    private void NameObstacles()
    {
        // While the cover is shown, the map is not ready: a person who wants to speak to the hero looks for him on the cell where he arrived.
        var cover = Game.Element.Find("Mask");
        foreach (var panel in new[] { transform_confirm, transform_cityMap_dialogAndTaskBox, transform_cityMap_miniMap, npcs.Element, _busy })
            MapGate.CloseWhileShown(panel);
        MapGate.CloseWhile(this, cover.Name, () => cover.ActiveInTree && !_isLed);
        MapGate.CloseWhile(this, "the way to the world map", () => _isLeavingCity);
        MapGate.CloseWhile(this, "an answer of the server", () => Stage.Clock.WallTime < _answerDue);
        MapGate.CloseWhile(this, "a question", static () => Game.notice.IsAsking);
    }

    private void AwaitAnswer() => _answerDue = Stage.Clock.WallTime + LongestWait;

    private void StopWaiting() => _answerDue = 0;

    /// <summary>Requests that were sent over a connection now lost get no answer any more.</summary>
    private void StopWaitingWithoutLink()
    {
        if (Game.ReloginFlag)
            StopWaiting();
    }
}
