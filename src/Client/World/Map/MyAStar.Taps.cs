using System.Numerics;
using Mofeng.Client.Game.Sound;
using Mofeng.Engine.Core;

namespace Mofeng.Client.World.Map;

/// <summary>From a tapped cell to the way there.</summary>
public sealed partial class MyAStar
{
    [Part("Floor")] private readonly MapFloor _floor = null!;
    [Part("Goal")] private readonly GoalMark _goal = null!;
    [Part("Way")] private readonly WayMarks _marks = null!;

    /// <summary>The hero follows the way to a tapped cell.</summary>
    public bool b_mouseclick;

    private Stack<Element> _way = new();

    /// <summary>A way has been found and not yet been walked to its end.</summary>
    private bool GenerateResultDone;

    /// <summary>The one to whom the way leads.</summary>
    private Element? tempElement;

    /// <param name="penetrate">The guide taps through what covers the map.</param>
    /// <param name="npc">Whether somebody stands there. The cell knows it as well.</param>
    public void MouseDown(Element element, bool penetrate, bool npc)
    {
        if (Scene is not { AcceptsWalking: true } scene || (!penetrate && scene.PressedPage)) return;
        InitGrid();
        b_mouseclick = true;
        if (HeroCell is not { } start || PathSearch.Find(elements, start, element) is not { } way)
        {
            Refuse(element);
            return;
        }

        _way = way;
        GenerateResultDone = true;
        if (element == start) return; // nothing to show; the next step finds the way used up
        if (element.npc) tempElement = element;
        _goal.ShowFound(Centre(element.x, element.y));
    }

    /// <summary>Forgets the way that was being followed.</summary>
    public void InitGrid()
    {
        _way.Clear();
        tempElement = null;
        _goal.Hide();
    }

    private void Refuse(Element element)
    {
        b_mouseclick = false;
        Log.Info("Can not Find");
        if (Game.accountdata is { SoundEffect: true })
            AudioHelper.Instance.Play(AudioType.AudioEffect, Vector2.Zero, Tables.GetAudioClip("Wrong"), isLoop: false);
        Game.ShowTips("不能到达这里");
        _goal.ShowRefused(Centre(element.x, element.y));
    }
}
