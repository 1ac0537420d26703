using System.Globalization;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Battle;

/// <summary>Names that the screen of a fight gives to numbers.</summary>
public static class FightTexts
{
    /// <summary>Seconds. What lasts longer never ends while two fight.</summary>
    private const float AllFight = 100;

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

    /// <summary>Some numbers are kept for later, and mean nothing to a player.</summary>
    public static bool HasName(int id) => Attributes.ContainsKey(id);

    public static string name_att_id(int id) => Attributes.GetValueOrDefault(id) ?? id.ToString(CultureInfo.InvariantCulture);

    /// <summary>What a state does, how often it lies there, and how long it stays.</summary>
    public static string Of(State state, GameTables tables)
    {
        var told = tables.GetDataSkillBuff(state.Row)?.GetData(DataSkillBuff.DataHeader.COMMENT) ?? "";
        if (state.Layers > 1)
            told += $"（{state.Layers}重）";
        return state.EventsLeft is { } blows ? $"{told}　还有{blows}招"
            : state.SecondsLeft is { } left and < AllFight ? $"{told}　还有{MathF.Ceiling(left)}息"
            : told;
    }
}
