using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.People;

/// <summary>How people speak of martial arts.</summary>
internal static class SkillWords
{
    private static readonly string[] Kinds = ["", "外功", "内功", "心法", "轻功"];
    private static readonly string[] Elements = ["", "金系", "木系", "水系", "火系", "土系"];

    public static string Kind(DataSkill art) => Kinds.ElementAtOrDefault(art.GetInt(DataSkill.DataHeader.TYPE)) ?? "";

    /// <summary>Empty for arts that belong to none of the five.</summary>
    public static string Element(DataSkill art) => Elements.ElementAtOrDefault(art.GetInt(DataSkill.DataHeader.ELEMENT)) ?? "";

    /// <summary>What the hero gains by knowing it, each level anew.</summary>
    public static string Passive(DataSkill art)
    {
        var gain = ListCell.Single(art.GetData(DataSkill.DataHeader.PAS_ATTR));
        if (gain.Count < 2 || StResource.GetInstance().GetDataAttribute(gain[0]) is not { } attribute)
            return "";
        var unit = attribute.GetInt(DataAttribute.DataHeader.valuetype) == 1 ? "" : "%";
        return $"{attribute.GetData(DataAttribute.DataHeader.NAME)}    + {gain[1]}{unit}";
    }

    /// <summary>What a teacher asks for, with what the hero lacks in red. Empty when he asks for nothing.</summary>
    public static string Needs(DataSkill art)
    {
        Requirement.TryRead(art.GetData(DataSkill.DataHeader.LEARN_NEED), StGame.GetInstance(), out var needs);
        return needs.Count == 0 ? "" : "需要：" + string.Concat(needs.Select(Say));
    }

    private static string Say(Need need)
    {
        var tables = StResource.GetInstance();
        var text = need.Kind switch
        {
            Field.Skill => $"{tables.GetDataSkill(need.Id)?.GetData(DataSkill.DataHeader.NAME)}{need.Value}级",
            Field.Meridian => $"{tables.GetDatajingmaitype(need.Id)?.GetData(DataJingmaiType.DataHeader.NAME)}{need.Value}重",
            _ => $"{tables.GetDataAttribute(need.Id)?.GetData(DataAttribute.DataHeader.NAME)}{need.Value}",
        };
        return need.IsMet ? " " + text : $"<color=cinnabar> {text}</color>";
    }
}
