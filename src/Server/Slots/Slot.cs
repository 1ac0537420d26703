using System.Collections.Frozen;
using System.Reflection;
using Google.Protobuf;
using Mofeng.Rules.Sums;

namespace Mofeng.Server.Slots;

/// <summary>
/// One kind of request and the method that answers it. The method's first parameter tells who may ask: anybody
/// (<see cref="Caller"/>), somebody logged in (<see cref="Member"/>) or a role in play (<see cref="Player"/>). Its second one is
/// the request, whose type tells the field of the envelope: each field has a type of its own.
/// </summary>
public sealed class Slot
{
    private static readonly FrozenDictionary<Type, int> Numbers =
        MessageFields<C2GS>.ByNumber.ToFrozenDictionary(field => field.Value.PropertyType, field => field.Key);

    private readonly PropertyInfo _field;
    private readonly Type? _reply;
    private readonly Handler _handler;
    private readonly Handler? _again;

    private delegate IMessage? Handler(Caller caller, IMessage request);

    /// <param name="handler">
    /// Gets the caller and the request. Returns the reply, or null when it sends other messages instead.
    /// </param>
    /// <param name="again">
    /// Answers a request of <see cref="Repeatable"/> that the game sends a second time because it lost the first answer. By then the
    /// role has come back whole, with what the request gave or took the first time; so this answer gives and takes nothing.
    /// </param>
    public Slot(Delegate handler, Delegate? again = null)
    {
        var parameters = handler.Method.GetParameters();
        Asker = parameters[0].ParameterType;
        Number = Numbers[parameters[1].ParameterType];
        _field = MessageFields<C2GS>.ByNumber[Number];
        _reply = handler.Method.ReturnType == typeof(void) ? null : handler.Method.ReturnType;
        _handler = Wrap(handler);
        _again = again is null ? null : Wrap(again);
        if (Repeatable.Includes(Number) != CanRepeat)
            throw new ArgumentException(CanRepeat
                ? $"{_field.Name} has an answer for a second time, but the game never sends it again: it is missing in Repeatable"
                : $"{_field.Name} comes again after a lost link and would be done twice: give its slot an 'again:'");
    }

    /// <summary>The request's field in the envelope.</summary>
    public int Number { get; }

    internal Type Asker { get; }

    /// <summary>
    /// Whether the answer takes much processor time. Such requests wait for each other, and all other requests go past them.
    /// </summary>
    internal bool IsSlow { get; init; }

    internal bool CanRepeat => _again is not null;

    /// <summary>The request, when the envelope carries one of this kind; it may be empty.</summary>
    internal IMessage? In(C2GS envelope) => (IMessage?)_field.GetValue(envelope);

    internal IMessage? Answer(Caller caller, IMessage request) => _handler(caller, request);

    internal IMessage? AnswerAgain(Caller caller, IMessage request) => _again!(caller, request);

    internal GS2C? Refuse(IMessage request, string reason) =>
        _reply is null || _reply == typeof(GS2C) ? null : Envelope.Refused(_reply, request, reason);

    private Handler Wrap(Delegate handler)
    {
        var method = handler.Method;
        if (method.GetParameters() is not [{ ParameterType: var asker }, { ParameterType: var request }]
            || asker != Asker || request != _field.PropertyType)
            throw new ArgumentException($"{method.DeclaringType?.Name}.{method.Name} does not answer slot {Number}");

        var wrap = method.ReturnType == typeof(void)
            ? Generic(nameof(Silent)).MakeGenericMethod(asker, request)
            : Generic(nameof(Answering)).MakeGenericMethod(asker, request, method.ReturnType);
        return (Handler)wrap.Invoke(null, [handler])!;

        static MethodInfo Generic(string name) => typeof(Slot).GetMethod(name, BindingFlags.NonPublic | BindingFlags.Static)!;
    }

    private static Handler Answering<TAsker, TRequest, TReply>(Func<TAsker, TRequest, TReply?> handler)
        where TAsker : Caller where TReply : class, IMessage =>
        (caller, request) => handler((TAsker)caller, (TRequest)request);

    private static Handler Silent<TAsker, TRequest>(Action<TAsker, TRequest> handler) where TAsker : Caller =>
        (caller, request) =>
        {
            handler((TAsker)caller, (TRequest)request);
            return null;
        };
}
