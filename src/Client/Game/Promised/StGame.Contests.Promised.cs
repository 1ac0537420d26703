namespace Mofeng.Client.Game;

// The game itself uses its rooms Contests and TowerClimb.
public sealed partial class StGame
{
    public RoleInfo roleInfo => Contests.Standing;

    public int tower_score => TowerClimb.Floor;

    public int maxScore => TowerClimb.BestFloor;
}
