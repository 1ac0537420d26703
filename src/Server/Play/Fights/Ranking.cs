using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Fights;

/// <summary>The ranking of the contests: the rivals and all roles of the same server.</summary>
internal static class Ranking
{
    private const int FirstScore = 1000;
    private const int Shown = 50;

    /// <summary>
    /// In points: how far the strongest rival always stays ahead of the best role. A won fight brings fewer points, so a hero gets past him
    /// only by a victory over him.
    /// </summary>
    private const int Lead = 30;

    public static Contest Of(Player player) => player.Play.Contest ??= new() { Score = FirstScore };

    public static int ChallengesLeft(Player player) =>
        player.Tables.data_parameter.GetInt(DataParameter.DataHeader.biwu_cnt) + player.Today.ContestsBought - player.Today.Contests;

    public static RoleInfo Standing(Player player)
    {
        var line = Line(player.User, Of(player));
        line.Rank = Place(player);
        line.GroupName = Group(player, line.Score).GetData(DataRivalGroup.DataHeader.name);
        line.RestCount = Math.Max(0, ChallengesLeft(player));
        line.TodayBuyCount = player.Today.ContestsBought;
        return line;
    }

    /// <summary>The place of a role; 0 before its first fight.</summary>
    public static int Place(Player player) =>
        Of(player).Fights == 0 ? 0 : 1 + Everybody(player).Count(other => other.Score > Of(player).Score);

    public static IEnumerable<RoleInfo> Top(Player player) =>
        // Among those with equal points the hero sees himself first, at the place that Place tells him.
        Everybody(player).OrderByDescending(static line => line.Score).ThenByDescending(line => line.Uid == player.Id).Take(Shown).Select((line, index) =>
        {
            line.Rank = index + 1;
            line.GroupName = Group(player, line.Score).GetData(DataRivalGroup.DataHeader.name);
            return line;
        });

    public static DataRivalGroup Group(Player player, int score)
    {
        var groups = player.World.ServerTables.RivalGroup.Values;
        return groups.LastOrDefault(group => group.GetInt(DataRivalGroup.DataHeader.score) <= score) ?? groups.First();
    }

    /// <summary>
    /// The rivals, weakest first, with their points. The strongest keeps ahead of every role: a hero who had overtaken all would
    /// have nobody left to fight. Only a role that has beaten the strongest today stands above him until midnight.
    /// </summary>
    public static List<(DataRival Row, int Score)> Field(Player player) => Field(player, Roles(player));

    private static List<(DataRival Row, int Score)> Field(Player player, IReadOnlyList<(RoleInfo Line, bool HasBeatenFirst)> roles)
    {
        var field = player.World.ServerTables.Rival.Values.Select(rival => (Row: rival, Score: Rivals.Score(rival))).OrderBy(rival => rival.Score).ToList();
        if (field.Count == 0)
            return field;
        var ahead = roles.Select(role => role.Line.Score + Lead).Append(field[^1].Score).Max();
        var below = roles.Where(role => role.HasBeatenFirst).Select(role => role.Line.Score - 1);
        field[^1] = (field[^1].Row, below.Append(ahead).Min());
        return field;
    }

    private static IEnumerable<RoleInfo> Everybody(Player player)
    {
        var roles = Roles(player);
        return Field(player, roles).Select(rival => Rivals.Line(rival.Row, rival.Score)).Concat(roles.Select(role => role.Line));
    }

    /// <summary>The other roles of the same server.</summary>
    public static List<(PlayRecord Play, BpUser User)> Others(Player player) => player.World.Database.Read(
        """
        SELECT play.data, user.data FROM role
        JOIN record AS play ON play.role = role.id AND play.kind = 'play'
        JOIN record AS user ON user.role = role.id AND user.kind = 'user'
        WHERE server = $1 AND id <> $2
        """,
        row => (Play: Wire.Read<PlayRecord>(row.GetFieldValue<byte[]>(0)), User: Wire.Read<BpUser>(row.GetFieldValue<byte[]>(1))),
        player.Session.Server, player.Id);

    /// <summary>The roles that have fought a contest, and whether they have beaten the strongest rival today.</summary>
    private static List<(RoleInfo Line, bool HasBeatenFirst)> Roles(Player player)
    {
        return
        [
            .. Others(player).Where(other => other.Play.Contest is { Fights: > 0 }).Select(other => Describe(other.User, other.Play.Contest)),
            .. Of(player).Fights > 0 ? [Describe(player.User, Of(player))] : Array.Empty<(RoleInfo, bool)>(),
        ];

        (RoleInfo, bool) Describe(BpUser role, Contest contest) => (Line(role, contest), contest.FirstDay == player.World.Clock.Day);
    }

    public static RoleInfo Line(BpUser role, Contest contest) => new()
    {
        Uid = role.Id,
        Name = role.Name,
        HeadId = $"{role.HeadIcon}",
        Sex = (RoleInfo.Types.SexType)role.Sex,
        MenPai = role.Menpai,
        Score = contest.Score,
        DivisionLevel = role.DivisionLevel,
    };
}
