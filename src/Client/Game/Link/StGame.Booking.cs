using System.Collections.Frozen;
using System.Reflection;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// Changes the role as the server's replies say: once, when the reply arrives. A method <c>Apply(TheReply)</c>, in this class or in a room, is
/// found by the type that it takes, without being registered. It also tells the player of a refusal. Pages only read the reply and redraw.
/// </summary>
public sealed partial class StGame
{
    private static readonly FrozenDictionary<int, (PropertyInfo Slot, MethodInfo Apply)> Bookings = (
        from type in Engine.Core.Parts.Of(typeof(StGame)).Select(static part => part.Type).Prepend(typeof(StGame))
        from apply in type.GetMethods(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        where apply.Name == nameof(Apply)
        join slot in MessageFields<GS2C>.ByNumber on apply.GetParameters()[0].ParameterType equals slot.Value.PropertyType
        group (slot.Value, apply) by slot.Key).ToFrozenDictionary(static found => found.Key, OnlyOne);

    private bool _isBooking;

    /// <summary>Whether there is a method that changes the role for this reply.</summary>
    public static bool IsBooked(GS2C message) => Bookings.ContainsKey(message.Field);

    /// <returns>Whether the server has granted the request. False also for replies that change nothing in the role.</returns>
    public bool Book(GS2C message)
    {
        if (!Bookings.TryGetValue(message.Field, out var booking) || booking.Slot.GetValue(message) is not { } reply)
            return false;
        _isBooking = true;
        var wealth = Wealth;
        try
        {
            var agreed = (bool)booking.Apply.Invoke(Element.GetOrNull(booking.Apply.DeclaringType!), BindingFlags.DoNotWrapExceptions, null, [reply], null)!;
            if (agreed)
                PlayOutcome(reply, hasEarned: Wealth > wealth);
            return agreed;
        }
        catch (Exception failure)
        {
            Log.Error($"A reply in slot {message.Field} could not be booked: {failure}");
            return false;
        }
        finally
        {
            _isBooking = false;
            ShowAnew(0);
        }
    }

    private static (PropertyInfo Slot, MethodInfo Apply) OnlyOne(IEnumerable<(PropertyInfo Slot, MethodInfo Apply)> found) =>
        found.ToList() is [var one] ? one
            : throw new InvalidOperationException($"{found.First().Slot.Name} is booked more than once: by {string.Join(" and by ", found.Select(static one => one.Apply.DeclaringType!.Name))}");
}
