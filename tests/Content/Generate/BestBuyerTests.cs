using Mofeng.Duels.Heroes;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// A hero who spends all his money of an evening as well as possible gets stronger, but two chapters later some opponents must still be
/// able to beat him. If this fails, ./duel --heroes shows what helps too much: make it weaker or more expensive.
/// </summary>
public class BestBuyerTests
{
    private const double Chance = 0.01;
    private const int Times = 100;

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(HeroTable.Last)]
    public void No_evening_buys_the_story(int chapter)
    {
        var evening = HeroTable.Measure(FinishedTables.Game, FinishedTables.Server, chapter, Times);

        var bought = string.Join('、', evening.Shopping.Bought);
        Assert.NotEmpty(evening.Shopping.Bought);
        Assert.All(evening.Won.Where(one => one.Duel.Chapter == chapter + BestBuyer.Later), one =>
            Assert.True(one.Won < HeroTable.Most + Chance, $"{one.Duel.Foe.GetData(DataNPC.DataHeader.NAME)} {one.Won:0.00} by {bought}"));
    }

    /// <summary>
    /// The shop for gold opens in the third chapter, and trials leave things from the sixth on. Before that, the simulated hero must not
    /// have them.
    /// </summary>
    [Theory]
    [InlineData(2, false, false)]
    [InlineData(4, true, false)]
    [InlineData(7, true, true)]
    public void What_is_closed_sells_nothing(int chapter, bool sellsForGold, bool hasTried)
    {
        const int StrongWine = 31032, Map = 31081;
        var market = new Market(FinishedTables.Game, FinishedTables.Server, chapter);
        Assert.Equal((sellsForGold, hasTried), (market.For(StrongWine).Any(goods => goods.Purse == (int)Money.Gold), market.Things.Where(thing => thing.Id == Map).Sum(thing => thing.NumBag) >= 4));
    }

    [Fact]
    public void No_two_cards_in_turn_beat_the_last_opponents_more_often_than_a_plan()
    {
        // So large a difference may be chance, with 4000 duels on each side.
        const double chance = 0.02;

        var duels = PairTable.Measure(FinishedTables.Game);
        Assert.All(duels, duel => Assert.True(duel.Pair < duel.Plan + chance, $"{duel}"));
        BalanceDocument.Tells(output => PairTable.Write(duels, output), named: 2);
    }
}
