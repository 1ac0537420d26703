using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Motion;

namespace Mofeng.Client.Map;

/// <summary>
/// During a talk or a song, and while the buttons around a person are open, all names and marks on the map are hidden. A speaker who stands
/// outside the view is moved near the hero, and goes back when the talk is over.
/// </summary>
public sealed partial class MyAStar
{
    /// <summary>In canvas units from the middle. A speaker outside of this room is moved near the hero.</summary>
    private static readonly Vector2 StageRoom = new(800, 400);

    private const string Ring = "NPCs";

    private const int Nearby = 3;

    /// <summary>In seconds: how long a person takes to appear, and how long after him the next one begins to.</summary>
    private const float Step = 0.35f, Following = 0.22f;

    private readonly Dictionary<MapPerson, Vector2> _called = [];
    private bool _isHushed;
    private int _newcomers;

    /// <summary>In seconds: how long it takes until all people whom the story has just brought have appeared.</summary>
    public float Arrival => _newcomers * Following;

    /// <summary>Moves speakers who stand outside the view near the hero. They go back when the talk is over.</summary>
    /// <param name="places">The speakers' map events.</param>
    public void Call(IEnumerable<string> places)
    {
        foreach (var place in places.Distinct())
        {
            if (CellOf(place)?.Person is not { } person || _called.ContainsKey(person))
                continue;
            var seen = Vector2.Abs(Stage.Camera.ToCanvas(person.Element.Position));
            if ((seen.X <= StageRoom.X && seen.Y <= StageRoom.Y) || FreePlace() is not { } here)
                continue;
            _called[person] = Centre(here.x, here.y);
            Appear(person, _called[person], Vector2.Normalize(person.Element.Position - _place) * CellSize, 0);
        }
    }

    /// <summary>Everything that the talk box should not cover: the hero, people and things, at the places where they stand during the talk.</summary>
    public IEnumerable<(Vector2 Place, bool IsAlive)> InSight => PeopledCells.Select(static cell => cell.Person!).Where(static person => person.IsSeen)
        .Select(person => (_called.GetValueOrDefault(person, person.Element.Position), person.IsAlive)).Prepend((HeroPlace, true));

    private Cell? FreePlace() => (
        from cell in elements.Cast<Cell?>().OfType<Cell>()
        let away = Math.Max(Math.Abs(cell.x - currentX), Math.Abs(cell.y - currentY))
        where away is > 1 and <= Nearby && cell is { IsOpen: true, npc: false }
        let centre = Centre(cell.x, cell.y)
        where !_called.Values.Any(place => Vector2.DistanceSquared(place, centre) < CellSize)
        orderby Math.Abs(cell.y - currentY) > 1, away, Math.Abs(cell.x - currentX) descending
        select cell).FirstOrDefault();

    /// <summary>Late, since another talk may have followed in this frame. Otherwise all names would flash up between the two.</summary>
    protected override void LateFrame() => WatchTalk();

    private void WatchTalk()
    {
        var isHushed = IsListening || _isPause || MapGate.Why is Ring;
        if (_isHushed == isHushed)
            return;
        _isHushed = isHushed;
        _strokes.Alpha = isHushed ? 0 : 1;
        foreach (var cell in PeopledCells)
        {
            cell.Person!.Hush(isHushed);
            if (!isHushed && _called.ContainsKey(cell.Person))
                Appear(cell.Person, Centre(cell.x, cell.y), default, 0);
        }

        if (isHushed)
            return;
        _called.Clear();
        _hailed = null;
        ForgetTalk();
    }

    /// <summary>Several people who come while the hero is on the map appear one after the other.</summary>
    private void Arrive(MapPerson person)
    {
        person.Hush(_isHushed);
        Appear(person, person.Element.Position, default, _newcomers++ * Following);
    }

    private static void Appear(MapPerson person, Vector2 place, Vector2 from, float delay)
    {
        var figure = person.Element;
        if (!person.IsSeen)
        {
            figure.Position = place; // a scene of the story hides him, and he may still be fading out
            return;
        }

        figure.KillTweens();
        figure.Position = place + from;
        HeroFigure.TakeRank(figure);
        figure.Alpha = 0;
        figure.FadeTo(1, Step).Delay(delay);
        if (from != default)
            figure.MoveTo(place, Step);
    }
}
