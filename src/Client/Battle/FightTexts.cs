using System.Globalization;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Battle;

/// <summary>Names that the screen of a fight gives to numbers.</summary>
public static class FightTexts
{
    /// <summary>In the table's texts this stands for the number that a state adds or takes at the moment.</summary>
    private const string Amount = "{n}";

    /// <summary>Shown over a fighter who has lost a shield that was still good.</summary>
    public const string ShieldTaken = "护体灭了";

    /// <summary>Shown over a fighter to whom a blow does no harm.</summary>
    public const string Unmoved = "无伤";

    /// <summary>Shown over the hero in his turn while his shield waits for a great blow: if he plays an art, the shield ends.</summary>
    public const string ShieldAtRisk = "一出招护体就散，蓄力等他";

    private static readonly Dictionary<int, string> Attributes = new()
    {
        [11] = "体魄",
        [12] = "筋骨",
        [13] = "悟性",
        [14] = "福缘",
        [15] = "当前真气",
        [19] = "锋利",
        [20] = "当前气血",
        [21] = "气血",
        [22] = "真气",
        [23] = "武力",
        [24] = "防御",
        [25] = "身法",
        [26] = "闪避",
        [27] = "招架",
        [28] = "爆击",
        [29] = "毒术",
        [30] = "内力",
        [31] = "拳脚",
        [32] = "短兵",
        [33] = "枪棒",
        [34] = "暗器",
        [35] = "软兵",
        [36] = "移动",
        [37] = "全伤",
        [38] = "全免",
        [39] = "爆伤",
        [40] = "金伤",
        [41] = "金免",
        [42] = "木伤",
        [43] = "木免",
        [44] = "水伤",
        [45] = "水免",
        [46] = "火伤",
        [47] = "火免",
        [48] = "土伤",
        [49] = "土免",
    };

    /// <summary>Attributes without a name are kept for later, and mean nothing to a player.</summary>
    public static bool HasName(int id) => Attributes.ContainsKey(id);

    public static string name_att_id(int id) => Attributes.GetValueOrDefault(id) ?? id.ToString(CultureInfo.InvariantCulture);

    /// <summary>The text for a state: what it does, how often it lies on the fighter, and how many arts of either side it still lasts.</summary>
    public static string Of(State state, Duel duel, GameTables tables)
    {
        var told = What(state, duel, tables);
        if (state.Layers > 1)
            told += $"（{state.Layers}重）";
        return state.IsUntilNextBlow ? told
            : state.EventsLeft is { } blows ? $"{told}　还有{blows}招"
            : state.TimesLeft is { } times ? $"{told}　还有{times}次"
            : duel.TurnsOf(state) is { } turns ? told + "　" + Left(turns.Hero, turns.Foe)
            : told;
    }

    /// <summary>Only what the state does, for the sign over a fighter.</summary>
    public static string What(State state, Duel duel, GameTables tables) =>
        (tables.GetDataSkillBuff(state.Row)?.GetData(DataSkillBuff.DataHeader.COMMENT) ?? "")
            .Replace(Amount, Figures.Cut(duel.AmountOf(state)).ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    private static string Left(int mine, int his) => (mine, his) switch
    {
        (0, 0) => "这就散了",
        (0, _) => $"还有他{his}招",
        (_, 0) => $"还有你{mine}招",
        _ => $"还有你{mine}招、他{his}招",
    };

    /// <summary>Why an art cannot be played.</summary>
    public static string Shortage(Art art, GameTables tables) =>
        tables.GetDataSkillQi($"{art.CostPool}")?.GetData(DataSkillQi.DataHeader.COMMENT) + "不足";

    public static string Want(Art art, GameTables tables) => $"等着出“{NameOf(art, tables)}”：{Shortage(art, tables)}";

    /// <summary>The sign over a fighter who prepares a great blow.</summary>
    public static string Warning(Art blow, GameTables tables) =>
        $"蓄势：下一招是“{NameOf(blow, tables)}”";

    /// <summary>The sign over an opponent whose great blow the hero has prevented.</summary>
    public static string Spoilt(Art blow, GameTables tables) => $"“{NameOf(blow, tables)}”散了";

    private static string? NameOf(Art art, GameTables tables) => tables.data_skill.GetValueOrDefault($"{art.Id}")?.GetData(DataSkill.DataHeader.NAME);
}
