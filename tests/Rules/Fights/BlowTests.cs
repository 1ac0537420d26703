/*
 * Checks what a single blow does: its damage, the rolls, shields, and what states make of it. Each
 * test fills a Ring with attributes written as number=value, states, and the arts of both sides,
 * then compares the trace lines that Told picks out by kind. The sides take turns and the hero
 * begins, so the order of Hero and Foe calls in a chain matters only within one side. Health
 * starts at 1000 unless a test changes it, and Draws fixes the random numbers in the order in
 * which they are used.
 */
namespace Mofeng.Tests.Rules.Fights;

public class BlowTests
{
    /// <summary>
    /// BASE_WU and BASE_NEI are percentages of what is left after defence, and BASE_DMG is added as
    /// it is. At level 3 that gives 10 + 2 × 5 = 20 and 25 + 2 × 2.5 = 30 % of 100, together 50. At
    /// level 0 it is 5 + 22.5 = 27.5, and the fraction is dropped. The bonus and the reduction
    /// multiply: 100 × 1.2 × 0.75 = 90.
    /// </summary>
    [Theory]
    // force and defence
    [InlineData("23=150", "24=100", "BASE_WU=100", 1, 50)]
    [InlineData("23=100", "24=100", "BASE_WU=100", 1, 0)]
    // inner power; 0.4 of the other side's is taken off
    [InlineData("30=50", "30=100", "BASE_NEI=100", 1, 10)]
    [InlineData("30=40", "30=100", "BASE_NEI=100", 1, 0)]
    // level 1 adds nothing, and level 0 takes one step off
    [InlineData("23=100", "", "BASE_DMG=10 ADD_DMG=5 BASE_WU=25 ADD_WU=2.5", 1, 35)]
    [InlineData("23=100", "", "BASE_DMG=10 ADD_DMG=5 BASE_WU=25 ADD_WU=2.5", 3, 50)]
    [InlineData("23=100", "", "BASE_DMG=10 ADD_DMG=5 BASE_WU=25 ADD_WU=2.5", 0, 27)]
    // a fifth more, then a quarter less
    [InlineData("37=20", "38=25", "BASE_DMG=100", 1, 90)]
    // one of two random factors, here the lower one
    [InlineData("", "", "BASE_DMG=100 DMG_RND=10", 1, 90)]
    public void The_damage_of_a_plain_blow(string hero, string foe, string cells, int level, int damage)
    {
        var ring = new Ring { HeroAttributes = hero, FoeAttributes = foe }.Hero($"hit:2 {cells}", level: level);

        Assert.Equal($"foe show putong {damage} / foe hp {1000 - damage}", ring.Told("show hp"));
    }

    [Fact]
    public void The_opponent_strikes_with_the_heros_level_of_the_same_art()
    {
        // Level 3 gives 10 + 2 × 5 = 20, and level 0 gives 10 - 5 = 5.
        var ring = new Ring().Foe("hit:2 BASE_DMG=10 ADD_DMG=5", level: 3).Foe("hit:2 BASE_DMG=10 ADD_DMG=5", level: 0);

        Assert.Equal("hero show putong 20 / hero show putong 5", ring.Told("show"));
    }

    /// <summary>
    /// The first number decides on a critical blow, the next on dodging or parrying, and the last
    /// picks the final factor in percent: 1 stands for 100 and 2 for 101, so 150 becomes 151.5 and
    /// shows as 151. A number equal to the chance still succeeds. Parrying takes the range above
    /// dodging, here 31 to 50. A dodged blow still shows its damage but leaves health alone.
    /// </summary>
    [Theory]
    // A critical blow does 150 %, and the bonus of 50 makes it 200 %. It cannot be dodged, so no number is drawn for that.
    [InlineData("28=100 39=50", "", new long[] { 100, 1 }, "hit 10001 100,100 100>200>200>200>200>200>20000>200=200 / foe show baoji 200 / foe hp 800")]
    [InlineData("28=30", "", new long[] { 30, 2 }, "hit 10001 30,101 100>150>150>150>150>150>15150>151.5=151 / foe show baoji 151 / foe hp 849")]
    // the opponent dodges when the number is up to 30, and parries half of the damage when it is up to 50
    [InlineData("", "26=30 27=20", new long[] { 100, 30, 1 }, "hit 10001 100,30,100 100>100>100>100>100>100>10000>100=100 / foe show duoshan 100 / foe hp 1000")]
    [InlineData("", "26=30 27=20", new long[] { 100, 31, 1 }, "hit 10001 100,31,100 100>50>50>50>50>50>5000>50=50 / foe show zhaojia 50 / foe hp 950")]
    [InlineData("", "26=30 27=20", new long[] { 100, 50, 1 }, "hit 10001 100,50,100 100>50>50>50>50>50>5000>50=50 / foe show zhaojia 50 / foe hp 950")]
    [InlineData("", "26=30 27=20", new long[] { 100, 51, 1 }, "hit 10001 100,51,100 100>100>100>100>100>100>10000>100=100 / foe show putong 100 / foe hp 900")]
    // When dodging and parrying together are sure, a parry takes nothing off the damage.
    [InlineData("", "26=60 27=60", new long[] { 100, 60, 1 }, "hit 10001 100,60,100 100>100>100>100>100>100>10000>100=100 / foe show duoshan 100 / foe hp 1000")]
    [InlineData("", "26=60 27=60", new long[] { 100, 61, 1 }, "hit 10001 100,61,100 100>100>100>100>100>100>10000>100=100 / foe show zhaojia 100 / foe hp 900")]
    public void Rolls_decide_what_becomes_of_a_blow(string hero, string foe, long[] draws, string told)
    {
        var ring = new Ring { HeroAttributes = hero, FoeAttributes = foe, Draws = draws }.Hero("hit:2 BASE_DMG=100");

        Assert.Equal("foe " + told, ring.Told("hit show hp"));
    }

    [Fact]
    public void A_blow_at_oneself_meets_the_own_defence()
    {
        // Inner power gives 100 - 0.4 × 100 = 60 and force gives 50 - 20 = 30. Measured against
        // the opponent's 900, both would come to nothing.
        var ring = new Ring { HeroAttributes = "30=100 23=50 24=20", FoeAttributes = "30=900 24=900" }.Hero("hit:1 BASE_NEI=100 BASE_WU=100");

        Assert.Equal("hero show putong 90 / hero hp 910", ring.Told("show hp"));
    }

    [Fact]
    public void A_blow_at_both_rolls_twice_and_strikes_the_own_side_first()
    {
        // The first two numbers belong to the critical blow at the hero himself, which skips the
        // roll for dodging. The other three belong to the blow at the opponent: not critical,
        // dodged at 50, factor 100.
        var draws = new long[] { 1, 1, 100, 50, 1 };
        var ring = new Ring { HeroAttributes = "28=1", FoeAttributes = "26=50", Draws = draws }.Hero("hit:3 BASE_DMG=100");

        Assert.Equal("hero show baoji 150 / hero hp 850 / foe show duoshan 100 / foe hp 1000", ring.Told("show hp"));
    }

    /// <summary>
    /// For the hero the percentages add up first: 100 less 10 % and 20 % is 70, and 20 points off
    /// leave 50. For the opponent it is 100 less 10 %, then 20 points off, so 70.
    /// </summary>
    [Theory]
    // The hero's resistance counts twice, as 20 % and as 20 points. The opponent's counts once, as points.
    [InlineData(true, "foe show putong 70")]
    [InlineData(false, "hero show putong 50")]
    public void Resistance_to_an_element(bool heroStrikes, string told)
    {
        var ring = new Ring { HeroAttributes = "38=10 47=20", FoeAttributes = "38=10 47=20" };
        _ = heroStrikes ? ring.Hero("hit:2 BASE_DMG=100", "ELEMENT=4") : ring.Foe("hit:2 BASE_DMG=100", "ELEMENT=4");

        Assert.Equal(told, ring.Told("show"));
    }

    /// <summary>
    /// Attribute 46 belongs to element 4, so an art of element 1 gets nothing from it.
    /// </summary>
    [Theory]
    [InlineData(1, 100)]
    [InlineData(4, 130)]
    public void Damage_of_an_element_is_added_to_its_own_arts(int element, int damage)
    {
        var ring = new Ring { HeroAttributes = "46=30" }.Hero("hit:2 BASE_DMG=100", $"ELEMENT={element}");

        Assert.Equal($"foe show putong {damage}", ring.Told("show"));
    }

    [Theory]
    // A shield of 30 breaks and takes off only that much. One of 100 or more takes off the whole blow.
    [InlineData(30, "hit:2 BASE_DMG=100", "foe show putong 100 / foe shield 0 / foe layers 25 0 / foe show xishou 30 / foe hp 930")]
    [InlineData(130, "hit:2 BASE_DMG=100", "foe show putong 100 / foe shield 30 / foe show xishou 100 / foe hp 1000")]
    [InlineData(100, "hit:2 BASE_DMG=100", "foe show putong 100 / foe shield 0 / foe layers 25 0 / foe show xishou 100 / foe hp 1000")]
    public void A_shield_takes_the_blow_first(int points, string blow, string told)
    {
        // The shield is 100 % of attribute 30. That is also inner power, but the blow has no
        // BASE_NEI, so the damage stays 100. The hero's empty first turn gives the opponent time
        // to lay the shield before the blow.
        var ring = new Ring { FoeAttributes = $"30={points}" }
            .State(25, "BUFF_EFFECT=4 BUFF_VALUE=30 BUFF_VALUE2=100 DOT_TYPE=2 DOT_TYPE2=3")
            .Hero("").Hero(blow).Foe("lay:1:25:1");

        Assert.Equal($"foe shield {points} / {told}", ring.Told("show hp shield layers"));
    }

    [Fact]
    public void A_blow_that_is_resisted_too_well_heals_or_feeds_the_shield()
    {
        // 100 less 150 points is -50. Without a shield this heals, even above 1000. With one, the
        // shield takes the -50 and grows from 40 to 90, so health stays at 1050.
        var ring = new Ring { FoeAttributes = "47=150 30=40" }
            .State(25, "BUFF_EFFECT=4 BUFF_VALUE=30 BUFF_VALUE2=100 DOT_TYPE=2 DOT_TYPE2=3")
            .Hero("hit:2 BASE_DMG=100", "ELEMENT=4").Foe("lay:1:25:1").Hero("hit:2 BASE_DMG=100", "ELEMENT=4");

        Assert.Equal(
            "foe show putong -50 / foe hp 1050 / foe shield 40 / foe show putong -50 / foe shield 90 / foe show xishou -50 / foe hp 1050",
            ring.Told("show hp shield"));
    }

    [Fact]
    public void Nothing_gets_through_a_golden_body_and_nothing_comes_back()
    {
        // State 20 would give the hero a tenth of the damage back. Neither a line for that nor one
        // for health may appear.
        var ring = new Ring()
            .State(21, "BUFF_EFFECT=2 DOT_TYPE=2 DOT_TYPE2=3")
            .State(20, "BUFF_EFFECT=1 BUFF_VALUE=10 DOT_TYPE=2 DOT_TYPE2=3")
            .Hero("lay:1:20:1").Foe("lay:1:21:1").Hero("hit:2 BASE_DMG=100");

        Assert.Equal("foe show wudi 0", ring.Told("show hp"));
    }

    [Fact]
    public void Lifesteal_heals_up_to_full_health_and_reflection_only_shows()
    {
        // The blow at himself brings the hero to 992 without any lifesteal. A blow of 55 then
        // shows 11 reflected, yet his health only rises by 5.5. After the blow of 99 he would have
        // 1007.4 and stops at 1000, though the full 9.9 is shown, with the inexactness of a float.
        var ring = new Ring { FoeAttributes = "21=900" }
            .State(20, "BUFF_EFFECT=1 BUFF_VALUE=10 DOT_TYPE=2 DOT_TYPE2=3")
            .State(22, "BUFF_EFFECT=3 BUFF_VALUE=20 DOT_TYPE=2 DOT_TYPE2=3")
            .Hero("lay:1:20:1").Foe("lay:1:22:1")
            .Hero("hit:1 BASE_DMG=8").Foe("")
            .Hero("hit:2 BASE_DMG=55").Foe("")
            .Hero("hit:2 BASE_DMG=99");

        Assert.Equal(
            "hero show putong 8 / hero hp 992"
            + " / foe show putong 55 / foe hp 845 / hero show fanshang 11 / hero hp 997.5 / hero show xixue 5.5"
            + " / foe show putong 99 / foe hp 746 / hero show fanshang 19 / hero hp 1000 / hero show xixue 9.89999962",
            ring.Told("show hp"));
    }

    [Fact]
    public void Health_above_the_most_is_lost_with_the_next_blow_by_the_hero_only()
    {
        const string Healing = "BUFF_EFFECT=6 BUFF_VALUE=20 BUFF_VALUE2=200 DOT_TYPE=1 DOT_TYPE2=3";
        // Both sides are healed to 1200. The opponent's blow strikes its own side first and takes
        // 20 from 1200, but the hero falls from 1200 to 1000 before his 20 are taken, which leaves
        // 980.
        var ring = new Ring().State(31, Healing).Hero("lay:3:31:1").Foe("hit:3 BASE_DMG=20");

        Assert.Equal("hero hp 1200 / foe hp 1200 / foe hp 1180 / hero hp 980", ring.Told("hp"));
        Assert.Contains("foe state 1000/1180", string.Join('\n', ring.Trace()));
    }

    [Theory]
    [InlineData("hit:1 BASE_DMG=1")]
    [InlineData("")]
    public void The_timeline_goes_by_the_last_blow_at_the_other_however_long_ago(string next)
    {
        // The later arts strike nobody or only the one who plays them, yet each side keeps the
        // ending, _2 or _3, of its earlier blow at the other.
        var ring = new Ring { FoeAttributes = "26=100", HeroAttributes = "26=100" }
            .Hero("hit:2 BASE_DMG=100").Foe("hit:2 BASE_DMG=100").Hero(next).Foe("");

        Assert.Equal("hero play 101_2 / foe play 501_3 / hero play 102_2 / foe play 502_3", ring.Told("play", 2));
    }
}
