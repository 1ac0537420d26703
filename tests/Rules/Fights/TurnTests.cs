/*
 * Checks the course of a duel: when turns begin, how stamina grows, how arts are paid for, how a
 * duel ends and what the log tells. Ring replays a written duel for Told and Trace; Logged instead
 * plays only up to the hero's first art and collects the log.
 */
namespace Mofeng.Tests.Rules.Fights;

public class TurnTests
{
    [Theory]
    [InlineData("AUTO_ATK_INTERVAL=3 DEX_TO_HASTE=100", "25=50.5", "hero start 1.99335551 / foe start 2")]
    // The bars go on also for a very slow fighter, and when the table has a 0 where it is divided.
    [InlineData("AUTO_ATK_INTERVAL=3 DEX_TO_HASTE=100", "25=-500", "hero start 30 / foe start 30")]
    [InlineData("AUTO_ATK_INTERVAL=3 DEX_TO_HASTE=0", "25=50", "hero start 3 / foe start 3")]
    [InlineData("AUTO_ATK_INTERVAL=0 DEX_TO_HASTE=100", "25=50", "hero start 0.0199999996 / foe start 0.0199999996")]
    public void Swiftness_brings_turns(string parameters, string swiftness, string told)
    {
        // The hero's swiftness counts with its fraction, 3 / 1.505 = 1.9934, and the opponent's
        // without it, 3 / 1.5 = 2. At -500 the divisor stops at 0.1, which gives 30.
        var ring = new Ring { Parameters = parameters, HeroAttributes = swiftness, FoeAttributes = swiftness };

        Assert.Equal(told, ring.Told("start", 1));
    }

    [Fact]
    public void Stamina_grows_with_each_turn_up_to_five()
    {
        // These arts are free, so stamina only rises. It stops at five although Ring gives the
        // pools a most of 10.
        var ring = new Ring().Hero("").Hero("").Hero("").Hero("").Hero("").Foe("");
        var states = ring.Trace(7).Where(line => line.Contains("hero state")).Select(line => line[(line.IndexOf("qi=") + 3)..][..1]);

        Assert.Equal("0 1 1 2 2 3 3 4 4 5 5 5 5 5 5", string.Join(' ', states.Take(15)));
    }

    [Fact]
    public void An_art_is_paid_with_its_amount_or_the_whole_pool()
    {
        const string Pool = "BUFF_EFFECT=9 BUFF_VALUE=4 BUFF_VALUE2=7 DOT_TYPE=1 DOT_TYPE2=3";
        // A use line gives the art, what was paid and the pools afterwards. Of the 7 in pool 4,
        // the second art takes 3 and the third, with an amount of 0, the remaining 4. The last
        // names a pool without an amount and costs nothing.
        var ring = new Ring().State(41, Pool)
            .Hero("lay:1:41:1").Hero("", "COST=4|3").Hero("", "COST=4|0").Hero("", "COST=4|1").Hero("", "COST=4");

        // The hero cannot pay for the fourth art, so that turn passes.
        Assert.Equal(
            "hero use 101 0 1,0,0,0,0,0 / hero use 102 3 2,0,0,4,0,0 / hero use 103 4 3,0,0,0,0,0 / hero use 105 0 5,0,0,0,0,0",
            string.Join(" / ", ring.Told("use", 9).Split(" / ").Where(use => use.StartsWith("hero"))));
    }

    [Fact]
    public void Who_falls_first_decides_and_the_hero_is_looked_at_first()
    {
        const string Both = "hit:3 BASE_DMG=1000";

        Assert.Equal("hero dead / hero end lose 1,0,0,0,0 6", new Ring().Hero(Both).Told("dead end"));
        // The opponent falls by his own art, in the same step in which he plays it.
        Assert.Equal("foe dead / hero end win 0,0,0,0,0 6", new Ring().Foe(Both).Told("dead end"));
    }

    [Fact]
    public void Who_is_struck_down_and_healed_by_the_same_art_lives()
    {
        // 1000 - 1010 + 50 = 40. Health may lie below 0 between two effects, because death is
        // judged only after the whole art.
        var ring = new Ring().State(31, "BUFF_EFFECT=6 BUFF_VALUE=20 BUFF_VALUE2=50 DOT_TYPE=1 DOT_TYPE2=3")
            .Hero("hit:2 BASE_DMG=1010; lay:2:31:1");

        Assert.Equal("foe hp -10 / foe hp 40 / hero end time 1,0,0,0,0 3", ring.Told("hp dead end"));
    }

    [Fact]
    public void States_that_set_each_other_off_end_somewhere()
    {
        // The state answers every effect of an inner art, and also its own answer.
        const string Loop = "BUFF_EFFECT=8 BUFF_EFFECT2=1 BUFF_VALUE=2 BUFF_VALUE2=6 DOT_TYPE=2 DOT_TYPE2=3 DOT_END=70";
        var one = new Ring().State(31, Loop).Effect(70, "clear:2:4").Hero("lay:1:31:1", "TYPE=2");
        // Each state answers the other's answers too, so the chain branches and a limit on its
        // length alone would let it grow very large. A second limit of 200 rows stops it, and the
        // duel goes on to the opponent's turn.
        var two = new Ring().State(31, Loop).State(32, Loop).Effect(70, "clear:2:4").Hero("lay:1:31:1").Hero("lay:1:32:1", "TYPE=2");

        // With one state the chain is a single line: the sixteenth row still runs, and the next is
        // skipped.
        Assert.Equal(["hero row 70 16", "hero skip 70"], one.Told("row skip").Split(" / ").TakeLast(2));
        Assert.Equal(200 + 1, two.Told("row").Split(" / ").Length); // one more for the first art's own effect
        Assert.Contains("foe play", two.Told("play"));
    }

    [Fact]
    public void The_log_tells_how_a_blow_was_reckoned_and_what_was_placed()
    {
        // The first blow is critical and uses two draws, the second uses three. They come to 100 x
        // 1.5 x 1.5 = 225 and 50 x 1.5 = 75. An unknown condition is logged as a fault, marked by
        // "! ", but its blow still lands.
        var ring = new Ring { HeroAttributes = "28=1 37=50", Draws = [1, 1, 100, 100, 1] }
            .State(25, "BUFF_EFFECT=4 BUFF_VALUE=30 BUFF_VALUE2=100 DOT_TYPE=2 DOT_TYPE2=3").State(32, "BUFF_EFFECT=12")
            .Hero("hit:2 BASE_DMG=100; hit:2 BASE_DMG=50 COND_TARGET=1 COND_TYPE=12; lay:1:25:2; lay:1:32:1");

        Assert.Equal(
            [
                "基础伤害100", "暴击加成1.5", "dmg_final=225=((150)*(1+0.5)+(1-0))*1", "! condType = 12",
                "基础伤害50", "闪避False", "招架False", "dmg_final=75=((50)*(1+0.5)+(1-0))*1", "护盾 ，层 = 2", "! ERROR"
            ],
            ring.Logged());
    }

    [Fact]
    public void An_art_without_effects_or_with_a_missing_one_is_played_like_any_other()
    {
        // The EFFECT cell replaces the list that Ring has written. Row 10001 is the hit, since the
        // empty first art uses up no number; 99 does not exist and is skipped, and the empty
        // entries leave no trace.
        var ring = new Ring().Hero("").Hero("hit:2 BASE_DMG=1", "EFFECT=99;;10001;");

        Assert.Equal("hero play 101 / hero skip 99 / foe hp 999 / hero play 102", ring.Told("play skip hp", 2).Replace("foe play 900_1 / ", "").Replace(" / foe play 900_1", ""));
    }
}
