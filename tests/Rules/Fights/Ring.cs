using System.Globalization;
using Mofeng.Duels.Files;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Rules.Sums;

namespace Mofeng.Tests.Rules.Fights;

/// <summary>
/// Two fighters with 1000 health who use one art a turn, the hero first, after each 1.5 seconds of moving bars. An art is a list of effects by ";":
/// <code>
/// hit:2 BASE_DMG=100    strikes the opponent (1 himself, 2 the other, 3 both); any cell may follow
/// lay:1:31:3            lays 3 layers of state 31 on himself
/// take:2:31:1           takes a layer off slot 31
/// clear:2:1             ends the good states; kill:2
/// </code>
/// </summary>
internal sealed class Ring
{
    public const int FirstHeroArt = 101, FirstFoeArt = 501, Idle = 900;

    private readonly SmallTables _tables = new();
    private readonly List<int> _hero = [], _foe = [];
    private readonly Dictionary<int, int> _levels = [];
    private int _effect = 10_000;

    public Ring()
    {
        _tables.Add("Skill.csv", (DataSkill.DataHeader.SERIAL, Idle), (DataSkill.DataHeader.COST, -1));
        for (var pool = 1; pool <= 6; pool++)
            _tables.Add("Skillqi.csv", (DataSkillQi.DataHeader.SERIAL, pool), (DataSkillQi.DataHeader.MAX, 10));
    }

    public string HeroAttributes { get; init; } = "";
    public string FoeAttributes { get; init; } = "";

    /// <summary>
    /// Random numbers for the first blows and chances, as in a duel file. After them no blow is critical, dodged or parried, and none
    /// varies.
    /// </summary>
    public long[] Draws { get; init; } = [];

    /// <summary>Values of Parameter.csv.</summary>
    public string Parameters { get; init; } = "AUTO_ATK_INTERVAL=1.5 DEX_TO_HASTE=100 C_CRIDMG=150";

    public Ring State(int row, string cells)
    {
        _tables.Add("Skillbuff.csv", [
            (DataSkillBuff.DataHeader.SERIAL, row), .. Cells<DataSkillBuff.DataHeader>(
                $"BUFF_ID={row} MAX=9 BUFF_EFFECT2=1 DOT_VALUE3=-1 BUFF_END=-1 {cells}")]);
        return this;
    }

    /// <summary>Adds an effect that a state can set off.</summary>
    public Ring Effect(int row, string effect)
    {
        _tables.Add("Skilleffect.csv", [(DataSkillEffect.DataHeader.SERIAL, row), .. Cells<DataSkillEffect.DataHeader>(Long(effect))]);
        return this;
    }

    public Ring Hero(string effects, string cells = "", int level = 1) => Art(_hero, FirstHeroArt, effects, cells, level);

    public Ring Foe(string effects, string cells = "", int level = 1) => Art(_foe, FirstFoeArt, effects, cells, level);

    /// <summary>The lines of the trace that begin with one of these words, without their times.</summary>
    public string Told(string words, int rounds = 5) =>
        string.Join(" / ", Trace(rounds).Where(line => words.Split(' ').Contains(line.Split(' ')[2])).Select(line => line[(line.IndexOf(' ') + 1)..]));

    public string[] Trace(int rounds = 5)
    {
        _tables.Add("Parameter.csv", [.. Cells<DataParameter.DataHeader>(Parameters)]);
        var file = new DuelFile
        {
            Hero = new() { Attributes = Attributes(HeroAttributes), Arts = _levels, Loadout = [.. _hero] },
            Foe = new() { Attributes = Attributes(FoeAttributes), Loadout = [.. _foe, .. Enumerable.Repeat(Idle, rounds)] },
            Presses = [.. Enumerable.Range(1, rounds).Select(turn => (int[])[turn, turn <= _hero.Count ? turn : 0])],
            Seconds = rounds * 2.56m + 1,
            Draws = [.. Draws, .. Enumerable.Repeat((long[])[100, 100, 1], 100).SelectMany(plain => plain)]
        };
        var output = new StringWriter { NewLine = "\n" };
        Replay.Write(file, new FightTables(_tables), output);
        return output.ToString().TrimEnd('\n').Split('\n');
    }

    /// <summary>A duel in which the test itself plays the cards.</summary>
    public Duel Begin(IDuelWatcher? watcher = null, Action<string, bool>? log = null)
    {
        _tables.Add("Parameter.csv", [.. Cells<DataParameter.DataHeader>(Parameters)]);
        var hero = new DuelFile.Person { Attributes = Attributes(HeroAttributes), Loadout = [.. _hero] }.Contestant();
        var foe = new DuelFile.Person { Attributes = Attributes(FoeAttributes), Loadout = [.. _foe] }.Contestant();
        return new Duel(new FightTables(_tables), hero, foe, art => _levels[art], new WrittenDice(Draws, 0), watcher) { Log = log };
    }

    /// <summary>What the duel writes into the log during the hero's first turn.</summary>
    public List<string> Logged()
    {
        var lines = new List<string>();
        var duel = Begin(log: (line, isFault) => lines.Add(isFault ? "! " + line : line));
        while (duel.Press(0) != PressAnswer.Used)
            duel.Step();
        return lines;
    }

    private Ring Art(List<int> arts, int first, string effects, string cells, int level)
    {
        var art = first + arts.Count;
        var rows = effects.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(effect => Effect(++_effect, effect)._effect).ToArray();
        _tables.Add("Skill.csv", [
            (DataSkill.DataHeader.SERIAL, art), (DataSkill.DataHeader.EFFECT, string.Join(';', rows)),
            .. Cells<DataSkill.DataHeader>($"TYPE=1 COST=-1 {cells}")]);
        _levels[art] = level;
        arts.Add(art);
        return this;
    }

    private static string Long(string effect)
    {
        var words = effect.Split(' ', 2);
        var parts = words[0].Split(':');
        var target = $"COND_TYPE=-1 TARGET={parts[1]}";
        var what = parts[0] switch
        {
            "hit" => "EFFECTTYPE=1 ATK_TYPE=1",
            "lay" => $"EFFECTTYPE=2 EFFECTTYPE2=1 EFFECT_VALUE={parts[2]} EFFECT_VALUE2={parts[3]}",
            "kill" => "EFFECTTYPE=3 EFFECTTYPE2=1",
            "clear" => $"EFFECTTYPE=3 EFFECTTYPE2=2 EFFECT_VALUE={parts[2]}",
            "take" => $"EFFECTTYPE=3 EFFECTTYPE2=3 EFFECT_VALUE={parts[2]} EFFECT_VALUE2={parts[3]}",
            _ => throw new ArgumentException(effect)
        };
        return $"{target} {what} {words.ElementAtOrDefault(1)}";
    }

    /// <summary>Cells written like "TARGET=2 BASE_DMG=10". If a name comes twice, the later value counts.</summary>
    private static IEnumerable<(TColumn, object)> Cells<TColumn>(string text) where TColumn : struct, Enum =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(cell => cell.Split('=')).Select(cell => (Enum.Parse<TColumn>(cell[0]), (object)cell[1]));

    private static Dictionary<int, float> Attributes(string text)
    {
        var attributes = new Dictionary<int, float> { [21] = 1000 };
        foreach (var pair in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            attributes[int.Parse(pair.Split('=')[0], CultureInfo.InvariantCulture)] = float.Parse(pair.Split('=')[1], CultureInfo.InvariantCulture);
        return attributes;
    }
}
