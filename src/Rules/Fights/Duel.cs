namespace Mofeng.Rules.Fights;

/// <summary>
/// The rules of a duel, without a screen, a clock or a chance of their own.
/// <code>
/// var duel = new Duel(fightTables, hero, foe, art => levelOf(art), dice, watcher) { Auto = false };
/// duel.Step();             // in every fixed step of 0.02 s
/// duel.Press(0);           // a tap on the first card
/// duel.EndArt();           // when the timeline that ArtPlays has named is over
/// </code>
/// </summary>
public sealed partial class Duel
{
    public const float StepSeconds = 0.02f;

    private const int CardCount = 5;
    private const float HeroTurnSeconds = 10, ThoughtSeconds = 1;

    private readonly FightTables _tables;
    private readonly Func<int, int> _levelOf;
    private readonly IDice _dice;
    private readonly IDuelWatcher? _watcher;
    private readonly Art?[] _cards = new Art?[CardCount];
    private readonly int[] _uses = new int[CardCount];

    /// <param name="levelOf">The hero's level in an art, which counts for both sides; 0 for what he has not learned.</param>
    public Duel(FightTables tables, Contestant hero, Contestant foe, Func<int, int> levelOf, IDice dice, IDuelWatcher? watcher = null)
    {
        (_tables, _levelOf, _dice, _watcher) = (tables, levelOf, dice, watcher);
        Hero = new Fighter(true, hero, tables);
        Foe = new Fighter(false, foe, tables);
        (Hero.Opponent, Foe.Opponent) = (Foe, Hero);
        for (var i = 0; i < Math.Min(CardCount, hero.Arts.Count); i++)
            _cards[i] = tables.Art(hero.Arts[i]);
    }

    public Fighter Hero { get; }

    public Fighter Foe { get; }

    /// <summary>The arts on the hero's five cards.</summary>
    public IReadOnlyList<Art?> Cards => _cards;

    /// <summary>How often the art of each card was used, for the report of a won duel.</summary>
    public IReadOnlyList<int> Uses => _uses;

    /// <summary>What states multiply with: the cost of the art that plays, or what its last condition has counted.</summary>
    public int Extra { get; private set; }

    /// <summary>An art is being shown: nothing moves until <see cref="EndArt"/>.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Somebody has fallen. From then on everything stands still.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The hero has won.</summary>
    public bool IsWon => IsOver && Foe.IsDead;

    /// <summary>Seconds that the hero's open turn still has, of 10.</summary>
    public float TurnSeconds { get; private set; } = HeroTurnSeconds;

    /// <summary>The hero fights by himself.</summary>
    public bool Auto { get; set; }

    /// <summary>How much a pool holds, of 1 to 6.</summary>
    public int MostInPool(int pool) => _tables.MostIn(pool) ?? 0;

    // Whoever moves first wins ties: the hero begins at equal speed, and is the one who has lost when both fall at once.
    public void Step()
    {
        Move(Hero, Auto);
        Move(Foe, Foe.Acts);
        if (IsOver)
            return;

        if (Hero.HasTurn && !IsPlaying && (TurnSeconds -= StepSeconds) <= 0)
            Close(Hero);
        if (TimeRuns)
        {
            TickByTime(Foe);
            TickByTime(Hero);
        }

        Hero.Refresh();
        Foe.Refresh();
    }

    /// <param name="card">0 to 4.</param>
    public PressAnswer Press(int card)
    {
        if (IsOver || Auto || _cards[card] is not { } art)
            return PressAnswer.Nothing;
        if (!Hero.CanPay(art))
            return PressAnswer.TooDear;
        if (!Hero.HasTurn)
            return PressAnswer.NotHisTurn;
        if (IsPlaying)
            return PressAnswer.StillPlaying;

        Use(Hero, art);
        return PressAnswer.Used;
    }

    /// <summary>Acts by itself without the second of thought, for whoever switches auto-fight on in an open turn.</summary>
    public void ActNow()
    {
        if (Hero.HasTurn && !IsPlaying && !IsOver)
            Act(Hero);
    }

    /// <summary>The hero lets his turn pass.</summary>
    public void Skip()
    {
        if (Hero.HasTurn && !IsPlaying && !IsOver)
            Close(Hero);
    }

    /// <summary>The art that plays has been shown: its side's turn closes.</summary>
    public void EndArt()
    {
        if (!IsPlaying)
            return;

        var side = Hero.HasTurn ? Hero : Foe;
        IsPlaying = false;
        Close(side);
        Extra = 0;
        side.LastArt = _art;
    }

    private bool TimeRuns => !IsPlaying && !Hero.HasTurn && !Foe.HasTurn;

    private void Move(Fighter side, bool actsByItself)
    {
        if (IsOver)
            return;

        if (side.Acts && TimeRuns && (side.Wait -= StepSeconds) <= 0 && !side.IsDead)
            Open(side);
        if (actsByItself && side.HasTurn && !IsPlaying && (side.Thought -= StepSeconds) <= 0)
        {
            side.Thought = ThoughtSeconds;
            Act(side);
        }

        if (side.Health > 0)
            return;
        side.IsDead = IsOver = true;
        _watcher?.Died(side);
    }

    private void Open(Fighter side)
    {
        side.Wait = side.Interval;
        side.HasTurn = true;
        side.GainStamina();
        _watcher?.TurnOpened(side);
    }

    private void Close(Fighter side)
    {
        side.HasTurn = false;
        if (side.IsHero)
            TurnSeconds = HeroTurnSeconds;
        _watcher?.TurnClosed(side);
    }

    // An art that cannot be paid is never passed over: it waits for its turn, and so does all behind it.
    private void Act(Fighter side)
    {
        if (side.NextArt is not { } art || !side.CanPay(art))
        {
            Close(side);
            return;
        }

        side.Next = (side.Next + 1) % side.Rotation.Length;
        Use(side, art);
    }
}
