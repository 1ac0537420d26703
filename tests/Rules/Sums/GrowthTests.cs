/*
 * Checks how attributes grow: at the start of a role, by items, by acupoints and through Apply
 * itself. The common rule is that each talent point above or below 5 adds or takes a percentage,
 * which Grow puts into the tables. Results are lists of changes, which Text turns into
 * "field:value" pairs, so that order and rounding are compared as well.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Parameter = Mofeng.Rules.Tables.DataParameter.DataHeader;
using Start = Mofeng.Rules.Tables.DataDefaultUser.DataHeader;

namespace Mofeng.Tests.Rules.Sums;

public class GrowthTests
{
    private static SmallTables Grow(int percent) =>
        new SmallTables().Add("Parameter.csv", (Parameter.C_GROW_PCT, percent), (Parameter.zhenqi_per_nei, 1.5));

    /// <summary>
    /// With 10 percent, mus 15 doubles ATK from 100 to 200 and NEI from 25 to 50, and mus 4 gives
    /// nine tenths: 90 and 45. Likewise sta scales DEF and HP.
    /// </summary>
    [Theory]
    [InlineData(15, 5, 10, 200, 60, 100, 50)]
    [InlineData(4, 15, 10, 90, 120, 200, 45)]
    public void A_new_role_grows_by_its_talents(float mus, float sta, int percent, int atk, int def, int hp, int nei)
    {
        GameTables tables = Grow(percent).Add("cfg_user.csv",
            (Start.ATK, 100), (Start.DEF, 60), (Start.HP, 100), (Start.NEI, mus == 15 ? 25 : 50), (Start.DEX, 7), (Start.THROW, 3));

        var attributes = NewRole.Attributes(sta, mus, 6, 9, tables);

        Assert.Equal(60, attributes.Length);
        Assert.Equal([sta, mus, 6, 9], attributes[11..15].Select(a => a.Value));
        Assert.Equal([atk, def, 7], attributes[23..26].Select(a => a.Value));
        Assert.Equal([hp, nei * 1.5f], attributes[21..23].Select(a => a.Value));
        Assert.Equal(nei, attributes[30].Value);
        // True qi starts full, equal to its maximum in field 22.
        Assert.Equal(nei * 1.5f, attributes[15].Value);
        Assert.Equal(5, attributes[36].Value);
        Assert.Equal(0, attributes[34].Value);
    }

    /// <summary>
    /// The hero's physique of 15 doubles Atk and Nei, while Def rests on constitution 5 and stays
    /// as it is. Nei is cut before true qi follows from it: 1.3 * 2 = 2.6 becomes 2, and 2 * 1.5 =
    /// 3. True qi stops at the maximum, so 100 gives only 50. A negative count gives nothing.
    /// </summary>
    [Theory]
    [InlineData(BpAttributeName.Atk, 5, 2, 10, "23:20")]
    [InlineData(BpAttributeName.Def, 2.5, 3, 10, "24:7.5")]
    [InlineData(BpAttributeName.Nei, 10, 1, 10, "30:20 22:30")]
    [InlineData(BpAttributeName.Nei, 1.3, 1, 10, "30:2 22:3")]
    [InlineData(BpAttributeName.Dex, 1.5, 2, 10, "25:3")]
    [InlineData(BpAttributeName.Zhenqizhi, 100, 1, 10, "15:50")]
    [InlineData(BpAttributeName.Zhenqizhi, 20, 2, 10, "15:40")]
    [InlineData(BpAttributeName.Atk, 5, -2, 10, "")]
    public void An_item_gives(BpAttributeName attribute, float amount, int count, int percent, string changes) =>
        Assert.Equal(changes, Text(ItemGain.Of(attribute, amount, count, Hero().Attributes, Grow(percent))));

    /// <summary>
    /// The maximum is cut to 1000 first. A role already above its maximum gets 0 and loses nothing.
    /// </summary>
    [Theory]
    [InlineData(950, 1000.6, "15:50")]
    [InlineData(1000, 1000.6, "15:0")]
    [InlineData(1000, 900, "15:0")]
    public void True_qi_fills_up_to_a_whole_number(float held, float most, string change)
    {
        var hero = new BpUser();
        hero.Attributes.Apply([new() { Field = 15, Value = held }, new() { Field = 22, Value = most }]);
        Assert.Equal(change, Text(ItemGain.Of(BpAttributeName.Zhenqizhi, 100, 1, hero.Attributes, Grow(10))));
    }

    /// <summary>
    /// Unlike an item, an acupoint gives a single change, so Nei brings no true qi here. Scaled
    /// amounts are cut, as 7 * 1.1 = 7.7 becomes 7, but attribute 25 is neither scaled nor cut. A
    /// cell without an amount gives null.
    /// </summary>
    [Theory]
    [InlineData("23|10", 15, "23:20")]
    [InlineData("23|10", 3, "23:8")]
    [InlineData("24|7", 6, "24:7")]
    [InlineData("30|10", 5, "30:10")]
    [InlineData("25|2.5", 15, "25:2.5")]
    [InlineData("", 15, "")]
    [InlineData("23", 15, "")]
    public void An_acupoint_gives(string cell, float talent, string change)
    {
        var hero = Hero();
        // Both talents get the same value, so a row need not say which of them counts.
        hero.Attributes[11].Value = hero.Attributes[12].Value = talent;
        GameTables tables = Grow(10).Add("Jingmai.csv", (DataJingmai.DataHeader.SERIAL, 1071), (DataJingmai.DataHeader.ATTRIBUTE, cell));

        var gain = Meridian.AcupointGain(tables.data_jingmai["1071"], hero.Attributes, tables);

        Assert.Equal(change, Text(gain is null ? [] : [gain]));
    }

    [Fact]
    public void Changes_that_name_no_attribute_are_passed_over()
    {
        var hero = new BpUser();
        hero.Attributes.Apply([new() { Field = 30, Value = 2 }, new() { Field = -1, Value = 9 }, new() { Field = 5_000_000, Value = 9 }]);

        // Field 30 stretches the list to 31 entries; the field 5,000,000 must not stretch it
        // further.
        Assert.Equal(31, hero.Attributes.Count);
        Assert.Equal(2, hero.Attributes.Of(BpAttributeName.Nei));
        Assert.Equal(0, hero.Attributes.Of((BpAttributeName)(-1)));
    }

    /// <summary>A hero with 15 physique, 5 constitution, and 950 of 1000 true qi.</summary>
    private static BpUser Hero()
    {
        var hero = new BpUser();
        hero.Attributes.Apply([new() { Field = 11, Value = 5 }, new() { Field = 12, Value = 15 }, new() { Field = 15, Value = 950 }, new() { Field = 22, Value = 1000 }]);
        return hero;
    }

    /// <summary>
    /// Keeps the order of the changes; PieceTests compares with it too.
    /// </summary>
    internal static string Text(IEnumerable<AttrChange> changes) =>
        string.Join(' ', changes.Select(change => $"{change.Field}:{Figures.Text(change.Value)}"));
}
