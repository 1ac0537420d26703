using Mofeng.Client.Game;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Net;

/// <summary>
/// A server whose disk is full can do nothing for a while, and says so. For what the hero has won that is no answer: it stays owed, and
/// is asked for again until it has come.
/// </summary>
public sealed partial class StNetworkController
{
    /// <summary>Seconds within which a disk may have room again.</summary>
    private const double UndonePause = 5;

    private double _askUndoneAt;

    /// <summary>Keeps a request that the server could not do.</summary>
    /// <returns>Whether the player has to hear of it: once is enough.</returns>
    private bool KeepUndone(Request request)
    {
        buff_send.Add(request with { SentOn = null, Question = null, IsUndone = true, IsTold = true });
        _askUndoneAt = Stage.Clock.RealTime + UndonePause;
        if (request is { IsTurn: true, IsTold: false })
            StGame.GetInstance().ShowTips(ServerWords.Busy); // the answer to a turn has no place for it
        return !request.IsTold;
    }

    /// <summary>One after the other: what a fight has brought is refused for good as long as the server has not heard of the fight.</summary>
    private void AskForUndone()
    {
        if (Stage.Clock.RealTime >= _askUndoneAt && IsConnected && _returning != _connection && buff_send.Undone is { } first && !buff_send.HasAny(_connection!))
            Write(first);
    }

    /// <summary>The server could not write. The answer to a turn has no text that says so, but the server refuses a turn for no other reason.</summary>
    private static bool IsUndone(Request? request, GS2C answer) =>
        request is { IsOwed: true } && answer.Result == ResultType.Failed && (request.IsTurn || Refusal(answer) == ServerWords.Busy);
}
