/*
 * Rehearses lists of arts and reports the art at which a rehearsal gets stuck for want of payment.
 * Check takes the lists from the opponents, the default user and the schools, and passes each to
 * its local Try, which uses the same FightTables for all.
 */
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

/// <summary>All opponents use their arts in a fixed order. Each of them must be able to pay for every one of his arts.</summary>
internal static class RotationRules
{
    public static void Check(GameContent content)
    {
        var fights = new FightTables(content.Tables);
        foreach (var (who, arts) in ArtRules.Opponents(content))
            Try(who, arts);
        Try("a new role", ListCell.Ids(content.Tables.GetDataDefaultUser().GetData(DataDefaultUser.DataHeader.SKILL)));
        foreach (var school in content.Tables.data_skill.Values.GroupBy(art => art.GetInt(DataSkill.DataHeader.SCHOOL)).Where(school => school.Key != 0))
        {
            // A school is tried twice, with its arts up to type 1 and up to type 2, since the
            // shorter list may get stuck where the longer one does not.
            Try($"school {school.Key}", ArtsOf(school, 1));
            Try($"school {school.Key}", ArtsOf(school, 2));
        }

        void Try(string who, IEnumerable<string> arts)
        {
            // An id that is no number becomes 0, and a null result means that no art gets stuck.
            if (Rehearsal.SilentAt([.. arts.Select(art => int.TryParse(art, out var id) ? id : 0)], fights) is { } stuck)
                content.Report.Stop(content.Tables.data_skill[$"{stuck.Id}"], DataSkill.DataHeader.COST,
                    $"cannot be paid by {who}: the arts before it do not fill its pool, and none after it is ever used.");
        }
    }

    private static IEnumerable<string> ArtsOf(IEnumerable<DataSkill> school, int highestType) =>
        school.Where(art => art.GetInt(DataSkill.DataHeader.TYPE) <= highestType).Select(art => art.GetData(DataSkill.DataHeader.SERIAL));
}
