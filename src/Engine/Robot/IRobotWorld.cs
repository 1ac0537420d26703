using System.Numerics;

namespace Mofeng.Engine.Robot;

// The robot looks for components with these interfaces on the stage; the game needs no other tie to it.

/// <summary>Tells the robot where to press on the map.</summary>
public interface IRobotWorld
{
    (int X, int Y) HeroCell { get; }

    /// <summary>Where a player presses a cell, in map units.</summary>
    Vector2 PlaceOf(int x, int y);
}

/// <summary>The link to the server.</summary>
public interface IRobotLink
{
    /// <summary>
    /// Whether the game waits for an answer of the server. While it does, even a fast test runs in real time, or each answer would come too
    /// late.
    /// </summary>
    bool IsWaiting { get; }

    /// <summary>Cuts the link as a broken cable does, or mends it.</summary>
    void Connect(bool connected);
}

/// <summary>Lets the robot begin fights.</summary>
public interface IRobotArena
{
    /// <returns>False when there is no such kind of fight or nobody to fight.</returns>
    bool Fight(string kind, int opponent);
}

/// <summary>Tells the robot which music is played.</summary>
public interface IRobotBand
{
    /// <summary>The name of the piece that can be heard; empty in silence.</summary>
    string Music { get; }
}

/// <summary>Lets the robot take tasks.</summary>
public interface IRobotErrands
{
    /// <returns>False when there is no such task.</returns>
    bool Take(int task);
}

/// <summary>What the robot needs from the program around the stage.</summary>
public interface IRobotProgram
{
    void SavePicture(string file);

    /// <summary>How much a texture hides at each point of it: 0 lets everything through, 1 nothing.</summary>
    Func<Vector2, float> OpacityOf(int texture);

    /// <summary>Shows one template: over the map while the hero stands there, else alone on a cleared stage.</summary>
    void ShowPage(string name);

    /// <summary>Turns the wheel of the mouse, through the same parts of the program as a real wheel.</summary>
    void TurnWheel(int notches);

    /// <summary>Sets the clock of the game's server while the game runs.</summary>
    void SetDate(string date);

    /// <summary>Draws the next frames, each of them completely, and returns how long they took.</summary>
    string Measure();

    void Close();
}
