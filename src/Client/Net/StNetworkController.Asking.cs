using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Net;

/// <summary>Requests of pages: each gets its answer, or is told that none comes.</summary>
public sealed partial class StNetworkController
{
    /// <summary>Seconds. If no answer has come by then, the player is told so.</summary>
    private const double LongestWait = 10;

    /// <summary>A page that asks while it opens is shown with its answer, or after so many frames without it.</summary>
    public const int FramesForAnswer = 4;

    private readonly List<Question> _questions = [];
    private Arrival? _current;

    /// <summary>
    /// Sends a request for a page. The game books the answer first, and tells the player of a refusal; then the page reads it. If no answer
    /// comes, the player is told so.
    /// </summary>
    /// <param name="page">Once it is destroyed, it is told nothing more.</param>
    /// <param name="request">What is asked for.</param>
    /// <param name="about">
    /// The person, art, piece or recipe that the request is about: <see cref="About{T}"/> gives it back with the answer.
    /// </param>
    /// <param name="by">The button that was pressed. It is off until the answer has come, or is given up.</param>
    /// <param name="missed">Called when no answer comes.</param>
    /// <param name="turnsPage">The page has just been cleared for the answer. As when it opens, the player sees the last picture until then.</param>
    public void Ask<TPage>(TPage page, C2GS request, object? about = null, Button? by = null, Action? missed = null, bool turnsPage = false)
        where TPage : Component, IMessageObserver
    {
        AddObserverReceive(page);
        if (by is not null)
            by.Interactable = false;
        var question = new Question(page, by, missed, Stage.Clock.WallTime + LongestWait);
        _questions.Add(question);
        if (page.HasJustWoken || turnsPage)
            Stage.KeepPicture(() => !_questions.Contains(question), FramesForAnswer);
        Send(request, about, question);
    }

    /// <summary>
    /// What the request was about, while its answer is being booked or read. At any other time it is empty, as <see cref="IsRepeat"/>,
    /// <see cref="Asked"/> and <see cref="IsFor"/> are.
    /// </summary>
    public T? About<T>() => _current?.Request?.About is T about ? about : default;

    /// <summary>
    /// The request was sent a second time, because the link was lost before its answer came. If the server had done it already, this answer is
    /// empty, and the page must not show that as "nothing won".
    /// </summary>
    public bool IsRepeat => _current?.Request?.WasSent == true;

    /// <summary>The request whose answer is being booked or read. Pages need it because the answer does not repeat all that was asked.</summary>
    public C2GS? Asked => _current?.Asked;

    /// <summary>Whether an answer about something of this kind is still to come.</summary>
    public bool Awaits<T>() => buff_send.HasAny(typeof(T));

    /// <summary>Whether the answer that is being read was asked for by this page.</summary>
    public bool IsFor(Component page) => _current?.Request?.Question?.Page == page;

    /// <summary>Ends the wait of pages whose answer does not come, so that they can be used again. If it still comes, it is booked.</summary>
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
            StGame.GetInstance().Tips.Show(StGame.Disconnected);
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
            StGame.GetInstance().Tips.Show(reason);
    }

    /// <summary>The reason for a refusal; null when the request was granted. Nearly every reply has a result and a reason.</summary>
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
