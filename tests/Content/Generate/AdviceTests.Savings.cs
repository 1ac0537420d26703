using Mofeng.Duels;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// Players with one habit: they raise a shield when a great blow is announced, and else save for their heaviest one, or spend all they have.
/// The late opponents of the story ask more than that, and the page after a defeat says what.
/// </summary>
public partial class AdviceTests
{
    private const int Net = 10206, Dart = 10211, Cheap = 2;

    [Theory]
    [InlineData("船霸", true, "下回别攒，见他蓄势就护身")]
    [InlineData("程砚", true, "那一轮，用来护身")]
    [InlineData("闻人渡", false, "护身之后，也得剩一点")]
    [InlineData("拽链子的", true, "见链子要回来，先打出去")]
    public void Who_has_one_habit_loses_and_hears_what_wins(string foe, bool saves, string words)
    {
        const double most = 0.75, gain = 0.15;

        var player = Duels.Value.Select(static players => players[0]).Single(player => player.Foe.GetData(DataNPC.DataHeader.NAME) == foe);
        int[] cards = [Hand.FreeBlow, HeaviestOf(player, Guard), saves ? Net : Dart, 0, Guard];

        var lines = Lines([player], _ => (cards, Plays(saves))).Take(Defeats).ToList();
        var (won, advised) = (Won(Plays(saves)), Won(Heeds()));

        Assert.InRange(lines.Count(line => line?.Contains(words) == true), Defeats * 3 / 4, Defeats);
        Assert.True(won < most && advised > won + gain, $"{won:0.00} {advised:0.00}");

        static IHand Plays(bool saves) => new Answering(new Saver(saves ? Heavy : Cheap, 0), Answer, static duel => duel.Threat is not null && duel.Hero.Shield == 0);

        IHand Heeds() => words switch
        {
            "那一轮，用来护身" => new Answering(Plays(saves), Answer, duel => Asked[words](duel) && duel.Hero.Shield == 0),
            "见链子要回来，先打出去" => new Answering(new Answering(Plays(saves), Cheap, IsReturning), Heavy, IsReturning),
            "护身之后，也得剩一点" => new Answering(Plays(saves), 0, static duel => duel.Threat is null && duel.Hero.Pools[1] <= 2),
            _ => Plays(saves: false),
        };

        double Won(IHand hand) => new Simulator(_fights, _tables).PlayAll(player.With(cards), player.Arts, Contestant.Of(player.Foe), 720, 2, hand).WinRate;
    }

    /// <summary>The chain is out, and strikes the harder the more the hero has saved. No shield is asked for then.</summary>
    private static bool IsReturning(Duel duel) => duel.Stance?.Row == "198";
}
