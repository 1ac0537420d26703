/*
 * Pins down how GameTables reads its files: trimming, row order, repeated keys, short lines,
 * misses and repeated reads. Most tests pass file texts to the Read helper, then compare the rows
 * and the exact lines in _log. The order of Renew and Read matters, because a second Read without
 * Renew keeps the old rows.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Rules.Tables;

public class GameTablesTests
{
    private readonly MemoryLog _log = new();

    private GameTables Read(params (string File, string Text)[] files)
    {
        var tables = new GameTables(_log);
        tables.Renew();
        // GetValueOrDefault answers null for each file that the test does not give, which counts
        // as a missing file.
        tables.Read(files.ToDictionary(file => file.File, file => file.Text).GetValueOrDefault);
        // Absent files are logged too. Without removing those lines, no test could compare the
        // whole log.
        _log.Lines.RemoveAll(line => line.Contains("Missing"));
        return tables;
    }

    /// <summary>
    /// The key is the second cell and is compared as text, so " 2" is found only with its space.
    /// The name loses even the full-width space. Row 1 ends after its name, so asking for DESC
    /// throws.
    /// </summary>
    [Fact]
    public void Cells_are_trimmed_and_keys_are_not()
    {
        var tables = Read(("item.csv", "h\n,1, 剑　\r\n, 2,刀"));

        Assert.Equal("剑", tables.GetDataItem("1")!.GetData(DataItem.DataHeader.NAME));
        Assert.Null(tables.GetDataItem("2"));
        Assert.Null(tables.GetDataItem("01"));
        Assert.NotNull(tables.GetDataItem(" 2"));
        Assert.Throws<IndexOutOfRangeException>(() => tables.GetDataItem("1")!.GetData(DataItem.DataHeader.DESC));
    }

    /// <summary>
    /// An empty cell gives the fallback, or 0 if none is passed. "2.5" is no whole number, so
    /// GetInt returns 0 rather than a rounded value.
    /// </summary>
    [Fact]
    public void Numbers_that_are_none_fall_back()
    {
        var item = new DataItem();
        item.SetData(["", "1", "", "2.5", " 7\r"]);

        Assert.Equal(7, item.GetInt(DataItem.DataHeader.kind));
        Assert.Equal(-1, item.GetInt(DataItem.DataHeader.NAME, -1));
        Assert.Equal(0, item.GetInt(DataItem.DataHeader.TYPE));
        Assert.Equal(2.5f, item.GetFloat(DataItem.DataHeader.TYPE));
    }

    /// <summary>
    /// A plain Dictionary would put the key added again into the freed slot, between 30 and 20.
    /// Here it must come last.
    /// </summary>
    [Fact]
    public void Rows_keep_the_order_of_the_file()
    {
        var npcs = Read(("Npc.csv", "h\n,30,c\n,10,a\n,20,b\n,40,d")).GetDataNPCs()!;
        npcs.Remove("10");
        npcs.Add("10", new DataNPC());

        Assert.Equal(["30", "20", "40", "10"], npcs.Keys);
    }

    /// <summary>
    /// Talk.csv keeps the last of two equal keys, the others the first. Only Mapevent.csv does so
    /// without a log line.
    /// </summary>
    [Theory]
    [InlineData("Skill.csv", "一", "log 重复的id id= 5")]
    [InlineData("Mapevent.csv", "一", null)]
    [InlineData("Npc.csv", "一", "log 重复idTrue")]
    [InlineData("Talk.csv", "二", "log ELEID5")]
    public void A_repeated_key_follows_the_rule_of_its_table(string file, string kept, string? logged)
    {
        var tables = Read((file, "h\n,5,一\n,6,三\n,5,二"));

        // Only the table of the given file has rows, so the other lookups give null and exactly
        // one row is left.
        IRow?[] rows =
        [
            tables.data_skill.GetValueOrDefault("5"), tables.data_mapEvemt.GetValueOrDefault("5"),
            tables.data_npc.GetValueOrDefault("5"), tables.data_talk_0.GetValueOrDefault("5"),
        ];
        Assert.Equal(kept, Assert.Single(rows.OfType<IRow>()).data[2]);
        Assert.Equal(logged is null ? [] : [logged], _log.Lines);
    }

    /// <summary>
    /// The key column differs by table: Fishing.csv has its key in the fourth cell, Needstrong.csv
    /// in the first. The three log lines match the blank line, the empty end of item.csv and the
    /// short Fishing line.
    /// </summary>
    [Fact]
    public void A_line_without_its_key_is_skipped_and_the_rest_is_read()
    {
        var tables = Read(("item.csv", "h\n,1,剑\n\n,2,刀\n"), ("Fishing.csv", "h\n,9,102,1001\n,9"), ("Needstrong.csv", "h\n7,1"));

        Assert.Equal(["1", "2"], tables.data_item.Keys);
        Assert.Equal(["1001"], tables.data_Fishing.Keys);
        Assert.Equal(["7"], tables.data_NeedStrong.Keys);
        Assert.Equal(3, _log.Lines.Count);
    }

    /// <summary>
    /// Unlike keyed tables, a single row survives Renew when the next read finds no file.
    /// </summary>
    [Fact]
    public void Single_rows_come_from_the_first_line_and_stay_when_the_file_is_gone()
    {
        var tables = Read(("Parameter.csv", "h\n,一\n,二"));
        Assert.Equal("一", tables.GetDataParameter().GetData(DataParameter.DataHeader.NAME));

        tables.Renew();
        tables.Read(_ => null);
        Assert.Equal("一", tables.GetDataParameter().GetData(DataParameter.DataHeader.NAME));
    }

    /// <summary>
    /// Before the first read a whole table is null, afterwards it is empty. A missing id is silent
    /// for texts, logged for items, a warning for skills and an exception for sells.
    /// </summary>
    [Fact]
    public void Misses_are_reported_as_each_lookup_says()
    {
        var tables = new GameTables(_log);
        Assert.Null(tables.GetDataItem());
        Assert.Null(tables.GetDataTalk_0());
        Assert.Equal(["warn DataTalk is null"], _log.Lines);

        tables = Read();
        _log.Lines.Clear();
        Assert.Empty(tables.GetDataTalk_0()!);
        Assert.Null(tables.GetDataText("7"));
        Assert.Null(tables.GetDataItem("7"));
        Assert.Null(tables.GetDataSkill("7"));
        Assert.Throws<KeyNotFoundException>(() => tables.GetDataSell("7"));
        Assert.Equal(["log DataItem miss id = 7", "warn DataSkill miss id =  7"], _log.Lines);
    }

    [Fact]
    public void An_overlapping_second_read_leaves_the_rows_alone()
    {
        var tables = Read(("Skill.csv", "h\n,1,a"));
        tables.Read(name => name == "Skill.csv" ? "h\n,2,b" : null);
        Assert.Equal(["1"], tables.data_skill.Keys);
        Assert.Contains("log Skill Data Readed", _log.Lines);

        // A row already handed out keeps its old content after Renew, so code that holds it is not
        // disturbed by a new read.
        var held = tables.GetDataSkill("1")!;
        tables.Renew();
        tables.Read(name => name == "Skill.csv" ? "h\n,2,b" : null);
        Assert.Equal(["2"], tables.data_skill.Keys);
        Assert.Equal("a", held.GetData(DataSkill.DataHeader.NAME));
    }

    [Fact]
    public void A_full_set_is_read_in_a_moment()
    {
        var line = "," + string.Join(',', Enumerable.Repeat("12345", 30));
        // Ids run from 0 to 1999, so no key repeats and ten files give the 20,000 rows checked
        // below.
        var text = "h\n" + string.Join('\n', Enumerable.Range(0, 2000).Select(id => "," + id + line));

        // One fast try is enough: other tests slow this one down.
        Assert.Contains(Enumerable.Range(0, 50).Select(_ => Read()), milliseconds => milliseconds < 100);

        long Read()
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            var tables = new GameTables();
            tables.Renew();
            tables.Read(file => file is "item.csv" or "Npc.csv" or "Talk.csv" or "Talk1.csv" or "Mapevent.csv" or "Skill.csv"
                or "Skilltexiao.csv" or "target.csv" or "quest.csv" or "itembag.csv" ? text : null);
            Assert.Equal(20_000, tables.All.Sum(table => ((System.Collections.ICollection)table).Count));
            return watch.ElapsedMilliseconds;
        }
    }
}
