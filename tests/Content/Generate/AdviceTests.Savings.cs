using Mofeng.Duels;
using Mofeng.Duels.Files;
using Mofeng.Duels.Players;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// A player with one habit: he saves for his heaviest blow, and raises his shield when a great one is announced. The late opponents of the
/// story ask more than that, and the page after a defeat says what.
/// </summary>
public partial class AdviceTests
{
    private const int Net = 10206, Cheap = 2;

    [Theory]
    [InlineData("船霸", "下回见他蓄势，先打出去")]
    [InlineData("程砚", "那一轮，用来护身")]
    [InlineData("闻人渡", "下回见他蓄势，先打出去")]
    [InlineData("拽链子的", "见链子要回来，先打出去")]
    public void Who_only_saves_and_guards_loses_and_hears_what_wins(string foe, string words)
    {
        const double most = 0.75, gain = 0.15;

        var player = Duels.Value.Select(static players => players[0]).Single(player => player.Foe.GetData(DataNPC.DataHeader.NAME) == foe);
        int[] cards = [Hand.FreeBlow, HeaviestOf(player, Guard), Net, 0, Guard];

        var lines = Lines([player], _ => (cards, Saves())).Take(Defeats).ToList();
        var (won, advised) = (Won(Saves()), Won(Heeds()));

        Assert.InRange(lines.Count(line => line?.Contains(words) == true), Defeats * 3 / 4, Defeats);
        Assert.True(won < most && advised > won + gain, $"{won:0.00} {advised:0.00}");

        IHand Saves() => new Answering(new Saver(Heavy, 0), Answer, static duel => duel.Threat is not null && duel.Hero.Shield == 0);

        IHand Heeds() => words switch
        {
            "那一轮，用来护身" => new Answering(Saves(), Answer, duel => Asked[words](duel) && duel.Hero.Shield == 0),
            "见链子要回来，先打出去" => new Answering(new Answering(Saves(), Cheap, IsReturning), Heavy, IsReturning),
            _ => new Answering(Saves(), Heavy, static duel => duel.Threat is not null),
        };

        double Won(IHand hand) => new Simulator(_fights, _tables).PlayAll(player.With(cards), player.Arts, Contestant.Of(player.Foe), 720, 2, hand).WinRate;
    }

    /// <summary>The chain is out, and strikes again whoever has saved more than its bearer. No shield is asked for then.</summary>
    private static bool IsReturning(Duel duel) => duel.Stance?.Row == "198";
}
