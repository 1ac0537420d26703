using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.People;

/// <summary>What a teacher demands before he teaches an art, in words.</summary>
internal static class Demands
{
    /// <summary>
    /// What the hero lacks is red. The text also says how much is missing, for players who cannot tell red from other colours. Empty when
    /// the teacher demands nothing.
    /// </summary>
    public static string Of(DataSkill art)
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
        return need.IsMet ? " " + text : $"<color=cinnabar> {text}{Shortage.Behind(need.Missing)}</color>";
    }
}
