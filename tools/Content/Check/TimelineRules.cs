using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Step = Mofeng.Rules.Tables.DataSkillTexiao.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>What the player sees of an art. A row is missing or silent: the numbers of the blow never appear.</summary>
internal static class TimelineRules
{
    private const int Steps = 10, CellsPerStep = 3;

    private static readonly string[] Figures = ["AA", "AB", "MAC", "AH", "EAA", "EAB", "EAH", "AC", "EAC", "DK"];
    private static readonly string[] Particles = ["SK", "MSK", "ESK", "EMSK"];

    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        foreach (var id in ArtRules.Learnable(tables))
            if (tables.data_skill.TryGetValue(id, out var art) && art.GetInt(DataSkill.DataHeader.TYPE) <= 2)
                Need(art, ["", "_2"], "a hero can play it");
        foreach (var id in ArtRules.Opponents(content).SelectMany(opponent => opponent.Arts).Distinct())
            if (tables.data_skill.TryGetValue(id, out var art))
                Need(art, ["_1", "_3"], "opponents play it");

        foreach (var (key, row) in tables.data_skillTexiao)
            CheckRow(key, row, content);

        void Need(DataSkill art, string[] endings, string why)
        {
            foreach (var key in endings.Select(ending => art.GetData(DataSkill.DataHeader.SERIAL) + ending))
                if (content.References.Find("Skilltexiao", key) is not null)
                    content.Report.Stop(art, DataSkill.DataHeader.SERIAL, $"needs the row '{key}' in Skilltexiao.csv, because {why}.");
        }
    }

    private static void CheckRow(string key, DataSkillTexiao row, GameContent content)
    {
        var report = content.Report;
        var hit = key.EndsWith("_1") || key.EndsWith("_3") ? "EAH" : "AH";
        var hitTime = -1;
        var after = 0;
        for (var i = 0; i < Steps; i++)
        {
            var (effect, time, delay) = (Step.Effect1 + (i * CellsPerStep), Step.Time1 + (i * CellsPerStep), Step.dely1 + (i * CellsPerStep));
            var name = row.GetData(effect);
            if (name is "0" or "")
                continue;

            var parts = ListCell.Ids(name, '_');
            if (parts.Length != 2 || !(Figures.Contains(parts[0]) || Particles.Contains(parts[0])))
                report.Stop(row, effect, $"is no step: one of {string.Join(" ", Figures.Concat(Particles))}, one '_' and a name.");
            else if (content.References.Asset(Particles.Contains(parts[0]) ? "particle/" : "animation/", name) is { } missing)
                report.Stop(row, effect, missing);

            if (parts[0] == hit && hitTime < 0)
                hitTime = row.GetInt(time);
            if (hitTime >= 0)
                after += row.GetInt(delay);
        }

        if (hitTime < 0)
            report.Stop(row, Step.SERIAL, $"has no {hit}_ step, so the numbers of the blow never appear.");
        else if (after < hitTime)
            report.Stop(row, Step.SERIAL, $"ends {after} sixtieths after its {hit}_ step began; the numbers appear after {hitTime}.");
    }
}
