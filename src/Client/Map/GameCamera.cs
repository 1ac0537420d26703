using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;

namespace Mofeng.Client.Map;

/// <summary>Follows the hero on the map. It stands still while he is near the middle of the screen.</summary>
public sealed class GameCamera : Component
{
    private const float FollowSpeed = 2;

    /// <summary>In seconds. The view speeds up and slows down over so long a time, so that it never jerks.</summary>
    private const float SettlingTime = 0.12f;

    private const float Unseen = 0.002f;

    /// <summary>
    /// In map units. If the hero arrives below the middle of the map, the view lies up to this far above him until his first step.
    /// Otherwise the buttons and lists at the upper edge of the screen would cover what lies before him.
    /// </summary>
    private const float HighestLook = 2.9f;

    /// <summary>
    /// In map units, to each side and downwards. While the hero is no further than this from the middle of the view, the view stands still.
    /// </summary>
    private static readonly Vector2 DeadZone = new(3, 1);

    /// <summary>
    /// In map units. On a long walk the hero gets no further away from the middle of the view, so that the player sees where he goes.
    /// </summary>
    private static readonly Vector2 Furthest = new(3.1f, 1.3f);

    /// <summary>In map units above the middle. Higher up, the list of tasks would hide people who stand above the hero.</summary>
    private const float HighestRise = 0.3f;

    [Part("Ground")] private readonly MapGround _ground = null!;
    [Part("People/Player")] private readonly Engine.Core.Element m_Player = null!;

    private StGame _game = null!;
    private Vector2 _place, _seen, _speed;

    /// <summary>Where the hero has arrived; null from his first step on.</summary>
    private Vector2? _arrival;

    /// <summary>The map that the view has shown last, and where the hero stood on it.</summary>
    private (string Map, Vector2 Hero) _last = ("", default);

    /// <summary>The view has reached the place that it was moving to, and stands still.</summary>
    public bool IsAtRest => _seen == _place;

    public void SetCamPos()
    {
        if (_last.Map == _game.GetUser().CurrentMapName && Vector2.Distance(_last.Hero, m_Player.WorldPosition) < MyAStar.CellSize)
        {
            Look(); // he has not been away, the player has only looked at the world map: the view stays as it was
            return;
        }

        _arrival = m_Player.WorldPosition;
        _place = _seen = m_Player.WorldPosition + new Vector2(0, Math.Clamp(_ground.Middle - m_Player.WorldPosition.Y, 0, HighestLook));
        _speed = Vector2.Zero;
        Look();
    }

    /// <summary>Moves the view until the hero is in the middle.</summary>
    public void Centre() => _place = m_Player.WorldPosition;

    protected override void Wake()
    {
        _game = StGame.GetInstance();
        _game.SetCampos += SetCamPos;
    }

    protected override void Destroyed() => _game.SetCampos -= SetCamPos;

    protected override void LateFrame()
    {
        _last = (_game.GetUser().CurrentMapName, m_Player.WorldPosition);
        Follow(m_Player.WorldPosition, Stage.Clock.Delta);
        if (_seen == _place)
            return;
        var seconds = Stage.Clock.Delta;
        _seen = new Vector2(
            Easing.Follow(_seen.X, _place.X, ref _speed.X, SettlingTime, seconds),
            Easing.Follow(_seen.Y, _place.Y, ref _speed.Y, SettlingTime, seconds));
        if (Vector2.Distance(_seen, _place) < Unseen && _speed.Length() < Unseen)
            _seen = _place;
        Look();
    }

    private void Follow(Vector2 hero, float seconds)
    {
        if (_arrival == hero)
            return;
        _arrival = null;
        var away = _place - hero;
        if (MathF.Abs(away.X) < DeadZone.X && away.Y > -HighestRise && away.Y < DeadZone.Y)
            return;
        _place = Vector2.Lerp(_place, hero, Math.Min(1, FollowSpeed * seconds));
        _place = Vector2.Clamp(_place, hero - (Furthest with { Y = HighestRise }), hero + Furthest);
    }

    private void Look()
    {
        var place = _ground.KeepInView(_seen, Stage.CanvasSize / Camera.PixelsPerUnit);
        // the view moves by whole pixels, or fine lines and letters would tremble
        var pixels = Camera.PixelsPerUnit * CanvasView.For(Stage.Host.WindowSize).Scale;
        Stage.Camera.Position = new Vector2(MathF.Round(place.X * pixels), MathF.Round(place.Y * pixels)) / pixels;
    }
}
