namespace Mofeng.Rules.Fights;

/// <summary>
/// Hears what happens in a duel, in order. The fight's screen needs the methods up to <see cref="Died"/>; tools/Duel/Trace.cs writes
/// down the rest as well.
/// </summary>
public interface IDuelWatcher
{
    /// <summary>A side's turn begins. The stamina that it brings is in the pool already.</summary>
    void TurnOpened(Fighter side) { }

    void TurnClosed(Fighter side) { }

    /// <summary>The cost is paid, and the countdown of the turn is over.</summary>
    void ArtUsed(Fighter side, Art art) { }

    /// <summary>
    /// The numbers of an art are settled. Now its timeline plays; at its end the screen calls <see cref="Duel.EndArt"/>.
    /// </summary>
    /// <param name="timeline">The key in Skilltexiao.csv, also if there is no such row.</param>
    void ArtPlays(Fighter side, string timeline) { }

    /// <summary>
    /// A number or word over the figure of this side. What an art brings waits for its blow; all else is seen at once, since no
    /// timeline will ever show it.
    /// </summary>
    /// <param name="left">The health of this side when that is seen, though more may be decided already.</param>
    void Shows(Fighter side, Texiaotype what, float value, float left) { }

    /// <summary>A state has run out. If it does something at its end, that comes next.</summary>
    void StateRunsOut(Fighter bearer, State state) { }

    /// <summary>An art has taken the shield of this side away, which would have held more.</summary>
    void ShieldTaken(Fighter side) { }

    /// <summary>The duel is over. This side's fall comes after all that still waits to be shown.</summary>
    void Died(Fighter side) { }

    /// <summary>An effect row begins.</summary>
    /// <param name="depth">1, or more when another row has set it off.</param>
    void RowBegins(Fighter side, string row, int depth) { }

    /// <summary>A row that does not exist, or that too many others have led to.</summary>
    void RowSkipped(Fighter side, string row) { }

    /// <param name="roll">Only where chance decides.</param>
    void ConditionTested(Fighter side, int condition, bool holds, int? roll) { }

    void Struck(Fighter side, in BlowSums blow) { }

    /// <summary>A base attribute was written, even if it stays as it was.</summary>
    void AttributeWritten(Fighter side, int attribute) { }

    void ShieldChanged(Fighter side) { }

    void PoolsChanged(Fighter side) { }

    /// <summary>A state was laid on this side; what it does at once is done.</summary>
    void StatePlaced(Fighter side, State state) { }

    /// <summary>By anything but placing; without layers it has ended.</summary>
    void LayersChanged(Fighter side, State state) { }

    /// <summary>Counted, and about to act.</summary>
    void StateTicks(Fighter side, State state) { }
}
