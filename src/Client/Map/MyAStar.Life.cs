using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Map;

/// <summary>
/// Small movements on the map: breathing people, flames, weather. They go on with each calm picture, and stop while a page covers the map.
/// </summary>
public sealed partial class MyAStar
{
    private const string Talk = "TalkAndTask", Song = "LastLine";

    [Part("Life")] private readonly MapLife _life = null!;
    [Part("Weather")] private readonly MapWeather _weather = null!;

    private int _breath;

    /// <summary>
    /// The player has been on a page. There the hero may have learned an art or made a friend, so the signs beside people's names are
    /// checked again.
    /// </summary>
    private bool _wasLeft;

    /// <summary>The hero listens to a talk or a song. The map stays in sight during both, unlike below a page.</summary>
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
