using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

public sealed partial class StNetworkController
{
    private const string TooLarge = " 数据同步失败！", Unsure = "网络中断过，刚才的操作可能没有成功，请核对后再试！";

    private readonly Outbox buff_send = new();
    private readonly List<Arrival> buff_receive_main = [];
    private readonly List<IMessageObserver?> observer_receive = [];

    /// <summary>The new connection on which the role was asked for after a lost link; null once the role has come.</summary>
    private ServerConnection? _returning;

    public void AddObserverReceive(IMessageObserver observer)
    {
        if (!observer_receive.Contains(observer))
            observer_receive.Add(observer);
    }

    public void RemoveObserverReceive(IMessageObserver observer)
    {
        // A page often closes while it reads a message. Its place in the list is only emptied here and removed later, so that the running
        // loop skips no other page.
        var place = observer_receive.IndexOf(observer);
        if (place >= 0)
            observer_receive[place] = null;
    }

    /// <summary>
    /// Sends a request. While the connection is down the request waits, and <see cref="SendAgain"/> decides whether it is still sent.
    /// </summary>
    /// <param name="message">The request.</param>
    /// <param name="about">What it is about: <see cref="About{T}"/> gives it back with the answer.</param>
    public void Send(C2GS message, object? about = null) => Send(message, about, null);

    private void Send(C2GS message, object? about, Question? question)
    {
        if (ServerConnection.Frame(message) is not { } frame)
        {
            Log.Error($"A request of {message.CalculateSize()} bytes is too long to be sent");
            StGame.GetInstance().Tips.Show(TooLarge);
            return;
        }

        var request = Request.Of(frame) with { About = about, Question = question };
        if (!request.IsFree)
            Stage.Haste.CountOnce();
        buff_send.Add(request);
        if (_together is not null)
            _together.Add(request);
        else
            SendOut([request]);
    }

    /// <summary>
    /// After a lost link, asks for the role on the new connection. Requests that give or cost something wait until the role has come.
    /// </summary>
    public void AskBack(C2GS login)
    {
        Send(login);
        _returning = _connection;
    }

    /// <summary>
    /// Called when the role has come back after a lost link. Requests that give or cost something and had no answer are sent again; the
    /// server carries them out only once. Of all others the player is told that they may have failed.
    /// </summary>
    public void SendAgain()
    {
        _returning = null;
        var lost = buff_send.TakeLost(_connection);
        Repeat(lost.FindAll(static request => request.CanRepeat));
        if (lost.Exists(static request => request is { CanRepeat: false, IsQuiet: false }))
            StGame.GetInstance().Tips.Show(Unsure);
    }

    /// <summary>Forgets all requests without an answer.</summary>
    public void ClearBufferSend() => buff_send.Clear();

    /// <summary>Forgets all messages that no page has read yet: the login to which they belong is over.</summary>
    public void ClearBufferReceive()
    {
        TakeArrived();
        buff_receive_main.Clear();
    }

    /// <summary>
    /// Books every message that has come and offers it to every observer. Messages that change the role or answer a page are then done
    /// with; others stay until an observer takes them.
    /// </summary>
    public void NotifyReceiveMain()
    {
        var isRoleExpected = false;
        for (var at = 0; at < buff_receive_main.Count;)
        {
            var arrival = buff_receive_main[at];
            var message = arrival.Message;
            if ((isRoleExpected && StGame.IsBooked(message)) || !(Book(arrival) | Offer(arrival)))
            {
                // Messages that come after a role belong to that role, so they wait until a page has taken it.
                isRoleExpected |= message.Field == GS2C.ClientDataFieldNumber;
                at++;
                continue;
            }

            // The observer may have emptied the list meanwhile.
            at = buff_receive_main.FindIndex(waiting => ReferenceEquals(waiting, arrival));
            if (at >= 0)
                buff_receive_main.RemoveAt(at);
            if (message.Field == GS2C.ClientDataFieldNumber && at > 0)
            {
                // A role that comes from the server contains the changes of all earlier messages: applied now, they would count twice.
                buff_receive_main.RemoveRange(0, at);
                at = 0;
            }

            at = Math.Max(at, 0);
        }
    }

    protected override void EachFrame()
    {
        TakeArrived();
        if (buff_receive_main.Count > 0)
            NotifyReceiveMain();
        NotePayments();
        AskForUndone();
        observer_receive.RemoveAll(static observer => observer is null or Component { IsDestroyed: true });
        GiveUpQuestions();
    }

    private void Repeat(List<Request> lost)
    {
        var fresh = lost.FindAll(static request => request.SentOn is null && !request.WasSent);
        lost.ForEach(buff_send.Add);
        foreach (var asked in lost.Except(fresh).ToList())
        {
            asked.WasSent = true;
            Write(asked);
        }

        Send(new C2GS { Time = new() }); // tells the server: up to here requests may be repeats, from here on all are new
        fresh.ForEach(Write);
    }

    private void Write(Request request)
    {
        request.SentOn = _connection;
        _connection?.Write(request.Frame);
    }

    private void TakeArrived()
    {
        if (_connection is null)
            return;
        while (_connection.Arrived.TryDequeue(out var message))
        {
            var answered = buff_send.TakeAnswered(_connection, message.Field);
            if (IsUndone(answered, message))
            {
                if (!KeepUndone(answered!))
                    continue;
            }
            else if (answered is { IsToBeNoted: true })
            {
                _paidAt ??= Stage.Clock.WallTime;
            }

            buff_receive_main.Add(new Arrival(message, answered));
        }
    }

    /// <returns>Whether the message is done with, even if no observer takes it.</returns>
    private bool Book(Arrival arrival)
    {
        var message = arrival.Message;
        var isOver = StGame.IsBooked(message) || arrival.Request?.Question is not null;
        if (arrival.IsBooked)
            return isOver;
        arrival.IsBooked = true;
        _current = arrival;
        var question = arrival.Request?.Question;
        if (question is not null)
            Close(question); // switches the pressed button on before the pages redraw, since a page may have to switch it off again
        StGame.GetInstance().Book(message);
        if (question is not null)
            TellRefusal(message);
        _current = null;
        return isOver;
    }

    private bool Offer(Arrival arrival)
    {
        var taken = false;
        var message = arrival.Message;
        for (var i = 0; i < observer_receive.Count; i++)
        {
            if (observer_receive[i] is not { } observer || (observer is Component page && (page.IsDestroyed || StGame.GetInstance().Scenes.HasLeft(page))))
                continue;
            _current = arrival;
            try
            {
                taken |= observer.Read(message);
            }
            catch (Exception failure)
            {
                // It counts as taken: offered again, it would fail again and hold up all messages behind it.
                Log.Error($"{observer.GetType().Name} failed at a message of slot {message.Field}: {failure}");
                taken = true;
            }
        }

        _current = null;
        return taken;
    }
}
