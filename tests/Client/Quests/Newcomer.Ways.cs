using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Engine.Robot;
using Mofeng.Engine.Widgets;
using Cell = Mofeng.Client.Map.Element;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>How he gets to a person on the map, and what he does there.</summary>
internal sealed partial class Newcomer
{
    private static readonly string[] Actions = ["Talking", "Purchase", "Making", "Duel"];

    private static MyAStar Land => StGame.GetInstance().Scenes.City.Get<MyAStar>();

    private static (int X, int Y) Hero => ((IRobotWorld)Land).HeroCell;

    private static (int X, int Y) CellOf(Element one) =>
        ((int)MathF.Floor(one.Position.X / MyAStar.CellSize) + 1, (int)MathF.Floor(one.Position.Y / MyAStar.CellSize) + 1);

    private int Steps(Element one) => Math.Abs(CellOf(one).X - Hero.X) + Math.Abs(CellOf(one).Y - Hero.Y);

    /// <summary>Presses a person. If something covers that person, he first walks nearer. Then he waits until the hero has arrived.</summary>
    private void GoTo(Element one)
    {
        const int MostStops = 8;
        var name = Name(one);
        Note("to " + name);
        _partner = one.Name;
        _tried.Add(one.Name);
        string? obstacle = null;
        game.Wait(FrameIsBack);
        for (var stop = 0; stop < MostStops; stop++)
        {
            if (one.IsDestroyed || IsSomethingInFront)
            {
                _tried.Remove(one.Name); // another person has spoken to the hero on his way, so he tries this one again later
                return;
            }

            obstacle = game.Obstacle(one.Find("Touch"), out var place);
            if (obstacle is null)
            {
                game.PressAt(place);
                WaitUntilHeStands();
                return;
            }

            // Something covers a person at the edge of the map. From another cell the view is different, so that person may be free there.
            if (!GoNearer(one) && !StepAside(one) && !IsSomethingInFront)
                break;
        }

        throw Stuck($"{name} at {CellOf(one)}, seen from {Hero}, cannot be pressed: {obstacle}");
    }

    /// <summary>Presses the cell furthest along the way that can be seen and pressed.</summary>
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

    /// <returns>Whether this cell can be pressed.</returns>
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
        const double LongestWalk = 30, Rest = 1; // a person whom the hero has reached needs a moment to turn to him
        var (place, since) = (Land.HeroPlace, game.Time);
        var end = game.Time + LongestWalk;
        while (game.Time < end && !IsSomethingInFront && game.Time - since < Rest)
        {
            game.Look();
            if (Land.HeroPlace != place)
                (place, since) = (Land.HeroPlace, game.Time);
        }
    }

    /// <summary>Chooses talking first. If the task still does not go on, he tries the other buttons at his next visits.</summary>
    private void ChooseFromRing(Element ring)
    {
        game.Wait(0.4); // the ring is still opening, and the guide may explain it
        if (game.See("StGame/Guide") is not null)
            return;
        if (TrustsTheList)
            _tried.UnionWith(Actions.Where(action => !ring.Find($"btns/{action}/dot").Active).Select(action => _partner + action));
        foreach (var action in _visited.Length > 0 ? Actions[..1] : Actions)
        {
            if (ring.Find<Button>("btns/" + action) is not { Interactable: true } button || !_tried.Add(_partner + action))
                continue;
            _tried.Remove(_partner); // there may be more buttons to try at this person
            Note(action);
            TalksAskedFor += action == "Talking" ? 1 : 0;
            Press(button.Element);
            game.Wait(0.5);
            return;
        }

        _tried.Add(_partner);
        Press("MAIN/CityMap/NPCs/Image_close");
        game.WaitFor(() => game.See("MAIN/CityMap/NPCs") is null);
    }
}
