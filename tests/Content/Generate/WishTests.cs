using Mofeng.Duels.Heroes;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Advice = Mofeng.Rules.Tables.NeedStrong.DataHeader;

namespace Mofeng.Tests.Content.Generate;

/// <summary>At any time, a player must have something new to aim for. ./duel --wishes shows what each chapter is the first to offer.</summary>
public class WishTests
{
    private const int Month = 30;

    /// <summary>For each line of the guide, by its type in Needstrong.csv, the way to get stronger that it advises.</summary>
    private static readonly Dictionary<int, Market.Way> Ways = new()
    {
        [1] = Market.Way.Strengthening,
        [2] = Market.Way.Friend,
        [3] = Market.Way.Meridian,
        [4] = Market.Way.Breakthrough,
        [5] = Market.Way.Practice,
        [6] = Market.Way.Rerolling,
    };

    [Fact]
    public void Each_chapter_has_something_new_to_want_and_so_have_the_months_after_the_story()
    {
        var wishes = new WishTable(FinishedTables.Game, FinishedTables.Server).Read().ToLookup(wish => wish.Chapter);
        Assert.All(Enumerable.Range(WishTable.First, Ages.AfterStory - WishTable.First), chapter => Assert.True(wishes[chapter].Any(), $"Chapter {chapter} has nothing new: no thing, no way to grow that is felt, and no title."));
        Assert.True(wishes[Ages.AfterStory].Any(wish => wish.Evenings <= Month) && wishes[Ages.AfterStory].Any(wish => wish.Evenings > Month), "After the story there is no title left.");
    }

    /// <summary>
    /// The hero must be able to do it on the first evening after the task that opens it. Breakthroughs are left out: they open with the
    /// first art that is ready for one.
    /// </summary>
    [Fact]
    public void What_the_guide_names_can_be_done_as_soon_as_it_is_open()
    {
        const int Breakthrough = 4;
        var (tables, wishes) = (FinishedTables.Game, new WishTable(FinishedTables.Game, FinishedTables.Server));
        Assert.All(tables.data_NeedStrong.Values.Where(static advice => advice.GetInt(Advice.type) != Breakthrough), advice =>
        {
            var opened = tables.data_Unlock.TryGetValue(advice.GetData(Advice.unlock), out var function)
                ? Enumerable.Range(1, Ages.AfterStory).First(chapter => Condition.Holds(function.GetData(DataUnlock.DataHeader.need), new Pilgrim(tables, chapter))) + 1 : WishTable.First;
            Assert.True(wishes.Done(Ways[advice.GetInt(Advice.type)], opened).Count > 0, $"{advice.GetData(Advice.name)} is open before chapter {opened}, and nobody can do it there.");
        });
    }
}
