namespace Mofeng.Rules.Fights;

/// <summary>
/// Is told what happens in a duel while it happens, in order. The screen needs the first group, the duel file's trace all.
/// </summary>
public interface IDuelWatcher
{
    void TurnOpened(Fighter side) { }

    void TurnClosed(Fighter side) { }

    /// <summary>The cost is paid, and the countdown of the turn is over.</summary>
    void ArtUsed(Fighter side, Art art) { }

    /// <summary>
    /// The numbers of an art are settled. Now its timeline plays; at its end the screen calls <see cref="Duel.EndArt"/>.
    /// </summary>
    /// <param name="timeline">The key in Skilltexiao, also if there is no such row.</param>
    void ArtPlays(Fighter side, string timeline) { }

    /// <summary>A number or word over the figure of this side. It waits until <see cref="ShowNow"/> or a hit step.</summary>
    void Shows(Fighter side, Texiaotype what, float value) { }

    /// <summary>What a state does to health. It is shown at once, and then what waits for this side.</summary>
    void ShowsState(Fighter side, Texiaotype what, float value) { }

    /// <summary>What waits for this side is shown now: a state has struck, and no timeline will.</summary>
    void ShowNow(Fighter side) { }

    /// <summary>A state was placed or has changed its layers; without layers it has ended.</summary>
    void StateChanged(Fighter side, State state) { }

    /// <summary>The duel is over. This side's fall comes after all that still waits to be shown.</summary>
    void Died(Fighter side) { }
}
