using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

/// <summary>
/// Who fights by himself uses his arts in their order and never passes one over: an art that cannot be paid silences him for the
/// rest of the duel. So everybody is sent into the ring once, against a block of wood.
/// </summary>
internal static class RotationRules
{
    // Enough for stamina to fill up, and for any other pool to be of no use any more.
    private const int LongestSilence = 6, Turns = 60, Health = 21;

    public static void Check(GameContent content)
    {
        var fights = new FightTables(content.Tables);
        foreach (var (who, arts) in ArtRules.Opponents(content))
            Try(who, arts);
        Try("a new role", ListCell.Ids(content.Tables.GetDataDefaultUser().GetData(DataDefaultUser.DataHeader.SKILL)));
        foreach (var school in content.Tables.data_skill.Values.GroupBy(art => art.GetInt(DataSkill.DataHeader.SCHOOL)).Where(school => school.Key != 0))
        {
            Try($"school {school.Key}", ArtsOf(school, 1));
            Try($"school {school.Key}", ArtsOf(school, 2));
        }

        void Try(string who, IEnumerable<string> arts)
        {
            if (SilentAt(fights, [.. arts.Select(art => int.TryParse(art, out var id) ? id : 0)]) is { } stuck)
                content.Report.Stop(content.Tables.data_skill[$"{stuck}"], DataSkill.DataHeader.COST,
                    $"cannot be paid by {who}: the arts before it do not fill its pool, and none after it is ever used.");
        }
    }

    private static IEnumerable<string> ArtsOf(IEnumerable<DataSkill> school, int highestType) =>
        school.Where(art => art.GetInt(DataSkill.DataHeader.TYPE) <= highestType).Select(art => art.GetData(DataSkill.DataHeader.SERIAL));

    /// <summary>The art that is waited for without end.</summary>
    private static int? SilentAt(FightTables fights, int[] arts)
    {
        var health = new float[Health + 1];
        health[Health] = 1_000_000;
        var turns = new TurnCounter();
        var duel = new Duel(fights, new(health, arts), new(health, [], false), _ => 1, new Middling(), turns) { Auto = true };
        while (turns.Opened < Turns && turns.Silent <= LongestSilence && !duel.IsOver)
        {
            duel.Step();
            duel.EndArt();
        }

        return turns.Silent > LongestSilence ? duel.Hero.NextArt?.Id : null;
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
