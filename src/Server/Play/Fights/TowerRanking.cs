using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Fights;

/// <summary>The ranking of the tower: the rivals of the contests and all roles of the same server.</summary>
internal static class TowerRanking
{
    private const int Shown = 50;

    public static IEnumerable<RoleInfo> Top(Player player) => All(player).Take(Shown);

    /// <summary>The place of a role; 0 before its first floor.</summary>
    public static int Place(Player player) => All(player).Find(line => line.Uid == player.Id)?.Rank ?? 0;

    /// <summary>All who have cleared a floor, the highest first. Of two on the same floor the hero stands in front.</summary>
    private static List<RoleInfo> All(Player player)
    {
        var floors = player.Tables.data_tower.Count;
        var rivals = Ranking.Field(player);
        IEnumerable<RoleInfo> climbers =
        [
            Line(player.User, TowerClimb.Of(player).Best),
            .. Ranking.Others(player).Select(static other => Line(other.User, other.Play.Tower?.Best ?? 0)),
            .. rivals.Select((rival, place) =>
            {
                var line = Rivals.Line(rival.Row, 0);
                line.MaxScore = floors * (place + 1) / (rivals.Count + 1); // players' roles can climb higher than every rival
                return line;
            }),
        ];
        var ranking = climbers.Where(static line => line.MaxScore > 0).OrderByDescending(static line => line.MaxScore).ToList();
        foreach (var (place, line) in ranking.Index())
            line.Rank = place + 1;
        return ranking;
    }

    private static RoleInfo Line(BpUser role, int best) => new()
    {
        Uid = role.Id,
        Name = role.Name,
        HeadId = $"{role.HeadIcon}",
        MenPai = role.Menpai,
        MaxScore = best,
    };
}
