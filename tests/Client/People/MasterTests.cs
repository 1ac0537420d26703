using Mofeng.Client.People;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.People;

[Collection(GameCollection.Name)]
public sealed class MasterTests
{
    private const int School = 1, Errand = 10501, Bout = 10502, EighthPaper = 10099, Farewell = 10503;

    [Theory]
    [InlineData("", true)]
    [InlineData("2026-05-04 23:59:59", true)]
    [InlineData("2026-05-05 00:00:00", false)]
    [InlineData("2026-05-06 08:00:00", false)] // the date lies in the future, because the clock was set back
    [InlineData("2025-12-31 08:00:00", true)]
    [InlineData("05/04/2026 21:10:11", true)] // a date as other versions have written it
    [InlineData("05/05/2026 07:10:11", false)]
    [InlineData("someday", true)]
    public async Task The_master_is_visited_once_a_day(string last, bool isWelcome)
    {
        await using var story = await Story.Begin();
        story.Game.Gametime = (long)(new DateTime(2026, 5, 5, 12, 0, 0) - GameDate.Of(0)).TotalSeconds;
        story.Game.GetUser().QingandayTime = last;
        Assert.Equal(isWelcome, story.Game.CanGreetMaster);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_visit_brings_something_once(bool breaks)
    {
        await using var story = await Begin();
        var greet = story.Open<Relationship>("Relationship").Element.Find<Button>("btnlist/btn1");
        var reward = Story.Tables.GetDataItemBag(Story.Tables.GetDataSchool($"{School}")!.GetData(DataSchool.DataHeader.qingan))!;
        var coins = story.Game.GetUser().Coin + reward.GetInt(DataItemBag.DataHeader.COIN);
        story.Line.LosesReplies = breaks;
        greet.Click();
        Assert.False(greet.Interactable);
        Assert.NotEqual("", greet.Element.Parent!.Find<Text>("word").Value);
        if (breaks)
        {
            story.Until(() => StoredCoins(story) == coins);
            story.Line.Cut();
            story.Line.LosesReplies = false;
        }

        story.Until(() => story.Booked.Count > 0);
        story.Settle();
        Assert.Equal((coins, coins), (story.Game.GetUser().Coin, StoredCoins(story)));
        Assert.False(story.Game.CanGreetMaster);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Who_wants_to_leave_is_warned(bool leaves)
    {
        await using var story = await Begin();
        foreach (var task in new[] { Errand, Bout, EighthPaper })
            story[task].Status = BpTaskStatus.Done;
        var page = story.Open<Relationship>("Relationship");
        var leave = page.Element.Find<Button>("btnlist/btn2");
        leave.Click();
        Assert.Equal(BpTaskStatus.Non, story[Farewell].Status);
        story.Game.notice.Element.Find<Button>(leaves ? "tips/btnlist/1" : "tips/btnlist/2").Click();
        Assert.Equal(leaves ? BpTaskStatus.Ing : BpTaskStatus.Non, story[Farewell].Status);
        Assert.Equal(!leaves, leave.Interactable);
        story[Farewell].Status = BpTaskStatus.Tendtarge;
        page.FillBtn();
        Assert.False(leave.Interactable); // the hero has done the farewell already and only needs to hand it in
    }

    /// <summary>
    /// Before his master lets him go, a pupil has to do the school's tasks. Otherwise the hero could go through all eight schools in an
    /// evening.
    /// </summary>
    [Theory]
    [InlineData("先办完“迷路的琴谱”，师父才放人。")]
    [InlineData("先办完“花下过招”，师父才放人。", Errand)]
    [InlineData("先办完“花下过招”，师父才放人。", Errand, EighthPaper)]
    [InlineData("第六章“磔”之后，师父才放人。", Errand, Bout)]
    [InlineData("", Errand, Bout, EighthPaper)]
    public async Task Nobody_leaves_before_his_time(string reason, params int[] done)
    {
        await using var story = await Begin();
        foreach (var task in done)
            story[task].Status = BpTaskStatus.Done;
        var page = story.Open<Relationship>("Relationship").Element;
        Assert.Equal((reason, reason == ""), (page.Find<Text>("btnlist/leaving").Value, page.Find<Button>("btnlist/btn2").Interactable));
    }

    /// <summary>
    /// The story has yet to bring this task, so the page also names the chapter, and the player does not look for it in vain.
    /// </summary>
    [Theory]
    [InlineData(BpTaskStatus.Non, "先办完第六章“过得了八门”之后的“窄路”。")]
    [InlineData(BpTaskStatus.Done, "先办完“窄路”，师父才放人。")]
    public async Task An_errand_that_waits_for_the_story_names_its_chapter(BpTaskStatus chapter, string reason)
    {
        const int Huashan = 3, Coal = 10507, EighthGate = 10091;
        await using var story = await Story.Begin();
        story.Game.GetUser().Menpai = Huashan;
        story[Coal].Status = BpTaskStatus.Done;
        story[EighthGate].Status = chapter;
        Assert.Equal(reason, story.Open<Relationship>("Relationship").Element.Find<Text>("btnlist/leaving").Value);
    }

    /// <summary>
    /// The first lesson speaks of the master who teaches the arts, and leads to him. So the page shows him, and not the head of the school.
    /// </summary>
    [Theory]
    [InlineData("19103", "陆听潮")]
    [InlineData("19102", "花不语")]
    [InlineData("19104", "花不语")] // this pupil only sweeps the yard, so the page shows the head of the school
    public async Task Whoever_teaches_is_greeted_himself(string person, string master)
    {
        await using var story = await Begin();
        var page = story.Open<Relationship>("Relationship");
        page.Init(Story.Tables.GetDataNPC(person)!);
        Assert.Equal(master, page.Element.Find<Text>("Master/Name").Value);
    }

    private static async Task<Story> Begin()
    {
        var story = await Story.Begin();
        story.Game.GetUser().Menpai = School;
        return story;
    }

    private static int StoredCoins(Story story)
    {
        var coins = 0;
        story.ChangeStored(player => coins = player.User.Coin);
        return coins;
    }
}
