using Mofeng.Client.Game;

namespace Mofeng.Client.World;

/// <summary>What in this scene keeps the hero from walking. Each of it ends by itself.</summary>
public sealed partial class MainController
{
    /// <summary>An answer that has not come by then was lost.</summary>
    private const double LongestWait = 10;

    private double _answerDue;

    /// <summary>The map takes taps and steps.</summary>
    public static bool enableHit => MapGate.IsOpen;

    private void NameObstacles()
    {
        // Under its cover the map is not ready: whoever speaks to the hero first looks for him where he arrived.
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

    /// <summary>What was asked over a lost link is not answered any more.</summary>
    private void StopWaitingWithoutLink()
    {
        if (Game.ReloginFlag)
            StopWaiting();
    }
}
