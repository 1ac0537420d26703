namespace Mofeng.Rules.Fights;

/// <summary>Looks ahead for the player: what the opponent is about to do, and what a card would bring. Nothing here changes the duel.</summary>
public sealed partial class Duel
{
    private const int Outer = 1, Stamina = 1, AsksForLayers = 7, CountsLayers = 8, TakesLayers = 3;

    /// <summary>Points of strength, or percent of the force, that make a blow a great one.</summary>
    private const int GreatPrice = 3, GreatForce = 150;

    /// <summary>In seconds. A state that lasts longer than this counts as endless, since no duel takes so long.</summary>
    private const float AllFight = 100;

    /// <summary>True while the art that plays is a great blow. A great blow of the opponent has been a <see cref="Threat"/> before.</summary>
    public bool IsGreat { get; private set; }

    /// <summary>The great blow that the opponent's next turn brings, if he has saved enough for one.</summary>
    public Art? Threat
    {
        get
        {
            if (IsOver || !Foe.Acts || Foe.NextArt is not { } art)
                return null;
            var held = Foe.Pool(art.CostPool) + (art.CostPool == Stamina && !Foe.HasTurn ? 1 : 0);
            var price = art.CostAmount == 0 ? held : art.CostAmount;
            return held >= price && IsGreatBlow(Foe, art, price) ? art : null;
        }
    }

    /// <summary>A sign over the opponent's head warns the player: the opponent prepares a great blow or has taken a stance.</summary>
    public bool IsWarning => Threat is not null || Stance is { IsUntilNextBlow: true };

    /// <summary>
    /// It is the player's turn, he holds a shield against the great blow that comes next, and any card that he plays now takes the shield
    /// away.
    /// </summary>
    public bool RisksShield => Hero is { HasTurn: true, Shield: > 0, ShieldState.IsUntilNextBlow: true } && !IsPlaying && !Auto && Threat is not null;

    /// <summary>The opponent's great blows. He plays each of them sooner or later.</summary>
    public IEnumerable<Art> Threats => Foe.Rotation.Where(art => Foe.Acts && IsGreatBlow(Foe, art, art.CostAmount));

    /// <summary>
    /// The opponent also has plain blows that take a shield away. If he has great ones, too, the player should keep his shield for those.
    /// </summary>
    public bool FoeTakesShields => Foe.Rotation.Except(Threats).Any(TakesShield);

    /// <summary>The opponent's art takes the hero's shield away before it strikes, always or on some condition.</summary>
    public bool TakesShield(Art art) => art.Effects.Any(effect =>
        effect.Row is { Kind: Effect.Special, Subkind: TakesLayers, PlainTarget: 2 } row && row.Value == Hero.ShieldState?.Slot);

    /// <summary>
    /// Only while the hero fights by himself: his next art, if he cannot pay it and its price does not come back with each turn. He may
    /// wait for it to the end of the duel.
    /// </summary>
    public Art? Want => Auto && !IsOver && Hero.NextArt is { } art && art.CostPool != Stamina && !Hero.CanPay(art) ? art : null;

    // With practice all of the hero's blows become heavy, so for him only the price makes a blow great; for the opponent its force does, too.
    private static bool IsGreatBlow(Fighter side, Art art, int price) =>
        art.Type == Outer && (price >= GreatPrice || !side.IsHero && art.Effects.Any(effect => effect.Row is { Kind: Effect.Blow, Force: >= GreatForce }));

    /// <summary>
    /// Whether the hero has what makes this art worth playing: something in the pool that it empties, or one of the states that make it
    /// strong. He can play it without, but it does next to nothing.
    /// </summary>
    public bool IsRipe(Art art)
    {
        if (art.TakesAll && Hero.Pool(art.CostPool) == 0)
            return false;
        var asks = false;
        foreach (var effect in art.Effects)
        {
            if (effect.Row is not { Condition: AsksForLayers or CountsLayers } row || Feeds(row))
                continue;
            if (Layers(row.ConditionTarget == 1 ? Hero : Foe, row.ConditionValue) >= Math.Max(1, row.ConditionLimit))
                return true;
            asks = true;
        }

        return !asks;
    }

    /// <summary>
    /// True when the state that the row asks for is no condition for playing the art: either the row itself brings that state, like a
    /// poison that hurts more with each layer, or it does less with each layer.
    /// </summary>
    private static bool Feeds(Effect row) => row.ConditionValue == (row.Places?.Slot ?? row.Value) || row.Places?.Extra < 0;

    /// <summary>What a state does to its bearer at the moment, all layers together. For a shield, the damage that it can still take.</summary>
    public float AmountOf(State state) =>
        Array.Find([Hero, Foe], side => side.ShieldState == state) is { } bearer ? bearer.Shield : MathF.Abs(state.Amount * state.Layers);

    /// <summary>
    /// How many turns of each side a state still lasts for, an open one among them. The clock is played ahead step by step, as it
    /// will run: it stands still in the step that opens a turn.
    /// </summary>
    /// <returns>Nothing for a state that does not go by time, or never ends.</returns>
    public (int Hero, int Foe)? TurnsOf(State state)
    {
        if (state.SecondsLeft is not (< AllFight and var left))
            return null;
        var (hero, foe) = (Hero.Wait, Foe.Wait);
        var (heroTurns, foeTurns) = (IsStillToAct(Hero), IsStillToAct(Foe));
        while (left > StepSeconds / 2)
            if ((hero -= StepSeconds) <= 0)
                (hero, heroTurns) = (Hero.Interval, heroTurns + 1);
            else if (Foe.Acts && (foe -= StepSeconds) <= 0)
                (foe, foeTurns) = (Foe.Interval, foeTurns + 1);
            else
                left -= StepSeconds;
        return (heroTurns, foeTurns);

        int IsStillToAct(Fighter side) => side.HasTurn && !IsPlaying ? 1 : 0;
    }

    /// <summary>What the player should mind in the opponent: a stance against the hero's next move, or a state that grows with each layer.</summary>
    public State? Stance =>
        IsOver ? null : Foe.States.LastOrDefault(static state => state is { Layers: not 0 } and ({ IsUntilNextBlow: true } or { Grows: true }));
}
