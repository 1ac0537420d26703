using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>Questions about attributes, meridians and martial arts that several pages ask.</summary>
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

    /// <summary>The highest level that a martial art can reach in this stage of breakthrough.</summary>
    public int LevelToMaxLevel(int tupo) => Breakthrough.LevelCap(tupo, Tables);

    /// <summary>The id of the price for an art's next breakthrough; "0" when it costs nothing.</summary>
    public string GetTupoCostid(BpSkill skill) =>
        Tables.GetDataSkill(KeyOf(skill.Serial)) is { } row ? Breakthrough.CostBag(row, skill.Tupo, Tables) : "0";

    /// <summary>Whether an art can break through now: it is at its highest level, not weakened by a failure, and the hero can pay.</summary>
    public bool JudgeTupoIconIsHave(BpSkill skill) => Breakthroughs.IsDue(skill) && !Breakthroughs.IsRecovering(skill) && Spending.CanPay(GetTupoCostid(skill));

    /// <summary>An attribute with an amount, as the player reads it: "内力+15", "爆击+3%".</summary>
    /// <param name="attribute">The attribute's number.</param>
    /// <param name="plus">The text between name and amount.</param>
    /// <param name="percent">The text behind an amount that is a percentage.</param>
    public string AttributeText(int attribute, float amount, string plus = "+", string percent = "%") =>
        Tables.GetDataAttribute(KeyOf(attribute))?.GetData(DataAttribute.DataHeader.NAME) + plus + AmountText(attribute, amount, percent);

    /// <summary>The amount without the attribute's name.</summary>
    /// <inheritdoc cref="AttributeText"/>
    public string AmountText(int attribute, float amount, string percent = "%") =>
        Figures.Shown(amount) + (Tables.GetDataAttribute(KeyOf(attribute))?.GetInt(DataAttribute.DataHeader.valuetype) == 1 ? "" : percent);
}
