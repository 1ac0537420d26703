using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Net;

/// <summary>How a page asks the server.</summary>
public sealed partial class StNetworkController
{
    /// <summary>Seconds after which a player would rather hear that nothing has come.</summary>
    private const double LongestWait = 10;

    private readonly List<Question> _questions = [];
    private Arrival? _current;

    /// <summary>
    /// Sends a request and lets the page read the answer, which the game has booked by then; a refusal has been told too. The
    /// player hears when none comes.
    /// </summary>
    /// <param name="page">Hears nothing more once it is destroyed.</param>
    /// <param name="request">What is asked for.</param>
    /// <param name="about">Whom, which skill, piece or recipe it is for: <see cref="About{T}"/> gives it back with the answer.</param>
    /// <param name="by">The button that was pressed. It is off until the answer has come, or is given up.</param>
    /// <param name="missed">Called when no answer comes.</param>
    public void Ask<TPage>(TPage page, C2GS request, object? about = null, Button? by = null, Action? missed = null)
        where TPage : Component, IMessageObserver
    {
        AddObserverReceive(page);
        if (by is not null)
            by.Interactable = false;
        var question = new Question(page, by, missed, Stage.Clock.WallTime + LongestWait);
        _questions.Add(question);
        Send(request, about, question);
    }

    /// <summary>
    /// What the request was for whose answer is being read or booked. At any other time it is empty, as <see cref="IsRepeat"/>,
    /// <see cref="Asked"/> and <see cref="IsFor"/> are.
    /// </summary>
    public T? About<T>() => _current?.Request?.About is T about ? about : default;

    /// <summary>The answer that is being read was asked for a second time. What the first one has brought is not told again.</summary>
    public bool IsRepeat => _current?.Request?.WasSent == true;

    /// <summary>The request whose answer is being read or booked: servers do not repeat all of it.</summary>
    public C2GS? Asked => _current?.Asked;

    /// <summary>Whether an answer about something of this kind is still to come.</summary>
    public bool Awaits<T>() => buff_send.HasAny(typeof(T));

    /// <summary>Whether the answer that is being read was asked for by this page.</summary>
    public bool IsFor(Component page) => _current?.Request?.Question?.Page == page;

    /// <summary>A late answer is still booked, but the page must not wait for ever.</summary>
    private void GiveUpQuestions()
    {
        for (var i = _questions.Count - 1; i >= 0; i--)
        {
            var question = _questions[i];
            if (IsConnected && Stage.Clock.WallTime < question.End)
                continue;
            _questions.RemoveAt(i);
            if (question.Page.IsDestroyed)
                continue;
            question.Release();
            StGame.GetInstance().ShowTips(StGame.Disconnected);
            question.Missed?.Invoke();
        }
    }

    private void Close(Question question)
    {
        _questions.Remove(question);
        question.Release();
    }

    private static void TellRefusal(GS2C message)
    {
        if (!StGame.IsBooked(message) && Refusal(message) is { Length: > 0 } reason)
            StGame.GetInstance().ShowTips(reason);
    }

    /// <summary>Nearly every reply begins with a result and a reason.</summary>
    private static string? Refusal(GS2C message) =>
        MessageFields<GS2C>.ByNumber.GetValueOrDefault(message.Field)?.GetValue(message) is { } reply
        && reply.GetType().GetProperty("Result")?.GetValue(reply) is ResultType.Failed
            ? reply.GetType().GetProperty("Reason")?.GetValue(reply) as string
            : null;

    internal sealed record Question(Component Page, Button? By, Action? Missed, double End)
    {
        public void Release()
        {
            if (By is { IsDestroyed: false })
                By.Interactable = true;
        }
    }
}
