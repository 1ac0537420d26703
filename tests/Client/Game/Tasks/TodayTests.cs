/*
 * Checks what the game keeps count of for a day and what is unlocked for good, in a story with its
 * own server and clock. The counts rise with AddDailyDoTimes and fall back when the server's day
 * changes. Functions open through setFunconUnlock, regions through a request that the server has
 * to answer, so those tests wait with Until.
 */
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class TodayTests : IAsyncLifetime
{
    private const int Contests = 6, Trials = 9;

    private Story _story = null!;

    public async Task InitializeAsync() => _story = await Story.Begin();

    public async Task DisposeAsync() => await _story.DisposeAsync();

    [Fact]
    public void The_server_counts_anew_after_midnight()
    {
        var game = _story.Game;
        var refreshed = 0;
        // The event must come once for each contest, so two contests give two.
        game.RankRedpoint += () => refreshed++;
        game.AddDailyDoTimes(dailyItemType.Pvp);
        game.AddDailyDoTimes(dailyItemType.Pvp);
        Assert.Equal((2, 2), (game.GetDailyDoTimes(dailyItemType.Pvp), refreshed));

        // Only the server's clock is moved. The game has to learn of the new day from it, hence
        // the wait.
        _story.Server.Clock.Move(TimeSpan.FromDays(1));
        _story.Until(() => game.GetDailyDoTimes(dailyItemType.Pvp) == 0);
    }

    [Fact]
    public void Something_is_left_as_long_as_an_open_undertaking_can_be_repeated()
    {
        var game = _story.Game;
        // What is closed does not count as left to do, so the day is over before anything is
        // unlocked.
        Assert.True(game.JusdgeDailyDOIsOver()); // contests and trials are still closed
        game.setFunconUnlock(Trials);
        game.setFunconUnlock(Contests);
        var parameters = Story.Tables.GetDataParameter();
        // Each pass checks before it uses up one trial, so the last one must still count. After it
        // the contests, already open, keep the day unfinished.
        for (var i = parameters.GetInt(Rules.Tables.DataParameter.DataHeader.trial_free); i > 0; i--)
        {
            Assert.False(game.JusdgeDailyDOIsOver());
            game.AddDailyDoTimes(dailyItemType.Trial);
        }

        for (var i = parameters.GetInt(Rules.Tables.DataParameter.DataHeader.biwu_cnt); i > 0; i--)
        {
            Assert.False(game.JusdgeDailyDOIsOver());
            game.AddDailyDoTimes(dailyItemType.Pvp);
        }

        Assert.True(game.JusdgeDailyDOIsOver());
    }

    [Fact]
    public void A_function_is_announced_once_and_its_buttons_see_it_open()
    {
        var game = _story.Game;
        var seen = new List<bool>();
        // Asks inside the event, so the function must be open before its listeners are called; a
        // button that redraws itself then would otherwise still look closed.
        game.SetFunctionUnlock += () => seen.Add(game.GetfunctionIsOpen(Contests));
        var waiting = game.Tips.WaitingTime;
        game.setFunconUnlock(Contests);
        var announced = game.Tips.WaitingTime - waiting;
        game.setFunconUnlock(Contests);
        game.setFunconUnlock(99);
        Assert.Equal([true, true], seen);
        // Only the first call may add a tip, which takes 800 of waiting time. Repeating it, or
        // naming the unknown function 99, adds nothing.
        Assert.Equal((800, 800), (announced, game.Tips.WaitingTime - waiting));
        _story.Until(() => _story.ShowsTip("排行功能已解锁！"));
    }

    [Fact]
    public void A_region_whose_request_was_lost_is_unsealed_with_the_next_task()
    {
        const int Region = 20031, Opener = 10292;
        Assert.False(_story.Game.GetShengWangUnlock(Region));
        _story.Accept(Opener);
        _story.Settle();
        // Marking the opener as done by hand skips the usual way of finishing it, so the region
        // stays sealed as if its request had been lost. The call for another task, 10001, has to
        // make up for it.
        _story[Opener].Status = BpTaskStatus.Done;
        _story.Game.setSwFun(10001);
        _story.Until(() => _story.Game.GetShengWangUnlock(Region));
    }
}
