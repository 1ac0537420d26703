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
            StGame.GetInstance().Tips.Show(ServerWords.Busy); // the answer to a turn has no field for this reason
        return !request.IsTold;
    }

    /// <summary>
    /// Sends the requests that the server could not carry out again, one at a time and the oldest first: without the reports of a fight,
    /// the server would refuse its reward for good.
    /// </summary>
    private void AskForUndone()
    {
        if (Stage.Clock.RealTime >= _askUndoneAt && IsConnected && _returning != _connection && buff_send.Undone is { } first && !buff_send.HasAny(_connection!))
            Write(first);
    }

    /// <summary>
    /// Whether the server could not carry out the request, because its disk took nothing. The answer then holds the words
    /// <see cref="ServerWords.Busy"/>. Only the answer to a turn has no place for words, but a turn is refused for no other reason.
    /// </summary>
    private static bool IsUndone(Request? request, GS2C answer) =>
        request is { IsOwed: true } && answer.Result == ResultType.Failed && (request.IsTurn || Refusal(answer) == ServerWords.Busy);
}
