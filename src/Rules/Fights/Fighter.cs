using Mofeng.Rules.Sums;

namespace Mofeng.Rules.Fights;

/// <summary>One side of a duel, as the screen may read it at any time.</summary>
public sealed class Fighter
{
    internal const int AttributeCount = RoleAttributes.Count, PoolCount = 7;
    private const int MostStamina = 5;

    // What a blow finds by its slot, whatever rows are there.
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

    /// <summary>The same without what lasts only as long as a state.</summary>
    public IReadOnlyList<float> BaseAttributes => _base;

    public float Health => _attributes[Attribute.Health];

    /// <summary>What a full health bar stands for.</summary>
    public float FullHealth { get; }

    /// <summary>Entries 1 to 6 of what arts are paid with.</summary>
    public IReadOnlyList<int> Pools => _pools;

    /// <summary>In the order of the table, each with one icon.</summary>
    public IReadOnlyList<State> States => _states;

    /// <summary>Points that a shield still takes.</summary>
    public int Shield { get; internal set; }

    /// <summary>The place where shields lie.</summary>
    public State? ShieldState { get; }

    /// <summary>Seconds from turn to turn.</summary>
    public float Interval { get; }

    /// <summary>Seconds until the next turn. They stand still while a turn is open or an art plays.</summary>
    public float Wait { get; internal set; }

    /// <summary>False for somebody who never has a turn: his icons stand still.</summary>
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

    /// <summary>Seconds of thought before he acts by himself.</summary>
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
    /// The first of the states that lie on him now, behind another one. Time asks for them in each step, and most duels have two or
    /// three of nearly forty; some come or go while it asks.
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

    /// <summary>The same, but felt only when the attributes are next brought up to date.</summary>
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

    /// <summary>No more health than this, neither now nor when a state ends.</summary>
    internal void CapHealth(float most)
    {
        _attributes[Attribute.Health] = Math.Min(_attributes[Attribute.Health], most);
        _base[Attribute.Health] = Math.Min(_base[Attribute.Health], most);
        _isStale = true;
    }

    /// <summary>Something has changed that the attributes follow from.</summary>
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

    /// <summary>What <see cref="Refresh"/> will make of the health, without anybody feeling it yet.</summary>
    internal float HealthToCome => Math.Min(ToCome(Attribute.Health), ToCome(Attribute.MostHealth));

    private float ToCome(int attribute)
    {
        var value = _base[attribute];
        foreach (var state in _states)
            if (HoldsAttribute(state) && state.Rule!.Value == attribute)
                value += state.Amount * state.Layers;
        return value;
    }

    /// <summary>It changes an attribute for as long as it lies there.</summary>
    private static bool HoldsAttribute(State state) => state is { Layers: not 0, Rule.Lasting: Lasting.Held, ChangesAttribute: true };

    private static bool IsAttribute(int number) => number is >= 0 and < AttributeCount;

    private static bool IsPool(int number) => number is > 0 and < PoolCount;

    private static float TurnInterval(float swiftness, FightTables tables)
    {
        var factor = tables.SwiftnessForHaste > 0 ? Math.Max(0.1f, swiftness / tables.SwiftnessForHaste + 1) : 1;
        return Math.Max(Duel.StepSeconds, tables.Interval / factor);
    }
}
