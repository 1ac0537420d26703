namespace Mofeng.Rules.Fights;

/// <summary>The rules of a duel. Screen, clock and dice come from outside.</summary>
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

    /// <summary>Many states are multiplied with this number: the cost of the art that plays, or what its last condition has counted.</summary>
    public int Extra { get; private set; }

    /// <summary>An art is being shown. The time of both sides stands still until <see cref="EndArt"/>.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>One side has lost all health. Nothing changes after that.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The hero has won.</summary>
    public bool IsWon => IsOver && Foe.IsDead;

    /// <summary>Seconds that the hero's open turn still has, of 10.</summary>
    public float TurnSeconds { get; private set; } = HeroTurnSeconds;

    /// <summary>The hero fights by himself.</summary>
    public bool Auto { get; set; }

    /// <summary>How much a pool holds, of 1 to 6.</summary>
    public int MostInPool(int pool) => _tables.MostIn(pool) ?? 0;

    // The hero moves first in each step. So at equal speed he has the first turn, and if both have lost all health he is the loser.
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

    /// <summary>The player has switched auto-fight on during his turn: the hero acts at once, without the usual second of thought.</summary>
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

    // When a fighter who acts by himself cannot pay his next art, he lets the turn pass and tries the same art again in the next one. The
    // arts after it wait, too.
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
