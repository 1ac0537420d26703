using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Map;

/// <summary>The hero's steps from cell to cell: along a way that was tapped, or in the direction of a key or the direction pad.</summary>
public sealed partial class MyAStar
{
    /// <summary>In map units: how far the hero walks in one fixed step. In a second he walks ten units.</summary>
    private const float Pace = 10 * (float)Clock.FixedStep;

    /// <summary>A cell is six paces wide. This is the tolerance for rounding errors when they are added.</summary>
    private const float Rounding = 0.001f;

    private const int DirectionPeriod = 10;

    /// <summary>The player has chosen the direction pad in the settings. Taps and keys move the hero all the same.</summary>
    public bool b_Joystick;

    /// <summary>The middle of the cell to which the hero is stepping.</summary>
    private Vector2 myValue;

    /// <summary>Where the hero is, and where he was one fixed step ago.</summary>
    private Vector2 _place, _placeBefore;

    /// <summary>The present step was begun by a key or the direction pad.</summary>
    private bool _isKeyStep;

    /// <summary>The hero stands in the middle of his cell, and the people beside it have had their chance to stop him.</summary>
    private bool MoveDone;

    /// <summary>Fixed steps since the map last looked up the hour and the way to the followed task.</summary>
    private int int_temp;

    /// <summary>The place of the person to whom the hero turns as soon as he stands.</summary>
    private Vector2? _met;

    /// <summary>The direction of the last step.</summary>
    private Dicrection _heading;

    protected override void FixedStep()
    {
        _placeBefore = _place;
        if (Scene is not { ShowsWorldMap: false } scene || currentMap is null)
            return;
        LetGo();
        if (int_temp++ == DirectionPeriod)
        {
            KeepDirection();
            KeepHours();
            int_temp = 0;
        }

        if ((b_Joystick || _isKeyStep || HoldsKey()) && scene.AcceptsWalking)
            FollowPad();
        if (b_mouseclick && Joystick.dicrection == Dicrection.NON && GenerateResultDone && scene.AcceptsWalking)
            FollowWay();
    }

    /// <summary>Fixed steps and frames do not come at the same times. The hero is drawn between his last two places, so that he moves evenly.</summary>
    protected override void EachFrame()
    {
        var share = (float)(Stage.Clock.FixedDebt / Clock.FixedStep);
        // Mixing two equal places could still move him by a rounding error, and he would never count as standing.
        _hero.MoveTo(_placeBefore == _place ? _place : Vector2.Lerp(_placeBefore, _place, Math.Clamp(share, 0, 1)), Stage.Clock.Delta);
        if (_met is { } met && _placeBefore == _place)
        {
            _hero.Face(met);
            _met = null;
        }

        _marks.Show(_hero.Element.Position, b_mouseclick ? _way : null, MoveDone ? null : myValue);
        DrawDirection();
        Live();
        if (_placeBefore != _place)
            GlidePassers();
    }

    private void FollowPad()
    {
        if (MoveDone && NextByPad() is { } next)
        {
            StepTo(next);
            _isKeyStep = true;
        }

        if (Joystick.dicrection != Dicrection.NON)
            LeaveWay();
        if (b_mouseclick)
            return;
        Move();
        _isKeyStep &= !MoveDone;
        if (_way.Count == 0)
            GenerateResultDone = false;
    }

    /// <summary>
    /// The next cell in the direction in which the player holds the pad, or else that of the key pressed last. Where it leads into a wall or
    /// to a person, the key before it counts, unless that is for the opposite direction: the hero would run to and fro there.
    /// </summary>
    private Cell? NextByPad()
    {
        if (HeroCell is not { } here)
            return null;
        if (Joystick.dicrection != Dicrection.NON)
            return Towards(Joystick.dicrection);
        var last = Dicrection.NON;
        for (var i = HeldKeys.Count - 1; i >= 0; i--)
        {
            var side = SideOf(HeldKeys[i]);
            if (side == Dicrection.NON || (last != Dicrection.NON && IsUpright(side) == IsUpright(last)))
                continue;
            if (Towards(side) is { } next)
                return next;
            if (last != Dicrection.NON)
                break;
            last = side;
        }

        return null;

        Cell? Towards(Dicrection side)
        {
            var next = PathSearch.Beyond(elements, here, side);
            if (next is not null)
                LeaveWay();
            return next is { npc: false } ? next : null;
        }
    }

    /// <summary>In the order in which they were pressed; none while the player writes.</summary>
    private IReadOnlyList<Key> HeldKeys => Stage.Keyboard.Focus is null ? Stage.Keyboard.Held : [];

    private bool HoldsKey()
    {
        for (var i = 0; i < HeldKeys.Count; i++)
            if (SideOf(HeldKeys[i]) != Dicrection.NON)
                return true;
        return false;
    }

    private static bool IsUpright(Dicrection side) => side is Dicrection.TOP or Dicrection.BOTTOM;

    private static Dicrection SideOf(Key key) => key switch
    {
        Key.W or Key.Up => Dicrection.TOP,
        Key.S or Key.Down => Dicrection.BOTTOM,
        Key.A or Key.Left => Dicrection.LEFT,
        Key.D or Key.Right => Dicrection.RIGHT,
        _ => Dicrection.NON,
    };

    private void LeaveWay()
    {
        b_mouseclick = false;
        Errand = null;
        _hailed = null;
        _goal.Hide();
    }

    private void FollowWay()
    {
        if (MoveDone)
        {
            if (!_way.TryPop(out var next))
            {
                EndWay();
                return;
            }

            StepTo(next);
        }

        Move();
    }

    private void EndWay()
    {
        _goal.Hide();
        GenerateResultDone = b_mouseclick = false;
        var met = tempElement;
        tempElement = null; // the next walk must not end with the same meeting
        if (_hailed is { } passer)
        {
            _met = passer.Element.Position;
            Scene?.Hear(passer);
        }

        if (met is { npc: true })
        {
            _met = Centre(met.x, met.y);
            Scene?.MoveToNPC(met);
        }

        if (Errand is { Last: Leg.Walk })
            Errand = null; // he has arrived
    }

    private void StepTo(Cell next)
    {
        _met = null;
        myValue = Centre(next.x, next.y);
        _heading =
            next.y > currentY ? Dicrection.TOP : next.y < currentY ? Dicrection.BOTTOM :
            next.x < currentX ? Dicrection.LEFT : Dicrection.RIGHT;
        (currentX, currentY) = (next.x, next.y);
        RememberPlace();
        MoveDone = false;
    }

    private void Move()
    {
        var left = myValue - _place;
        var distance = left.Length();
        if (distance > Pace + Rounding)
        {
            _place += left * (Pace / distance);
            MoveDone = false;
            return;
        }

        _place = myValue;
        if (MoveDone)
            return;
        MoveDone = true;
        if (HeroCell is not { } here)
            return;
        LetIn();
        stTask.ArrivedAt(User.CurrentMapName, here.x, here.y);
        CheckTaskReceived(here);
    }

    private void PlaceHero(Cell cell)
    {
        (currentX, currentY) = (cell.x, cell.y);
        RememberPlace();
        _place = _placeBefore = myValue = Centre(cell.x, cell.y);
        _hero.Place(_place);
    }
}
