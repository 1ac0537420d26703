using Mofeng.Duels.Files;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>In a contest a hero meets another one, who then plays the arts of her set by herself. Half of all sets cannot be played as they stand.</summary>
public class HeroAsOpponentTests
{
    /// <summary>For the dearest art a fighter saves five turns long.</summary>
    private const int Health = 21, LongestSaving = 5, Turns = 40;

    private readonly FightTables _fights = new(FinishedTables.Game);

    [Fact]
    public void With_any_set_of_any_school_she_goes_on_fighting()
    {
        var schools = FinishedTables.Game.data_skill.Values.Where(static art => art.GetInt(DataSkill.DataHeader.SCHOOL) != 0 && SkillLearning.IsForBattle(art))
            .GroupBy(static art => art.GetInt(DataSkill.DataHeader.SCHOOL), static art => art.GetInt(DataSkill.DataHeader.SERIAL)).ToList();
        Assert.Equal(8, schools.Count);
        var sets = schools.SelectMany(static school => Sets([.. school])).ToList();
        Assert.Contains(sets, set => Rehearsal.SilentAt(set, _fights) is not null);
        Assert.All(sets, set =>
        {
            var order = Rehearsal.Arrange(set, _fights);
            Assert.Subset(set.ToHashSet(), order.ToHashSet());
            if (order.Count > 0)
                Assert.InRange(LongestSilence(order), 0, LongestSaving);
            else
                Assert.DoesNotContain(set, art => _fights.Art(art)!.CostPool == 1);
        });
    }

    /// <summary>Who carries only shields and healing is lent a blow, or the duel would never end.</summary>
    [Theory]
    [InlineData("三拳两脚", true)]
    [InlineData("满庭芳", true)]
    [InlineData("沉气诀", false)]
    [InlineData("披甲功", false)]
    [InlineData("慈航功", false)]
    public void An_art_that_strikes_is_told_from_one_that_does_not(string name, bool strikes)
    {
        var art = FinishedTables.Game.data_skill.Values.First(art => art.GetData(DataSkill.DataHeader.NAME) == name).GetInt(DataSkill.DataHeader.SERIAL);
        Assert.Equal(strikes, Rehearsal.Strikes(art, _fights));
    }

    /// <summary>All that can be chosen of these arts, in every order.</summary>
    private static IEnumerable<int[]> Sets(int[] arts) =>
        arts.SelectMany(first => Sets([.. arts.Where(art => art != first)]).Prepend([]).Select(others => (int[])[first, .. others]));

    private int LongestSilence(IReadOnlyList<int> arts)
    {
        var attributes = new float[60];
        attributes[Health] = 1_000_000;
        var silence = new Silence();
        var duel = new Duel(_fights, new(attributes, NewRole.Arts(FinishedTables.Game)), new(attributes, arts), _ => 1, new WrittenDice([], 1), silence) { Auto = true };
        while (silence.Turns < Turns)
        {
            duel.Step();
            duel.EndArt();
        }

        return silence.Longest;
    }

    private sealed class Silence : IDuelWatcher
    {
        private int _now;

        public int Turns { get; private set; }

        public int Longest { get; private set; }

        public void TurnOpened(Fighter side)
        {
            if (side.IsHero)
                return;
            Turns++;
            Longest = Math.Max(Longest, _now++);
        }

        public void ArtUsed(Fighter side, Art art) => _now = side.IsHero ? _now : 0;
    }
}
