using System.Buffers.Binary;
using System.Security.Cryptography;
using Google.Protobuf;
using Mofeng.Server.Store;

namespace Mofeng.Server.Slots;

/// <summary>
/// When a link is lost, or the game itself ends, it cannot know whether its last grants and payments were done. It sends them again
/// as soon as it has come back, and what was done already must not be done twice. Then it asks for the time: whatever comes after that was
/// never asked for before, however much it looks like it.
/// </summary>
internal sealed class Repeats
{
    private const int LastSeconds = 15;

    /// <summary>More than ever wait for their replies at the same time.</summary>
    private const int Most = 32;

    public static Repeats None => new([]) { AreOpen = false };

    private readonly List<ulong> _marks;

    private Repeats(List<ulong> marks) => _marks = marks;

    /// <summary>The game is still asking for what it had lost.</summary>
    public bool AreOpen { get; private init; } = true;

    /// <summary>What the last seconds of a role's old link brought.</summary>
    /// <param name="player">The role that comes back.</param>
    /// <param name="lastHeard">When the old link last said something; nothing when the server was started anew since.</param>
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
