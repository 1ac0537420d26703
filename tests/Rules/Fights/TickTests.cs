/*
 * Checks when a state ticks, by time or by the effects of arts, and what a tick does. A tick line
 * gives the bearer, the state and the number of the tick. Ring builds the tables and replays the
 * duel, and Told and Trace give the lines to compare. DOT_TYPE2 chooses between seconds (1) and
 * effects (2), and DOT_VALUE2 is the number of ticks after which the state ends.
 */
namespace Mofeng.Tests.Rules.Fights;

public class TickTests
{
    /// <summary>
    /// Takes 50 health every two seconds, three times. Tests change it with cells added at the end,
    /// which win over the earlier ones, or with Replace.
    /// </summary>
    private const string Poison = "BUFF_EFFECT=6 BUFF_VALUE=20 BUFF_VALUE2=50 BUFF_EFFECT2=2 DOT_TYPE=1 DOT_TYPE2=1 DOT_VALUE=2 DOT_VALUE2=3";

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Poison_takes_its_amount_once_whatever_its_layers(int layers)
    {
        // Row 70 runs after the third tick, with the poisoned opponent as its caster, so its
        // target 2 is the hero, who loses 1.
        var ring = new Ring().State(31, $"{Poison} BUFF_END=70").Effect(70, "hit:2 BASE_DMG=1").Hero($"lay:2:31:{layers}");

        Assert.Equal(
            "foe tick 31 1 / foe hp 950 / foe show cqixuedec 50 / foe tick 31 2 / foe hp 900 / foe show cqixuedec 50"
            + " / foe tick 31 3 / foe hp 850 / foe show cqixuedec 50 / foe layers 31 0 / foe row 70 1 / hero show putong 1 / hero hp 999",
            ring.Told("tick hp show layers row", 12).Replace("hero row 10001 1 / ", ""));
    }

    [Fact]
    public void Time_stands_still_in_a_turn()
    {
        var ring = new Ring().State(31, Poison).Hero("lay:2:31:1");
        // The bars move from 2.5 to 4, the opponent thinks until 5, and half a second later the
        // two seconds are full: 5.5. The second tick comes at 8.5 in the same way. Only the whole
        // seconds are compared.
        var ticks = ring.Trace(12).Where(line => line.Contains(" tick "));

        // The state is laid after 1.5 seconds. After each of the hero's turns the opponent thinks for a second.
        Assert.Equal(["5", "8"], ticks.Take(2).Select(line => line[..1]));
    }

    [Theory]
    [InlineData(new long[] { 100, 70, 1 }, "hit tick 100,70,100 40>40>44>33>3300>33=33 / foe show duoshan 33 / foe hp 1000")]
    [InlineData(new long[] { 100, 71, 2 }, "hit tick 100,71,101 40>40>44>33>3333>33.329998=33 / foe show zhaojia 33 / foe hp 967")]
    [InlineData(new long[] { 10, 1 }, "hit tick 10,100 40>60>66>49.5>4950>49.5=49 / foe show baoji 49 / foe hp 951")]
    public void Poison_of_a_blow_can_be_dodged(long[] draws, string told)
    {
        // ATK_TYPE=1 on the laying effect makes the tick a blow that draws numbers. The first is
        // held against the 10 of attribute 28, the second against the 70 of 26, so 70 is dodged
        // and 71 parried. The last one varies the blow: 2 gives 101 %, and 33.33 is cut to 33. A
        // critical blow draws no second number.
        var ring = new Ring { HeroAttributes = "28=10 37=10 46=500", FoeAttributes = "26=70 27=50 38=25 47=500", Draws = draws }
            .State(31, $"{Poison} BUFF_VALUE2=40 DOT_VALUE2=1").Hero("lay:2:31:1 ATK_TYPE=1", "ELEMENT=4");

        Assert.Equal($"foe {told}", ring.Told("hit show hp"));
    }

    [Fact]
    public void A_held_state_only_counts_down()
    {
        var ring = new Ring()
            .State(31, "BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=10 DOT_TYPE=2 DOT_TYPE2=1 DOT_VALUE=1 DOT_VALUE2=2").Hero("lay:1:31:2");

        var states = ring.Trace().Where(line => line.Contains("hero state")).Select(line => line[(line.IndexOf("attr=") + 5)..line.IndexOf(" buffs")]);
        Assert.Equal("- - 24:20 24:20 24:20 - - -", string.Join(' ', states.Take(8)));
        // Told is asked for attr as well and finds none: the 2 x 10 stay the same from tick to
        // tick until the layers go.
        Assert.Equal("hero tick 31 1 / hero tick 31 2 / hero layers 31 0", ring.Told("tick layers attr"));
    }

    [Fact]
    public void A_state_that_was_cleared_ends_after_the_ticks_it_lacked()
    {
        // Taking the layers does not reset the count of ticks. Laid again after one tick, the
        // poison has only ticks 2 and 3 left.
        var ring = new Ring().State(31, Poison.Replace("DOT_VALUE=2", "DOT_VALUE=1"))
            .Hero("lay:2:31:1").Hero("take:2:31:-1").Hero("lay:2:31:1");

        Assert.Equal("foe tick 31 1 / foe layers 31 0 / foe tick 31 2 / foe tick 31 3 / foe layers 31 0", ring.Told("tick layers", 8));
    }

    [Theory]
    // When the state acts: before and after the effects of its bearer's art, or of the other side's. The hero has three effects, the
    // opponent two.
    [InlineData(1, -1, "hero", 3)]
    [InlineData(2, -1, "hero", 2)]
    [InlineData(3, -1, "hero", 4)] // it also acts after the effect that has laid it
    [InlineData(4, -1, "hero", 2)]
    [InlineData(1, -1, "foe", 2)]
    [InlineData(2, -1, "foe", 3)]
    [InlineData(4, -1, "foe", 4)]
    // Here only blows count.
    [InlineData(1, 1, "hero", 2)]
    [InlineData(2, 1, "hero", 1)]
    public void Effects_tick(int when, int attackType, string bearer, int ticks)
    {
        // Values 1 and 3 go by the bearer's own effects, 2 and 4 by the other side's. clear:2:4
        // ends nothing and serves as an effect that is no blow, and 99 ticks are more than the
        // duel reaches. On the opponent, value 4 counts the laying effect and the three after it,
        // which makes 4.
        var ring = new Ring()
            .State(31, $"BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=1 DOT_TYPE=2 DOT_TYPE2=2 DOT_VALUE={when} DOT_VALUE2=99 DOT_VALUE3={attackType}")
            .Hero($"lay:{(bearer == "hero" ? 1 : 2)}:31:1").Foe("hit:2 BASE_DMG=1; clear:2:4").Hero("hit:2 BASE_DMG=1; clear:2:4; hit:2 BASE_DMG=1");

        Assert.Equal(ticks, ring.Told("tick").Split(" / ").Length);
    }

    [Fact]
    public void Before_the_heros_row_only_blows_act_but_on_every_attribute_and_are_shown()
    {
        const string Ticks = "BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=5 DOT_TYPE=1 DOT_TYPE2=2 DOT_VALUE=1 DOT_VALUE2=9";
        // Only 31 is laid as a blow. On the hero, 32 and 33 therefore tick without changing
        // anything, while on the opponent all three act, though only the change of health is
        // shown. take:1:31:0 takes nothing; it gives the opponent the one effect that sets off his
        // ticks.
        var ring = new Ring().State(31, Ticks).State(32, Ticks).State(33, Ticks.Replace("BUFF_VALUE=24", "BUFF_VALUE=20"))
            .Hero("lay:3:31:1 ATK_TYPE=1; lay:3:32:1; lay:3:33:1").Hero("take:1:31:-1; take:1:32:-1").Foe("").Foe("take:1:31:0");

        Assert.Equal(
            "hero tick 31 1 / hero attr 24 5 / hero show cqixueadd 5 / hero tick 31 2 / hero attr 24 10 / hero show cqixueadd 5 / hero tick 32 1"
            + " / hero tick 31 3 / hero attr 24 15 / hero show cqixueadd 5 / hero tick 32 2 / hero tick 33 1"
            + " / hero tick 32 3 / hero tick 33 2"
            + " / foe tick 31 1 / foe attr 24 5 / foe tick 32 1 / foe attr 24 10 / foe tick 33 1 / foe hp 1005 / foe show cqixueadd 5",
            ring.Told("tick attr hp show"));
    }
}
