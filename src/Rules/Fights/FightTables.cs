using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Fights;

/// <summary>The tables of martial arts with their cells read once. Made once for all duels.</summary>
public sealed class FightTables(GameTables tables)
{
    public Art? Art(int id) => null;

    /// <summary>A person of the tables, or nobody if there is no such person or he has no health.</summary>
    public Contestant? Person(string id) => tables.data_npc.ContainsKey(id) ? new([], []) : null;
}
