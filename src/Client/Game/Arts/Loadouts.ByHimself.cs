using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// What a hero in auto-fight should have in his loadout. He plays it from left to right and waits for an art that he cannot pay, so an art
/// too many can cost him the duel.
/// </summary>
public sealed partial class Loadouts
{
    /// <summary>
    /// An art that the hero knows but has not put into the chosen loadout, and one in it that is <see cref="Art.Outdoes">outdone</see> by that.
    /// </summary>
    public (int Better, int Worse)? Exchange =>
        Chosen is { } set ? ExchangeIn(set, Game.listSkill.Values.Select(static art => (art.Serial, art.Level)), Game.FightTables) : null;

    /// <summary>The number of an art for an empty place of the chosen loadout; null when he has none that is worth it.</summary>
    public int? ForEmptyPlace => Game.listSkill.Values.FirstOrDefault(art => HasRoomFor(art, byHimself: true))?.Serial;

    /// <param name="known">The hero's arts with their levels. Of several that are better he takes the one that he knows best.</param>
    public static (int Better, int Worse)? ExchangeIn(IReadOnlyList<int> set, IEnumerable<(int Art, int Level)> known, FightTables fights) =>
        (from left in known
         where left.Level > 0 && !set.Contains(left.Art)
         orderby left.Level descending
         from art in set
         where fights.Art(left.Art) is { } better && fights.Art(art) is { } worse && better.Outdoes(worse)
         select ((int, int)?)(left.Art, art)).FirstOrDefault();

    /// <summary>
    /// Whether an art is worth an empty place: a light blow always, a heavy blow and a healing art if the loadout has none yet. For a second
    /// heavy blow the hero would have to wait, and other inner arts cost him more than they bring.
    /// </summary>
    public static bool IsWorthAPlace(int art, IReadOnlyList<int> set, FightTables fights, GameTables tables)
    {
        return IsHeavy(art) || IsHealing(art) ? !set.Any(IsHeavy(art) ? IsHeavy : IsHealing) : fights.Art(art) is { IsOuter: true };

        bool IsHeavy(int one) => fights.Art(one) is { IsHeavyBlow: true };
        bool IsHealing(int one) => tables.data_skill.GetValueOrDefault($"{one}") is { } row && SkillLearning.IsHealing(row, tables);
    }

    /// <summary>Whether a lesson in this art helps. In a full loadout it would take the place of another one, and only a heavy blow is worth that.</summary>
    public bool IsWorthLearning(Art? art) => art is not null && (IsFull ? art.IsHeavyBlow : IsWorthAPlace(art.Id));

    private bool IsWorthAPlace(int art) => IsWorthAPlace(art, Chosen ?? [], Game.FightTables, Tables);
}
