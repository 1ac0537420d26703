using System.Numerics;

namespace Mofeng.Engine.Robot;

// The robot looks for components with these interfaces on the stage; the game needs no other tie to it.

/// <summary>The map, on which the robot presses cells as a player does.</summary>
public interface IRobotWorld
{
    (int X, int Y) HeroCell { get; }

    /// <summary>Where a player presses a cell, in map units.</summary>
    Vector2 PlaceOf(int x, int y);
}

/// <summary>The link to the server.</summary>
public interface IRobotLink
{
    /// <summary>True while the game waits for the server. Fast play then runs in real time: otherwise each answer would come too late.</summary>
    bool IsWaiting { get; }

    /// <summary>Cuts the link as a broken cable does, or mends it.</summary>
    void Connect(bool connected);
}

/// <summary>Lets a script begin a fight.</summary>
public interface IRobotArena
{
    /// <returns>False when there is no such kind of fight or nobody to fight.</returns>
    bool Fight(string kind, int opponent);
}

/// <summary>Tells a script which music plays.</summary>
public interface IRobotBand
{
    /// <summary>The name of the piece that can be heard; empty in silence.</summary>
    string Music { get; }
}

/// <summary>Lets a script take a task for the hero.</summary>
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

    /// <summary>Turns the mouse wheel by way of the window, as a real mouse does.</summary>
    void TurnWheel(int notches);

    /// <summary>Sets the game's clock while the game runs.</summary>
    void SetDate(string date);

    /// <summary>Times the next frames, each of them drawn.</summary>
    string Measure();

    void Close();
}
