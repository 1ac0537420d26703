using Mofeng.Client.Game;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Net;

/// <summary>
/// A server whose disk is full refuses requests for a while, and says so. Requests for what the hero has won are not given up then: they
/// stay owed and are sent again until they succeed.
/// </summary>
public sealed partial class StNetworkController
{
    /// <summary>Seconds until the next try: by then the disk may have room again.</summary>
    private const double UndonePause = 5;

    private double _askUndoneAt;

    /// <summary>Keeps a request that the server could not carry out, to send it again later.</summary>
    /// <returns>Whether to tell the player. He is told only once for each request.</returns>
    private bool KeepUndone(Request request)
    {
        buff_send.Add(request with { SentOn = null, Question = null, IsUndone = true, IsTold = true });
        _askUndoneAt = Stage.Clock.RealTime + UndonePause;
        if (request is { IsTurn: true, IsTold: false })
            StGame.GetInstance().ShowTips(ServerWords.Busy); // the answer to a turn has no field for this reason
        return !request.IsTold;
    }

    /// <summary>
    /// Sends the requests again that the server could not carry out, one at a time and the oldest first: the server refuses the reward of a
    /// fight for good if it has not heard of the fight.
    /// </summary>
    private void AskForUndone()
    {
        if (Stage.Clock.RealTime >= _askUndoneAt && IsConnected && _returning != _connection && buff_send.Undone is { } first && !buff_send.HasAny(_connection!))
            Write(first);
    }

    /// <summary>The server could not write. The answer to a turn has no text that says so, but the server refuses a turn for no other reason.</summary>
    private static bool IsUndone(Request? request, GS2C answer) =>
        request is { IsOwed: true } && answer.Result == ResultType.Failed && (request.IsTurn || Refusal(answer) == ServerWords.Busy);
}
