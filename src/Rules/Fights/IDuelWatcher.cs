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

    /// <summary>A side uses an art. Its cost is paid, and the countdown of the turn has ended.</summary>
    void ArtUsed(Fighter side, Art art) { }

    /// <summary>
    /// The numbers of an art are settled. Now its timeline plays; at its end the screen calls <see cref="Duel.EndArt"/>.
    /// </summary>
    /// <param name="timeline">The key in Skilltexiao.csv, also if there is no such row.</param>
    void ArtPlays(Fighter side, string timeline) { }

    /// <summary>A number or word over this fighter's head. While an art plays, it waits until the art hits; otherwise it is shown at once.</summary>
    /// <param name="left">The health that the fighter has with this number. Later blows may have been reckoned already.</param>
    void Shows(Fighter side, Texiaotype what, float value, float left) { }

    /// <summary>A state has run out. If it does something at its end, that comes next.</summary>
    void StateRunsOut(Fighter bearer, State state) { }

    /// <summary>An art of the opponent has taken away this fighter's shield, which could still have held something.</summary>
    void ShieldTaken(Fighter side) { }

    /// <summary>This fighter has lost, and the duel is over. The screen first shows the numbers that still wait, then his fall.</summary>
    void Died(Fighter side) { }

    /// <summary>An effect row begins.</summary>
    /// <param name="depth">1, or more when another row has set it off.</param>
    void RowBegins(Fighter side, string row, int depth) { }

    /// <summary>A row was left out: it does not exist, or too many rows have already set off each other.</summary>
    void RowSkipped(Fighter side, string row) { }

    /// <param name="roll">Only where chance decides.</param>
    void ConditionTested(Fighter side, int condition, bool holds, int? roll) { }

    void Struck(Fighter side, in BlowSums blow) { }

    /// <summary>A base attribute was written, perhaps with the value that it had before.</summary>
    void AttributeWritten(Fighter side, int attribute) { }

    void ShieldChanged(Fighter side) { }

    void PoolsChanged(Fighter side) { }

    /// <summary>A state was laid on this side; what it does at once is done.</summary>
    void StatePlaced(Fighter side, State state) { }

    /// <summary>The layers of a state have changed otherwise than by placing it. With 0 layers it has ended.</summary>
    void LayersChanged(Fighter side, State state) { }

    /// <summary>A state has counted one more tick and is about to act.</summary>
    void StateTicks(Fighter side, State state) { }
}
