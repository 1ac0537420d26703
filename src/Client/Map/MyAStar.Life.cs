using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Map;

/// <summary>The world is never quite still: it moves in a few pictures a second, and rests where nobody looks at it.</summary>
public sealed partial class MyAStar
{
    private const string Talk = "TalkAndTask", Song = "LastLine";

    [Part("Life")] private readonly MapLife _life = null!;
    [Part("Weather")] private readonly MapWeather _weather = null!;

    private int _breath;

    /// <summary>The player has been on a page, where the hero may have learned something, or made a friend.</summary>
    private bool _wasLeft;

    /// <summary>The hero stands and listens to what somebody says or sings. That leaves the map in sight; a page does not.</summary>
    private static bool IsListening => MapGate.Why is Talk or Song;

    private bool IsSeen => Scene is { ShowsWorldMap: false } && (MapGate.IsOpen || IsListening);

    private void ShowLife()
    {
        _life.Lay(_picture);
        _weather.Lay(_life.Weather, _life.Picture(_life.Weather + "_1"));
        ShowPassers();
    }

    private Cell? CellAt(System.Numerics.Vector2 place) => CellAt((int)(place.X / CellSize) + 1, (int)(place.Y / CellSize) + 1);

    private void Live()
    {
        var seconds = Stage.Clock.CalmDelta;
        if (seconds == 0 || currentMap is null)
            return;
        if (!IsSeen)
        {
            _wasLeft = true;
            return;
        }

        if (_wasLeft)
            ShowTrades();
        _wasLeft = false;
        _life.Move();
        _weather.Move(seconds);
        _breath++;
        var people = _people.Children;
        for (var i = 0; i < people.Count; i++)
        {
            if (people[i].GetOrNull<MapPerson>() is not { } person)
                continue;
            person.Breathe(_breath + (i * 5));
            person.StandIn(_life.Light);
            person.MakeWay(_place, Scene, CellAt(person.Element.Position + new System.Numerics.Vector2(0, CellSize)) is { Person.IsSomebody: true });
        }

        _hero.Breathe(_breath);
        _hero.StandIn(_life.Light);
        foreach (var passer in _passers)
        {
            passer.Walk(_place, isHailed: passer == _hailed);
            passer.WalkIn(_life.Light);
        }
    }
}
