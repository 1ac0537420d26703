using System.Globalization;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataRival.DataHeader;

namespace Mofeng.Server.Play.Fights;

/// <summary>The opponents in ranked contests, in the form in which the game expects another player's role.</summary>
internal static class Rivals
{
    private const int LoadoutSize = 5;

    public static int Id(DataRival rival) => rival.GetInt(id);

    public static int Score(DataRival rival) => rival.GetInt(score);

    public static RoleInfo Line(DataRival rival, int points) => new()
    {
        Uid = Id(rival),
        Name = rival.GetData(name),
        HeadId = rival.GetData(head),
        Sex = (RoleInfo.Types.SexType)rival.GetInt(sex),
        MenPai = rival.GetInt(school),
        Score = points,
    };

    /// <summary>The attributes, arts and looks of an opponent, as the game needs them for the fight.</summary>
    public static RoleInfo Describe(DataRival rival, int points, GameTables tables)
    {
        var arts = ListCell.Entries(rival.GetData(skills))
            .Where(art => tables.data_skill.ContainsKey(art[0]))
            .Select(art => new BpSkill { Serial = art.Int(0), Level = art.Int(1) }).Take(LoadoutSize).ToList();
        return Describe(Line(rival, points), Contestant.Of(rival).Attributes, arts);
    }

    /// <param name="line">What a ranking says of the opponent.</param>
    public static RoleInfo Describe(RoleInfo line, IEnumerable<float> attributes, IReadOnlyCollection<BpSkill> arts)
    {
        line.BaseInfo = new()
        {
            Id = (int)line.Uid,
            Name = line.Name,
            HeadIcon = int.Parse(line.HeadId, CultureInfo.InvariantCulture),
            Sex = (Sex)line.Sex,
            Menpai = line.MenPai,
            Attributes = { attributes.Select(value => new BpAttribute { Value = value }) },
            Taolu = 1,
            Taolu1 = { arts.Select(art => art.Serial).Concat(new int[LoadoutSize]).Take(LoadoutSize) },
        };
        line.Skill.AddRange(arts);
        return line;
    }
}
