/*
 * Builds what a new hero starts with, from the default row in the tables: the arts he knows and
 * his attributes. The attributes are gathered in one array indexed by attribute number: chosen
 * talents and plain columns first, then values scaled by talent, and last true qi, which follows
 * from inner power.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataDefaultUser.DataHeader;
using Name = Data.Playerinfo.BpAttribute.Types.BpAttributeName;

namespace Mofeng.Rules.Sums;

public static class NewRole
{
    private const int OrdinarySpeed = 5;

    /// <summary>
    /// Copied unscaled, as whole numbers. An attribute neither listed here nor set in Attributes
    /// starts at 0.
    /// </summary>
    private static readonly (Name, DataDefaultUser.DataHeader)[] Plain =
    [
        (Name.Dex, DEX), (Name.Cri, CRI), (Name.Par, PAR), (Name.Eva, EVA), (Name.Fist, FIST), (Name.Sword, SWORD),
        (Name.Stick, STICK), (Name.Soft, SOFT), (Name.Poi, POI), (Name.Cripct, CRIPCT), (Name.Diall, DIALL),
        (Name.Drall, DRALL), (Name.Dimetal, DIMETAL), (Name.Drmetal, DRMETAL), (Name.Diwood, DIWOOD),
        (Name.Drwood, DRWOOD), (Name.Diwater, DIWATER), (Name.Drwater, DRWATER), (Name.Difire, DIFIRE),
        (Name.Drfire, DRFIRE), (Name.Diearth, DIEARTH), (Name.Drearth, DREARTH),
    ];

    /// <summary>The arts that everybody knows from the start.</summary>
    public static List<int> Arts(GameTables tables) => [.. ListCell.Ids(tables.data_defaultuser.GetData(SKILL)).Select(int.Parse)];

    /// <summary>The attributes that a role begins with, from the four talents its player chose.</summary>
    public static BpAttribute[] Attributes(float sta, float mus, float com, float luc, GameTables tables)
    {
        var template = tables.data_defaultuser;
        var values = new float[RoleAttributes.Count];

        values[(int)Name.Sta] = sta;
        values[(int)Name.Mus] = mus;
        values[(int)Name.Com] = com;
        values[(int)Name.Luc] = luc;
        values[(int)Name.Speed] = template.GetInt(SPEED, OrdinarySpeed);
        foreach (var (name, column) in Plain)
            values[(int)name] = template.GetInt(column);

        // These pairs of attribute and talent match Growth.Factor, which scales later gains.
        values[(int)Name.Atk] = Grown(ATK, mus);
        values[(int)Name.Def] = Grown(DEF, sta);
        values[(int)Name.Hp] = Grown(HP, sta);
        values[(int)Name.Nei] = Grown(NEI, mus);
        // Nei must be set before this, since the cap comes from its scaled, cut value.
        values[(int)Name.Zhengqi] = values[(int)Name.Nei] * tables.data_parameter.GetFloat(DataParameter.DataHeader.zhenqi_per_nei);
        values[(int)Name.Zhenqizhi] = values[(int)Name.Zhengqi];

        // Name is not set; the position alone tells which attribute a value belongs to.
        return Array.ConvertAll(values, value => new BpAttribute { Value = value });

        // With C_GROW_PCT at 10, talent 7 gives factor 1.2, so 52 becomes 62.4 and is cut to 62.
        float Grown(DataDefaultUser.DataHeader column, float talent) =>
            Figures.Cut(template.GetFloat(column) * Growth.Factor(talent, tables));
    }
}
