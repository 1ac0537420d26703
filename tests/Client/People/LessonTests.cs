using Mofeng.Client.People;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.People;

/// <summary>The hero pays for a lesson first, and gets it with a second request. Many things can happen in between.</summary>
[Collection(GameCollection.Name)]
public sealed class LessonTests
{
    private const string Teacher = "14104"; // an old man with two arts
    private const int Art = 10209, Other = 10403, Price = 150, Purse = 1000;
    private const string WhereItFights = "去武学点“进组”，打起来才用得上。";

    [Theory]
    [InlineData("nothing")]
    [InlineData("another press")]
    [InlineData("another art is chosen")]
    [InlineData("the page is closed")]
    [InlineData("the link breaks before the server hears of the price")]
    [InlineData("the link breaks before the price is confirmed")]
    [InlineData("the link breaks before the lesson is over")]
    public async Task What_was_paid_for_is_taught_once(string between)
    {
        await using var story = await Begin(Purse);
        var page = story.Open<Enrol>("Enrol", Teacher);
        if (between.EndsWith("price"))
        {
            story.Line.Cut();
            story.Until(() => !story.IsConnected);
        }

        story.Line.LosesReplies = between.EndsWith("confirmed");
        if (between.EndsWith("over"))
            // From here on the hero has paid, and the game has asked for the lesson.
            story.Game.Action_RefreshMoney += () => story.Line.LosesReplies = true;
        var learn = page.Element.Find<Button>("Detail/Need/Enrol");
        learn.Click();
        Assert.False(learn.Interactable);
        switch (between)
        {
            case "another press": page.OnClickEnrol(); break;
            case "another art is chosen": page.InitUI(story.Game.GetSkill($"{Other}")!); break;
            case "the page is closed": page.Element.Destroy(); break;
        }

        if (story.Line.LosesReplies || between.EndsWith("over"))
        {
            story.Until(() => Stored(story).Coins == Purse - Price && (between.EndsWith("confirmed") || Stored(story).Arts.Contains(Art)));
            story.Line.Cut();
            story.Game.Action_RefreshMoney = null;
            story.Line.LosesReplies = false;
        }

        story.Until(() => story.Game.GetSkill($"{Art}")!.Level == 1 && !story.Game.IsStudying);
        story.Settle();
        Assert.Equal(Purse - Price, story.Game.GetUser().Coin);
        Assert.Equal((Purse - Price, true, false), (Stored(story).Coins, Stored(story).Arts.Contains(Art), Stored(story).Arts.Contains(Other)));
        Assert.Equal(0, story.Game.GetSkill($"{Other}")!.Level);
        if (between == "nothing")
            story.Until(() => story.ShowsTip(WhereItFights));
        if (between is not ("another art is chosen" or "the page is closed"))
            Assert.False(learn.Element.Active); // otherwise the hero could pay a second time
    }

    /// <summary>The tip is gone before he has looked up from the price.</summary>
    [Fact]
    public async Task That_a_learnt_art_fights_nowhere_yet_stays_on_the_page_until_it_does()
    {
        await using var story = await Begin(Purse);
        var page = story.Open<Enrol>("Enrol", Teacher);
        var hint = page.Element.Find<Text>("Detail/Need/Where");
        Assert.Equal("", hint.Value);
        page.OnClickEnrol();
        story.Until(() => story.ShowsTip(WhereItFights));
        story.Until(() => !story.Game.Tips.AreShown);
        Assert.Equal(WhereItFights, hint.Value);
        page.InitUI(story.Game.GetSkill($"{Other}")!);
        Assert.Equal("", hint.Value);
        page.InitUI(story.Game.GetSkill($"{Art}")!);
        Assert.Equal(WhereItFights, hint.Value);
        story.Game.Loadouts.Place(0, 1, Art);
        Assert.Equal("", hint.Value);
    }

    [Theory]
    [InlineData("材料不足！", Price - 1, 0, "-1")]
    [InlineData("还缺1铜币。出处：做事、比武、卖东西", Price - 1, 0, "-1")]
    [InlineData("您已学会此技能！", Purse, 1, "-1")]
    [InlineData("学习条件不满足！", Purse, 0, "6:13:1:99")]
    public async Task Who_cannot_learn_is_told_why_and_pays_nothing(string why, int coins, int level, string needs)
    {
        await using var story = await Begin(coins);
        Story.Tables.data_skill[$"{Art}"].data[(int)Rules.Tables.DataSkill.DataHeader.LEARN_NEED] = needs;
        story.Game.GetSkill($"{Art}")!.Level = level;
        story.Open<Enrol>("Enrol", Teacher).OnClickEnrol();
        story.Until(() => story.ShowsTip(why));
        Assert.False(story.Game.IsStudying);
        Assert.Equal(coins, Stored(story).Coins);
    }

    /// <summary>
    /// Coins can be earned everywhere, but merit only in the hero's school. The player would look for it among the materials.
    /// </summary>
    [Fact]
    public async Task Who_lacks_merit_is_told_where_it_comes_from()
    {
        await using var story = await Begin(Purse);
        var art = Story.Tables.data_skill.Values.First(static art =>
            Rules.Sums.PriceBag.Of(art.GetData(Rules.Tables.DataSkill.DataHeader.BUY_NEED), Story.Tables).Gongxian > 0);
        Assert.False(story.Game.TakeLesson(art));
        story.Until(() => story.ShowsTip("材料不足！还缺贡献。出处：给门派办事，给师父请安"));
    }

    [Fact]
    public async Task Who_does_not_grasp_it_has_paid_and_may_try_again()
    {
        await using var story = await Begin(Purse, talent: -100);
        var learn = story.Open<Enrol>("Enrol", Teacher).Element.Find<Button>("Detail/Need/Enrol");
        learn.Click();
        story.Until(() => story.ShowsTip("学习失败！"));
        Assert.True(learn.Interactable && learn.Element.ActiveInTree);
        Assert.Equal((Purse - Price, 0), (story.Game.GetUser().Coin, story.Game.GetSkill($"{Art}")!.Level));
        Assert.Equal(Purse - Price, Stored(story).Coins);
    }

    /// <summary>The game thinks that the hero can pay, but he has less on the server.</summary>
    [Fact]
    public async Task A_refused_price_is_told_once_and_leaves_the_button()
    {
        await using var story = await Begin(0);
        story.Game.GetUser().Coin = Purse;
        var page = story.Open<Enrol>("Enrol", Teacher);
        page.OnClickEnrol();
        story.Until(() => story.ShowsTip("铜币不足！"));
        Assert.True(page.Element.Find<Button>("Detail/Need/Enrol").Interactable);
        Assert.Empty(Stored(story).Arts.Intersect([Art]));
    }

    /// <summary>
    /// This art only strengthens the hero, so he cannot put it into a loadout, and the game must not advise it. Another art, which he knows
    /// already, could still be put there.
    /// </summary>
    [Fact]
    public async Task Some_arts_ask_for_experience_as_well()
    {
        await using var story = await Begin(Purse);
        story.Game.GetSkill($"{Art}")!.Level = 1;
        story.ChangeStored(player => player.User.Lilianzhi = 100);
        story.Game.GetUser().Lilianzhi = 100;
        var page = story.Open<Enrol>("Enrol", Teacher);
        page.InitUI(story.Game.GetSkill($"{Other}")!);
        page.OnClickEnrol();
        var isSent = false;
        story.Until(() => story.Game.GetSkill($"{Other}")!.Level == 1 && !story.Game.IsStudying);
        story.Until(() => (isSent |= story.ShowsTip(WhereItFights)) || !story.Game.Tips.AreShown);
        Assert.False(isSent);
        Assert.Equal((Purse - 600, 20), (story.Game.GetUser().Coin, story.Game.GetUser().Lilianzhi));
        var left = 0;
        story.ChangeStored(player => left = player.User.Lilianzhi);
        Assert.Equal(20, left);
    }

    /// <param name="talent">With 60 the hero learns everything at once.</param>
    private static async Task<Story> Begin(int coins, int talent = 60)
    {
        var story = await Story.Begin();
        story.Game.GetUser().Coin = coins;
        story.ChangeStored(player =>
        {
            player.User.Coin = coins;
            player.User.Attributes[(int)BpAttributeName.Com].Value = talent;
        });
        return story;
    }

    /// <summary>What the database holds. It can be read without a connection, too.</summary>
    private static (int Coins, int[] Arts) Stored(Story story) =>
        (story.Server.Stored<BpUser>("user").Single().Coin, [.. story.Server.Stored<SkillPart>("skill").Single().BpSkill.Select(art => art.Serial)]);
}
