using BenchmarkDotNet.Attributes;
using Mofeng.Duels.Files;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Benchmarks;

/// <summary>How long whole duels take without drawing. Measurements play a million of them, which should take only some minutes.</summary>
[MemoryDiagnoser]
public class DuelBenchmark
{
    private FightTables _tables = null!;
    private StoryTable.Line _line = null!;
    private Contestant _foe = null!;
    private readonly WrittenDice _dice = new([], 1);

    /// <summary>A short duel in the harbour, and the last one of the story, which takes two minutes to watch.</summary>
    [Params("20002", "14101")]
    public string Opponent { get; set; } = "";

    [GlobalSetup]
    public void Travel()
    {
        var tables = new GameTables();
        tables.ReadFolder(Path.Combine("build", "content", "tables"));
        _tables = new(tables);
        _line = StoryTable.Read(tables).First(line => line.Foe.GetData(DataNPC.DataHeader.SERIAL) == Opponent);
        _foe = Contestant.Of(_line.Foe);
    }

    [Benchmark]
    public bool WholeDuel()
    {
        var duel = new Duel(_tables, _line.Hero, _foe, art => _line.Arts.GetValueOrDefault(art), _dice) { Auto = true };
        while (!duel.IsOver)
        {
            var wasPlaying = duel.IsPlaying;
            duel.Step();
            if (wasPlaying)
                duel.EndArt();
        }

        return duel.IsWon;
    }
}
