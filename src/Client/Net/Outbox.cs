namespace Mofeng.Client.Net;

/// <summary>Requests that have no reply yet, oldest first. The server answers in the order in which it was asked.</summary>
internal sealed class Outbox
{
    private readonly List<Request> _requests = [];

    private long _asked;

    /// <summary>A request that is added again gets its old place back.</summary>
    public void Add(Request request)
    {
        if (request.ReplySlot == 0)
            return;
        if (request.Place == 0)
            request.Place = ++_asked;
        _requests.Insert(1 + _requests.FindLastIndex(other => other.Place < request.Place), request);
    }

    public bool HasAny(ServerConnection sentOn) => _requests.Exists(request => request.SentOn == sentOn);

    public bool HasAny(Type about) => _requests.Exists(request => about.IsInstanceOfType(request.About));

    /// <summary>The requests that must be sent again if the game ends before their answers come.</summary>
    public IEnumerable<Request> Owed => _requests.Where(static request => request.IsOwed);

    /// <summary>The oldest request that the server could not carry out. Later ones wait until it has succeeded.</summary>
    public Request? Undone => _requests.Find(static request => request is { IsUndone: true, SentOn: null });

    /// <summary>Takes out the request that a reply answers.</summary>
    public Request? TakeAnswered(ServerConnection connection, int slot)
    {
        var answered = _requests.Find(request => request.SentOn == connection && request.ReplySlot == slot);
        if (answered is not null)
            _requests.Remove(answered);
        return answered;
    }

    /// <summary>Takes out the requests that were not sent on this connection: no reply to them can come any more.</summary>
    public List<Request> TakeLost(ServerConnection? connection)
    {
        var lost = _requests.FindAll(request => request.SentOn != connection);
        _requests.RemoveAll(request => request.SentOn != connection);
        return lost;
    }

    public void Clear() => _requests.Clear();
}
