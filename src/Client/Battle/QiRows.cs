/*
 * Draws the pools of both fighters as rows of pips. Wake gives each row a tap that shows a tip
 * about its kind, and UpdateQIUI repaints both sides from the duel. Nothing refreshes by itself,
 * so a changed pool shows only after the next UpdateQIUI call.
 */
using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Battle;

/// <summary>What both sides can pay their arts with: a row for each kind that they have. A tap on a row explains it.</summary>
public sealed class QiRows : GamePart
{
    private const int Kinds = 6, Pips = 6, Stamina = 1;

    [Part("Content_me/Rows")] private readonly Element _hero = null!;
    [Part("Content_enemy/Rows")] private readonly Element _foe = null!;

    public void UpdateQIUI(Duel duel)
    {
        Show(_hero, duel.Hero.Pools, duel);
        Show(_foe, duel.Foe.Pools, duel);
    }

    protected override void Wake()
    {
        foreach (var rows in new[] { _hero, _foe })
            for (var kind = 1; kind <= Kinds; kind++)
            {
                // The handlers run long after the loop has ended. Without this copy they would all
                // share the loop variable and ask for kind 7.
                var asked = kind;
                rows.Child(kind - 1).Get<Button>().SetClick(() => Game.Tips.Show(Tell(asked)));
            }
    }

    private static string Tell(int kind) =>
        Tables.data_skillQi.GetValueOrDefault(kind.ToString(CultureInfo.InvariantCulture))?.GetData(DataSkillQi.DataHeader.COMMENT) +
        (kind == Stamina ? "：每轮到一次长一点，出重招要用。" : "：用同门的招式攒，攒够了出重招。");

    private static void Show(Element rows, IReadOnlyList<int> pools, Duel duel)
    {
        // Kinds count from 1 and index the pools directly, while the row of a kind is child kind -
        // 1.
        for (var kind = 1; kind <= Kinds; kind++)
        {
            var row = rows.Child(kind - 1);
            row.Active = pools[kind] > 0;
            var (empty, most) = (row.Find("Empty"), duel.MostInPool(kind));
            // With 2 in the pool and a maximum of 4, pips 1 and 2 are full, 3 and 4 are empty, and
            // 5 and 6 show neither.
            for (var pip = 1; pip <= Pips; pip++)
            {
                row.Child(pip).Active = pools[kind] >= pip;
                empty.Child(pip - 1).Active = pools[kind] < pip && pip <= most;
            }
        }
    }
}
