/*
 * Checks the conditions that an effect can carry in its COND cells. A condition answers yes or no,
 * which decides whether the effect happens, and some kinds also give a number that later effects
 * of the same art can use. The tests read the answer from the "cond" lines of a Ring's trace, and
 * some also look at health to see whether the blow landed.
 */
namespace Mofeng.Tests.Rules.Fights;

public class ConditionTests
{
    private const string Qi = "BUFF_EFFECT=9 BUFF_VALUE=4 DOT_TYPE=1 DOT_TYPE2=3";

    /// <summary>
    /// The second number compares: 1 is more, 2 equal, 3 less. Shares are cut to whole percent, so
    /// 455 of 1000 equals 45. Kind 4 divides the lead over the other side, (7 - 2) / 2 = 2, kind 5
    /// one side's own points, 7 / 3 = 2, and kind 6 counts full tenths of health left or lost, 4 or
    /// 5.
    /// </summary>
    [Theory]
    // compares an attribute with the other side's
    [InlineData("1 1 23 0", "yes 0")]
    [InlineData("1 2 23 0", "no 0")]
    [InlineData("1 3 23 0", "no 0")]
    [InlineData("1 4 23 0", "no 0")]
    // compares the points in pool 4: 7 against 2
    [InlineData("2 1 4 0", "yes 0")]
    [InlineData("2 2 4 0", "no 0")]
    [InlineData("2 3 4 0", "no 0")]
    // health is 455 of 1000
    [InlineData("3 3 20 50", "yes 0")]
    [InlineData("3 1 20 45", "no 0")]
    [InlineData("3 2 20 45", "yes 0")]
    // compares with the value at the beginning: force is 100 %, true qi 30 of 60; if there was nothing, every share counts as 0
    [InlineData("3 2 23 100", "yes 0")]
    [InlineData("3 2 15 50", "yes 0")]
    [InlineData("3 2 24 0", "yes 0")]
    // the answer is a number, and always yes
    [InlineData("4 1 4 2", "yes 2")]
    [InlineData("4 3 4 2", "yes 0")]
    [InlineData("4 2 4 2", "yes 0")]
    [InlineData("5 1 4 3", "yes 2")]
    [InlineData("5 2 4 2", "yes 1")]
    [InlineData("6 1 20 0", "yes 4")]
    [InlineData("6 2 20 0", "yes 5")]
    [InlineData("8 0 31 2", "yes 2")]
    // dividing by 0, and numbers that do not exist
    [InlineData("4 1 4 0", "yes 0")]
    [InlineData("8 0 77 1", "yes 0")]
    [InlineData("2 2 9 0", "yes 0")]
    [InlineData("1 2 60 0", "yes 0")]
    // the layers of a state
    [InlineData("7 0 31 5", "yes 0")]
    [InlineData("7 0 31 6", "no 0")]
    [InlineData("7 0 32 0", "yes 0")]
    // the last art was of kind 2
    [InlineData("10 1 2 0", "yes 0")]
    [InlineData("10 1 1 0", "no 0")]
    [InlineData("10 2 101 0", "yes 0")]
    [InlineData("10 2 102 0", "no 0")]
    [InlineData("10 3 101 0", "no 0")]
    // kinds of conditions that do not exist
    [InlineData("0 0 0 0", "yes 0")]
    [InlineData("11 0 0 0", "yes 0")]
    public void A_condition_holds_or_counts(string condition, string answer)
    {
        var parts = condition.Split(' ');
        var cells = $"COND_TARGET=1 COND_TYPE={parts[0]} COND_TYPE2={parts[1]} COND_VALUE={parts[2]} COND_VALUE2={parts[3]}";
        // The hero's first art prepares what is asked about: 7 points against 2 in pool 4, five
        // layers of state 31, and 1000 - 545 = 455 health. State 32 is known but not laid.
        var ring = new Ring { HeroAttributes = "23=100 15=30 22=60", FoeAttributes = "23=99" }
            .State(31, "BUFF_EFFECT=6 BUFF_VALUE=25 BUFF_VALUE2=1 DOT_TYPE=2 DOT_TYPE2=3").State(32, Qi)
            .State(41, $"{Qi} BUFF_VALUE2=7").State(42, $"{Qi} BUFF_VALUE2=2")
            .Hero("lay:1:41:0; lay:2:42:0; lay:1:31:5; hit:1 BASE_DMG=545", "TYPE=2")
            .Hero($"hit:2 {cells} BASE_DMG=1");

        Assert.Equal($"hero cond {parts[0]} {answer}", ring.Told("cond"));
        // A count of 0 is still a yes, so the blow lands.
        Assert.Equal(answer.StartsWith("yes"), ring.Told("hp").Contains("foe hp 999"));
    }

    [Theory]
    [InlineData(30, "yes 0 30")]
    [InlineData(31, "no 0 31")]
    public void A_chance_is_rolled(int roll, string answer)
    {
        // A roll equal to the chance succeeds, and the trace adds the roll to the answer.
        var ring = new Ring { Draws = [roll] }.Hero("hit:2 COND_TARGET=2 COND_TYPE=9 COND_VALUE2=30");

        Assert.Equal($"hero cond 9 {answer}", ring.Told("cond"));
    }

    [Fact]
    public void Before_his_first_art_nobody_has_a_last_one()
    {
        const string Last = "COND_TYPE=10 COND_TYPE2=1 COND_VALUE=1";
        // COND_TARGET is seen from the one who plays: 1 is himself, 2 the other. The art being
        // played does not count as his last, so only the opponent's look at the hero finds one.
        var ring = new Ring()
            .Hero($"hit:2 COND_TARGET=1 {Last}; hit:2 COND_TARGET=2 {Last}")
            .Foe($"hit:2 COND_TARGET=1 {Last}; hit:2 COND_TARGET=2 {Last}");

        Assert.Equal("hero cond 10 no 0 / hero cond 10 no 0 / foe cond 10 no 0 / foe cond 10 yes 0", ring.Told("cond"));
    }

    [Theory]
    [InlineData("COND_TARGET=0 COND_TYPE=1 COND_TYPE2=3")]
    [InlineData("COND_TARGET=3 COND_TYPE=1 COND_TYPE2=3")]
    [InlineData("COND_TARGET=1 COND_TYPE=-1 COND_TYPE2=3")]
    public void Without_somebody_to_look_at_or_a_kind_there_is_no_condition(string cells)
    {
        // No "cond" line appears and the blow lands, unlike kinds 0 and 11 above, which are still
        // answered with yes.
        var ring = new Ring().Hero($"hit:2 BASE_DMG=1 {cells}");

        Assert.Equal("foe hp 999", ring.Told("cond hp"));
    }

    [Fact]
    public void What_is_counted_stays_until_the_art_is_over()
    {
        const string Count = "COND_TARGET=1 COND_TYPE=6 COND_TYPE2=1 COND_VALUE=20";
        // Full health counts 10 tenths, and EXTRA_VALUE adds 2 for each: 5 + 10 × 2 = 25. In the
        // next art the count is gone, and 5 remains.
        var ring = new Ring()
            .State(31, "BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=5 EXTRA_VALUE=2 DOT_TYPE=2 DOT_TYPE2=3")
            .Hero($"hit:2 {Count}; lay:1:31:1").Hero("lay:1:31:1");

        Assert.Equal("hero buff 31 31 1 25 / hero buff 31 31 2 5", ring.Told("buff"));
    }
}
