using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.World;
using Mofeng.Engine.Robot;
using Mofeng.Engine.Widgets;
using Cell = Mofeng.Client.Map.Element;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>On the map: where the story goes on, and how to get there.</summary>
internal sealed partial class Newcomer
{
    private const string Landing = "传送阵", MapName = "MAIN/CityMap/User/TextNodeName";

    /// <summary>Marks above people: the story can be handed in, is on offer, and the same for what he has taken on beside it.</summary>
    private static readonly string
        Finished = $"im_{(int)SubScriptType.Zhuxianwanc}", Offered = $"im_{(int)SubScriptType.Zhuxian}", Settled = $"im_{(int)SubScriptType.Zhixianwanc}";

    private static readonly string[] Actions = ["Talking", "Purchase", "Making", "Duel"];

    /// <summary>What he has done in vain since the tracker last changed.</summary>
    private readonly HashSet<string> _tried = [];

    /// <summary>Whom he has met, and in which place.</summary>
    private readonly Dictionary<string, string> _met = [];

    private string _place = "芦湾村", _title = "", _log = "", _map = "", _partner = "";
    private string[] _goals = [];

    /// <summary>The task at the head of the tracker: the story, as long as there is any.</summary>
    private Element Followed =>
        game.See("MAIN/CityMap/Tasks/Jingli/zhuxian/Tile") is not { } story ? throw Stuck("the tracker does not show")
        : PlayedGame.Read(story) == Over && Errand is { } errand ? errand
        : story;

    private static MyAStar Land => StGame.GetInstance().transform_City.Get<MyAStar>();

    private static (int X, int Y) Hero => ((IRobotWorld)Land).HeroCell;

    private static IEnumerable<Element> People => Land.Element.Find("People").Children.Where(static one => one.GetOrNull<MapPerson>() is not null && one.ActiveInTree);

    private void FollowStory()
    {
        // Whoever stands still sees where the strokes at his feet point, and who else has something to say.
        game.Wait(0.5);
        if (IsSomethingInFront)
            return;
        if (game.LastTip.Contains("背包空间不足", StringComparison.Ordinal))
        {
            MakeRoom();
            _tried.Clear();
            return;
        }

        if (ReadTracker())
            return;
        var goal = WhoIsMarked(Finished) ?? (_goals.Length == 0 ? WhoIsMarked(Offered) : null) ?? WhereStrokesPoint() ??
            WhoIsBeside() ?? WhoIsMarked(Settled) ?? WhoIsNamed() ?? WayOn();
        GoTo(goal ?? throw Stuck("nothing shows where the story goes on"));
    }

    /// <returns>Whether there is something new, which he looks up in the log.</returns>
    private bool ReadTracker()
    {
        var title = PlayedGame.Read(Followed);
        string[] goals = [.. Followed.Parent!.Children.Where(static row => row is { Name: "Target", Active: true } && !row.Child(1).Active).Select(PlayedGame.Read)];
        var map = game.Read(MapName);
        var isNew = title != _title;
        if (isNew || !goals.SequenceEqual(_goals))
            _since = game.Time;
        else if (map == _map)
            return false;
        // Whoever looks for somebody need not look on the same map again.
        if (isNew || goals.Length > 0)
            _tried.Clear();
        (_title, _goals, _map) = (title, goals, map);
        foreach (var one in People)
            _met[Name(one)] = _place;
        if (isNew)
            ReadLog();
        return isNew;
    }

    private void ReadLog()
    {
        Tasks.Add(_title);
        Note(_title);
        Press(Followed);
        if (!game.WaitFor(() => game.See("MAIN/Task/Title/return") is not null))
            throw Stuck("the log does not open");
        game.Look();
        _log = game.Read("MAIN/Task/task/Story");
    }

    private Element? WhoIsMarked(string mark) => People.Where(IsNew).FirstOrDefault(one => Mark(one) == mark);

    private Element? WhereStrokesPoint()
    {
        const float Aside = 2;
        if (Land.Element.Find("People/Player/Direction") is not { ActiveInTree: true, Rotation: var direction })
            return null;
        return People.Where(IsNew).Where(one => MathF.Abs(MathF.IEEERemainder(direction - DirectionOf(one), 360)) < Aside).MinBy(one => (!IsNamed(one), Steps(one)));

        float DirectionOf(Element one) => MathF.Atan2(CellOf(one).Y - Hero.Y, CellOf(one).X - Hero.X) * 180 / MathF.PI;
    }

    /// <summary>The strokes vanish when one stands before the goal.</summary>
    private Element? WhoIsBeside() => _goals.Length == 0 ? null : People.Where(IsNew).FirstOrDefault(one => Steps(one) <= 1);

    private Element? WhoIsNamed() => People.Where(IsNew).FirstOrDefault(IsNamed);

    private bool IsNamed(Element one) => Name(one) is { Length: > 0 } name && Array.Exists(_goals, goal => goal.Contains(name, StringComparison.Ordinal));

    /// <summary>He looks on the other maps of the place first, and then goes where he remembers to have met the one in question.</summary>
    private Element? WayOn() => People.Where(IsNew).FirstOrDefault(static one => Name(one) is ['往' or '回', ..]) ??
        People.Where(IsNew).FirstOrDefault(static one => Name(one) == Landing);

    private bool IsNew(Element one) => !_tried.Contains(one.Name);

    private static string Name(Element one) => PlayedGame.Read(one.Find("Body/Name/Plate/Text"));

    private static string? Mark(Element one) => one.Find("Body/Right") is { Active: true } mark ? mark.Get<Image>().Picture?.Name : null;

    private static (int X, int Y) CellOf(Element one) =>
        ((int)MathF.Floor(one.Position.X / MyAStar.CellSize) + 1, (int)MathF.Floor(one.Position.Y / MyAStar.CellSize) + 1);

    private int Steps(Element one) => Math.Abs(CellOf(one).X - Hero.X) + Math.Abs(CellOf(one).Y - Hero.Y);

    /// <summary>Presses somebody, or the ground before him until he can be pressed, and waits for what comes of it.</summary>
    private void GoTo(Element one)
    {
        const int MostStops = 8;
        var name = Name(one);
        Note("to " + name);
        _partner = one.Name;
        _tried.Add(one.Name);
        string? obstacle = null;
        for (var stop = 0; stop < MostStops; stop++)
        {
            if (one.IsDestroyed || IsSomethingInFront)
                return;
            obstacle = game.Obstacle(one.Find("Touch"), out var place);
            if (obstacle is null)
            {
                game.PressAt(place);
                WaitUntilHeStands();
                return;
            }

            // What lies over somebody at the edge of the land may leave him free when he is seen from another side.
            if (!GoNearer(one) && !StepAside(one))
                break;
        }

        throw Stuck($"{name} at {CellOf(one)}, seen from {Hero}, cannot be pressed: {obstacle}");
    }

    /// <summary>Presses the furthest free ground on the way that can be seen.</summary>
    private bool GoNearer(Element one)
    {
        var way = new Stack<Cell>();
        var here = Hero;
        var (x, y) = CellOf(one);
        if (!new PathSearch(Land.elements).Find(Land.CellAt(here.X, here.Y)!, Land.CellAt(x, y)!, Dicrection.NON, way))
            throw Stuck($"no way leads from {here} to {Name(one)} at {(x, y)}");
        return way.Reverse().Any(Walk) && Hero != here;
    }

    private bool StepAside(Element one)
    {
        var (x, y) = CellOf(one);
        foreach (var (right, up) in (ReadOnlySpan<(int, int)>)[(1, 0), (-1, 0), (0, 1), (1, 1), (-1, 1), (2, 0), (-2, 0)])
            if (Land.CellAt(x + right, y + up) is { npc: false } cell && cell.grid.cross != default && _tried.Add($"{one.Name} {right} {up}") && Walk(cell))
                return true;
        return false;
    }

    /// <returns>Whether that ground can be pressed.</returns>
    private bool Walk(Cell cell)
    {
        var place = game.Stage.Camera.ToCanvas(MyAStar.Centre(cell.x, cell.y));
        if (!PlayedGame.IsOnScreen(place) || game.Stage.Pointer.Pick(place)?.GetOrNull<MapFloor>() is null)
            return false;
        game.PressAt(place);
        WaitUntilHeStands();
        return true;
    }

    private void WaitUntilHeStands()
    {
        const double LongestWalk = 30, Rest = 1; // whoever is reached needs a moment to turn to him
        var (place, since) = (Land.HeroPlace, game.Time);
        var end = game.Time + LongestWalk;
        while (game.Time < end && !IsSomethingInFront && game.Time - since < Rest)
        {
            game.Look();
            if (Land.HeroPlace != place)
                (place, since) = (Land.HeroPlace, game.Time);
        }
    }

    /// <summary>Talks first, and tries whatever else is offered when that was not what the task meant.</summary>
    private void ChooseFromRing(Element ring)
    {
        game.Wait(0.4); // it opens, and the guide may have something to say about it
        if (game.See("StGame/Guide") is not null)
            return;
        foreach (var action in _visited.Length > 0 ? Actions[..1] : Actions)
        {
            if (ring.Find<Button>("btns/" + action) is not { Interactable: true } button || !_tried.Add(_partner + action))
                continue;
            _tried.Remove(_partner); // there may be more to do with him
            Note(action);
            Press(button.Element);
            game.Wait(0.5);
            return;
        }

        _tried.Add(_partner);
        Press("MAIN/CityMap/NPCs/Image_close");
        game.WaitFor(() => game.See("MAIN/CityMap/NPCs") is null);
    }

    private void Depart()
    {
        game.Wait(0.3);
        _place = game.Read("MAIN/Confirm/Text_name");
        Note("travels to " + _place);
        Press("MAIN/Confirm/Button_tanshuo");
    }

    /// <summary>The place that task or log speak of, or where he has met whom they name; else one that is new.</summary>
    private void ChoosePlace()
    {
        game.Wait(0.5);
        if (game.See("StGame/Guide") is not null)
            return;
        if (_visited == _place)
        {
            Press("MAIN/Confirm/Return");
            return;
        }

        var texts = $"{_title} {string.Join(" ", _goals)} {_log}";
        var place = game.See("MAIN/WorldMap/ScrollRect/Content")!.Children.Select(static child => child.GetOrNull<Node>()).OfType<Node>()
            .Where(node => node is { interactable: true, Element.Active: true } && Plate(node) != _place && !_tried.Contains(Plate(node)))
            .MaxBy(Promise);
        if (place is null || Promise(place) <= 0)
            throw Stuck("neither task nor log nor map tell where to travel");
        _tried.Add(Plate(place));
        for (var i = 0; i < 6 && game.Obstacle(place.Element.Find("name"), out _) is not null; i++)
        {
            game.Drag(Vector2.Zero, Vector2.Clamp(-place.Element.WorldPosition, new(-700, -400), new(700, 400)));
            game.Wait(0.5);
        }

        Press(place.Element.Find("name"));
        if (game.WaitFor(() => game.See("MAIN/Confirm/Button_tanshuo") is not null || game.LastTip == "你就在这里。") && game.See("MAIN/Confirm/Button_tanshuo") is null)
        {
            // The story has brought him here by itself.
            _place = Plate(place);
            Press("MAIN/Confirm/Return");
        }

        int Promise(Node node)
        {
            const int Named = 2;
            if (_visited.Length > 0)
                return _visited == Plate(node) ? 1 : 0;
            if (Common(Plate(node), texts) is >= Named and var signs)
                return signs * 10;
            var isRemembered = _met.Any(one => one.Value == Plate(node) && texts.Contains(one.Key, StringComparison.Ordinal));
            return isRemembered ? 2 : node.Element.Find("new").Active ? 1 : 0;
        }

        // It is painted.
        static string Plate(Node node) => node.dataNode.GetData(Rules.Tables.DataNode.DataHeader.NAME);
    }
}
