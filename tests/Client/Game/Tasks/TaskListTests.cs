/*
 * Follows the hero's task list through a story with a server: taking, doing, handing in and giving
 * up. Most tests act through Story and then compare the list, the tracker or the bag; the bounty
 * is driven through StTask directly. Settle stands before the checks of goods and coins, since
 * these depend on the server's answers.
 */
using Mofeng.Client.Game;
using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Client.Game;

/// <summary>Which tasks are in the hero's list, and what he gives back when he drops one.</summary>
[Collection(GameCollection.Name)]
public sealed class TaskListTests : IAsyncLifetime
{
    // Task 10314 gives the hero two letters, the others give him nothing.
    private const int Main = 10001, Letters = 10314, Side = 10301, Other = 10302, Bounty = 10401;
    private const int Herbs = 10008, Herb = 3001;
    private const string FirstLetter = "35051", SecondLetter = "35052";

    private Story _story = null!;

    private BpUser User => _story.Game.GetUser();

    private (int Shown, int Main, int Newest, int Before) Tracker => (User.CurrentTask, User.CurrentTask0, User.CurrentTask1, User.CurrentTask2);

    public async Task InitializeAsync() => _story = await Story.Begin();

    public async Task DisposeAsync() => await _story.DisposeAsync();

    [Fact]
    public void The_tracker_keeps_the_story_and_the_two_newest_others()
    {
        foreach (var task in new[] { Main, Side, Other, Letters })
            _story.Accept(task);
        Assert.Equal((Main, Main, Letters, Other), Tracker);

        _story.GiveUp(Letters);
        // Side had been pushed out by Letters and moves back in once that slot is free.
        Assert.Equal((Main, Main, Other, Side), Tracker);
        _story.GiveUp(Side);
        Assert.Equal((Main, Main, Other, 0), Tracker);
        _story.Do(Main);
        _story.HandIn(Main);
        // The shown task went with the story's and is not replaced by Other. It stays 0 until the
        // next task is taken, which is then shown.
        Assert.Equal((0, 0, Other, 0), Tracker);
        _story.Accept(Side);
        Assert.Equal((Side, 0, Side, Other), Tracker);
        // The list keeps the order of taking. Side was given up and taken again, so it now stands
        // last.
        Assert.Equal([Other, Side], User.Task);
    }

    [Fact]
    public void Who_gives_up_returns_what_he_still_has_and_can_begin_again()
    {
        _story.Accept(Letters);
        _story.Settle();
        Assert.Equal((1, 1), (_story.Held(FirstLetter), _story.Held(SecondLetter)));
        // The first letter is taken from the server's copy and from the game, so both agree that
        // only the second is left to return. Giving up must work all the same.
        _story.ChangeStored(player => player.Bag.Remove(player.Bag.Single(entry => entry.Id == 35051)));
        _story.Game.RemoveBagItem(FirstLetter, 1);

        _story.GiveUp(Letters);
        _story.Settle();
        Assert.Equal((0, 0), (_story.Held(FirstLetter), _story.Held(SecondLetter)));
        Assert.Empty(User.Task);

        _story.Accept(Letters);
        _story.Settle();
        Assert.Equal((1, 1), (_story.Held(FirstLetter), _story.Held(SecondLetter)));

        _story.Do(Letters); // this time he drops the task after he has done it
        _story.GiveUp(Letters);
        _story.Settle();
        Assert.Equal((0, 0), (_story.Held(FirstLetter), _story.Held(SecondLetter)));
    }

    [Fact]
    public void Who_holds_already_what_is_asked_for_can_hand_it_in_at_once()
    {
        _story.Find(Herb, 5);
        _story.Accept(Herbs);
        // Five herbs are held but the progress stops at 3, and the task is ready for its taker
        // without a further step.
        Assert.Equal((BpTaskStatus.Tendtarge, 3), (_story[Herbs].Status, _story[Herbs].Targrt[0].Progress));
    }

    [Theory]
    [InlineData(10011, "35001", 1)]
    [InlineData(10291, "3001", 0)] // herbs for the furnace, which the hero has burnt already
    public void What_a_main_task_handed_out_comes_again_only_if_the_story_needs_it(int task, string item, int held)
    {
        _story.Accept(task);
        _story.Settle();
        // Removes however many the task handed out, none included, so that what is held at the end
        // can only come from asking again.
        _story.Game.RemoveBagItem(item, _story.Held(item));
        new StTask().AskForMissing();
        _story.Settle();
        Assert.Equal(held, _story.Held(item));
    }

    [Fact]
    public void A_task_that_is_taken_twice_stands_in_the_list_once()
    {
        _story.Accept(Side);
        _story.Accept(Other);
        // Back to Non, the task can be taken a second time while its number is still in the list.
        _story[Side].Status = BpTaskStatus.Non;
        _story.Accept(Side);
        // The second taking keeps the old place in the list, but in the tracker Side becomes the
        // newest.
        Assert.Equal([Side, Other], User.Task);
        Assert.Equal(Side, User.CurrentTask1);
    }

    [Fact]
    public void A_bounty_is_dated_and_pays_without_a_word_to_the_server_before()
    {
        var rules = new StTask();
        var bounty = _story[Bounty];
        bounty.Status = BpTaskStatus.Non;
        rules.UpdateTaskStatus(bounty);
        Assert.Equal(_story.Game.GetDateTime(_story.Game.Gametime).Date, GameDate.Read(bounty.Ctime));
        // The targets are ticked off by hand; the next update has to notice that all are done and
        // make the bounty ready to hand in.
        foreach (var target in bounty.Targrt)
            target.Status = BpTargetStatus.Done;
        rules.UpdateTaskStatus(bounty);
        Assert.Equal(BpTaskStatus.Tendtarge, bounty.Status);

        var coins = User.Coin;
        bounty.Status = BpTaskStatus.Done;
        rules.UpdateTaskStatus(bounty);
        rules.RemoveFromTask(bounty); // the player presses twice
        _story.Settle();
        Assert.True(User.Coin > coins);
        // One entry for the whole test: a booking at the start of the bounty or at the second
        // press would make it two.
        Assert.Single(_story.Booked);
    }
}
