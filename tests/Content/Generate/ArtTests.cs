using Mofeng.Duels.Files;
using Mofeng.Rules.Fights;

namespace Mofeng.Tests.Content.Generate;

/// <summary>Whether states do what the cards say, with the game's own tables.</summary>
public class ArtTests
{
    private const int Health = 21, Swiftness = 25, Inner = 30, Poison = 2, FlowerPoison = 23, SlowHealing = 12;

    [Theory]
    [InlineData(10211, Poison)]
    [InlineData(11402, FlowerPoison)]
    public void Three_layers_of_poison_hurt_like_three_and_a_fourth_adds_nothing(int art, int poison)
    {
        var duel = Begin(art);
        var amounts = new List<(int, double)>();
        for (var dose = 0; dose < 4; dose++)
        {
            Play(duel, 0);
            var state = duel.Foe.States.Single(state => state.Slot == poison);
            amounts.Add((state.Layers, Math.Round(state.Amount, 1)));
        }

        var one = amounts[0].Item2;
        Assert.True(one < 0);
        Assert.Equal([(1, one), (2, 2 * one), (3, 3 * one), (3, 3 * one)], amounts);
    }

    /// <summary>A side can have only one state of each kind, and a new one ends the old one. These two must not be of the same kind.</summary>
    [Theory]
    [InlineData(10301)]
    [InlineData(11204)]
    [InlineData(11201)]
    public void What_heals_at_once_lets_the_slow_healing_go_on(int art)
    {
        const int tide = 10304;
        var duel = Begin(tide, art);
        Play(duel, 0);
        Play(duel, 1);
        Assert.Equal(1, duel.Hero.States.Single(state => state.Slot == SlowHealing).Layers);
    }

    /// <summary>A duel in which the opponent does nothing and cannot fall.</summary>
    private static Duel Begin(params int[] arts)
    {
        var attributes = new float[60];
        (attributes[Health], attributes[Swiftness], attributes[Inner]) = (1_000_000, 200, 100);
        return new(new FightTables(FinishedTables.Game), new(attributes, arts), new(attributes, [], false), _ => 1, new WrittenDice([], 1));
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
}
