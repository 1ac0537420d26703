using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Quests;

/// <summary>
/// Shows a talk on the map: one line at a time beside the person who speaks, or the answers that the player can choose. After a line a tap
/// anywhere goes on. When nothing follows, the box closes.
/// </summary>
public sealed class TalkBox : GamePart
{
    private const float PopIn = 0.15f, Bobbing = 0.5f;

    /// <summary>The speech bubbles. In the tables 0 stands for the hero's own, 1 for that of all other people.</summary>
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

    /// <summary>On the canvas: the way from a person's cell to the middle of the face, and half the size of the face. Things have the same.</summary>
    private static readonly Vector2 Face = new(0, 70), FaceSize = new(26, 34);

    private Func<Vector2?> _speaker = static () => null;
    private (Vector2 Way, bool IsAlive)[] _around = [];
    private Vector2 _nextAt;

    /// <summary>The action of the last answer, which is a goodbye or a no. The Escape key chooses it.</summary>
    private Action? _farewell;

    /// <summary>Called when the player taps next. If null, the tap closes the box.</summary>
    public Action? Tapped { get; set; }

    public bool IsOpen => Element.Active;

    /// <summary>On the canvas, from the speaker's cell to the nearest lower corner of his line.</summary>
    [Setting]
    public Vector2 Beside { get; set; } = new(8, 148);

    /// <summary>On the canvas, from the speaker's cell to the middle of the nearer side of the answers.</summary>
    [Setting]
    public Vector2 AnswersBeside { get; set; } = new(90, 60);

    /// <summary>On the canvas: so much further away a line may stand if it would cover a face otherwise.</summary>
    [Setting]
    public float Aside { get; set; } = 30;

    /// <summary>The least distance of lines and answers to the edges of the screen. Above, it leaves room for the speaker's name.</summary>
    [Setting]
    public Vector2 Edge { get; set; } = new(20, 34);

    /// <summary>Sets who speaks the next lines.</summary>
    /// <param name="name">Shown above the line; null keeps the name that is there.</param>
    /// <param name="place">Where he stands on the canvas. Null if he is not on the map: then the line comes in the middle of the screen.</param>
    /// <param name="around">
    /// The people and things near him, himself among them: for each the way from him on the canvas, and whether it is a person. The line covers
    /// as few of them as it can.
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
        if (hasMore)
        {
            _next.Position = _nextAt;
            _next.MoveTo(_nextAt - new Vector2(0, 8), Bobbing).ThereAndBack().Repeat();
        }

        Follow();
        _talk.KillTweens();
        _talk.Scale = Vector2.Zero;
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

        Stage.Pointer.LetRead(_task);

        // The player has to choose: a tap beside the answers does nothing.
        Tapped = static () => { };
        Follow();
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

    protected override void LateFrame() => Follow();

    /// <summary>
    /// Goes on after a tap. The second press of a double click is ignored: it would skip the next line, and the player cannot read that again.
    /// </summary>
    private void GoOn(Action next)
    {
        Stage.Pointer.CountOnce();
        next();
    }

    private void Show(Element box)
    {
        Element.Active = true;
        _talk.Active = box == _talk;
        _task.Active = box == _task;
    }

    /// <summary>Keeps the line beside its speaker, as the view of the map can move during a talk.</summary>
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

    /// <summary>Whether there is room for the box to the right of the speaker.</summary>
    private bool HasRoom(Element box, Vector2 speaker, Vector2 away) => speaker.X + away.X + box.ActualSize.X <= (Stage.CanvasSize.X / 2) - Edge.X;

    /// <param name="level">The part of the box that is placed at this height: 0 for its lower edge, 1 for the upper one.</param>
    private void Put(Element box, Vector2 speaker, Vector2 away, float level, bool isRight)
    {
        Vector2 size = box.ActualSize, room = (Stage.CanvasSize / 2) - Edge;
        box.Pivot = new Vector2(isRight ? 0 : 1, level);
        var low = (box.Pivot * size) - room;
        var high = room - ((Vector2.One - box.Pivot) * size);
        box.Position = Vector2.Clamp(speaker + new Vector2(isRight ? away.X : -away.X, away.Y), Vector2.Min(low, high), high);
    }
}
