namespace Mofeng.Rules.Fights;

/// <summary>
/// Foretells what an art will do. It is played in a duel of its own, so the sums are those of every duel, but luck has no part in them.
/// </summary>
public static class ArtDamage
{
    /// <summary>
    /// The least that all blows of the art together take from an opponent without states; 0 for an art that does not strike. One that takes
    /// all of a strength is played when that is full, as its card advises.
    /// </summary>
    /// <param name="levelOf">The hero's level in an art.</param>
    public static int Of(int art, Contestant hero, Contestant foe, Func<int, int> levelOf, FightTables tables)
    {
        if (tables.Art(art) is not { } card)
            return 0;
        var blows = new Watcher();
        var duel = new Duel(tables, hero with { Arts = [art] }, foe, levelOf, new NoLuck(), blows);
        duel.Hero.HasTurn = true;
        duel.Hero.SetPool(card.CostPool, card.TakesAll ? duel.MostInPool(card.CostPool) : card.CostAmount);
        duel.Press(0);
        return blows.Damage;
    }

    private sealed class Watcher : IDuelWatcher
    {
        public int Damage { get; private set; }

        public void Struck(Fighter side, in BlowSums blow)
        {
            if (!side.IsHero && blow.Row is not null)
                Damage += blow.Damage;
        }
    }

    /// <summary>
    /// The highest throw of a hundred: no critical hit, no dodge, no parry. All other dice show their lowest, so that a blow never does less
    /// than was foretold.
    /// </summary>
    private sealed class NoLuck : IDice
    {
        public int Roll(int lowest, int count) => lowest == 1 ? count : lowest;
    }
}
