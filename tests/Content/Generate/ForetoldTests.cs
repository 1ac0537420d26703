using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>What is foretold of an art is what it does when somebody plays it in a duel.</summary>
public class ForetoldTests
{
    private const int Health = 21, Swiftness = 25, Level = 7, Spread = 96, Lowest = 95;

    private static readonly FightTables Fights = new(FinishedTables.Game);

    /// <summary>Each art that strikes and is paid with what the turns bring, against somebody who stands still and has no states.</summary>
    [Fact]
    public void All_blows_of_an_art_together_take_what_was_foretold()
    {
        var (hero, foe) = Fighters();
        List<int> arts = [.. FinishedTables.Game.data_skill.Values.Where(static art => art.IsOuter && art.GetInt(DataSkill.DataHeader.is_show) == 1)
            .Select(static art => art.GetInt(DataSkill.DataHeader.SERIAL)).Where(static art => Fights.Art(art) is { CostPool: 0 or 1 })];
        Assert.True(arts.Count > 30);
        Assert.All(arts, art => Compare(art, hero with { Arts = [art] }, foe));
    }

    /// <summary>天策府 fills its strength by drumming, and then spends all of it in one charge.</summary>
    [Fact]
    public void What_spends_a_whole_strength_is_foretold_for_a_full_one()
    {
        const int drum = 11502, charge = 11503, beats = 3;
        var (hero, foe) = Fighters();
        Compare(charge, hero with { Arts = [charge, drum] }, foe, before: duel =>
        {
            for (var beat = 0; beat < beats; beat++)
                Play(duel, 1);
        });
    }

    private static (Contestant Hero, Contestant Foe) Fighters()
    {
        var hero = Wanderer.At("10114", FinishedTables.Game)!.Attributes;
        var foe = Contestant.Of(FinishedTables.Game.data_npc["17104"]);
        float[] hale = [.. foe.Attributes];
        (hero[Swiftness], hale[Health]) = (10_000, 1_000_000);
        return (new(hero, []), foe with { Attributes = hale, Acts = false });
    }

    private static void Compare(int art, Contestant hero, Contestant foe, Action<Duel>? before = null)
    {
        var foretold = ArtDamage.Of(art, hero, foe, static _ => Level, Fights);
        foreach (var spread in new[] { Lowest, Spread })
        {
            var duel = new Duel(Fights, hero, foe, static _ => Level, new Plain(spread));
            before?.Invoke(duel);
            var health = duel.Foe.Health;
            Play(duel, 0);
            var taken = health - duel.Foe.Health;
            var most = foretold * Spread / (float)Lowest + 3; // each of its blows is cut to a whole number
            Assert.True(taken > 0 && (spread == Lowest ? taken == foretold : taken >= foretold && taken <= most), $"{art}: {foretold} foretold, {taken} taken");
        }
    }

    /// <summary>Lets turns pass until the hero can pay for the card, and plays it.</summary>
    private static void Play(Duel duel, int card)
    {
        while (duel.Press(card) != PressAnswer.Used)
        {
            duel.Skip();
            duel.Step();
        }

        duel.EndArt();
    }

    /// <summary>No blow is critical, dodged or parried, and each has this part of a hundred of its strength.</summary>
    private sealed class Plain(int spread) : IDice
    {
        public int Roll(int lowest, int count) => lowest == 1 ? count : spread;
    }
}
