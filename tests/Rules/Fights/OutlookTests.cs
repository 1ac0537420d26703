/*
 * Drives a duel by hand, one step at a time, and checks what it says about the coming turns
 * against what then happens. Each test builds its tables with Ring, calls Begin and moves on with
 * Next, which ends a playing art or skips the hero's turn before it steps. A test that wants the
 * hero to play must therefore call Press before the following Next. Where turns matter, the
 * forecast is read as soon as Next reports a new turn.
 */
using Mofeng.Rules.Fights;

namespace Mofeng.Tests.Rules.Fights;

/// <summary>What the page of a duel tells the player about the next turns has to come true.</summary>
public class OutlookTests
{
    /// <summary>
    /// Ring numbers a side's arts in the order of the calls, so these are the second and the fifth
    /// Foe of the test that uses them, 502 and 505. Another Foe put in before them would shift
    /// both.
    /// </summary>
    private const int Dear = Ring.FirstFoeArt + 1, Heavy = Ring.FirstFoeArt + 4;

    [Theory]
    [InlineData(0, 0, 8)]
    [InlineData(23, 61, 8)]
    [InlineData(40, 3, 12)]
    [InlineData(0, 100, 6)]
    [InlineData(200, 0, 1)]
    public void A_state_lasts_for_as_many_turns_as_was_said(int swiftness, int foes, int seconds)
    {
        var rule = $"BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=10 DOT_TYPE=2 DOT_TYPE2=1 DOT_VALUE={seconds} DOT_VALUE2=1";
        var ring = new Ring { HeroAttributes = $"25={swiftness}", FoeAttributes = $"25={foes}", Parameters = "AUTO_ATK_INTERVAL=3 DEX_TO_HASTE=100" }
            .State(31, rule).State(32, rule).Hero("lay:1:32:1; lay:1:31:1").Foe("");
        var duel = ring.Begin();
        // Press has to come first in the loop: once the hero has his turn, Next would skip it.
        while (duel.Press(0) != PressAnswer.Used)
            Next(duel);
        var state = duel.Hero.States.Last(state => state.Layers > 0);
        duel.EndArt();

        var said = new List<(int, int)?>();
        var seen = new List<Fighter>();
        while (state.Layers > 0)
        {
            var opened = Next(duel);
            // A turn that begins just as the state ends gets no forecast, so it must stay out of
            // both lists, which are compared index by index.
            if (opened is null || state.Layers == 0)
                continue;
            seen.Add(opened);
            said.Add(duel.TurnsOf(state));
        }

        Assert.DoesNotContain(duel.Hero.States, other => other.Layers > 0); // the state that was laid after this one has ended, too
        Assert.NotEmpty(said);
        // Forecast i counts the turns from i to the end, the one just begun included. If hero,
        // foe, hero begin while the state lasts, the forecasts must be (2,1), (1,1) and (1,0).
        Assert.Equal(said, seen.Select((_, i) => ((int, int)?)(seen.Skip(i).Count(side => side.IsHero), seen.Skip(i).Count(side => !side.IsHero))));
    }

    [Fact]
    public void Who_gathers_himself_for_a_great_blow_shows_it_one_turn_before_and_keeps_his_word()
    {
        var uses = new Uses();
        var duel = new Ring().Hero("").Foe("", "COST=1|1").Foe("", "COST=1|4").Foe("hit:2 BASE_WU=149; hit:2 BASE_WU=149", "COST=1|2")
            .Foe("", "COST=1|3 TYPE=2").Foe("hit:2 BASE_WU=150", "COST=1|2").Begin(uses);
        // Begin already wants the watcher, so the watcher gets its duel only afterwards, but
        // before the first step, because ArtUsed reads it.
        uses.Of = duel;
        var (promised, kept) = (new List<int>(), new List<int>());
        while (promised.Count < 40)
        {
            if (Next(duel) is not { IsHero: true })
                continue;
            // The opponent announces only great blows: cheap ones and other arts come without a sign.
            if (promised.Count > 0)
                kept.Add(uses.LastGreat);
            // The threat is noted on one turn of the hero and its outcome on his next, so kept[i]
            // answers promised[i]. A 0 stands for no threat and for no great blow, and clearing
            // LastGreat keeps a blow from counting for two turns.
            promised.Add(duel.Threat?.Id ?? 0);
            uses.LastGreat = 0;
        }

        // Great are 502, which costs 4, and 505 with a single blow of 150. Two blows of 149 are
        // not added up, and a cost of 3 does not make an art of TYPE=2 great.
        Assert.Equal([0, Dear, Heavy], kept.Distinct().Order());
        Assert.Equal(kept, promised.SkipLast(1));
    }

    /// <summary>
    /// The stance is used up by one tick before its bearer's own blow. With DOT_VALUE=2 the other
    /// side's blows make it tick, and with DOT_TYPE2=1 it runs by seconds, so neither is told.
    /// </summary>
    [Theory]
    [InlineData("DOT_TYPE2=2 DOT_VALUE=1 DOT_VALUE2=1 DOT_VALUE3=1", true)]
    [InlineData("DOT_TYPE2=2 DOT_VALUE=2 DOT_VALUE2=1 DOT_VALUE3=1", false)]
    [InlineData("DOT_TYPE2=1 DOT_VALUE=1 DOT_VALUE2=2", false)]
    public void A_stance_is_told_until_its_bearer_strikes(string lasts, bool isStance)
    {
        var duel = new Ring().State(31, $"MAX=1 BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=10 DOT_TYPE=2 {lasts}")
            .Hero("").Foe("lay:1:31:1; lay:1:31:1").Foe("hit:2 BASE_DMG=1").Begin();
        var told = new List<bool>();
        while (told.Count < 5)
            if (Next(duel) is { IsHero: true })
                told.Add(duel.Stance is { Slot: 31 });

        Assert.Equal([false, isStance, false, isStance, false], told);
    }

    [Fact]
    public void What_the_opponent_heaps_up_is_told_all_the_while()
    {
        var duel = new Ring().State(31, "MAX=5 BUFF_EFFECT=6 BUFF_VALUE=37 BUFF_VALUE2=8 DOT_TYPE=2 DOT_TYPE2=1 DOT_VALUE=60 DOT_VALUE2=1")
            .Hero("").Foe("lay:1:31:1").Begin();
        var told = new List<int>();
        while (told.Count < 4)
            if (Next(duel) is { IsHero: true })
                told.Add(duel.Stance?.Layers ?? 0);

        Assert.Equal([0, 1, 2, 3], told);
    }

    [Theory]
    [InlineData("COST=1|3", true)]
    [InlineData("COST=1|2", false)]
    [InlineData("COST=1|0", true)]
    [InlineData("COST=1|3 TYPE=2", false)]
    public void The_heros_blow_is_great_by_what_he_has_saved_for_it(string cells, bool isGreat)
    {
        var duel = new Ring().Hero("hit:2 BASE_WU=200", cells).Foe("").Begin();
        // Waiting for 3 makes COST=1|0, the whole pool, as dear as COST=1|3. The 200 of BASE_WU
        // does not lift a cost of 2 to a great blow.
        while (duel.Hero.Pools[1] < 3)
            Next(duel);
        Assert.Equal(PressAnswer.Used, duel.Press(0));

        Assert.Equal(isGreat, duel.IsGreat);
    }

    [Theory]
    [InlineData("hit:2", "COST=4|0", false)]
    [InlineData("hit:2", "COST=1|0", true)]
    [InlineData("hit:2", "", true)]
    [InlineData("hit:2; hit:2 COND_TARGET=2 COND_TYPE=7 COND_VALUE=31 COND_VALUE2=2", "", false)]
    [InlineData("hit:2; hit:2 COND_TARGET=2 COND_TYPE=7 COND_VALUE=31 COND_VALUE2=1", "", true)]
    [InlineData("hit:2; hit:2 COND_TARGET=1 COND_TYPE=8 COND_VALUE=31 COND_VALUE2=1", "", false)]
    [InlineData("hit:2; lay:2:32:1 COND_TARGET=2 COND_TYPE=8 COND_VALUE=32 COND_VALUE2=1", "", true)]
    [InlineData("hit:2; lay:1:33:1 COND_TARGET=1 COND_TYPE=8 COND_VALUE=31 COND_VALUE2=1", "", true)]
    public void An_art_is_ripe_when_what_it_lives_on_is_there(string effects, string cells, bool isRipe)
    {
        // The first art leaves one layer of 31 on the opponent, so a condition that asks for two
        // makes the second art unripe. An effect that lays the very slot it asks about, or a state
        // with EXTRA_VALUE=-1, does not hold the art back.
        const string state = "BUFF_EFFECT=6 BUFF_VALUE=24 BUFF_VALUE2=10 DOT_TYPE=2 DOT_TYPE2=3";
        var duel = new Ring().State(31, state).State(32, state).State(33, state + " EXTRA_VALUE=-1").Hero("lay:2:31:1").Hero(effects, cells).Begin();
        while (duel.Press(0) != PressAnswer.Used)
            Next(duel);
        duel.EndArt();

        Assert.Equal(isRipe, duel.IsRipe(duel.Cards[1]!));
        // Ripe and payable are different things: COST=4|0 takes the whole of pool 4, which can be
        // paid even when the pool is empty.
        Assert.True(duel.Hero.CanPay(duel.Cards[1]!));
    }

    [Fact]
    public void A_shield_tells_what_it_still_holds()
    {
        var duel = new Ring { HeroAttributes = "30=100" }.State(25, "BUFF_EFFECT=4 BUFF_VALUE=30 BUFF_VALUE2=250 DOT_TYPE=2 DOT_TYPE2=1 DOT_VALUE=90 DOT_VALUE2=1")
            .Hero("lay:1:25:1").Foe("hit:2 BASE_DMG=60").Begin();
        while (duel.Press(0) != PressAnswer.Used)
            Next(duel);
        var shield = duel.Hero.States.Single(state => state.Layers > 0);
        Assert.Equal(250, duel.AmountOf(shield));

        duel.EndArt();
        while (!duel.IsPlaying)
            Next(duel);
        // 250 less a blow of 60 is 190, and the range leaves room for the blow to vary.
        Assert.InRange(duel.AmountOf(shield), 180, 200);
    }

    /// <summary>Lets the duel make a step. Both sides end their turns or play a card at once.</summary>
    /// <returns>The side whose turn has begun, or null.</returns>
    private static Fighter? Next(Duel duel)
    {
        // Read before anything moves, so that a turn which was already open is not reported a
        // second time.
        var (hero, foe) = (duel.Hero.HasTurn, duel.Foe.HasTurn);
        if (duel.IsPlaying)
            duel.EndArt();
        else if (hero)
            duel.Skip();
        duel.Step();
        return duel.Hero.HasTurn && !hero ? duel.Hero : duel.Foe.HasTurn && !foe ? duel.Foe : null;
    }

    private sealed class Uses : IDuelWatcher
    {
        public Duel Of { private get; set; } = null!;

        public int LastGreat { get; set; }

        void IDuelWatcher.ArtUsed(Fighter side, Art art)
        {
            if (!side.IsHero && Of.IsGreat)
                LastGreat = art.Id;
        }
    }
}
