/*
 * Carries out the effect rows that lay states on fighters, clear them, or kill. Placing narrows
 * down through three overloads: the first checks the row, the second picks the bearers by target,
 * the third fills the bearer's state and applies it by kind. Special rows kill, or go through
 * Clear to SetLayers, which ticking also uses when a state runs out. The sums use the duel's Extra
 * as it stands at that moment. Changed layers and base values reach the attributes at the bearer's
 * next Refresh.
 */
using Mofeng.Rules.Sums;

namespace Mofeng.Rules.Fights;

public sealed partial class Duel
{
    // A state that adds a share of an attribute to itself again and again would grow beyond what a number can hold.
    private const float LargestAmount = 1_000_000_000;

    /// <summary>
    /// A row whose value names no state lays nothing. A kind outside the known range is blamed
    /// whatever the subkind; a known one is laid only with subkind 1.
    /// </summary>
    private void Place(Fighter side, Effect row)
    {
        if (!Holds(side, row) || row.Places is not { } rule)
            return;
        if (rule.Kind is < StateKind.Lifesteal or > StateKind.Pool)
            Blame("ERROR");
        else if (row.Subkind == 1)
            Place(side, row, rule);
    }

    private void Place(Fighter side, Effect row, StateRule rule)
    {
        switch (row.PlainTarget)
        {
            case 1: Place(side, side, row, rule); break;
            case 2: Place(side, side.Opponent, row, rule); break;
            case 3: // the hero's state is laid first, whichever side acts
                Place(side, Hero, row, rule);
                Place(side, Foe, row, rule);
                break;
        }
    }

    private void Place(Fighter caster, Fighter bearer, Effect row, StateRule rule)
    {
        // Never null: FightTables.Slots holds the slot of each rule, and a fighter makes one state
        // per slot. Rules with the same slot share that state, so the new rule replaces the old
        // one while the layers add up.
        var state = bearer.StateAt(rule.Slot)!;
        (state.Rule, state.PlacedBy, state.Seconds) = (rule, row, 0);
        // Has to come before the switch, since a shield is worked out from its layers. With 4
        // layers, 3 more and a limit of 5 the result is 5. A pool state acts at once and keeps no
        // layers.
        state.Layers = rule.Kind == StateKind.Pool ? 0 : (int)Math.Min((long)state.Layers + row.Layers, rule.MostLayers);
        bearer.Stale();

        switch (rule.Kind)
        {
            case StateKind.Lifesteal or StateKind.Reflection: state.Amount = Limited(rule.Value + rule.Extra * Extra); break;
            case StateKind.Shield: PlaceShield(caster, bearer, state, rule); break;
            case StateKind.AttributeShare or StateKind.AttributeAmount or StateKind.AttributeOfCaster:
                ChangeAttribute(bearer, state, rule, Limited(AttributeChange(caster, bearer, rule)));
                break;
            case StateKind.Pool: ChangePool(bearer, state, rule); break;
        }

        LogPlaced(caster, bearer, state, rule);
        _watcher?.StatePlaced(bearer, state);
    }

    /// <summary>
    /// Sets the shield anew for all layers, replacing whatever was left of it. With an attribute of
    /// 200, Value2 30, a rule extra of 5 and Extra 2 the percent is 40: 80 points a layer, 160 for
    /// two.
    /// </summary>
    private void PlaceShield(Fighter caster, Fighter bearer, State state, StateRule rule)
    {
        var percent = rule.Value2 + rule.Extra * Extra;
        var attribute = caster.Now(rule.Value);
        if (caster.IsHero && bearer.IsHero)
        {
            // This case is calculated in double precision. A product that should be a whole number can then come out a little smaller, and
            // is cut to one less.
            state.Amount = Limited(Figures.Cut(attribute * (percent * 0.01)));
            bearer.Shield = Figures.Cut(attribute * (percent * 0.01 * state.Layers));
        }
        else
        {
            state.Amount = Limited(Figures.Cut(Hundredth(attribute * percent, !caster.IsHero && bearer.IsHero)));
            bearer.Shield = Figures.Cut(Hundredth(attribute * percent * state.Layers, !caster.IsHero && bearer.IsHero));
        }

        _watcher?.ShieldChanged(bearer);
    }

    /// <summary>
    /// A share is a percent of the bearer's own attribute as it is now, states included.
    /// AttributeOfCaster takes Value3 percent of the caster's attribute Value2, though the result
    /// changes the bearer's attribute Value.
    /// </summary>
    private float AttributeChange(Fighter caster, Fighter bearer, StateRule rule) => rule.Kind switch
    {
        StateKind.AttributeShare =>
            Hundredth(bearer.Now(rule.Value) * (rule.Value2 + rule.Extra * Extra), !caster.IsHero || !bearer.IsHero),
        StateKind.AttributeOfCaster =>
            Hundredth(caster.Now(rule.Value2) * (rule.Value3 + rule.Extra * Extra), !caster.IsHero),
        _ => rule.Value2 + rule.Extra * Extra
    };

    private void ChangeAttribute(Fighter bearer, State state, StateRule rule, float amount)
    {
        var direction = rule.Direction switch { 1 => 1, 2 => -1, _ => 0 };
        if (direction != 0)
            state.Amount = amount * direction;

        // Such a state goes into the base for good, with the amount of a single layer however many
        // were laid, and then loses its layers. A held state is not written: Refresh adds amount
        // times layers while it lasts.
        var once = rule is { Lasting: Lasting.Moment, Ticking: Ticking.Once };
        if (once && bearer.AddToBase(rule.Value, state.Amount))
            _watcher?.AttributeWritten(bearer, rule.Value);
        if ((once || rule.Lasting == Lasting.Held) && rule.Value == Attribute.Health && direction != 0)
            Show(bearer, direction > 0 ? Texiaotype.cqixueadd : Texiaotype.cqixuedec, amount);
        if (once)
            state.Layers = 0;
    }

    private void ChangePool(Fighter bearer, State state, StateRule rule)
    {
        state.Amount = Limited(rule.Value2 + rule.Extra * Extra) * rule.Direction switch { 1 => 1, 2 => -1, _ => 0 };
        // Summed as long so that it cannot overflow, then kept between 0 and the pool's limit.
        // With 4 held and a limit of 6, a gain of 3 gives 6 and a loss of 5 gives 0.
        var filled = (long)bearer.Pool(rule.Value) + Figures.Cut(state.Amount);
        var most = _tables.MostIn(rule.Value) ?? int.MaxValue;
        bearer.SetPool(rule.Value, (int)Math.Max(0, Math.Min(filled, most)));
        _watcher?.PoolsChanged(bearer);
    }

    private void Special(Fighter side, Effect row)
    {
        if (!Holds(side, row))
            return;
        if (row.Subkind == 1)
        {
            // Hits the opponent whatever target the row names. The duel is over only when Move
            // finds him without health.
            Kill(side.Opponent);
            return;
        }

        if (row.PlainTarget is 1 or 3)
            Clear(side, row);
        if (row.PlainTarget is 2 or 3)
            Clear(side.Opponent, row);
    }

    /// <summary>Takes all health of a fighter, whatever shield he has.</summary>
    private void Kill(Fighter side)
    {
        // Read before it is taken, because this is the number to show.
        var health = side.Health;
        side.LoseAllHealth();
        if (health > 0) // the blow before may have taken all health already
            Show(side, Texiaotype.cqixuedec, health);
        _watcher?.AttributeWritten(side, Attribute.Health);
    }

    private void Clear(Fighter side, Effect row)
    {
        // Noted before the loop, which may take the layers. The points themselves fall to 0 only
        // in Refresh.
        var held = side.ShieldState is { Layers: > 0 } ? side.Shield : 0;
        // Subkind 2 clears by class, subkind 3 by slot. In the latter, -1 takes all layers;
        // otherwise 5 layers less 2 leave 3, and 2 less 5 leave 0.
        foreach (var state in side.AllStates)
            if (row.Subkind == 2 && Clears(row.Value, state))
                SetLayers(side, state, 0);
            else if (row.Subkind == 3 && state.Slot == row.Value)
                SetLayers(side, state, row.Layers == -1 ? 0 : (int)Math.Clamp((long)state.Layers - row.Layers, 0, int.MaxValue));
        if (held > 0 && side.ShieldState is { Layers: 0 })
            _watcher?.ShieldTaken(side);
    }

    /// <summary>
    /// The class comes from the row that laid the state last, not from its rule. Without such a row
    /// only 3 matches.
    /// </summary>
    private static bool Clears(int what, State state) => what switch
    {
        1 => state.PlacedBy?.Class == StateClass.Good,
        2 => state.PlacedBy?.Class == StateClass.Bad,
        3 => true,
        _ => false
    };

    /// <summary>
    /// An unchanged count ends here, so the watcher hears only of real changes and the attributes
    /// are not worked out again for nothing.
    /// </summary>
    private void SetLayers(Fighter side, State state, int layers)
    {
        if (state.Layers == layers)
            return;
        state.Layers = layers;
        side.Stale();
        _watcher?.LayersChanged(side, state);
    }

    /// <summary>Dividing by 100 and multiplying by 0.01 can differ in the last digit. Each sum always uses the same one.</summary>
    private static float Hundredth(float value, bool divides) => divides ? value / 100 : value * Percent;

    private static float Limited(float amount) => Math.Clamp(amount, -LargestAmount, LargestAmount);
}
