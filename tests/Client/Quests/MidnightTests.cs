using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.Quests;

/// <summary>Daily tasks, when midnight comes while the hero has one, also without a link.</summary>
[Collection(GameCollection.Name)]
public sealed class MidnightTests : IAsyncLifetime
{
    /// <summary>A task that the hero can do once a day: he plays chess in the temple at night, and is paid in coins.</summary>
    private const int Chess = 10701;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private WorldGame _world = null!;

    private BpTask Errand => _world.Game.GetTask($"{Chess}")!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin(date: new DateTime(2027, 5, 12, 23, 30, 0));

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [InlineData("")]
    [InlineData("the window is closed")]
    [InlineData("it is killed")]
    public void What_only_waits_to_be_handed_in_is_paid_the_next_day_and_once(string end)
    {
        Win();
        _world.Pass(Day);
        GoOn(end);
        Assert.Equal((BpTaskStatus.Tendtarge, true), (Errand.Status, _world.User.Task.Contains(Chess)));

        Assert.Equal(Reward, Earned(() => new StTask().HandIn(Errand, null)));
        GoOn(end);
        Assert.Equal(BpTaskStatus.Done, Errand.Status); // it is not offered again today, since the server pays only once a day
        _world.Pass(Day);
        Assert.Equal(BpTaskStatus.Non, Errand.Status);
        Win();
        Assert.Equal(Reward, Earned(() => new StTask().HandIn(Errand, null)));
        _world.Agrees();
    }

    /// <summary>The request is lost with the link. The server gets it only the next day, and counts it for that day.</summary>
    [Fact]
    public void A_reward_that_the_night_has_held_up_counts_for_the_day_on_which_it_comes()
    {
        Win();
        Assert.Equal(Reward, Earned(() =>
        {
            _world.CutLine();
            new StTask().HandIn(Errand, null);
            _world.Pass(Day);
        }));
        _world.Game.GetGameTime();
        _world.Settle();
        Assert.Equal(BpTaskStatus.Done, Errand.Status);
        _world.Pass(Day);
        Assert.Equal(BpTaskStatus.Non, Errand.Status);
    }

    [Fact]
    public void A_clock_that_is_set_back_and_right_again_offers_nothing_that_has_been_paid()
    {
        Win();
        Earned(() => new StTask().HandIn(Errand, null));
        _world.Pass(-7 * Day);
        Assert.Equal(BpTaskStatus.Done, Errand.Status);
        _world.Pass(7 * Day);
        Assert.Equal(BpTaskStatus.Done, Errand.Status);
        _world.Pass(Day);
        Assert.Equal(BpTaskStatus.Non, Errand.Status);
    }

    [Fact]
    public void What_is_still_to_be_done_ends_with_a_word()
    {
        new StTask().UpdateTaskStatus(Errand);
        _world.Pass(Day);
        _world.WaitForTip("昨天没办完的差事，子时作废了。");
        Assert.Equal((BpTaskStatus.Non, false), (Errand.Status, _world.User.Task.Contains(Chess)));
    }

    /// <summary>Midnight comes during the very duel that the task asks for. The task has to last until its end.</summary>
    [Theory]
    [InlineData("11644", BpTaskStatus.Ing, BpTaskStatus.Tendtarge)]
    [InlineData("10125", BpTaskStatus.Non, BpTaskStatus.Non)]
    public void A_duel_that_runs_over_midnight_is_not_won_for_nothing(string opponent, BpTaskStatus meanwhile, BpTaskStatus after)
    {
        new StTask().UpdateTaskStatus(Errand);
        Assert.True(_world.Game.BeginDuel(new BpNPC { Id = 19603, CfgId = 19603, MapEventID = opponent }));
        _world.Until(() => _world.Shows("Battle"));
        _world.Pass(Day);
        _world.Settle();
        Assert.Equal(meanwhile, Errand.Status);
        _world.Game.WinFight([]);
        Assert.Equal(after, Errand.Status);
    }

    private static int Reward => Mofeng.Rules.Sums.PriceBag.Of(WorldGame.Tables.GetDataQuest($"{Chess}")!.GetData(DataQuest.DataHeader.REWARD), WorldGame.Tables).Coin;

    /// <summary>Takes the task and reaches its goal. The hero only has to hand it in.</summary>
    private void Win()
    {
        new StTask().UpdateTaskStatus(Errand);
        foreach (var goal in Errand.Targrt)
            goal.Status = BpTargetStatus.Done;
        Assert.True(new StTask().CheckTarget(Errand));
        _world.Game.Saving.Now(); // the game saves after every duel
    }

    private int Earned(Action deed)
    {
        var before = _world.User.Coin;
        deed();
        _world.Until(() => _world.User.Coin != before);
        _world.Settle();
        return _world.User.Coin - before;
    }

    private void GoOn(string end)
    {
        if (end.Length > 0)
            _world.EndAndReturn(end);
        _world.Game.GetGameTime();
        _world.Settle();
    }
}
