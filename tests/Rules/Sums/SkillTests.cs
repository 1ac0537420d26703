/*
 * Checks the sums behind practice, proficiency, lessons and breakthroughs against small tables
 * whose figures can be worked out by hand. Each test calls Tables, which builds a fresh GameTables
 * through SmallTables, so no test shares state with another. The expected values depend on the
 * cells set there, and changing one cell can move the results of several tests.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Parameter = Mofeng.Rules.Tables.DataParameter.DataHeader;
using Skill = Mofeng.Rules.Tables.DataSkill.DataHeader;

namespace Mofeng.Tests.Rules.Sums;

public class SkillTests
{
    /// <summary>
    /// The chance goes into base_suc of skill 10202, the only cell that varies between tests.
    /// Adding to the same file again appends another row.
    /// </summary>
    private static GameTables Tables(double chance = 50) => new SmallTables()
        .Add("Parameter.csv", (Parameter.COM_TO_PRO, 2), (Parameter.COM_TO_LEARNSUC, 2), (Parameter.COM_TO_TUPOSUC, 2),
            (Parameter.liangong_min, 10), (Parameter.zhenqi_per_nei, 2))
        .Add("Liangong.csv", (DataLiangong.DataHeader.SERIAL, 1), (DataLiangong.DataHeader.SPEED, 10), (DataLiangong.DataHeader.food, "31001|20;31002|50"))
        .Add("SkillLv.csv", (DataSkillLv.DataHeader.SERIAL, 3), (DataSkillLv.DataHeader.EXP, 100))
        .Add("SkillLv.csv", (DataSkillLv.DataHeader.SERIAL, 4), (DataSkillLv.DataHeader.EXP, 200))
        .Add("SkillLv.csv", (DataSkillLv.DataHeader.SERIAL, 5), (DataSkillLv.DataHeader.EXP, 300))
        .Add("WorkskillLv.csv", (DataWorkingSkillLv.DataHeader.id, 1), (DataWorkingSkillLv.DataHeader.exp, 10))
        .Add("WorkskillLv.csv", (DataWorkingSkillLv.DataHeader.id, 2), (DataWorkingSkillLv.DataHeader.exp, -1))
        .Add("Skill.csv", (Skill.SERIAL, 10202), (Skill.base_suc, chance), (Skill.PAS_ATTR, "30|3"), (Skill.TUPO_COST, 70))
        .Add("Skill.csv", (Skill.SERIAL, 10203), (Skill.TUPO_COST, -1))
        .Add("Skilltupo.csv", (DataSkillTupo.DataHeader.SERIAL, 0), (DataSkillTupo.DataHeader.RE_SUC, 100), (DataSkillTupo.DataHeader.MAXLV, 10),
            (DataSkillTupo.DataHeader.item, "32010|5;32011|7.5"))
        .Add("Skillcost.csv", (DataSkillCost.DataHeader.SERIAL, 70), (DataSkillCost.DataHeader.Cost, "801;802"));

    /// <summary>
    /// Comprehension 5 adds nothing, and each point above it adds 2 percent. Food multiplies the
    /// result: 8 hours at speed 10 give 80, times 1.2 for comprehension 15 is 96, times 1.2 for
    /// food is 115.2, which becomes 115.
    /// </summary>
    [Theory]
    [InlineData(8, 0, 5, 80)]
    [InlineData(8, 0, 15, 96)]
    [InlineData(8, 20, 15, 115)]
    [InlineData(12, 50, 5, 180)]
    public void A_practice_brings(int hours, int food, float comprehension, int gain) =>
        Assert.Equal(gain, Practice.Gain(hours, food, comprehension, Tables()));

    [Fact]
    public void Only_some_food_helps_a_practice()
    {
        Assert.Equal(50, Practice.FoodPercent(31002, Tables()));
        Assert.Null(Practice.FoodPercent(32001, Tables()));
    }

    /// <summary>
    /// The case of 1.00:30:00 needs the total of 24.5 hours, because its hours component alone is
    /// 0. A start in the future, seen as negative time, is not finished.
    /// </summary>
    [Theory]
    [InlineData("03:59:59", 4, false)]
    [InlineData("04:00:00", 4, true)]
    [InlineData("12:00:00", 99, true)]
    [InlineData("1.00:30:00", 8, true)]
    [InlineData("-1.00:00:00", 4, false)]
    public void A_practice_is_finished_after_its_hours(string since, int hours, bool finished) =>
        Assert.Equal(finished, Practice.IsFinished(TimeSpan.Parse(since), hours));

    /// <summary>
    /// The price is one for every ten minutes left: after 1.5 of 4 hours 150 minutes remain, which
    /// cost 15. Less than a minute costs nothing, and a negative time costs no more than the full 4
    /// hours, 24.
    /// </summary>
    [Theory]
    [InlineData("01:30:00", 4, 15)]
    [InlineData("03:59:01", 4, 0)]
    [InlineData("05:00:00", 4, 0)]
    [InlineData("-2:00:00", 4, 24)]
    public void Gold_ends_a_practice(string since, int hours, int price) =>
        Assert.Equal(price, Practice.SpeedUpPrice(TimeSpan.Parse(since), hours, Tables()));

    /// <summary>
    /// Each level uses up its own EXP: 50 + 300 = 350, less 100 for level 3 and 200 for level 4,
    /// leaves 50 at level 5. Reaching the cap drops the surplus, while a gain at the cap or a
    /// negative gain changes nothing.
    /// </summary>
    [Theory]
    [InlineData(3, 50, 300, 10, 5, 50)]
    [InlineData(3, 99, 1, 10, 4, 0)]
    [InlineData(3, 99, 1, 4, 4, 0)]
    [InlineData(4, 0, int.MaxValue, 5, 5, 0)]
    [InlineData(5, 7, 100, 5, 5, 7)]
    [InlineData(3, 50, -60, 10, 3, 50)]
    public void Proficiency_becomes_levels(int level, int exp, int gain, int cap, int newLevel, int newExp) =>
        Assert.Equal(new(newLevel, newExp), Proficiency.Add(new(level, exp), gain, cap, Tables()));

    /// <summary>
    /// The exp of -1 marks level 2 as the last one, where proficiency stays 0.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 4, 1, 7)]
    [InlineData(1, 9, 500, 2, 0)]
    [InlineData(2, 0, 5, 2, 0)]
    public void Life_skills_stop_at_the_last_level(int level, int exp, int gain, int newLevel, int newExp) =>
        Assert.Equal(new(newLevel, newExp), Proficiency.AddLife(new(level, exp), gain, Tables()));

    /// <summary>
    /// Comprehension scales the basic chance instead of adding to it: 50 times 1.2 is 60. The
    /// result stops at 100, and 33.9 loses its fraction.
    /// </summary>
    [Theory]
    [InlineData(50, 15, 60)]
    [InlineData(50, 60, 100)]
    [InlineData(33.9, 5, 33)]
    public void A_lesson_succeeds_in_percent(double basic, float comprehension, int chance)
    {
        var tables = Tables(basic);
        Assert.Equal(chance, SkillLearning.Chance(tables.data_skill["10202"], comprehension, tables));
    }

    [Theory]
    [InlineData(50, 5, 50)]
    [InlineData(50, 15, 60)]
    [InlineData(95, 15, 100)]
    public void A_breakthrough_succeeds_in_percent(double basic, float comprehension, float chance)
    {
        var tables = Tables(basic);
        Assert.Equal(chance, Breakthrough.BaseChance(tables.data_skill["10202"], 0, comprehension, tables));
    }

    [Fact]
    public void A_stage_has_its_cap_its_pills_and_its_price()
    {
        var tables = Tables();
        // Stage 1 has no row in Skilltupo.csv, so its cap is 0.
        Assert.Equal((10, 0), (Breakthrough.LevelCap(0, tables), Breakthrough.LevelCap(1, tables)));
        Assert.Equal((7.5f, null), (Breakthrough.PillBonus(32011, 0, tables), Breakthrough.PillBonus(32001, 0, tables)));
        // The stage picks a place in the Cost list of row 70. Stage 2 lies past its end and gives
        // "0", as does a TUPO_COST of -1 below.
        Assert.Equal(["801", "802", "0"], new[] { 0, 1, 2 }.Select(stage => Breakthrough.CostBag(tables.data_skill["10202"], stage, tables)));
        Assert.Equal("0", Breakthrough.CostBag(tables.data_skill["10203"], 0, tables));
    }

    /// <summary>
    /// PAS_ATTR "30|3" gives 3 of attribute 30 per level, so 6 at level 2.
    /// </summary>
    [Fact]
    public void Each_level_gives_its_attribute() =>
        Assert.Equal("30:6 22:12", GrowthTests.Text(SkillLearning.PassiveGain(Tables().data_skill["10202"], 2, Tables())));
}
