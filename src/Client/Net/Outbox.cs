namespace Mofeng.Client.Net;

/// <summary>Requests that have no reply yet, oldest first. The server answers in the order in which it was asked.</summary>
internal sealed class Outbox
{
    private readonly List<Request> _requests = [];

    public void Add(Request request)
    {
        if (request.ReplySlot != 0)
            _requests.Add(request);
    }

    public bool HasAny(ServerConnection sentOn) => _requests.Exists(request => request.SentOn == sentOn);

    public bool HasAny(Type about) => _requests.Exists(request => about.IsInstanceOfType(request.About));

    /// <summary>What must not be forgotten when the game ends before the answer comes.</summary>
    public IEnumerable<Request> Owed => _requests.Where(static request => request.IsOwed);

    /// <summary>Takes out the request that a reply answers.</summary>
    public Request? TakeAnswered(ServerConnection connection, int slot)
    {
        var answered = _requests.Find(request => request.SentOn == connection && request.ReplySlot == slot);
        if (answered is not null)
            _requests.Remove(answered);
        return answered;
    }

    /// <summary>Takes out what no reply can come for any more.</summary>
    public List<Request> TakeLost(ServerConnection? connection)
    {
        var lost = _requests.FindAll(request => request.SentOn != connection);
        _requests.RemoveAll(request => request.SentOn != connection);
        return lost;
    }

    public void Clear() => _requests.Clear();
}
