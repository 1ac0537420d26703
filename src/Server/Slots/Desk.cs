using Google.Protobuf;
using Mofeng.Server.Link;

namespace Mofeng.Server.Slots;

/// <summary>Takes every request to its handler and the answer back.</summary>
internal sealed class Desk(GameWorld world)
{
    // Requests wait here without blocking a thread. Logins have a queue of their own, since checking a password takes long.
    private readonly SemaphoreSlim _logins = new(2);
    private readonly SemaphoreSlim _play = new(1);
    private readonly FaultLog _faults = new(world.Log);

    public async ValueTask Answer(Connection connection, C2GS envelope)
    {
        // An envelope can hold two requests: the one-key registration also carries an empty login. Then the request in the slot with the
        // higher number is answered, which is the registration.
        Slot? slot = null;
        IMessage? request = null;
        foreach (var candidate in SlotTable.All)
            if (candidate.In(envelope) is { } carried)
                (slot, request) = (candidate, carried);
        if (slot is null || request is null)
            return;

        var queue = slot.IsSlow ? _logins : slot.Asker == typeof(Caller) ? null : _play;
        if (queue is not null)
            await queue.WaitAsync();
        try
        {
            Answer(new Caller(new Exchange(world, connection)), slot, request);
        }
        catch (Refusal refusal)
        {
            if (refusal.Message == Refusal.BadRequest) // a fault of the game's, not of the player's
                world.Log.LogWarning("Slot {Slot} was asked for something that does not exist", slot.Number);
            Refuse(refusal.Message);
        }
        catch (Exception e)
        {
            // The game lets the player do nothing until the answer comes, so it gets one even after a fault.
            _faults.Tell(e, $"Slot {slot.Number} failed");
            Refuse(Refusal.Busy);
        }
        finally
        {
            queue?.Release();
        }

        void Refuse(string reason)
        {
            if (slot.Refuse(request, reason) is { } refused)
                connection.Send(refused);
        }
    }

    private static void Answer(Caller caller, Slot slot, IMessage request)
    {
        var (exchange, connection) = (caller.Exchange, caller.Connection);
        if (slot.Asker == typeof(Caller))
        {
            connection.Send(Messages(slot.Answer(caller, request)));
            return;
        }

        lock (caller.World.Database.Gate)
        {
            // The connection is closed. The game comes back with a new one and repeats there what was not answered.
            if (connection.IsClosed)
                return;
            var frames = exchange.Transact(() =>
            {
                if (connection.Session is not { } session)
                    throw new Refusal(Refusal.LogIn);

                var member = new Member(caller, session);
                if (slot.Asker == typeof(Member))
                    return Frame.Of(Messages(slot.Answer(member, request)));

                if (connection.Role is not { } role)
                    throw new Refusal(Refusal.LogIn);
                return Frame.Of(Messages(connection.Repeats.Answer(slot, member.Open(role), request)));
            });

            // Sent under the database's lock, so that the answers to two requests never leave in the wrong order.
            connection.Send(frames);
            exchange.Finish();
        }

        GS2C[] Messages(IMessage? reply) => reply is null ? [.. exchange.AllPushes()] : [Envelope.Of(reply), .. exchange.AllPushes()];
    }
}
