using Msg.Instancezone;

namespace Mofeng.Client.Game;

/// <summary>Data that one page leaves for the next, also when the scene changes in between.</summary>
public sealed partial class StGame
{
    /// <summary>The role has not been on a map since it was loaded.</summary>
    public bool first_map = true;

    /// <summary>The menu bar shows its buttons; the list of tasks on the map is unfolded.</summary>
    public bool showButtonList, minitask = true;

    /// <summary>The player has opened the contests from the list for today, and not from the practice menu.</summary>
    public bool AreContestsOfToday;

    /// <summary>When the player has last pressed the back button of a page, in seconds of real time.</summary>
    public double WentBackAt { get; internal set; } = double.NegativeInfinity;

    public bool RoleRedpoint, SkillRedpoint;

    /// <summary>The tab with which the forge opens, and the number of the piece that it shows; 0 for none.</summary>
    public int duanzaoid = 1;

    public long duanzaoitemid;

    /// <summary>The trial that the hero is in.</summary>
    public TrialInfo? currentTrialInfo;

    public string? currentDifficulty;

    /// <summary>The hero has fought since he entered the trial. Before that he can leave without losing anything.</summary>
    public bool HasFoughtInTrial;
}
