namespace Mofeng.Rules.Fights;

/// <summary>Where the rolls of a duel come from: the game's own chance, or a file that has them written down.</summary>
public interface IDice
{
    /// <summary>Draws one of <paramref name="count"/> whole numbers, the lowest of which is <paramref name="lowest"/>.</summary>
    int Roll(int lowest, int count);

    /// <summary>1 to 100, for a step that acts only with a chance of so many per cent. The game uses a separate generator for it.</summary>
    int Chance() => Roll(1, 100);
}
