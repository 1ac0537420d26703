/*
 * Makes sure that the arts in play have their rows in the table of steps, and that these rows can
 * be shown. Check first collects the arts that heroes can learn and those that opponents use, and
 * Need reports each missing row. Then CheckRow walks through the steps of every existing row,
 * whether or not an art asks for it.
 */
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Content.Check;

/// <summary>
/// Checks the steps that the player sees of an art. If a row is missing, or nobody is struck in it, the numbers of the blow never appear.
/// </summary>
internal static class TimelineRules
{
    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        foreach (var id in ArtRules.Learnable(tables))
            if (tables.data_skill.TryGetValue(id, out var art) && art.GetInt(DataSkill.DataHeader.TYPE) <= 2)
                Need(art, ["", "_1", "_2", "_3"], "a hero can play it, and another hero against him");
        foreach (var id in ArtRules.Opponents(content).SelectMany(opponent => opponent.Arts).Distinct())
            if (tables.data_skill.TryGetValue(id, out var art))
                Need(art, ["_1", "_3"], "opponents play it");

        foreach (var (key, row) in tables.data_skillTexiao)
            CheckRow(key, row, content);

        void Need(DataSkill art, string[] endings, string why)
        {
            // Find returns null if the row exists; anything else means that it is missing.
            foreach (var key in endings.Select(ending => art.GetData(DataSkill.DataHeader.SERIAL) + ending))
                if (content.References.Find("Skilltexiao", key) is not null)
                    content.Report.Stop(art, DataSkill.DataHeader.SERIAL, $"needs the row '{key}' in Skilltexiao.csv, because {why}.");
        }
    }

    private static void CheckRow(string key, DataSkillTexiao row, GameContent content)
    {
        var report = content.Report;
        // The ending tells who must be struck: the hero in "_1" and "_3", the opponent in all
        // other rows.
        var atHero = key.EndsWith("_1") || key.EndsWith("_3");
        Cue? hit = null;
        var after = 0;
        for (var step = 0; step < Cue.Steps; step++)
        {
            var column = Cue.ColumnOf(step);
            if (Cue.Read(row, step) is not { } cue)
            {
                // Empty cells and "0" are allowed, even between two steps.
                if (row.GetData(column) is not ("0" or ""))
                    report.Stop(row, column, $"is no step: one of {string.Join(" ", Cue.Codes)}, one '_' and a name.");
                continue;
            }

            if (content.References.Asset(cue.Kind == CueKind.Ink ? "particle/" : "animation/", cue.Cell) is { } missing)
                report.Stop(row, column, missing);
            if (cue.Kind == CueKind.Hit && cue.AtHero == atHero)
                hit ??= cue;
            // The first fitting hit counts, and its own delay is part of the sum. With delays of
            // 10 and 20 from the hit on and a hit time of 40, the row ends after 30 and is
            // reported.
            if (hit is not null)
                after += cue.Delay;
        }

        if (hit is null)
            report.Stop(row, DataSkillTexiao.DataHeader.SERIAL,
                $"has no step in which the {(atHero ? "hero" : "opponent")} is struck, so the numbers of the blow never appear.");
        else if (after < hit.Time)
            report.Stop(row, DataSkillTexiao.DataHeader.SERIAL, $"ends {after} sixtieths after {hit.Cell} began; the numbers appear after {hit.Time}.");
    }
}
