using Mofeng.Rules.Fights;

namespace Mofeng.Tests.Rules.Fights;

/// <summary>
/// An art is settled at once, but the player sees one number after the other. So each number comes with the health that is left after it.
/// Both sides have 1000 health.
/// </summary>
public sealed class HealthLeftTests
{
    private const string Held = "DOT_TYPE=2 DOT_TYPE2=3", Once = "DOT_TYPE=1 DOT_TYPE2=3", Blow = "hit:2 BASE_DMG=100";

    [Theory]
    [InlineData($"{Blow};{Blow}", "foe putong 100 leaves 900 / foe putong 100 leaves 800")]
    [InlineData($"{Blow};kill:2", "foe putong 100 leaves 900 / foe cqixuedec 900 leaves 0")]
    [InlineData($"lay:2:25:1;{Blow};{Blow}", // the opponent has a shield of 150
        "foe putong 100 leaves 1000 / foe xishou 100 leaves 1000 / foe putong 100 leaves 950 / foe xishou 50 leaves 950")]
    [InlineData($"lay:1:20:1;{Blow};{Blow}", // the hero takes health from the opponent, but has no room for it
        "foe putong 100 leaves 900 / hero xixue 20 leaves 1000 / foe putong 100 leaves 800 / hero xixue 20 leaves 1000")]
    [InlineData($"lay:2:31:1;{Blow}", "foe cqixueadd 50 leaves 1000 / foe putong 100 leaves 950")] // the opponent is healed for more than it has lost
    [InlineData("lay:2:32:1;lay:2:31:1", "foe cqixuedec 200 leaves 800 / foe cqixueadd 50 leaves 850")]
    public void Each_number_tells_the_health_that_it_leaves(string effects, string told)
    {
        var shown = new Shown();
        var duel = new Ring { Draws = [.. Enumerable.Repeat((long[])[100, 100, 1], 10).SelectMany(plain => plain)] }
            .State(20, $"BUFF_EFFECT=1 BUFF_VALUE=20 {Held}")
            .State(25, $"BUFF_EFFECT=4 BUFF_VALUE=21 BUFF_VALUE2=15 {Held}")
            .State(31, $"BUFF_EFFECT=6 BUFF_VALUE=20 BUFF_VALUE2=50 {Once}")
            .State(32, $"BUFF_EFFECT=6 BUFF_VALUE=20 BUFF_VALUE2=200 BUFF_EFFECT2=2 {Held}")
            .Hero(effects).Begin(shown);
        while (duel.Press(0) != PressAnswer.Used)
            duel.Step();

        Assert.Equal(told, string.Join(" / ", shown.Lines));
        Assert.Equal(duel.Foe.Health, shown.Left);
    }

    private sealed class Shown : IDuelWatcher
    {
        public List<string> Lines { get; } = [];

        /// <summary>What the opponent has left after the last number.</summary>
        public float Left { get; private set; }

        void IDuelWatcher.Shows(Fighter side, Texiaotype what, float value, float left)
        {
            Lines.Add($"{(side.IsHero ? "hero" : "foe")} {what} {value} leaves {left}");
            if (!side.IsHero)
                Left = left;
        }
    }
}
