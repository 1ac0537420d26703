using Google.Protobuf;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// What the hero has won must reach the server, even if the game ends suddenly. So the role is first saved together with its open requests,
/// and only then do they go out. Once the answer has come, a request is taken off the saved list.
/// </summary>
public sealed partial class StNetworkController
{
    private const byte New = 0, Sent = 1;

    /// <summary>
    /// While <see cref="Together"/> runs, the requests that it has made so far. They are sent together at its end. Null at all other times.
    /// </summary>
    private List<Request>? _together;

    /// <summary>
    /// In seconds. So long after an answer the role is saved, without the request that was answered. Several answers mostly come together
    /// and need only one save. If the game ends before it, the server recognises the repeated request.
    /// </summary>
    private const double NotePause = 1;

    /// <summary>
    /// When the first answer came to a request that is still in the saved list; null when there is none. After <see cref="NotePause"/> the
    /// role is saved, and the list then holds only requests without an answer.
    /// </summary>
    private double? _paidAt;

    /// <summary>
    /// Runs a change of the role together with the requests that belong to it: the role is saved first, and then the requests are sent.
    /// However suddenly the game ends, either all of it has happened or nothing.
    /// </summary>
    public void Together(Action deed)
    {
        if (_together is not null)
        {
            deed(); // this deed belongs to a larger one, which sends the requests at its end
            return;
        }

        _together = [];
        try
        {
            deed();
        }
        finally
        {
            var requests = _together;
            _together = null;
            SendOut(requests, isDeed: true);
        }
    }

    /// <summary><see cref="Together"/> is running. The role is saved when it has ended.</summary>
    public bool IsAmidDeed => _together is not null;

    /// <summary>The requests that the role's files keep until they are answered.</summary>
    public byte[] Owed()
    {
        using var list = new MemoryStream();
        foreach (var request in buff_send.Owed)
        {
            list.WriteByte(request.SentOn is null && !request.WasSent ? New : Sent);
            list.Write(request.Frame);
        }

        return list.ToArray();
    }

    /// <summary>
    /// Sends the requests again to which an earlier run of the game had no answer. To be called before any other request for the role: only
    /// then does the server know what it has given already.
    /// </summary>
    public void AskAnew(ReadOnlySpan<byte> owed)
    {
        var requests = new List<Request>();
        try
        {
            while (owed.Length > 0 && ServerConnection.FirstFrame(owed[1..]) is { Length: > 0 } frame)
            {
                if (Request.Again(frame.ToArray(), wasSent: owed[0] == Sent) is { IsOwed: true } request)
                    requests.Add(request);
                owed = owed[(1 + frame.Length)..];
            }
        }
        catch (InvalidProtocolBufferException damage)
        {
            Log.Error($"Some of what the role was owed cannot be read: {damage.Message}");
        }

        // At the head of the list, reports of turns go out as repeats, even if they were never sent. As new reports they would open another
        // fight on the server, which would then refuse the reward of the old one.
        foreach (var turn in requests.TakeWhile(static request => request.WasSent || request.IsTurn))
            turn.WasSent = true;
        if (requests.Count > 0)
            Repeat(requests);
    }

    /// <summary>At the end of the game, waits until the server has answered everything, but not for long.</summary>
    public void AwaitAnswers(TimeSpan patience)
    {
        var end = DateTime.UtcNow + patience;
        for (TakeArrived(); IsConnected && buff_send.HasAny(_connection!) && DateTime.UtcNow < end; TakeArrived())
            Thread.Sleep(1);
    }

    private void SendOut(IReadOnlyList<Request> requests, bool isDeed = false)
    {
        var isNoted = isDeed;
        foreach (var request in requests)
        {
            isNoted |= request.IsToBeNoted;
            if (!IsConnected)
                Log.Info("网络错误");
            else if (request.IsOwed && buff_send.Undone is not null)
                request.IsUndone = true;
            else if (_returning != _connection || !(request.CanRepeat || request.EndsRepeats))
                request.SentOn = _connection;
        }

        if (isNoted)
            StGame.GetInstance().Saving.Now();
        foreach (var request in requests)
            if (request.SentOn is not null)
                Write(request);
    }

    private void NotePayments()
    {
        if (_paidAt is not { } paid || Stage.Clock.WallTime < paid + NotePause)
            return;
        _paidAt = null;
        StGame.GetInstance().Saving.Now();
    }
}
