using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Questions that several pages have about attributes, meridians and martial arts.</summary>
public sealed partial class StGame
{
    private const int AttributePages = 4;

    /// <summary>The attributes by the page ("1" to "4") that shows them, in the order of the page.</summary>
    public Dictionary<string, List<DataAttribute>> GetAttributeData() => Enumerable.Range(1, AttributePages).ToDictionary(
        page => page.ToString(CultureInfo.InvariantCulture),
        page => Tables.data_attribute.Values
            .Where(row => row.GetInt(DataAttribute.DataHeader.TYPE) == page)
            .OrderBy(row => row.GetInt(DataAttribute.DataHeader.seq))
            .ToList());

    /// <summary>The acupoints by their meridian.</summary>
    public Dictionary<string, List<DataJingmai>> GetJingmaiData() => Tables.data_jingmaiType.Values.ToDictionary(
        meridian => meridian.GetData(DataJingmaiType.DataHeader.SERIAL),
        meridian => Tables.data_jingmai.Values
            .Where(point => point.GetInt(DataJingmai.DataHeader.TYPE) == meridian.GetInt(DataJingmaiType.DataHeader.SERIAL))
            .ToList());

    /// <summary>The highest level that a martial art reaches within a stage.</summary>
    public int LevelToMaxLevel(int tupo) => Breakthrough.LevelCap(tupo, Tables);

    /// <summary>The bag that the next breakthrough costs; "0" when it costs nothing.</summary>
    public string GetTupoCostid(BpSkill skill) =>
        Tables.GetDataSkill(KeyOf(skill.Serial)) is { } row ? Breakthrough.CostBag(row, skill.Tupo, Tables) : "0";

    /// <summary>Whether an art stands still at its cap and can go beyond it now: no failure weakens the art, and the hero has what that takes.</summary>
    public bool JudgeTupoIconIsHave(BpSkill skill) => Breakthroughs.IsDue(skill) && !Breakthroughs.IsRecovering(skill) && JudgeItembagxiaohao(GetTupoCostid(skill));

    /// <summary>An attribute with an amount of it, as one reads it: "内力+15", "爆击+3%".</summary>
    /// <param name="attribute">Its number.</param>
    /// <param name="amount">How much.</param>
    /// <param name="plus">What stands between.</param>
    /// <param name="percent">What stands behind an amount that is one.</param>
    public string AttributeText(int attribute, float amount, string plus = "+", string percent = "%") =>
        AttributeName(attribute) + plus + AmountText(attribute, amount, percent);

    /// <summary>The same without the name.</summary>
    /// <inheritdoc cref="AttributeText"/>
    public string AmountText(int attribute, float amount, string percent = "%") =>
        Figures.Shown(amount) + (Tables.GetDataAttribute(KeyOf(attribute))?.GetInt(DataAttribute.DataHeader.valuetype) == 1 ? "" : percent);

    /// <summary>Whether there is a manual in the bag from which the hero can still learn.</summary>
    public bool JudgeIsHaveSkillBook() => listBagData.Values.Any(entry =>
        IsOfUse(entry) && Tables.GetDataItem(KeyOf(entry.Id))?.GetData(DataItem.DataHeader.TYPE) == "1");

    /// <summary>Whether using an item of the bag would do something now. A manual is read once, and a full pool takes no more.</summary>
    public bool IsOfUse(BpBagData entry) =>
        entry.Type == BpItemType.Item && Tables.GetDataItem(KeyOf(entry.Id)) is { } row && row.GetData(DataItem.DataHeader.kind) == "1"
        && ListCell.Single(row.GetData(DataItem.DataHeader.EFFECT)) is var effect && effect.Int(0) switch
        {
            ItemEffects.Manual => listSkill.GetValueOrDefault(effect[1]) is not { Level: > 0 },
            (int)BpAttributeName.Zhenqizhi => bp_user.Attributes.Of(BpAttributeName.Zhenqizhi) < bp_user.Attributes.Of(BpAttributeName.Zhengqi),
            _ => true,
        };
}
