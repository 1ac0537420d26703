using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Quests;

/// <summary>
/// The box with a line, which stands beside the speaker, or with answers to choose from. A tap anywhere leads on. If nothing follows, the
/// box closes by itself, so that no talk can leave it open.
/// </summary>
public sealed class TalkBox : GamePart
{
    private const float PopIn = 0.15f, Bobbing = 0.5f, Pale = 0.35f;

    /// <summary>The size at which a line begins to grow. With nothing there in its first frame, the talk would flicker from line to line.</summary>
    private const float FirstStep = 0.3f;

    /// <summary>In seconds. Answers below the player's hand take no press for so long: a steady reader leaves a line sooner.</summary>
    private const double UnderHand = 1;

    /// <summary>In seconds after the last line: as long as a steady reader takes for the next press.</summary>
    private const double PressTooMany = 0.5;

    /// <summary>The pictures of the frame around a line, by its number in the tables: 0 for the hero, 1 for everybody else.</summary>
    private static readonly string[] Frames = ["speech_own", "speech"];

    [Part("Leave")] private readonly Shortcut _leave = null!;
    [Part("Talk")] private readonly Element _talk = null!;
    [Part("Talk/Image")] private readonly Image _frame = null!;
    [Part("Talk/Image/Text")] private readonly Text _line = null!;
    [Part("Talk/TailLeft")] private readonly Image _tailLeft = null!;
    [Part("Talk/TailRight")] private readonly Image _tailRight = null!;
    [Part("Talk/Name/Text")] private readonly Text _name = null!;
    [Part("Talk/Image_next")] private readonly Element _next = null!;
    [Part("Task")] private readonly Element _task = null!;
    [Part("Task/Name")] private readonly Text _asker = null!;
    [Part("Task/Content")] private readonly Element _rows = null!;

    /// <summary>
    /// In canvas units: from the middle of a cell to the face of the person on it, and half the size of a face. Things are measured like
    /// people.
    /// </summary>
    private static readonly Vector2 Face = new(0, 70), FaceSize = new(26, 34);

    private Func<Vector2?> _speaker = static () => null;
    private (Vector2 Way, bool IsAlive)[] _around = [];
    private Vector2 _nextAt;

    /// <summary>What the last answer does, which is always a farewell or a refusal. Escape chooses it.</summary>
    private Action? _farewell;

    /// <summary>Called when the player taps next. If null, the tap closes the box.</summary>
    public Action? Tapped { get; set; }

    public bool IsOpen => Element.Active;

    /// <summary>In canvas units: from the middle of the speaker's cell to the nearest corner of his line.</summary>
    [Setting]
    public Vector2 Beside { get; set; } = new(8, 148);

    /// <summary>
    /// In canvas units: from the middle of the speaker's cell to the middle of that side of the answers which is nearer to him.
    /// </summary>
    [Setting]
    public Vector2 AnswersBeside { get; set; } = new(90, 60);

    /// <summary>In canvas units: how much further from the speaker the box may stand, if it covers fewer faces there.</summary>
    [Setting]
    public float Aside { get; set; } = 30;

    /// <summary>
    /// In canvas units: how far the box stays from the sides of the screen, and from its upper and lower edge. The speaker's name stands
    /// above the box and needs that room.
    /// </summary>
    [Setting]
    public Vector2 Edge { get; set; } = new(20, 34);

    /// <summary>Says who speaks from now on.</summary>
    /// <param name="name">The speaker's name, shown above the line; null keeps the last name.</param>
    /// <param name="place">Finds the speaker's place on the canvas. If it is null, the box stands in the middle of the screen.</param>
    /// <param name="around">
    /// All people and things in sight, the speaker among them, as distances from him. The box is placed where it covers the fewest of them.
    /// </param>
    public void TurnTo(string? name, Func<Vector2?> place, (Vector2 Way, bool IsAlive)[] around)
    {
        (_speaker, _around) = (place, around);
        if (name is not null)
            _name.Value = _asker.Value = name;
    }

    public void Say(string text, int frame, bool hasMore)
    {
        Show(_talk);
        var picture = Frames[Math.Clamp(frame, 0, Frames.Length - 1)];
        _frame.Picture = Assets.Pages.Picture(picture);
        _tailLeft.Picture = _tailRight.Picture = Assets.Pages.Picture(picture + "_tail");
        _line.Value = text;
        _next.KillTweens();
        _next.Active = hasMore;
        (_next.Position, _next.Alpha) = (_nextAt, Pale);
        Follow();
        _talk.KillTweens();
        _talk.Scale = new Vector2(FirstStep);
        _talk.ScaleTo(1, PopIn);
    }

    public void Choose(IEnumerable<(string Text, Action Chosen)> answers)
    {
        Show(_task);
        _rows.DestroyChildren(keep: 1);
        var template = _rows.Child(0);
        template.Active = false;
        foreach (var (text, chosen) in answers)
        {
            var row = template.Copy();
            row.Find("Image").Active = false;
            row.Find<Text>("Text").Value = text;
            row.Get<Button>().SetClick(() => GoOn(chosen));
            _farewell = chosen;
        }

        // A tap beside the answers does nothing: the player has to choose one.
        Tapped = static () => { };
        Follow();

        // A hand that rests where an answer comes up has chosen there before, and may still be pressing the lines away.
        if (Stage.Pointer.Pick(Stage.Pointer.Position)?.IsBelow(_task) == true)
            Stage.Haste.LetRead(_task, UnderHand);
        else
            Stage.Haste.LetRead(_task);
    }

    public void Close()
    {
        Tapped = null;
        _next.KillTweens();
        _next.Active = _talk.Active = _task.Active = false;
        Element.Active = false;
    }

    protected override void Wake()
    {
        _nextAt = _next.Position;
        Element.Get<Button>().SetClick(() => GoOn(Tapped ?? Close));
        _leave.Action = () =>
        {
            if (_task.Active)
                _farewell?.Invoke();
        };
    }

    protected override void LateFrame()
    {
        Follow();
        if (_next is { Active: true, Alpha: Pale } && !Stage.Haste.IsBlind(Element, Stage.Pointer.Position) && !Stage.Haste.IsSecondByKey(Element))
            AskToGoOn();
    }

    /// <summary>
    /// Of a double click only the first press counts. The second one would skip the line that has just come up: the player has not read it,
    /// and it is not said again.
    /// </summary>
    private void GoOn(Action next)
    {
        Stage.Haste.CountOnce();
        next();
        if (!IsOpen)
            Stage.Haste.ExpectOneMore(PressTooMany);
    }

    /// <summary>The mark under the line is pale and still until a press leads on.</summary>
    private void AskToGoOn()
    {
        _next.Alpha = 1;
        _next.MoveTo(_nextAt - new Vector2(0, 8), Bobbing).ThereAndBack().Repeat();
    }

    private void Show(Element box)
    {
        Element.Active = true;
        _talk.Active = box == _talk;
        _task.Active = box == _task;
    }

    /// <summary>Keeps the box beside the speaker while the map moves.</summary>
    private void Follow()
    {
        Element.LayoutNow();
        var place = _speaker();
        if (_talk.Active)
        {
            _talk.Size = _frame.Element.ActualSize;
            var isRight = PutInSight(_talk, place ?? Vector2.Zero, Beside, 0);
            _tailLeft.Element.Active = place is not null && isRight;
            _tailRight.Element.Active = place is not null && !isRight;
        }
        else if (_task.Active)
        {
            PutInSight(_task, place ?? Vector2.Zero, AnswersBeside, 0.5f);
        }
    }

    /// <summary>Puts a line, or the answers, where they cover the fewest people, and among such places where they cover the fewest things.</summary>
    /// <returns>Whether they stand to the right of the speaker.</returns>
    private bool PutInSight(Element box, Vector2 speaker, Vector2 beside, float level)
    {
        var further = beside + new Vector2(Aside, 0);
        var hasRoom = HasRoom(box, speaker, beside);
        var best = (IsRight: hasRoom, Away: beside, Covers: int.MaxValue);
        foreach (var (isRight, away) in new[] { (hasRoom, beside), (!hasRoom, beside), (hasRoom, further), (!hasRoom, further) })
        {
            if (isRight != hasRoom && !(hasRoom && speaker.X - away.X - box.ActualSize.X >= Edge.X - (Stage.CanvasSize.X / 2)))
                continue;
            Put(box, speaker, away, level, isRight);
            if (Covered(box, speaker) is var covers && covers < best.Covers)
                best = (isRight, away, covers);
        }

        Put(box, speaker, best.Away, level, best.IsRight);
        return best.IsRight;
    }

    private int Covered(Element box, Vector2 speaker)
    {
        const int Person = 100;
        var low = box.Position - (box.Pivot * box.ActualSize) - FaceSize;
        var high = low + box.ActualSize + (2 * FaceSize) + new Vector2(0, Edge.Y); // the name stands above
        var covers = 0;
        foreach (var (way, isAlive) in _around)
            if (speaker + way + Face is var face && face.X > low.X && face.Y > low.Y && face.X < high.X && face.Y < high.Y)
                covers += isAlive ? Person : 1;
        return covers;
    }

    /// <summary>Whether the box fits on the screen to the right of the speaker.</summary>
    private bool HasRoom(Element box, Vector2 speaker, Vector2 away) => speaker.X + away.X + box.ActualSize.X <= (Stage.CanvasSize.X / 2) - Edge.X;

    /// <param name="level">
    /// Which part of the box stands at the height that is wanted: 0 its lower edge, 0.5 its middle, 1 its upper edge.
    /// </param>
    private void Put(Element box, Vector2 speaker, Vector2 away, float level, bool isRight)
    {
        Vector2 size = box.ActualSize, room = (Stage.CanvasSize / 2) - Edge;
        box.Pivot = new Vector2(isRight ? 0 : 1, level);
        var low = (box.Pivot * size) - room;
        var high = room - ((Vector2.One - box.Pivot) * size);
        box.Position = Vector2.Clamp(speaker + new Vector2(isRight ? away.X : -away.X, away.Y), Vector2.Min(low, high), high);
    }
}
