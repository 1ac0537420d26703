using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// What the hero's arts do to whoever he fought last, each with all its blows. The player knows this number from the duel, so it lets him
/// feel that the hero has become stronger; attributes and factors do not.
/// </summary>
public sealed class Prowess : Room
{
    /// <summary>A gain of less than one part in so many is not felt in a duel.</summary>
    private const int Felt = 50;

    /// <summary>What the best art did when it was last counted.</summary>
    private int _best;

    /// <summary>The gain whose message waits for its turn; null when none waits.</summary>
    private Growth? _untold;

    /// <summary>The name of whoever the hero fought last.</summary>
    public string Rival => Tables.GetDataNPC(Person)?.GetData(DataNPC.DataHeader.NAME) ?? "";

    /// <summary>What the best art of the chosen loadout does.</summary>
    public int Best => Game.Loadouts.ArtsInSet.Max(art => (int?)Of(art.Serial, art.Level)) ?? 0;

    private static string Person => KeyOf(Opponent.ReportId(Game.bp_user.Duijuduishou));

    /// <summary>What this art would do at this level; 0 when it strikes no blow, or the hero has not fought yet.</summary>
    public int Of(int art, int level)
    {
        if (Game.FightTables.Person(Person) is not { } rival || Tables.GetDataSkill(KeyOf(art)) is not { } row)
            return 0;
        var attributes = Game.bp_user.Attributes.Clone();
        attributes.Apply(SkillLearning.PassiveGain(row, level - LevelOf(art), Tables));
        var hero = new Contestant([.. attributes.Select(static attribute => attribute.Value)], [art]);
        return ArtDamage.Of(art, hero, rival, other => other == art ? level : LevelOf(other), Game.FightTables);
    }

    /// <summary>The same in words, for whoever compares arts; empty for 0. What takes a whole strength does so much only when that is full.</summary>
    public string InWords(int art, int level) =>
        Of(art, level) is not (not 0 and var damage) ? "" : (Game.FightTables.Art(art) is { TakesAll: true } ? "攒满了" : "") + $"打{Rival}：{damage}";

    /// <summary>
    /// Called after every change that can touch a blow. Another opponent, another loadout and what happens within a fight are no gain to tell
    /// of, but the next gain is compared with what they have left. A gain too small to be felt is told together with the next one: to read
    /// 128→129 after a lesson that was paid for is worse than to read nothing.
    /// </summary>
    internal void CountAnew(bool isGain = false)
    {
        var (before, now) = (_best, Best);
        if (isGain && now > before && (now - before) * Felt < before)
            return;
        _best = now;
        if (!isGain || before == 0 || _best <= before || Game.Fight is not null || Game.Outcome is not null)
            return;
        if (_untold is not null)
        {
            _untold.To = _best;
            return;
        }

        var growth = _untold = new(Rival, before) { To = _best }; // a new fight may begin before the message has its turn
        Game.Tips.Show(() =>
        {
            _untold = null;
            return $"打{growth.Rival}，最重一招：{growth.From}→{growth.To}";
        });
    }

    internal override void Clear() => (_best, _untold) = (0, null);

    private static int LevelOf(int art) => Game.listSkill.GetValueOrDefault(KeyOf(art))?.Level ?? 0;

    private sealed record Growth(string Rival, int From)
    {
        public int To { get; set; }
    }
}
