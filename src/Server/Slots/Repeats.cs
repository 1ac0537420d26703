using System.Buffers.Binary;
using System.Security.Cryptography;
using Google.Protobuf;
using Mofeng.Server.Store;

namespace Mofeng.Server.Slots;

/// <summary>
/// When the connection breaks or the game ends, the game does not know whether its last rewards and payments were booked. It sends those
/// requests again as soon as it is back, and here they are recognised, so that nothing is booked twice. Then it asks for the time: every
/// request after that is a new one, even if it looks the same.
/// </summary>
internal sealed class Repeats
{
    private const int LastSeconds = 15;

    /// <summary>More than the requests that can wait for their replies at the same time.</summary>
    private const int Most = 32;

    public static Repeats None => new([]) { AreOpen = false };

    private readonly List<ulong> _marks;

    private Repeats(List<ulong> marks) => _marks = marks;

    /// <summary>The game may still be repeating requests; see <see cref="Link.Connection.EndRepeats"/>.</summary>
    public bool AreOpen { get; private init; } = true;

    /// <summary>The requests that were answered in the last seconds of the role's old connection: their replies may have been lost.</summary>
    /// <param name="player">The role that comes back.</param>
    /// <param name="lastHeard">When the old connection last received something; null if the server has been restarted since.</param>
    public static Repeats After(Player player, DateTimeOffset? lastHeard)
    {
        var answered = player.Record.Answered;
        var end = lastHeard?.ToUnixTimeSeconds() ?? answered.LastOrDefault()?.Time ?? 0;
        return new([.. answered.Where(one => one.Time >= end - LastSeconds).Select(one => one.Mark)]);
    }

    public IMessage? Answer(Slot slot, Player player, IMessage request)
    {
        if (!slot.CanRepeat)
            return slot.Answer(player, request);

        var mark = MarkOf(slot, request);
        var isRepeat = _marks.Remove(mark);
        var reply = isRepeat ? slot.AnswerAgain(player, request) : slot.Answer(player, request);
        Remember(player, mark);
        return reply;
    }

    private static void Remember(Player player, ulong mark)
    {
        var now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        var answered = player.Record.Answered;
        while (answered.Count >= Most || answered.Count > 0 && (answered[0].Time < now - LastSeconds || answered[0].Time > now))
            answered.RemoveAt(0);
        answered.Add(new Answered { Mark = mark, Time = now });
    }

    private static ulong MarkOf(Slot slot, IMessage request) =>
        BinaryPrimitives.ReadUInt64LittleEndian(SHA256.HashData([(byte)slot.Number, .. request.ToByteArray()]));
}
