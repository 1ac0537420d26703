using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Map;

/// <summary>Finds the way to a cell that the player has tapped.</summary>
public sealed partial class MyAStar
{
    [Part("Floor")] private readonly MapFloor _floor = null!;
    [Part("Goal")] private readonly GoalMark _goal = null!;
    [Part("Way")] private readonly WayMarks _marks = null!;

    /// <summary>The hero follows the way to a tapped cell.</summary>
    public bool b_mouseclick;

    /// <summary>The cells that still lie before the hero, the next one on top.</summary>
    private readonly Stack<Cell> _way = new();

    /// <summary>For ways that are only looked up.</summary>
    private readonly Stack<Cell> _trial = new();

    private PathSearch? _search;

    /// <summary>A way has been found and not yet been walked to its end.</summary>
    private bool GenerateResultDone;

    /// <summary>The cell of the person or thing to which the way leads.</summary>
    private Cell? tempElement;

    /// <param name="penetrate">True for taps of the guide, which count even while something covers the map.</param>
    /// <param name="npc">Whether a person or thing stands on the cell.</param>
    public void MouseDown(Cell element, bool penetrate, bool npc)
    {
        if (Scene is not { AcceptsWalking: true } scene || (!penetrate && (scene.PressedPage || (!npc && scene.SkipPause()))))
            return;
        if (scene.IsAwaitedBy(element) || (!penetrate && IsForWhomHeMeets(scene)))
            return; // he need not come anew
        if (element != tempElement) // else the player has only pressed once more where the hero is heading
            Errand = null;
        HeadFor(element);
    }

    /// <summary>
    /// Whether the player has only pressed once more to meet somebody to whom the hero is on his way, or who is about to receive him. The map
    /// moves below the hand meanwhile, and the press hits the ground beside her.
    /// </summary>
    private bool IsForWhomHeMeets(IMapScene scene) =>
        Stage.Haste.IsOneMore && (b_mouseclick ? tempElement is not null || _hailed is not null : scene.currentElement is { } met && scene.IsAwaitedBy(met));

    /// <returns>Whether there is a way.</returns>
    private bool HeadFor(Cell element)
    {
        InitGrid();
        b_mouseclick = true;
        if (HeroCell is not { } start || !FindWay(start, element))
        {
            Refuse(element);
            return false;
        }

        GenerateResultDone = true;
        if (element is { npc: true, Person.IsSeen: true })
            tempElement = element;
        if (element != start) // else he stands there already: no mark is shown, and the walk ends with the next step
            _goal.ShowFound(Centre(element.x, element.y));
        return true;
    }

    /// <summary>Ends the walk under way.</summary>
    public void InitGrid()
    {
        _way.Clear();
        tempElement = null;
        _hailed = null;
        _goal.Hide();
    }

    /// <summary>
    /// The way to a person ends at his left or right side, even if it gets two steps longer. Below the person, the hero would hide him;
    /// above the person, he would be hidden himself. He ends there only if both sides are further away or he comes straight from below.
    /// </summary>
    private bool FindWay(Cell start, Cell target)
    {
        var heading = MoveDone ? Dicrection.NON : _heading;
        if (_search?.Find(start, target, heading, _way) != true)
            return false;
        if (!target.npc || _way.Count == 0 || _way.Last().y == target.y)
            return true;

        var steps = _way.Count;
        if (EndsBeside(target.x - 1, Dicrection.RIGHT) || EndsBeside(target.x + 1, Dicrection.LEFT))
            return true;
        steps += 2;
        return ((start.x != target.x || start.y > target.y) && (EndsBeside(target.x - 1, Dicrection.RIGHT) || EndsBeside(target.x + 1, Dicrection.LEFT)))
            || _search.Find(start, target, heading, _way);

        bool EndsBeside(int x, Dicrection side) =>
            CellAt(x, target.y) is { npc: false } cell && PathSearch.Beyond(elements, cell, side) == target
            && _search.Find(start, cell, heading, _way) && _way.Count == steps;
    }

    private bool CanReach(Cell cell) => HeroCell is { } here && _search?.Find(here, cell, Dicrection.NON, _trial) == true;

    private void Refuse(Cell element)
    {
        b_mouseclick = false;
        Log.Info("Can not Find");
        Log.Info($"No way leads to cell {element.x} {element.y} of map {User.CurrentMapName}");
        if (Game.accountdata is { SoundEffect: true })
            AudioHelper.Instance.Play(AudioType.AudioEffect, Vector2.Zero, Assets.GetAudioClip(SoundNames.Wrong), isLoop: false);
        Game.Tips.Show("不能到达这里");
        _goal.ShowRefused(Centre(element.x, element.y));
    }
}
