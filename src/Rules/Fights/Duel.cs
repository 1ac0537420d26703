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
public sealed class Duel
{
    public const float StepSeconds = 0.02f;

    /// <param name="levelOf">The hero's level in an art, which counts for both sides; 0 for what he has not learned.</param>
    public Duel(FightTables tables, Contestant hero, Contestant foe, Func<int, int> levelOf, IDice dice, IDuelWatcher? watcher = null)
    {
        Hero = new Fighter(true, hero);
        Foe = new Fighter(false, foe);
        (Hero.Opponent, Foe.Opponent) = (Foe, Hero);
    }

    public Fighter Hero { get; }

    public Fighter Foe { get; }

    /// <summary>The arts on the hero's five cards.</summary>
    public IReadOnlyList<Art?> Cards => [];

    /// <summary>How often the art of each card was used, for the report of a won duel.</summary>
    public IReadOnlyList<int> Uses => [];

    /// <summary>An art is being shown: nothing moves until <see cref="EndArt"/>.</summary>
    public bool IsPlaying { get; }

    /// <summary>Somebody has fallen. From then on everything stands still.</summary>
    public bool IsOver { get; }

    /// <summary>The hero has won.</summary>
    public bool IsWon => IsOver && Foe.IsDead;

    /// <summary>Seconds that the hero's open turn still has, of 10.</summary>
    public float TurnSeconds { get; }

    /// <summary>The hero fights by himself.</summary>
    public bool Auto { get; set; }

    public void Step()
    {
    }

    /// <param name="card">0 to 4.</param>
    public PressAnswer Press(int card) => PressAnswer.Nothing;

    /// <summary>Acts by itself without the second of thought, for whoever switches auto-fight on in an open turn.</summary>
    public void ActNow()
    {
    }

    /// <summary>The hero lets his turn pass.</summary>
    public void Skip()
    {
    }

    /// <summary>The art that plays has been shown: its side's turn closes.</summary>
    public void EndArt()
    {
    }
}
