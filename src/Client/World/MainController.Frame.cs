using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.World;

/// <summary>
/// The frame (the buttons and lists around the map) makes room. It is hidden during a talk or a song, and while the buttons around a person
/// are open. A part that covers a person near the hero, or the hero's goal, turns pale, and a press on the pale list of tasks goes through
/// to a person below it. So does one on the pale small map or the hero's name, if his goal is there.
/// </summary>
public sealed partial class MainController
{
    private const float Fading = 0.25f, SeenThrough = 0.35f;

    /// <summary>
    /// How opaque the list of tasks is while it is pale. More than the other parts, since the player still has to read how many herbs are
    /// to be picked.
    /// </summary>
    private const float StillRead = 0.6f;

    /// <summary>In cells. The frame uncovers people up to this distance from the hero.</summary>
    private const int Near = 3;

    /// <summary>
    /// In cells. The frame uncovers signposts only up to this distance: the arrow and the list of tasks lead to them as well.
    /// </summary>
    private const int AtHand = 2;

    /// <summary>In frames: how often the frame looks for people below it. The hero does not walk far meanwhile.</summary>
    private const int FramesBetweenLooks = 10;

    /// <summary>In map units from the middle of a cell: the points of a person that the frame must not cover.</summary>
    private static readonly Vector2[] Figure = [new(0, -0.5f), new(0, 0.2f), new(-0.4f, 0.6f), new(0.4f, 0.6f)];

    [Part("CityMap/Tasks")] private readonly Element _tasks = null!;
    [Part("CityMap/Buttons")] private readonly Element _buttons = null!;
    [Part("CityMap/TalkAndTask/Talk")] private readonly Element _speech = null!;

    private readonly HashSet<Element> _seenThrough = [];
    private readonly List<(Vector2 Min, Vector2 Max)> _covered = [];
    private bool _isQuiet;

    /// <summary>
    /// Counts pictures. Begins at 1, so that the frame looks for people only some pictures after an arrival: until then the sheet with the
    /// map's name covers everything.
    /// </summary>
    private int _frames = 1;

    private bool IsSinging => transform_cityMap.TryFind(nameof(Quests.LastLine)) is not null;

    bool Map.IMapScene.Covers(Vector2 min, Vector2 max)
    {
        if (max.Y > Stage.CanvasSize.Y / 2)
            return true; // a name above the edge of the window counts as covered
        foreach (var part in _covered)
            if (min.X < part.Max.X && max.X > part.Min.X && min.Y < part.Max.Y && max.Y > part.Min.Y)
                return true;
        return false;
    }

    private void StepBack()
    {
        var speaks = (transform_cityMap_dialogAndTaskBox.Active && (_speech.Active || transform_dialogAndTaskBox_taskBox.Active)) || IsSinging ||
            npcs.Element.Active;
        if (_isQuiet != speaks)
        {
            _isQuiet = speaks;
            foreach (var part in new[] { transform_cityMap_user, _tasks, _buttons, transform_cityMap_fubenmubiao, btn_canel.Element })
                part.FadeTo(speaks ? 0 : Solidity(part), Fading);
        }

        if (!speaks && _frames++ % FramesBetweenLooks == 0)
            ShowWhatIsBelow();
    }

    /// <summary>Makes the parts of the frame pale that cover a person. All parts in one corner of the screen change together.</summary>
    private void ShowWhatIsBelow()
    {
        Element[] parts = [.. transform_cityMap_user.Children, _tasks, .. _buttons.Children];
        Vector2[] seen = worldMap ? [] : [.. PlacesNearHero().SelectMany(static place => Figure.Select(spot => place + spot)).Select(Stage.Camera.ToCanvas)];
        var corners = parts.Where(part => part.ActiveInTree && Array.Exists(seen, spot => Hides(part, spot))).Select(Corner).ToHashSet();
        foreach (var part in parts)
            if (corners.Contains(Corner(part)) && !IsOpenMenu(part) ? _seenThrough.Add(part) : _seenThrough.Remove(part))
                part.FadeTo(Solidity(part), Fading);
        _covered.Clear();
        foreach (var part in parts)
            if (!_seenThrough.Contains(part))
                Cover(part, -Stage.CanvasSize, Stage.CanvasSize);
    }

    private float Solidity(Element part) => !_seenThrough.Contains(part) ? 1 : part == _tasks ? StillRead : SeenThrough;

    /// <summary>The unfolded menu never gets pale: the player wants to press it, and its buttons would look switched off.</summary>
    private bool IsOpenMenu(Element part) => Game.showButtonList && part.Parent == _buttons && Corner(part).Item2 < 0;

    /// <summary>Whether the part covers this point. Only its pictures count, and of a list only what is inside its visible area.</summary>
    private static bool Hides(Element part, Vector2 spot) =>
        part.Active && (part.GetOrNull<Clip>() is null || part.Contains(spot)) &&
        ((part.GetOrNull<Image>() is not null && part.Contains(spot)) || part.Children.Any(child => Hides(child, spot)));

    /// <summary>
    /// Notes the rectangles of the pictures in this part. The part itself is larger, and a list may be longer than what is seen of it.
    /// </summary>
    private void Cover(Element part, Vector2 min, Vector2 max)
    {
        if (!part.ActiveInTree)
            return;
        Span<Vector2> corners = stackalloc Vector2[4];
        part.WorldCorners(corners);
        var low = Vector2.Max(min, Vector2.Min(Vector2.Min(corners[0], corners[1]), Vector2.Min(corners[2], corners[3])));
        var high = Vector2.Min(max, Vector2.Max(Vector2.Max(corners[0], corners[1]), Vector2.Max(corners[2], corners[3])));
        if (part.GetOrNull<Image>() is not null && low.X < high.X && low.Y < high.Y)
            _covered.Add((low, high));
        if (part.GetOrNull<Clip>() is not null)
            (min, max) = (low, high);
        foreach (var child in part.Children)
            Cover(child, min, max);
    }

    private IEnumerable<Vector2> PlacesNearHero()
    {
        yield return astar.HeroPlace;
        if (astar.Aim is { } aim && !Map.MyAStar.IsWayOut(aim))
            yield return Map.MyAStar.Centre(aim.x, aim.y);
        for (var x = astar.currentX - Near; x <= astar.currentX + Near; x++)
            for (var y = astar.currentY - Near; y <= astar.currentY + Near; y++)
                if (astar.CellAt(x, y) is { npc: true } cell && !astar.IsLeftAlone(cell) && (!Map.MyAStar.IsWayOut(cell) || IsAtHand(x, y)))
                    yield return Map.MyAStar.Centre(x, y);
    }

    private bool IsAtHand(int x, int y) => Math.Max(Math.Abs(x - astar.currentX), Math.Abs(y - astar.currentY)) <= AtHand;

    private bool IsSeenThroughTasks(Vector2 spot) =>
        _seenThrough.Contains(_tasks) && Stage.Pointer.PickOnMap(spot)?.GetInParents<Map.MapPerson>() is not null;

    /// <summary>Anybody else cannot be pressed there: a player who presses the small map nearly always means it.</summary>
    private bool IsGoalSeenThrough(Element part, Vector2 spot) =>
        _seenThrough.Contains(part) && astar.Aim?.Person is { } goal && Stage.Pointer.PickOnMap(spot)?.GetInParents<Map.MapPerson>() == goal;

    private static (int, int) Corner(Element part)
    {
        var middle = part.ToWorld(part.LocalMin + (part.ActualSize / 2));
        return (Math.Sign((int)(middle.X / 360)), Math.Sign(middle.Y));
    }
}
