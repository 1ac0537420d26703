using Msg.Instancezone;

namespace Mofeng.Client.Game;

/// <summary>What one screen leaves for the next, across a change of scene.</summary>
public sealed partial class StGame
{
    /// <summary>No map has been walked since the role came in.</summary>
    public bool first_map = true;

    /// <summary>The menu bar shows its buttons; the task tracker is unfolded.</summary>
    public bool showButtonList, minitask = true;

    /// <summary>The contests were opened from the list of what there is to do today, and not from the practice menu.</summary>
    public bool AreContestsOfToday;

    public bool RoleRedpoint, SkillRedpoint;

    /// <summary>The page on which the forge opens, and the piece it shows: its own number, 0 for none.</summary>
    public int duanzaoid = 1;

    public long duanzaoitemid;

    /// <summary>How the hero stands in the contests.</summary>
    public RoleInfo roleInfo = new();

    /// <summary>The trial that is being fought.</summary>
    public TrialInfo? currentTrialInfo;

    public string? currentDifficulty;

    /// <summary>The hero has fought since he entered the trial. Before that it costs him nothing to leave.</summary>
    public bool HasFoughtInTrial;
}
