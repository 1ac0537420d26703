using System.Globalization;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Words about martial arts: kind, origin, cost and effect.</summary>
public static class ArtWords
{
    private static GameTables Tables => StResource.GetInstance();

    public static string GetskillType(int type) => type switch
    {
        1 => "外功",
        2 => "内功",
        3 => "心法",
        4 => "轻功",
        _ => Unknown("魔法，ERROR", "魔法"),
    };

    /// <summary>Empty for an art without an element.</summary>
    public static string elementAndType(int element) => element switch
    {
        0 => "",
        1 => "金系",
        2 => "木系",
        3 => "水系",
        4 => "火系",
        5 => "土系",
        _ => Unknown("光系，ERROR", ""),
    };

    /// <summary>The colour for an art's name. The colour of the lowest quality is too pale to be read, so that name is written in ink.</summary>
    public static string color_name(int quality) => quality is >= 2 and <= 5 ? $"quality{quality}" : "ink";

    public static string Name(DataSkill art) => $"<color={color_name(art.GetInt(DataSkill.DataHeader.QUALITY))}>{art.GetData(DataSkill.DataHeader.NAME)}</color>";

    /// <summary>School, kind and element: "华山派 · 外功 · 金系".</summary>
    public static string Origin(DataSkill art) => string.Join(" · ", new[]
    {
        Tables.GetDataSchool(art.GetData(DataSkill.DataHeader.SCHOOL))?.GetData(DataSchool.DataHeader.NAME) ?? "江湖",
        GetskillType(art.GetInt(DataSkill.DataHeader.TYPE)),
        elementAndType(art.GetInt(DataSkill.DataHeader.ELEMENT)),
    }.Where(word => word.Length > 0));

    /// <summary>What it costs to play the art in a fight; empty for arts that are never played.</summary>
    public static string Cost(DataSkill art)
    {
        if (art.GetInt(DataSkill.DataHeader.TYPE) > 2)
            return "";
        if (ListCell.Single(art.GetData(DataSkill.DataHeader.COST)) is not { Count: 2 } cost)
            return "每招不费体力";
        var pool = Tables.GetDataSkillQi(cost[0])?.GetData(DataSkillQi.DataHeader.COMMENT);
        return cost.Int(1) == 0 ? $"每招用尽{pool}" : $"每招 {cost[1]} 点{pool}";
    }

    /// <summary>A factor with two decimals.</summary>
    public static string Factor(float value) => value.ToString("F2", CultureInfo.InvariantCulture);

    /// <summary>The attribute that the art adds at this level, also outside fights: "武力+15".</summary>
    /// <inheritdoc cref="StGame.AttributeText"/>
    public static string Passive(DataSkill art, int level, string plus = "+", string percent = ".0%") =>
        SkillLearning.PassiveGain(art, level, Tables) is [var gain, ..]
            ? StGame.GetInstance().AttributeText(gain.Field, gain.Value, plus, percent)
            : "";

    /// <summary>The amount that the art adds to its attribute, without the attribute's name.</summary>
    public static string PassiveAmount(DataSkill art, int levels, string percent = ".0%") =>
        SkillLearning.PassiveGain(art, levels, Tables) is [var gain, ..] ? StGame.GetInstance().AmountText(gain.Field, gain.Value, percent) : "";

    private static string Unknown(string complaint, string otherwise)
    {
        Log.Error(complaint);
        return otherwise;
    }
}
