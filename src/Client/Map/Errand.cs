using Mofeng.Rules.Tables;

namespace Mofeng.Client.Map;

/// <summary>The kinds of way to a goal, from near to far.</summary>
public enum Leg
{
    /// <summary>The goal is on this map.</summary>
    Walk,

    /// <summary>A gate leads to the goal's map.</summary>
    Gate,

    /// <summary>Another map lies between.</summary>
    Roundabout,

    /// <summary>The goal is in another place, to which one travels over the world map.</summary>
    World,
}

/// <summary>Where the player has sent the hero: to a person, or to where a task goes on.</summary>
/// <param name="Who">Null if he was sent for a task.</param>
/// <param name="Task">Null if he was sent to a person.</param>
/// <param name="IsToTalk">The person has something to say, and begins when the hero has come.</param>
public sealed record Errand(DataMapEvent? Who, BpTask? Task, bool IsToTalk)
{
    /// <summary>The kind of way that the hero has taken last; null before he has set out.</summary>
    public Leg? Last { get; init; }

    /// <summary>He is on his way to another place.</summary>
    public bool IsAbroad => Last == Leg.World;
}
