using Mofeng.Engine.Core;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>What both sides can pay their arts with: a row for every kind that there is some of.</summary>
public sealed class QiRows : Component
{
    private const int Kinds = 6, Pips = 6;

    [Part("Content_me/Rows")] private readonly Element _hero = null!;
    [Part("Content_enemy/Rows")] private readonly Element _foe = null!;

    public void UpdateQIUI(Duel duel)
    {
        Show(_hero, duel.Hero.Pools, duel);
        Show(_foe, duel.Foe.Pools, duel);
    }

    private static void Show(Element rows, IReadOnlyList<int> pools, Duel duel)
    {
        for (var kind = 1; kind <= Kinds; kind++)
        {
            var row = rows.Child(kind - 1);
            row.Active = pools[kind] > 0;
            var (empty, most) = (row.Find("Empty"), duel.MostInPool(kind));
            for (var pip = 1; pip <= Pips; pip++)
            {
                row.Child(pip).Active = pools[kind] >= pip;
                empty.Child(pip - 1).Active = pools[kind] < pip && pip <= most;
            }
        }
    }
}
