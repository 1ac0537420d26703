using Msg.Instancezone;

namespace Mofeng.Client.Game;

/// <summary>What one screen leaves for the next, across a change of scene.</summary>
public sealed partial class StGame
{
    /// <summary>No map has been walked since the role came in.</summary>
    public bool first_map = true;

    /// <summary>How the last battle ended, and which page the main scene opens after it: equipment, martial arts, meridians.</summary>
    public bool win, zhaungbei, wuxue, jingmai;

    /// <summary>The menu bar shows its buttons; the task tracker is unfolded.</summary>
    public bool showButtonList, minitask = true;

    /// <summary>The coming battle is for a floor of the tower, or for a rank.</summary>
    public bool Tower, rank;

    /// <summary>The contests were opened from the list of what there is to do today, and not from the practice menu.</summary>
    public bool AreContestsOfToday;

    public bool RoleRedpoint, SkillRedpoint;

    /// <summary>The page on which the forge opens, and the piece it shows: its own number, 0 for none.</summary>
    public int duanzaoid = 1;

    public long duanzaoitemid;

    /// <summary>The place on the ladder of the master who is fought, from 0; -1 when it is somebody else.</summary>
    public int MingwangNowindex = NoMaster;

    public RoleInfo roleInfo = new(), enemyRoleInfo = new();

    public BpUser enemy = new();
    public List<BpSkill> enemyskill = [];
    public string enemyMusic = "Battle01";

    /// <summary>The trial that is being fought.</summary>
    public TrialInfo? currentTrialInfo;

    public string? currentDifficulty;
}
