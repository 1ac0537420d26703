namespace Mofeng.Client.Net;

/// <summary>Requests that have no reply yet, oldest first. The server answers in the order in which it was asked.</summary>
internal sealed class Outbox
{
    private readonly List<Request> _requests = [];

    private long _asked;

    /// <summary>One that was here before gets its old place back.</summary>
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

    /// <summary>What must not be forgotten when the game ends before the answer comes.</summary>
    public IEnumerable<Request> Owed => _requests.Where(static request => request.IsOwed);

    /// <summary>The first that the server could not do. Others wait behind it.</summary>
    public Request? Undone => _requests.Find(static request => request is { IsUndone: true, SentOn: null });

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
