/*
 * Checks what happens when states are laid, stacked, taken off or cleared, and how the kill works.
 * Each test writes table rows and arts into a Ring; Told or Trace then replays the whole duel and
 * gives its lines as text. Told keeps the lines with the wanted words and cuts off the times, so
 * an expected string also proves that no other line with those words came between. A buff line
 * gives the bearer, the state's number twice, the layers and the amount of one layer.
 */
namespace Mofeng.Tests.Rules.Fights;

public class StateTests
{
    /// <summary>
    /// Held keeps its layers until something takes them; Once makes its change and leaves no layer
    /// behind, so its buff lines show 0 layers. Tests put other cells beside them, and of two cells
    /// with the same name the later one counts.
    /// </summary>
    private const string Held = "DOT_TYPE=2 DOT_TYPE2=3", Once = "DOT_TYPE=1 DOT_TYPE2=3";

    [Fact]
    public void Layers_add_up_to_the_most_of_the_row_that_is_placed()
    {
        // With MAX=3 the layers go 2, then 3 instead of 4, then stay at 3, which gives 3 x 10 = 30
        // on attribute 24. With MAX=0 the placing is still told, but with 0 layers, and neither
        // the attribute nor the list of states changes.
        var ring = new Ring()
            .State(31, $"MAX=3 BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=10 {Held}")
            .State(32, $"MAX=0 BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=10 {Held}")
            .Hero("lay:1:31:2; lay:1:31:2; lay:1:31:1; lay:1:32:1");

        Assert.Equal("hero buff 31 31 2 10 / hero buff 31 31 3 10 / hero buff 31 31 3 10 / hero buff 32 32 0 10", ring.Told("buff"));
        Assert.Contains("hero state 1000/1000 qi=1,0,0,0,0,0 shield=0 attr=24:30 buffs=31:3:-", string.Join('\n', ring.Trace()));
    }

    [Fact]
    public void A_state_counts_for_the_rows_after_it()
    {
        // BASE_WU=100 strikes for the whole of attribute 23, which is 0 at first. Three layers of
        // 10 make the second blow 30, and 5 more make the third 35. An effect therefore sees what
        // earlier effects of the same art have laid.
        var ring = new Ring()
            .State(31, $"BUFF_EFFECT=6 BUFF_VALUE=23 BUFF_VALUE2=10 {Held}").State(32, $"BUFF_EFFECT=6 BUFF_VALUE=23 BUFF_VALUE2=5 {Held}")
            .Hero("hit:2 BASE_WU=100; lay:1:31:3; hit:2 BASE_WU=100; lay:1:32:1; hit:2 BASE_WU=100");

        Assert.Equal("foe hp 1000 / foe hp 970 / foe hp 935", ring.Told("hp"));
    }

    [Theory]
    // Three layers of 15 % of 1000, and of 30 % of 100. The sum for the hero falls just below a whole number, and is cut off.
    [InlineData("hero", 1, 1000, 15, 2, 150, 300)]
    [InlineData("hero", 1, 1000, 15, 3, 150, 449)]
    [InlineData("hero", 1, 100, 30, 3, 30, 89)]
    [InlineData("hero", 2, 1000, 15, 3, 150, 450)]
    [InlineData("foe", 1, 1000, 15, 3, 150, 450)]
    [InlineData("foe", 2, 1000, 15, 3, 150, 450)]
    [InlineData("hero", 2, 100, 30, 3, 30, 90)]
    [InlineData("foe", 1, 100, 30, 3, 30, 90)]
    [InlineData("foe", 2, 100, 30, 3, 30, 90)]
    public void A_shield_is_a_share_of_the_caster_for_each_layer(
        string caster, int target, int attribute, int percent, int layers, int amount, int points)
    {
        // Only the caster has attribute 30, so a share taken from the bearer would give 0 whenever
        // the two differ.
        var ring = new Ring { HeroAttributes = caster == "hero" ? $"30={attribute}" : "", FoeAttributes = caster == "foe" ? $"30={attribute}" : "" }
            .State(25, $"BUFF_EFFECT=4 BUFF_VALUE=30 BUFF_VALUE2={percent} {Held}");
        _ = caster == "hero" ? ring.Hero($"lay:{target}:25:{layers}") : ring.Foe($"lay:{target}:25:{layers}");

        // The target is seen from the caster: 1 is himself, 2 the other. A foe who casts on 2
        // gives false == false, so the hero bears the shield.
        var bearer = (caster == "hero") == (target == 1) ? "hero" : "foe";
        Assert.Equal($"{bearer} shield {points} / {bearer} buff 25 25 {layers} {amount}", ring.Told("shield buff"));
    }

    [Fact]
    public void A_shield_placed_again_is_whole_and_one_that_ends_is_empty()
    {
        // The blow of 90 leaves 10 of 100. The second layer then sets the shield to 2 x 100 = 200,
        // not to 10 + 100. Taking off -1 layers removes them all and the shield with them, so the
        // 50 goes straight to health.
        var ring = new Ring { FoeAttributes = "30=100" }
            .State(25, $"BUFF_EFFECT=4 BUFF_VALUE=30 BUFF_VALUE2=100 {Held}")
            .Hero("").Foe("lay:1:25:1").Hero("hit:2 BASE_DMG=90").Foe("lay:1:25:1")
            .Hero("take:2:25:-1; hit:2 BASE_DMG=50");

        Assert.Equal("foe shield 100 / foe shield 10 / foe hp 1000 / foe shield 200 / foe layers 25 0 / foe hp 950", ring.Told("shield layers hp"));
    }

    [Theory]
    // Lifesteal and reflection, which also count the two points of stamina that the art has cost.
    [InlineData("BUFF_EFFECT=1 BUFF_VALUE=10 EXTRA_VALUE=5", 20)]
    [InlineData("BUFF_EFFECT=3 BUFF_VALUE=10 EXTRA_VALUE=0", 10)]
    [InlineData("BUFF_EFFECT=2", 0)]
    // A share of the bearer's attribute, a fixed amount, and a share of the caster's attribute.
    [InlineData("BUFF_EFFECT=5 BUFF_VALUE=24 BUFF_VALUE2=10", 20)]
    [InlineData("BUFF_EFFECT=5 BUFF_VALUE=24 BUFF_VALUE2=10 BUFF_EFFECT2=2", -20)]
    [InlineData("BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=7 EXTRA_VALUE=4", 15)]
    [InlineData("BUFF_EFFECT=7 BUFF_VALUE=24 BUFF_VALUE2=23 BUFF_VALUE3=50 BUFF_EFFECT2=2", -150)]
    [InlineData("BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=7 BUFF_EFFECT2=3", 0)]
    // The amount is limited.
    [InlineData("BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=2000000000", 1_000_000_000)]
    public void What_one_layer_does(string cells, int amount)
    {
        // The empty first art lets a turn pass, so that the hero has the two points of stamina the
        // second one costs. They are what EXTRA_VALUE multiplies: 10 + 5 x 2 = 20 and 7 + 4 x 2 =
        // 15. The share of the caster is 50 % of his 300, which BUFF_EFFECT2=2 turns into -150.
        var ring = new Ring { HeroAttributes = "23=300 24=100", FoeAttributes = "24=200" }
            .State(31, $"{cells} {Held}").Hero("").Hero("lay:2:31:1", "COST=1|2");

        Assert.Equal(FormattableString.Invariant($"foe buff 31 31 1 {(amount == 1_000_000_000 ? "1E+09" : amount)}"), ring.Told("buff"));
    }

    [Fact]
    public void A_share_of_itself_counts_what_it_has_added_before()
    {
        // The first layer is 10 % of 100, the second 10 % of 110. The new amount then holds for
        // both layers, so the attribute ends at 100 + 2 x 11 = 122, not at 121.
        var ring = new Ring { FoeAttributes = "24=100" }
            .State(31, $"BUFF_EFFECT=5 BUFF_VALUE=24 BUFF_VALUE2=10 {Held}").Hero("lay:2:31:1; lay:2:31:1");

        Assert.Equal("foe buff 31 31 1 10 / foe buff 31 31 2 11", ring.Told("buff"));
        Assert.Contains("attr=24:122", string.Join('\n', ring.Trace()));
    }

    [Theory]
    // One per cent is computed in two ways, and the last digit shows which one was used.
    [InlineData("hero", 1, "0.099999994", "0.099999994")]
    [InlineData("hero", 2, "0.100000001", "0.099999994")]
    [InlineData("foe", 1, "0.100000001", "0.100000001")]
    [InlineData("foe", 2, "0.100000001", "0.100000001")]
    public void Shares_of_ten(string caster, int target, string ofBearer, string ofCaster)
    {
        // Row 32 reads attribute 24 but changes 23, so 24 is still 10 when row 31 takes its share.
        // The lower digit comes only where the hero casts and the share is of his own attribute.
        var ring = new Ring { HeroAttributes = "24=10", FoeAttributes = "24=10" }
            .State(31, $"BUFF_EFFECT=5 BUFF_VALUE=24 BUFF_VALUE2=1 {Once}")
            .State(32, $"BUFF_EFFECT=7 BUFF_VALUE=23 BUFF_VALUE2=24 BUFF_VALUE3=1 {Once}");
        var rows = $"lay:{target}:32:1; lay:{target}:31:1";
        _ = caster == "hero" ? ring.Hero(rows) : ring.Foe(rows);

        var bearer = (caster == "hero") == (target == 1) ? "hero" : "foe";
        Assert.Equal($"{bearer} buff 32 32 0 {ofCaster} / {bearer} buff 31 31 0 {ofBearer}", ring.Told("buff"));
    }

    [Fact]
    public void A_change_made_once_stays_without_a_state()
    {
        var ring = new Ring { FoeAttributes = "24=50" }
            .State(31, $"BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=10 BUFF_EFFECT2=2 {Once}")
            .State(32, $"BUFF_EFFECT=6 BUFF_VALUE=20 BUFF_VALUE2=30 BUFF_EFFECT2=2 {Once}")
            .State(33, $"BUFF_EFFECT=6 BUFF_VALUE=20 BUFF_VALUE2=30 {Held}")
            .Hero("lay:2:31:1; lay:2:32:1; lay:2:33:1");

        // Attribute 20 is health. Made once, the change takes 30 from it for good; as a held state
        // the same row is shown as a gain of 30 but leaves health at 970.
        Assert.Equal(
            "foe attr 24 40 / foe buff 31 31 0 -10"
            + " / foe hp 970 / foe show cqixuedec 30 / foe buff 32 32 0 -30"
            + " / foe show cqixueadd 30 / foe buff 33 33 1 30",
            ring.Told("hp attr show buff"));
        Assert.Contains("foe state 1000/970 qi=1,0,0,0,0,0 shield=0 attr=24:40 buffs=33:1:-", string.Join('\n', ring.Trace()));
    }

    [Fact]
    public void A_pool_changes_at_once_between_nothing_and_its_most()
    {
        const string Pool = $"BUFF_EFFECT=9 BUFF_VALUE=4 {Once}";
        // Ring gives the pools a most of 10, so 7 + 7 stops at 10, and 10 - 12 stops at 0. The
        // buff line still tells the full -12. BUFF_EFFECT2=0 makes the amount 0, so that row
        // changes nothing.
        var ring = new Ring()
            .State(31, $"{Pool} BUFF_VALUE2=7").State(32, $"{Pool} BUFF_VALUE2=12 BUFF_EFFECT2=2").State(33, $"{Pool} BUFF_VALUE2=5 BUFF_EFFECT2=0")
            .Hero("lay:1:31:1; lay:1:31:1; lay:1:33:1; lay:1:32:1");

        Assert.Equal(
            "hero qi 1,0,0,7,0,0 / hero buff 31 31 0 7 / hero qi 1,0,0,10,0,0 / hero buff 31 31 0 7"
            + " / hero qi 1,0,0,10,0,0 / hero buff 33 33 0 0 / hero qi 1,0,0,0,0,0 / hero buff 32 32 0 -12",
            ring.Told("qi buff"));
    }

    [Theory]
    [InlineData("hero")]
    [InlineData("foe")]
    public void A_state_for_both_comes_upon_the_hero_first(string caster)
    {
        var ring = new Ring().State(31, $"BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=1 {Held}");
        _ = caster == "hero" ? ring.Hero("lay:3:31:1") : ring.Foe("lay:3:31:1");

        Assert.Equal("hero buff 31 31 1 1 / foe buff 31 31 1 1", ring.Told("buff"));
    }

    [Theory]
    [InlineData("EFFECTTYPE2=0", "BUFF_EFFECT=6")]
    [InlineData("", "BUFF_EFFECT=10")]
    [InlineData("", "BUFF_EFFECT=0")]
    [InlineData("EFFECT_VALUE=99", "BUFF_EFFECT=6")]
    [InlineData("TARGET=4", "BUFF_EFFECT=6")]
    [InlineData("TARGET=01", "BUFF_EFFECT=6")]
    public void Nothing_is_placed(string effect, string state)
    {
        // The cells of the case follow those that lay stands for, so they replace its TARGET,
        // EFFECT_VALUE or EFFECTTYPE2. TARGET=01 is not taken for 1.
        var ring = new Ring().State(31, $"{state} BUFF_VALUE=24 BUFF_VALUE2=1 {Held}").Hero($"lay:1:31:1 {effect}");

        Assert.Equal("", ring.Told("buff"));
    }

    [Theory]
    [InlineData("take:2:31:2", "foe layers 31 1")]
    [InlineData("take:2:31:5", "foe layers 31 0")]
    [InlineData("take:2:31:-1", "foe layers 31 0")]
    [InlineData("take:2:31:-2", "foe layers 31 5")]
    [InlineData("take:2:99:1", "")]
    [InlineData("take:1:31:1", "")]
    [InlineData("clear:2:1", "foe layers 31 0")]
    [InlineData("clear:2:2", "foe layers 32 0")]
    [InlineData("clear:3:3", "foe layers 31 0 / foe layers 32 0")]
    [InlineData("clear:2:4", "")]
    public void Layers_can_be_taken_and_states_cleared(string effect, string told)
    {
        // BUFF_END would strike for 1 when a state runs out. Told also asks for hp and none is
        // expected, so taking or clearing must not set it off. A count of -1 takes all layers,
        // while -2 is subtracted like any other number: 3 + 2 = 5.
        const string Effect = $"BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=1 {Held} BUFF_END=70";
        var ring = new Ring().State(31, Effect).State(32, Effect).Effect(70, "hit:2 BASE_DMG=1")
            .Hero($"lay:2:31:3 BUFF_TYPE=1; lay:2:32:1 BUFF_TYPE=2; {effect}");

        Assert.Equal(told, ring.Told("layers hp"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_kill_takes_the_other_whatever_protects_him(int target)
    {
        // The opponent has 250 health, a state of BUFF_EFFECT=2 and a shield of 100 when the kill
        // comes. The whole 250 is taken, no shield line is expected, and even target 1 fells the
        // opponent and not the caster.
        var ring = new Ring { FoeAttributes = "21=250 30=100" }
            .State(21, $"BUFF_EFFECT=2 {Held}").State(25, $"BUFF_EFFECT=4 BUFF_VALUE=30 BUFF_VALUE2=100 {Held}")
            .Hero("").Foe("lay:1:21:1; lay:1:25:1").Hero($"kill:{target}");

        Assert.Equal("foe show cqixuedec 250 / foe hp 0 / foe dead", ring.Told("show hp dead"));
    }

    [Fact]
    public void Whom_the_blow_before_it_has_felled_the_kill_takes_nothing_from()
    {
        var ring = new Ring { FoeAttributes = "21=250" }.Hero("hit:2 BASE_DMG=300; kill:2");

        // The blow leaves 250 - 300 = -50. The kill still sets health to 0 but shows no loss, and
        // death is told only after both effects.
        Assert.Equal("foe show putong 300 / foe hp -50 / foe hp 0 / foe dead", ring.Told("show hp dead"));
    }
}
