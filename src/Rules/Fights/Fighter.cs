using Mofeng.Rules.Sums;

namespace Mofeng.Rules.Fights;

/// <summary>One side of a duel, as the screen may read it at any time.</summary>
public sealed class Fighter
{
    internal const int AttributeCount = RoleAttributes.Count, PoolCount = 7;
    private const int MostStamina = 5;

    // Slots of the states that each blow asks about. They are fixed, whatever the table holds.
    private const int LifestealSlot = 20, InvincibleSlot = 21, ReflectionSlot = 22, ShieldSlot = 25;

    private readonly float[] _base = new float[AttributeCount], _attributes = new float[AttributeCount];
    private readonly int[] _pools = new int[PoolCount];
    private readonly State[] _states;
    private readonly List<State> _lying = [];
    private bool _isStale = true;

    internal Fighter(bool isHero, Contestant who, FightTables tables)
    {
        IsHero = isHero;
        for (var i = 0; i < Math.Min(AttributeCount, who.Attributes.Count); i++)
            _base[i] = who.Attributes[i];
        _base[Attribute.Health] = _base[Attribute.MostHealth];
        _base.CopyTo(_attributes, 0);
        AtStart = [.. _base];

        _states = [.. tables.Slots.Select((slot, place) => new State(slot, place, this))];
        Lifesteal = StateAt(LifestealSlot);
        Invincible = StateAt(InvincibleSlot);
        Reflection = StateAt(ReflectionSlot);
        ShieldState = StateAt(ShieldSlot);

        Rotation = [.. who.Arts.Select(tables.Art).OfType<Art>()];
        Acts = isHero || (who.Acts && Rotation.Length > 0);
        Interval = TurnInterval(isHero ? AtStart[Attribute.Swiftness] : Figures.Cut(AtStart[Attribute.Swiftness]), tables);
        Wait = Interval;
        FullHealth = isHero ? AtStart[Attribute.MostHealth] : Figures.Cut(AtStart[Attribute.MostHealth]);
    }

    public bool IsHero { get; }

    public Fighter Opponent { get; internal set; } = null!;

    /// <summary>Entry n is the attribute with number n, with all that states do to it.</summary>
    public IReadOnlyList<float> Attributes => _attributes;

    /// <summary>The attributes without what a state adds as long as it lasts.</summary>
    public IReadOnlyList<float> BaseAttributes => _base;

    public float Health => _attributes[Attribute.Health];

    /// <summary>What a full health bar stands for.</summary>
    public float FullHealth { get; }

    /// <summary>Entries 1 to 6 of what arts are paid with.</summary>
    public IReadOnlyList<int> Pools => _pools;

    /// <summary>One state for each slot of the table, also those that are not active now.</summary>
    public IReadOnlyList<State> States => _states;

    /// <summary>Points that a shield still takes.</summary>
    public int Shield { get; internal set; }

    /// <summary>The state in the slot of the shields, also while there is none.</summary>
    public State? ShieldState { get; }

    /// <summary>Seconds from turn to turn.</summary>
    public float Interval { get; }

    /// <summary>Seconds until the next turn. They stand still while a turn is open or an art plays.</summary>
    public float Wait { get; internal set; }

    /// <summary>False for an opponent who never has a turn: his icons stand still.</summary>
    public bool Acts { get; }

    public bool HasTurn { get; internal set; }

    public bool IsDead { get; internal set; }

    internal State[] AllStates => _states;
    internal IReadOnlyList<float> AtStart { get; }
    internal State? Lifesteal { get; }
    internal State? Invincible { get; }
    internal State? Reflection { get; }

    /// <summary>The arts that he uses by himself, in this order.</summary>
    internal Art[] Rotation { get; }

    internal int Next { get; set; }
    internal Art? LastArt { get; set; }

    /// <summary>The last blow against him.</summary>
    internal Blow LastBlow { get; set; }

    /// <summary>In seconds. A fighter who acts by himself waits so long after his turn has begun.</summary>
    internal float Thought { get; set; } = 1;

    /// <summary>What he uses next when he acts by himself.</summary>
    public Art? NextArt => Rotation.ElementAtOrDefault(Next);

    public bool CanPay(Art art) => art.CostAmount == 0 || Pool(art.CostPool) >= art.CostAmount;

    internal int Pool(int pool) => IsPool(pool) ? _pools[pool] : 0;

    internal void SetPool(int pool, int amount)
    {
        if (IsPool(pool))
            _pools[pool] = amount;
    }

    internal void GainStamina()
    {
        if (_pools[1] < MostStamina)
            _pools[1]++;
    }

    internal float Now(int attribute) => IsAttribute(attribute) ? _attributes[attribute] : 0;

    /// <summary>
    /// Goes through the states that lie on the fighter now: returns the first one, or the first after <paramref name="behind"/>. Of nearly
    /// forty states two or three lie on him, and this is asked in each step, so only those are looked at. States may come and go meanwhile.
    /// </summary>
    internal State? NextLying(State? behind = null)
    {
        foreach (var state in _lying)
            if (behind is null || state.Place > behind.Place)
                return state;
        return null;
    }

    internal void Lies(State state, bool lies)
    {
        if (lies)
            _lying.Insert(_lying.Count(other => other.Place < state.Place), state);
        else
            _lying.Remove(state);
    }

    internal State? StateAt(int slot) => Array.Find(_states, state => state.Slot == slot);

    /// <summary>Changes an attribute for good; false if there is no such attribute.</summary>
    internal bool Add(int attribute, float amount)
    {
        if (!IsAttribute(attribute))
            return false;
        _attributes[attribute] += amount;
        return AddToBase(attribute, amount);
    }

    /// <summary>Changes the attribute in the base only. It takes effect at the next <see cref="Refresh"/>.</summary>
    internal bool AddToBase(int attribute, float amount)
    {
        if (!IsAttribute(attribute))
            return false;
        _base[attribute] += amount;
        _isStale = true;
        return true;
    }

    internal void LoseAllHealth()
    {
        _attributes[Attribute.Health] = _base[Attribute.Health] = 0;
        _isStale = true;
    }

    /// <summary>Cuts the health to this value, and also the base, so that it does not come back when a state ends.</summary>
    internal void CapHealth(float most)
    {
        _attributes[Attribute.Health] = Math.Min(_attributes[Attribute.Health], most);
        _base[Attribute.Health] = Math.Min(_base[Attribute.Health], most);
        _isStale = true;
    }

    /// <summary>A state has come, gone or changed, so <see cref="Refresh"/> has to work out the attributes again.</summary>
    internal void Stale() => _isStale = true;

    /// <summary>Brings the attributes up to date: the base, and what lasting states add to it.</summary>
    internal void Refresh()
    {
        if (!_isStale)
            return;

        _isStale = false;
        _base.CopyTo(_attributes, 0);
        foreach (var state in _states)
        {
            if (HoldsAttribute(state) && IsAttribute(state.Rule!.Value))
                _attributes[state.Rule.Value] += state.Amount * state.Layers;
            else if (state is { Layers: 0, Rule.Kind: StateKind.Shield })
                Shield = 0;
        }

        CapNow();
    }

    internal void CapNow()
    {
        Cap(Attribute.Health, Attribute.MostHealth);
        Cap(Attribute.TrueQi, Attribute.MostTrueQi);

        void Cap(int attribute, int most)
        {
            if (_attributes[attribute] > _attributes[most])
                _attributes[attribute] = _attributes[most];
        }
    }

    /// <summary>The health that <see cref="Refresh"/> will work out. For the screen, which shows it before that.</summary>
    internal float HealthToCome => Math.Min(ToCome(Attribute.Health), ToCome(Attribute.MostHealth));

    private float ToCome(int attribute)
    {
        var value = _base[attribute];
        foreach (var state in _states)
            if (HoldsAttribute(state) && state.Rule!.Value == attribute)
                value += state.Amount * state.Layers;
        return value;
    }

    /// <summary>Whether the state changes an attribute as long as it lies on the fighter, and not once or at each tick.</summary>
    private static bool HoldsAttribute(State state) => state is { Layers: not 0, Rule.Lasting: Lasting.Held, ChangesAttribute: true };

    private static bool IsAttribute(int number) => number is >= 0 and < AttributeCount;

    private static bool IsPool(int number) => number is > 0 and < PoolCount;

    private static float TurnInterval(float swiftness, FightTables tables)
    {
        var factor = tables.SwiftnessForHaste > 0 ? Math.Max(0.1f, swiftness / tables.SwiftnessForHaste + 1) : 1;
        return Math.Max(Duel.StepSeconds, tables.Interval / factor);
    }
}
