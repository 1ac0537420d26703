/*
 * Checks the page of the trials and the goal shown on a trial's map. The first test feeds the page
 * a handmade server message and watches whether a journey begins. The others play in a WorldGame,
 * where they move the clock, break the link or travel between maps. Results are read from what the
 * player would see: tips, texts, colours and buttons.
 */
using Mofeng.Client.Game;
using Mofeng.Client.People;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Msg.Instancezone;

namespace Mofeng.Tests.Client.People;

[Collection(GameCollection.Name)]
public sealed class TrialTests
{
    /// <summary>
    /// The order counts: the numbers are joined in this order for the message, and a number's index
    /// here selects the tab with the same index on the page.
    /// </summary>
    private const string Easy = "208111", Middle = "208121", Hard = "208131";

    /// <summary>
    /// The first three are refused: the trial is closed today, the difficulty is not open yet, the hero has used up his entries.
    /// </summary>
    [Theory]
    [InlineData(false, Easy, Hard, 0, "每周一、周三、周五开启")]
    [InlineData(true, Easy, Middle, 0, "未开放的难度")]
    [InlineData(true, "0", Hard, 0, "进入次数已用完")]
    [InlineData(true, "7", null, 2, "请选择难度")] // the server names a difficulty that this trial does not have
    [InlineData(true, Middle, Easy, 2, null)]
    [InlineData(true, Middle, null, 2, null)]
    public async Task Who_may_not_enter_is_told_why(bool isOpen, string reached, string? chosen, int left, string? why)
    {
        await using var story = await Story.Begin();
        var ways = new List<int>();
        // Notes each destination, so an empty list means that the hero was turned away.
        story.Game.TravelBegins += ways.Add;
        var page = story.Open<Shilian>("Shilian");
        // Lets the page finish its own opening first, so that an answer still on its way does not
        // replace the message given to it below.
        story.Settle();
        page.Read(new GS2C
        {
            Field = GS2C.InstanceZoneRetFieldNumber,
            InstanceZoneRet = new()
            {
                RestCount = left,
                TrialInfo = { new TrialInfo { Id = 1, Weekday = { 1, 3, 5 }, Map = $"{Easy};{Middle};{Hard}", IsActive = isOpen, Difficulty = int.Parse(reached) } },
            },
        });
        // Presses the tab at the place of the chosen difficulty, for Hard the third active one. A
        // tab that cannot be pressed is left alone, so the refusal has to come from the attempt to
        // enter.
        if (chosen is not null && Array.IndexOf([Easy, Middle, Hard], chosen) is var place && page.Element.Find("Detail/NanDu").Children.Where(static tab => tab.Active).ElementAt(place).Get<Button>() is { Interactable: true } tab)
            tab.Click();
        // Called directly and not through the button, so the page has to refuse by itself even
        // where the button would be disabled.
        page.OnClickJinRu();
        if (why is not null)
            story.Until(() => story.ShowsTip(why));
        // Without a choice the hero goes to the difficulty he has reached: Middle and null give
        // 208121, Middle and Easy give 208111.
        Assert.Equal(why is null ? [int.Parse(chosen ?? reached)] : [], ways);
        Assert.Equal(why is null ? chosen ?? reached : "", story.Game.currentDifficulty ?? "");
        // A refusal leaves the page open, so that the player can choose again.
        Assert.Equal(why is null, page.IsDestroyed);
    }

    /// <summary>The guide shows the player a trial that is open on this day of the week.</summary>
    [Theory]
    [InlineData(1, "试剑台")]
    [InlineData(2, "铁骨台")]
    [InlineData(3, "试剑台")]
    [InlineData(4, "铁骨台")]
    [InlineData(5, "试剑台")]
    [InlineData(6, "铁骨台")]
    [InlineData(7, "照影台")]
    public async Task The_lesson_leads_to_a_trial_that_is_open_today(int weekday, string trial)
    {
        await using var world = await WorldGame.Begin();
        var today = GameDate.Weekday(world.Game.GetDateTime(world.Game.Gametime));
        // Moves forward to the wanted weekday, by 0 to 6 days. From day 5 to day 2 it is (2 - 5 +
        // 7) % 7 = 4 days; adding 7 keeps the remainder from being negative.
        world.Pass(TimeSpan.FromDays((weekday - today + 7) % 7));
        // Set before the page opens, so that the guide is at the step which the two presses below
        // carry on to 73 and 74.
        Lesson.Value = 72;
        var page = world.OpenPage("Shilian");
        var guide = world.Game.Element.Find("Guide");
        foreach (var reached in new[] { 73, 74 })
        {
            world.Until(() => guide.Active);
            guide.Find<Button>("target").Click();
            Assert.Equal(reached, Lesson.Value);
        }

        Assert.Equal((trial, true), (page.Find<Text>("Detail/Name").Value, page.Find<Button>("Detail/btn_jinru").Interactable));
    }

    [Fact]
    public async Task The_page_is_filled_when_the_link_that_broke_as_it_opened_is_back()
    {
        await using var world = await WorldGame.Begin();
        // Replies are lost from before the page opens, so its first request gets no answer.
        world.Line.LosesReplies = true;
        var page = world.OpenPage("Shilian");
        world.Pass(0.5); // the page has sent its request
        world.LoseLink();
        world.Until(() => page.Find("Detail").Active);
    }

    /// <summary>Two maps of trials, one after the other, without leaving the main scene.</summary>
    [Fact]
    public async Task The_goal_is_that_of_the_map_and_turns_green()
    {
        await using var world = await WorldGame.Begin();
        var goal = world.City.Find("fubenmubiao");
        Assert.False(goal.ActiveInTree);
        world.GoTo(20811);
        var first = Goal();
        Assert.StartsWith("<color=#FFFFFF>击败", first);
        world.GoTo(20821);
        Assert.StartsWith("<color=#FFFFFF>击败", Goal());
        // Both goals begin alike, so this makes sure that the text of the first map has not
        // stayed.
        Assert.NotEqual(first, Goal());

        Assert.Equal("是否结束本次挑战", AskedAtTheDoor()); // the hero has not fought yet, so leaving costs him no entry
        // He returns from a duel with the boss still unbeaten. That is enough for the door to warn
        // him that the entry is spent.
        world.ComeBackFrom(FightKind.Duel);
        Assert.Equal("是否结束本次挑战\n还没打完，今天的次数照算。", AskedAtTheDoor());

        var boss = WorldGame.Tables.GetDataMap("20821")!.GetData(Rules.Tables.DataMap.DataHeader.BOSS);
        // More than one person on the map can stand for the same boss, so all that match are
        // marked as beaten. The goal is looked at only after the next return from a duel.
        foreach (var copy in world.Game.listNPC.Values.Where(person => person.MapEventID == boss))
            copy.Pk = true;
        world.ComeBackFrom(FightKind.Duel);
        Assert.StartsWith("<color=#38F520>击败", Goal());
        Assert.Equal("是否结束本次挑战", AskedAtTheDoor());
        world.GoTo(20011);
        Assert.False(world.City.Find("fubenmubiao").ActiveInTree);

        // Presses the way out, reads the question while it is shown, and answers no, so that the
        // hero stays on the map and the test can go on.
        string AskedAtTheDoor()
        {
            world.Press("CityMap/btn_canel");
            var question = world.Game.notice.Element.Find<Text>("tips/des").Value;
            world.Answer(false);
            return question;
        }

        // Looks the panel up anew and insists that it is visible, so the text of a hidden panel
        // cannot satisfy a test.
        string Goal()
        {
            var panel = world.City.Find("fubenmubiao");
            Assert.True(panel.ActiveInTree);
            return panel.Find<Text>("Body/Text").Value;
        }
    }
}
