using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Input;

/// <summary>
/// Tells which presses come too soon to be meant: the answer to a question that the player cannot have read yet, a press on a button that
/// has just appeared below his hand, and the second press of a double click on something that counts once.
/// </summary>
public sealed class Haste(Stage stage)
{
    /// <summary>On the canvas. Presses no further apart than this are at the same spot: the mouse moves a little during a double click.</summary>
    private const float SameSpot = 40;

    /// <summary>In seconds. A second press that comes sooner belongs to a double click: the player has not looked at the screen in between.</summary>
    private const double DoubleClickTime = 0.25;

    /// <summary>
    /// In seconds. A slow double click takes as long, and its second press must not pay on a page that the first one has opened. People and
    /// ground are not kept for so long: there the player goes on pressing at the same spot.
    /// </summary>
    private const double TimeToSeePage = 0.45;

    /// <summary>In seconds. After a longer pause the next press begins a new row of presses.</summary>
    private const double LongestPauseInRow = 0.3;

    /// <summary>In seconds. No player reads a question in less time, and a slow double click takes as long.</summary>
    private const double LeastTimeToRead = 0.4;

    private readonly Row _byHand = new();

    /// <summary>The presses of the key that has pressed <see cref="_buttonOfKey"/>.</summary>
    private Row _byKey = new();

    private Element? _buttonOfKey;

    /// <summary>The presses of which one is being acted upon; null at any other time.</summary>
    private Row? _running;

    /// <summary>Where the last press was that counted, on the canvas and on the map.</summary>
    private Vector2 _place, _placeOnMap;

    private bool _isOneMore;
    private Element? _clicked;
    private string? _clickedName;

    /// <summary>When the press began that has clicked last.</summary>
    private double _clickedAt;

    /// <summary>The name of what lay on the canvas where the player has clicked last, just before the click did anything; null where only the map was.</summary>
    private string? _nameBefore;

    /// <summary>The name of the button that now lies where the player has pressed last; null where no button lies.</summary>
    private string? _belowName;

    /// <summary>
    /// When the player could first see what now lies where he has pressed last: in the first frame after his click, or in a later one that
    /// has brought a new page. Double clicks are measured from then on, so that a slow computer does not take one for two clicks.
    /// </summary>
    private double? _seenAt;

    /// <summary>In seconds after <see cref="_seenAt"/>: for so long a press at the same spot was meant for what lay there before.</summary>
    private double _timeToSee = DoubleClickTime;

    private Element? _question;
    private double? _askedAt;
    private double _timeToRead;

    /// <summary>True while the action of a click runs, or that of a key which does the same as a click.</summary>
    public bool IsClicking => _running is not null;

    /// <summary>
    /// True while the action of a click runs that has followed another one quickly, at the same spot of the screen. The map may have moved
    /// below the hand since then, so that the player has not aimed at what lies there now.
    /// </summary>
    public bool IsOneMore => _running == _byHand && _isOneMore;

    /// <summary>When the player pressed last, in real seconds, whether or not the press counted.</summary>
    public double LastPressAt => _byHand.LastAt;

    /// <summary>True while a question or a line is shown that the player cannot have read yet.</summary>
    public bool IsReading => _question is { ActiveInTree: true } && (_askedAt is null || stage.Clock.RealTime - _askedAt < _timeToRead);

    /// <summary>Whether the element belongs to what the player cannot have read yet, so that a press on it does not count.</summary>
    public bool IsUnread(Element? element) => IsReading && element?.IsBelow(_question!) == true;

    /// <summary>
    /// To be called by the code that a click runs, when the click costs something, switches something, or leads to a new text. The second
    /// press of a double click is then ignored. Outside of a click this call does nothing.
    /// </summary>
    public void CountOnce() => _running?.CountsOnce = true;

    /// <summary>
    /// To be called by the code that a click runs, when it ends something that takes press after press, such as a talk. Whoever has not
    /// noticed the end presses once more at the same spot. For so many seconds that press is ignored.
    /// </summary>
    public void ExpectOneMore(double seconds) => _timeToSee = seconds;

    /// <summary>To be called when a question or a line has just come up. No press and no key answers it until the player can have read it.</summary>
    /// <param name="question">What the player has to read.</param>
    /// <param name="seconds">How long he needs for it.</param>
    public void LetRead(Element question, double seconds = LeastTimeToRead) => (_question, _askedAt, _timeToRead) = (question, null, seconds);

    /// <summary>
    /// Whether a press on this element is ignored. While <see cref="IsReading"/>, the question takes no press. An element that has just
    /// appeared where the player clicked last takes none until he can have seen it. On the element that he clicked last, only the second
    /// press of a double click is ignored, and only after <see cref="CountOnce"/>.
    /// </summary>
    public bool IsBlind(Element? hit, Vector2 point)
    {
        if (IsUnread(hit))
            return true;
        if (_clicked is null)
            return false;
        var now = stage.Clock.RealTime;
        if (!IsSame(hit, point))
            return Vector2.Distance(point, _place) < SameSpot && (_seenAt is null || now - _seenAt < TimeToSee(hit));
        return _byHand.IsDoubledAt(now, isUnseen: _seenAt is null || _seenAt == now);
    }

    /// <summary>Whether a key that presses this button now would do so a second time in one go, and is ignored like the second press of a double click.</summary>
    public bool IsSecondByKey(Element button) => _buttonOfKey == button && _byKey.IsDoubledAt(stage.Clock.RealTime);

    /// <summary>
    /// Notes, once a frame, when another button has appeared below the pointer since the last press. That can take some frames, if a page
    /// first has to ask the server.
    /// </summary>
    internal void Look()
    {
        const double LongestWait = 1;
        _askedAt ??= stage.Clock.RealTime;
        if (stage.KeepsPicture)
            return;
        if (_seenAt is not null && stage.Clock.RealTime - LastPressAt > LongestWait)
            return;
        var name = NameOf(ButtonOf(Pointer.Pick(stage.Canvas, _place)));
        if (_seenAt is null || name != _belowName)
            (_belowName, _seenAt) = (name, stage.Clock.RealTime);
    }

    /// <summary>Counts a press.</summary>
    /// <returns>Whether it is to be passed on.</returns>
    internal bool Takes(Element? hit, Vector2 point)
    {
        var isBlind = IsBlind(hit, point);
        _isOneMore = stage.Clock.RealTime - LastPressAt < LeastTimeToRead && Vector2.Distance(point, _place) < SameSpot;
        _byHand.Add(stage.Clock.RealTime, IsSame(hit, point));
        if (!isBlind)
            (_place, _placeOnMap) = (point, stage.Camera.ToMap(point));
        return !isBlind;
    }

    /// <summary>A press on this button has ended.</summary>
    internal void Released(Element? button)
    {
        (_clicked, _clickedName, _clickedAt, _seenAt, _timeToSee) = (button, NameOf(button), LastPressAt, null, DoubleClickTime);
        _nameBefore = NameOnPage();
        _byHand.CountsOnce = false;
    }

    internal void Click(Action action) => Run(action, _byHand);

    /// <summary>A key does what a click on this button does.</summary>
    internal void ClickByKey(Element button, Action action)
    {
        var isIgnored = IsSecondByKey(button);
        if (_buttonOfKey != button)
            (_buttonOfKey, _byKey) = (button, new());
        _byKey.Add(stage.Clock.RealTime, isSame: true);
        if (isIgnored)
            return;
        _byKey.CountsOnce = false;
        Run(action, _byKey);
    }

    private void Run(Action action, Row row)
    {
        _running = row;
        try
        {
            action();
        }
        finally
        {
            _running = null;
        }
    }

    /// <summary>
    /// Whether the player presses the button that he has clicked last, or at the same spot one of the same name: the row of a list that was
    /// filled anew, or the back button of the next page. Away from that spot only the same button counts, and only if it still covers the
    /// spot, as a button as large as the screen does.
    /// </summary>
    private bool IsSame(Element? hit, Vector2 point)
    {
        var button = ButtonOf(hit);
        if (Vector2.Distance(point, _place) < SameSpot)
            return button == _clicked || NameOf(button) == _clickedName;
        return button is not null && button == _clicked && button.Contains(button.IsBelow(stage.Map) ? _placeOnMap : _place);
    }

    /// <summary>
    /// While the same still lies where he has clicked, no page has come up, and he means its neighbour. With a third press he shows that he
    /// wants to go on, through a talk for example.
    /// </summary>
    private double TimeToSee(Element? hit) =>
        NameOnPage() != _nameBefore && LastPressAt == _clickedAt && ButtonOf(hit)?.IsBelow(stage.Canvas) == true ? Math.Max(_timeToSee, TimeToSeePage) : _timeToSee;

    private string? NameOnPage() => Pointer.Pick(stage.Canvas, _place) is { } hit ? NameOf(ButtonOf(hit) ?? hit) : null;

    private static Element? ButtonOf(Element? hit) => (hit?.GetInParents<IPointerClick>() as Component)?.Element;

    private static string? NameOf(Element? button) => button is null ? null : $"{button.Parent?.Name}/{button.Name}";

    /// <summary>Presses of the same thing with no pause longer than <see cref="LongestPauseInRow"/>. Ignored ones belong to it, too.</summary>
    private sealed class Row
    {
        private int _count;

        public double LastAt { get; private set; } = double.NegativeInfinity;

        /// <summary>What the last click has done is not to be done twice in one go.</summary>
        public bool CountsOnce { get; set; }

        public void Add(double now, bool isSame) => (_count, LastAt) = (isSame && now - LastAt < LongestPauseInRow ? _count + 1 : 1, now);

        /// <summary>
        /// Whether one more press now is the second of a double click, and ignored. With a third press the player shows that he wants several.
        /// </summary>
        /// <param name="isUnseen">He cannot have seen yet what the first one has done, so it is the second however late it comes.</param>
        public bool IsDoubledAt(double now, bool isUnseen = false) => CountsOnce && _count < 2 && (isUnseen || now - LastAt < DoubleClickTime);
    }
}
