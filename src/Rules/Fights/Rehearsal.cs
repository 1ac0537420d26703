namespace Mofeng.Rules.Fights;

/// <summary>
/// A hero who fights by himself plays his arts in a fixed order and never skips one. If one of them can never be paid, he does nothing for
/// the rest of the duel. This finds such an art before the fight, in a duel against a dummy.
/// </summary>
public static class Rehearsal
{
    // In turns. After six turns stamina is full, and no other pool will grow any more either.
    private const int LongestSilence = 6, Turns = 60;

    private const int Stamina = 1;

    private static readonly Contestant Dummy = new(Attributes(), [], Acts: false);

    /// <summary>The art that is waited for without end; null when all of them get their turn.</summary>
    public static Art? SilentAt(IReadOnlyList<int> arts, FightTables tables)
    {
        var turns = new TurnCounter();
        var duel = new Duel(tables, Dummy with { Arts = arts, Acts = true }, Dummy, _ => 1, new Middling(), turns) { Auto = true };
        while (turns.Opened < Turns && turns.Silent <= LongestSilence && !duel.IsOver)
        {
            duel.Step();
            duel.EndArt();
        }

        return turns.Silent > LongestSilence ? duel.Hero.NextArt : null;
    }

    /// <summary>Whether an art strikes. With shields and healing alone nobody ever ends a duel.</summary>
    public static bool Strikes(int art, FightTables tables) => ArtDamage.Of(art, Dummy, Dummy, static _ => 1, tables) > 0;

    /// <summary>
    /// A hero's arts in an order in which none of them is waited for without end. What costs stamina comes first, since it fills the pools
    /// for the others; an art that nothing here feeds is left out.
    /// </summary>
    public static List<int> Arrange(IEnumerable<int> arts, FightTables tables)
    {
        List<int> order = [.. arts.Select(tables.Art).OfType<Art>().OrderBy(static art => art.CostPool > Stamina).Select(static art => art.Id)];
        while (SilentAt(order, tables) is { } stuck)
            order.Remove(stuck.Id);
        return order;
    }

    private static float[] Attributes()
    {
        var attributes = new float[Attribute.MostHealth + 1];
        attributes[Attribute.MostHealth] = 1_000_000;
        return attributes;
    }

    private sealed class TurnCounter : IDuelWatcher
    {
        public int Opened { get; private set; }

        /// <summary>Turns since the last art.</summary>
        public int Silent { get; private set; }

        public void TurnOpened(Fighter side) => (Opened, Silent) = (Opened + 1, Silent + 1);

        public void ArtUsed(Fighter side, Art art) => Silent = 0;
    }

    private sealed class Middling : IDice
    {
        public int Roll(int lowest, int count) => lowest + count / 2;
    }
}
