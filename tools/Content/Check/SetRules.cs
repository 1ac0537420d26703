/*
 * Tests whether tables hold the rows and the number series that the game relies on. Check joins
 * the tables of game and server by file name and goes through two lists, Needed for fixed keys and
 * Counting for keys from 1 upward, both written out by Expand. After that CheckLevels,
 * CheckAscending and CheckPlaces test values inside the rows, some against neighbouring rows and
 * some against other tables.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Content.Check;

/// <summary>Rows that the game looks for by their number, and tables whose rows have to count from 1 without a gap.</summary>
internal static class SetRules
{
    /// <summary>
    /// The keys use the short form that Expand reads: spaces part the pieces and a dash joins two
    /// ends, so 2-6 8-10 12 asks for nine keys.
    /// </summary>
    private static readonly (string File, string Keys)[] Needed =
    [
        ("systemword.csv", "1-15"), ("Like.csv", "1-10"), ("School.csv", "0-8"), ("Dailydo.csv", "1-2"), ("Liangong.csv", "1"),
        ("Liangong_unlock.csv", "2-3"), ("Skillqi.csv", "1-6"), ("Towerrank.csv", "0"), ("Unlock.csv", "2-6 8-10 12"),
        ("item.csv", "30000-30001"), ("Buqian.csv", "1-30"), ("Charge.csv", "1"), ("Jingmai_type.csv", "101-108 201-212"),
        ("Advert.csv", "0-4"),
    ];

    /// <summary>Their keys are ordinals: the third purchase of a day looks for row 3.</summary>
    private static readonly string[] Counting =
        ["Tower", "Buytower.csv", "Buybiwu.csv", "Buycoin.csv", "Buqian.csv", "Trial.csv", "SkillLv.csv", "WorkskillLv.csv"];

    public static void Check(GameContent content)
    {
        // File names have to be unique here, since ToDictionary throws on a second one. Each name
        // in Needed and Counting has to be present, since looking up an unknown file throws as
        // well.
        var tables = content.Tables.All.Concat(content.Server.All).Where(table => table.File.Length > 0).ToDictionary(table => table.File);
        foreach (var (file, keys) in Needed)
            foreach (var key in Expand(keys).Except(tables[file].Rows.Select(row => row.Key)))
                content.Report.Stop(file, key, "", "This row is missing; the game looks for it.");

        foreach (var file in Counting)
        {
            var keys = tables[file].Rows.Select(row => row.Key).ToList();
            // With n rows the keys must be 1 to n, so a foreign key leaves a hole: 1, 2, 4 are
            // three rows, and 3 is missing. Only the first hole is named. An empty table asks for
            // 1-0, which Expand turns into no keys, and passes.
            var gap = Expand($"1-{keys.Count}").Except(keys).FirstOrDefault();
            if (gap is not null)
                content.Report.Stop(file, gap, "", "This row is missing: the rows count from 1 without a gap.");
        }

        if (content.Tables.data_Text.Values.All(row => row.GetInt(DataText.DataHeader.type) != 10))
            content.Report.Stop("Text.csv", "", "type", "There is no tip for the loading page: a row of type 10.");
        if (content.Tables.data_DailyDo.Count > 3)
            content.Report.Stop("Dailydo.csv", "", "", "The page has room for three rows.");

        CheckLevels(content);
        CheckAscending(content);
        CheckPlaces(content);
    }

    /// <summary>Fishing and the prestige of a region need rows for every map that offers them.</summary>
    private static void CheckPlaces(GameContent content)
    {
        var tables = content.Tables;
        // A map can have several rows in this table, one for each level, so the maps are gathered
        // from the mapid column and not from the row keys.
        var regions = tables.data_SWLevel.Values.Select(row => row.GetData(DataShengWangLevel.DataHeader.mapid)).ToHashSet();
        foreach (var stand in tables.data_mapEvemt.Values)
        {
            var map = stand.GetData(DataMapEvent.DataHeader.MAPID);
            // Sort 500 needs one row and sort 600 needs three; each absent one gives a message of
            // its own. A 500 that has its row falls to the last case.
            string[] missing = stand.GetInt(DataMapEvent.DataHeader.SORT) switch
            {
                500 when !tables.data_Fishing.ContainsKey(map) => ["Fishing.csv"],
                600 => [.. Missing(tables.data_SWDonate.ContainsKey(map), "Shengwangdonate.csv"),
                    .. Missing(tables.data_SWUnlock.ContainsKey(map), "SWunlock.csv"), .. Missing(regions.Contains(map), "Shengwang.csv")],
                _ => [],
            };
            foreach (var file in missing)
                content.Report.Stop(stand, DataMapEvent.DataHeader.SORT, $"needs a row for map {map} in {file}.");
        }

        static string[] Missing(bool isThere, string file) => isThere ? [] : [file];
    }

    private static void CheckLevels(GameContent content)
    {
        var (tables, report) = (content.Tables, content.Report);
        // For each row the two sides must agree: EXP is negative on the last row and on no other.
        // With an empty table the loop does not run, so favour[^1] is not reached, which would
        // throw.
        var favour = tables.data_like.Values.ToList();
        foreach (var row in favour)
            if ((row.GetInt(DataLike.DataHeader.EXP) < 0) != (row == favour[^1]))
                report.Stop(row, DataLike.DataHeader.EXP, "is wrong: the last level has -1, all others a number above 0.");

        var life = tables.data_workSkillLv.Values.ToList();
        foreach (var row in life)
            if ((row.GetInt(DataWorkingSkillLv.DataHeader.exp) < 0) != (row == life[^1]))
                report.Stop(row, DataWorkingSkillLv.DataHeader.exp, "is wrong: the last level has -1, all others a number above 0.");

        // Both columns follow from the position: stage 0 has MAXLV 10 and stage 2 has 30. The
        // number of stages also gives the levels that SkillLv.csv must cover, so 5 stages need at
        // least 50 rows.
        var stages = tables.date_skillTupo.Values.ToList();
        for (var i = 0; i < stages.Count; i++)
        {
            if (stages[i].GetInt(DataSkillTupo.DataHeader.SERIAL) != i)
                report.Stop(stages[i], DataSkillTupo.DataHeader.SERIAL, $"is out of order: the stages count from 0, this one is {i}.");
            if (stages[i].GetInt(DataSkillTupo.DataHeader.MAXLV) != 10 * (i + 1))
                report.Stop(stages[i], DataSkillTupo.DataHeader.MAXLV, $"has to be {10 * (i + 1)}: each breakthrough promises ten levels more.");
        }

        if (tables.date_skillLv.Count < 10 * stages.Count)
            report.Stop("SkillLv.csv", "", "", $"Skills can reach level {10 * stages.Count}, but the rows end at {tables.date_skillLv.Count}.");

        foreach (var region in tables.data_SWLevel.Values.GroupBy(row => row.GetData(DataShengWangLevel.DataHeader.mapid)))
            CheckCount(region.Select(row => row.GetInt(DataShengWangLevel.DataHeader.level)), "Shengwang.csv", $"map {region.Key}", "level", report);
        // Several rows may share a level here, so repeats are dropped before CheckCount, which
        // would report them.
        CheckCount(tables.data_skillcollect.Values.Select(row => row.GetInt(DataSkillCollect.DataHeader.level)).Distinct(), "Skillcollect.csv", "", "level", report);
    }

    private static void CheckCount(IEnumerable<int> numbers, string file, string row, string column, Report report)
    {
        // Sorting makes the order of the rows free. A repeat fails, because 1, 2, 2 is compared
        // with 1, 2, 3. An empty list passes.
        var sorted = numbers.Order().ToList();
        if (!sorted.SequenceEqual(Enumerable.Range(1, sorted.Count)))
            report.Stop(file, row, column, $"The numbers have to count from 1 without a gap: {string.Join(", ", sorted)}.");
    }

    private static void CheckAscending(GameContent content)
    {
        var fame = content.Tables.data_fame.Values.ToList();
        if (fame.Count > 0 && fame[0].GetInt(DataFame.DataHeader.EXP) != 0)
            content.Report.Stop(fame[0], DataFame.DataHeader.EXP, "has to be 0: everybody needs a title.");
        // Zip pairs each row with the next, so a table with fewer than two rows gives no pairs and
        // passes.
        foreach (var (lower, row) in fame.Zip(fame.Skip(1)))
            if (row.GetInt(DataFame.DataHeader.EXP) <= lower.GetInt(DataFame.DataHeader.EXP))
                content.Report.Stop(row, DataFame.DataHeader.EXP, "is not above the row before.");

        // Equal amounts pass here, unlike equal values in the other two tables of this method.
        var coins = content.Tables.data_BuyCoin.Values.ToList();
        foreach (var (before, row) in coins.Zip(coins.Skip(1)))
            if (row.GetInt(DataBuyCoin.DataHeader.coin) < before.GetInt(DataBuyCoin.DataHeader.coin))
                content.Report.Stop(row, DataBuyCoin.DataHeader.coin, "brings less than the exchange before it, which was cheaper.");

        var labels = content.Tables.data_difficulty.Values.ToList();
        foreach (var (lower, row) in labels.Zip(labels.Skip(1)))
            if (row.GetFloat(DataDifficulty.DataHeader.ratio) <= lower.GetFloat(DataDifficulty.DataHeader.ratio))
                content.Report.Stop(row, DataDifficulty.DataHeader.ratio, "is not above the row before.");
    }

    /// <summary>"2-4 8" is 2, 3, 4, 8.</summary>
    private static IEnumerable<string> Expand(string keys) =>
        from part in keys.Split(' ')
        let ends = Array.ConvertAll(part.Split('-'), int.Parse)
        from key in Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)
        select key.ToString();
}
