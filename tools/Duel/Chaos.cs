/*
 * Tries the duel rules with nonsense: it builds tables of random numbers, lets two random fighters
 * duel on them, and throws when a step fails or an attribute ends as infinite or NaN. The public
 * Play splits the duels into batches on up to four threads, and each batch has one seed, one set
 * of tables and one Random. Tables, fighters, dice seeds and presses draw from that Random in
 * turn, so any change in the number or order of draws changes what a seed plays.
 */
using System.Globalization;
using System.Text;
using Mofeng.Duels.Files;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels;

/// <summary>Plays duels with random, senseless arts and states: whatever a table says, a duel must end and its numbers must stay finite.</summary>
public static class Chaos
{
    /// <summary>
    /// The first three are row counts, and rows are numbered from 1. Some references are drawn from
    /// a wider range: an art's effects go from 0 to 62 while only rows 1 to 60 exist, so the rules
    /// also meet rows that are not there.
    /// </summary>
    private const int Arts = 30, Effects = 60, States = 40, DuelsForTables = 200, Steps = 6000;

    /// <summary>Plays this many duels; throws at the first that goes wrong, with the seed that brings it back.</summary>
    public static void Play(int duels, int firstSeed = 0) =>
        Parallel.For(0, (duels + DuelsForTables - 1) / DuelsForTables, new ParallelOptions { MaxDegreeOfParallelism = 4 }, batch =>
        {
            // The seed depends on the batch and not on the thread, so scheduling does not change a
            // result. For 450 duels there are (450 + 199) / 200 = 3 batches, and the last plays
            // 450 - 400 = 50.
            var seed = firstSeed + batch;
            var random = new Random(seed);
            var tables = new FightTables(Tables(random));
            for (var duel = 0; duel < Math.Min(DuelsForTables, duels - batch * DuelsForTables); duel++)
                try
                {
                    Play(tables, random);
                }
                catch (Exception fault)
                {
                    // A duel comes back only together with those before it, as they share one
                    // Random. For "Tables 7, duel 41", Play(42, 7) builds the same tables and ends
                    // with that duel. Parallel.For passes this exception on inside an
                    // AggregateException.
                    throw new InvalidOperationException($"Tables {seed}, duel {duel}: {fault.Message}", fault);
                }
        });

    private static void Play(FightTables tables, Random random)
    {
        // Arguments are evaluated from left to right and Auto after them, which fixes the order of
        // the draws. The list of written draws is empty, so every roll follows from the dice seed.
        var duel = new Duel(tables, Fighter(random), Fighter(random), art => art % 12, new WrittenDice([], (ulong)random.NextInt64()))
        {
            Auto = random.Next(2) == 0
        };
        // At the 50 steps a second of Replay, 6000 steps are 120 seconds. A duel still undecided
        // then is left, and its attributes are checked all the same.
        for (var step = 0; step < Steps && !duel.IsOver; step++)
        {
            // Read before the step, so that an art which begins during this step is ended only
            // after the next one.
            var wasPlaying = duel.IsPlaying;
            duel.Step();
            if (wasPlaying)
                duel.EndArt();
            // After a refused press the hero passes one time in three; otherwise his turn stays
            // open and he may try another card after the next step.
            if (duel.Hero.HasTurn && duel.Press(random.Next(5)) != PressAnswer.Used && random.Next(3) == 0)
                duel.Skip();
        }

        foreach (var side in (Fighter[])[duel.Hero, duel.Foe])
            for (var attribute = 0; attribute < side.Attributes.Count; attribute++)
                if (!float.IsFinite(side.Attributes[attribute]) || !float.IsFinite(side.BaseAttributes[attribute]))
                    throw new ArithmeticException($"Attribute {attribute} is {side.Attributes[attribute]}.");
    }

    private static Contestant Fighter(Random random)
    {
        var attributes = new float[60];
        // About one attribute in twenty is wild, from -100000 to 99999. Of the others a third lie
        // between 0 and 119, and the rest are 0.
        for (var i = 0; i < attributes.Length; i++)
            attributes[i] = random.Next(20) == 0 ? random.Next(-100_000, 100_000) : random.Next(3) == 0 ? random.Next(0, 120) : 0;
        // Must follow the loop, because it replaces the number drawn there with one from 100 to
        // 2999.
        attributes[21] = random.Next(100, 3000);
        return new(attributes, [.. Enumerable.Range(0, 5).Select(_ => random.Next(0, Arts + 2))]);
    }

    private static GameTables Tables(Random random)
    {
        var files = new Dictionary<string, string>
        {
            ["Parameter.csv"] = Table<DataParameter.DataHeader>(1, _ => column => column switch
            {
                DataParameter.DataHeader.AUTO_ATK_INTERVAL => random.Next(0, 8),
                DataParameter.DataHeader.DEX_TO_HASTE => random.Next(-1, 200),
                _ => random.Next(0, 200)
            }),
            ["Skillqi.csv"] = Table<DataSkillQi.DataHeader>(6, row => column => column == DataSkillQi.DataHeader.SERIAL ? row : random.Next(0, 12)),
            ["Skill.csv"] = Table<DataSkill.DataHeader>(Arts, row => column => column switch
            {
                DataSkill.DataHeader.SERIAL => row,
                DataSkill.DataHeader.TYPE => random.Next(1, 5),
                DataSkill.DataHeader.ELEMENT => random.Next(-1, 7),
                DataSkill.DataHeader.COST => random.Next(3) == 0 ? "-1" : $"{random.Next(0, 8)}|{random.Next(-1, 4)}",
                DataSkill.DataHeader.EFFECT => string.Join(';', Enumerable.Range(0, random.Next(0, 5)).Select(_ => random.Next(0, Effects + 3))),
                _ => 0
            }),
            ["Skilleffect.csv"] = Table<DataSkillEffect.DataHeader>(Effects, row => column => column switch
            {
                DataSkillEffect.DataHeader.SERIAL => row,
                DataSkillEffect.DataHeader.COND_TYPE => random.Next(2) == 0 ? -1 : random.Next(0, 12),
                DataSkillEffect.DataHeader.COND_VALUE or DataSkillEffect.DataHeader.COND_VALUE2 => Any(random, 60),
                DataSkillEffect.DataHeader.EFFECT_VALUE => random.Next(0, States + 2),
                DataSkillEffect.DataHeader.EFFECT_VALUE2 => Any(random, 4),
                DataSkillEffect.DataHeader.EFFECTTYPE => random.Next(0, 9) switch { 0 => 0, 1 => 3, < 5 => 1, _ => 2 },
                DataSkillEffect.DataHeader.EFFECTTYPE2 => random.Next(0, 4) == 0 ? random.Next(1, 5) : 1,
                >= DataSkillEffect.DataHeader.BASE_WU and <= DataSkillEffect.DataHeader.DMG_RND => Any(random, 150),
                _ => random.Next(0, 4)
            }),
            ["Skillbuff.csv"] = Table<DataSkillBuff.DataHeader>(States, row => column => column switch
            {
                DataSkillBuff.DataHeader.SERIAL => row,
                DataSkillBuff.DataHeader.BUFF_ID => random.Next(18, 40),
                DataSkillBuff.DataHeader.MAX => Any(random, 5),
                DataSkillBuff.DataHeader.BUFF_EFFECT => random.Next(0, 11),
                DataSkillBuff.DataHeader.BUFF_VALUE or DataSkillBuff.DataHeader.BUFF_VALUE2 => random.Next(2) == 0 ? random.Next(1, 7) : Any(random, 50),
                DataSkillBuff.DataHeader.BUFF_VALUE3 or DataSkillBuff.DataHeader.EXTRA_VALUE => Any(random, 100),
                DataSkillBuff.DataHeader.DOT_VALUE3 => random.Next(-1, 3),
                DataSkillBuff.DataHeader.DOT_END or DataSkillBuff.DataHeader.BUFF_END => random.Next(2) == 0 ? -1 : random.Next(0, Effects + 2),
                _ => random.Next(0, 4)
            })
        };
        var tables = new GameTables();
        // For a name that is not in the dictionary this gives null, the same answer that
        // DuelFile.ReadTables gives for a table it does not have.
        tables.Read(files.GetValueOrDefault);
        return tables;
    }

    /// <summary>A random number for a cell: mostly one that makes sense, sometimes not.</summary>
    private static int Any(Random random, int most) => random.Next(12) switch
    {
        0 => random.Next(),
        1 => random.Next(int.MinValue, 0),
        2 => -1,
        3 => 0,
        _ => random.Next(0, most + 1)
    };

    private static string Table<TColumn>(int rows, Func<int, Func<TColumn, object>> cellsOf) where TColumn : struct, Enum
    {
        // Enum.GetValues sorts by number, so the last entry is the highest column and decides the
        // width of a row.
        var columns = Enum.GetValues<TColumn>();
        var text = new StringBuilder("header");
        for (var row = 1; row <= rows; row++)
        {
            // If the highest column is 7, a row has 8 cells. Numbers that the enum leaves out stay
            // null and are joined as empty cells.
            var line = new string[Convert.ToInt32(columns[^1], CultureInfo.InvariantCulture) + 1];
            var cells = cellsOf(row);
            foreach (var column in columns)
                line[Convert.ToInt32(column, CultureInfo.InvariantCulture)] = cells(column).ToString()!;
            // Nothing is quoted, so a cell must not contain a comma or a line break. Lists within
            // a cell are therefore separated by | or ;.
            text.Append('\n').AppendJoin(',', line);
        }

        return text.ToString();
    }
}
