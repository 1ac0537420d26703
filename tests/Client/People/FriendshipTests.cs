using Mofeng.Client.Game;
using Mofeng.Client.People;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Client.People;

/// <summary>Gifts to people, how much more they like the hero for them, and what they give him in return.</summary>
[Collection(GameCollection.Name)]
public sealed class FriendshipTests
{
    private const string Friend = "12101";
    private const int Tea = 34015, Stone = 31002;

    [Theory]
    [InlineData(1, 40, 1, 40)]
    [InlineData(1, 50, 2, 0)]
    [InlineData(1, 240, 5, 40)] // every level costs what the first one does, as the hero has found the person
    [InlineData(9, 1000, 10, 200)]
    [InlineData(10, 5000, 10, 5000)]
    [InlineData(0, 0, 1, 0)]
    [InlineData(12, 0, 10, 0)]
    public async Task Favour_grows_by_levels(int level, int points, int reached, int left)
    {
        await using var story = await Story.Begin();
        var friend = new BpNPC { HaoganLV = level, Haogan = points };
        story.Game.Friends.RaiseFavour(friend);
        Assert.Equal((reached, left), (friend.HaoganLV, friend.Haogan));
    }

    /// <summary>The smith is at home, then builds on the dyke in the last night. Nobody is named whom the hero cannot visit.</summary>
    [Theory]
    [InlineData("13107", 10001, "")]
    [InlineData("13107", 10021, "青石镇")]
    [InlineData("13107", 10120, "祭江台")]
    [InlineData("14104", 10292, "临江府的灯笼后街")]
    public async Task A_friend_is_looked_for_where_the_story_has_him(string person, int last, string place)
    {
        await using var story = await Story.Begin();
        foreach (var (id, quest) in Story.Tables.data_task)
        {
            if (quest.IsMain)
                story[int.Parse(id)].Status = BpTaskStatus.Done;
            if (id == $"{last}")
                break;
        }

        Assert.Equal(place, new StTask().WhereIs(Story.Tables.GetDataNPC(person)!));
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("the page is closed")]
    [InlineData("the link breaks")]
    public async Task A_gift_is_taken_once_and_remembered(string between)
    {
        await using var story = await Story.Begin();
        var friend = Meet(story);
        story.Find(Tea, 3);
        var page = story.Open<zengsong>("zengsong", Friend);
        var words = page.Element.Find<Text>("Words/Text");
        Assert.Equal("有心了。让我看看是什么。", words.Value.Replace("\n", ""));
        Choose(page, Tea);
        story.Line.LosesReplies = between == "the link breaks";
        page.OnClickZengSong(2);
        if (between == "the page is closed")
            page.Element.Destroy();
        if (story.Line.LosesReplies)
        {
            story.Until(() => Stored(story, Tea) == 1);
            story.Line.Cut();
            story.Line.LosesReplies = false;
        }

        story.Until(() => friend.Haogan > 0);
        story.Settle();
        Assert.Equal((1, 1, 24), (story.Held($"{Tea}"), Stored(story, Tea), friend.Haogan));
        if (!page.Element.IsDestroyed)
            Assert.Equal("多谢。放在棋盘边上吧。", words.Value.Replace("\n", ""));

        // The role is saved already: if the game crashes now, the gift still counts.
        Assert.True(story.Game.JudgeRoleFile($"{story.Game.GetUser().Id}"));
        Assert.Equal(24, story.Game.GetNPC(Friend)!.Haogan);
    }

    [Theory]
    [InlineData("不喜欢", Stone, 1)]
    [InlineData("好感度已满！", Tea, 10)]
    public async Task What_nobody_wants_stays_in_the_bag(string answer, int thing, int level)
    {
        await using var story = await Story.Begin();
        Meet(story).HaoganLV = level;
        story.Find(thing, 1);
        var page = story.Open<zengsong>("zengsong", Friend);
        Choose(page, thing);
        page.Element.Find<Button>("Goods/itemPre/btnlist/1").Click();
        Assert.False(page.Element.Find("Choosenum").Active); // this person takes no such gift, so the page does not ask how many
        page.OnClickZengSong(1);
        story.Until(() => story.ShowsTip(answer));
        Choose(page, thing);
        // The page remembers that the person does not like this thing.
        Assert.Equal(thing != Stone, page.Element.Find<Button>("Goods/itemPre/btnlist/1").Interactable);
        story.Settle();
        Assert.Equal((1, 1), (story.Held($"{thing}"), Stored(story, thing)));
    }

    [Theory]
    [InlineData(9, 790, 5, 1, 1)]
    [InlineData(9, 770, 5, 3, 3)]
    [InlineData(9, 0, 5, 5, 67)] // the hero would need more than he has
    [InlineData(1, 10, 300, 37, 37)] // up to the last level, each at the price of the first one
    public async Task Nobody_is_given_more_than_brings_him_closer(int level, int points, int held, int taken, int told)
    {
        await using var story = await Story.Begin();
        var friend = Meet(story);
        (friend.HaoganLV, friend.Haogan) = (level, points);
        story.Find(Tea, held);
        var page = story.Open<zengsong>("zengsong", Friend);
        Choose(page, Tea);
        page.Element.Find<Button>("Goods/itemPre/btnlist/1").Click();
        Assert.Equal($"已拥有：{held}，一次送{told}件，交情就满", page.Element.Find<Text>("Choosenum/num").Value);
        page.Element.Find<Button>("Choosenum/count/all").Click();
        Assert.Equal(taken, page.Element.Find("Choosenum/count").Get<Amount>().Value);
        page.OnClickZengSong(held); // asks for all of them, as if the amount had been chosen before another gift
        story.Until(() => story.Held($"{Tea}") < held);
        story.Settle();
        Assert.Equal(taken == told, friend.HaoganLV == FavourLevels.Best);
        Assert.Equal((held - taken, held - taken), (story.Held($"{Tea}"), Stored(story, Tea)));
    }

    /// <summary>
    /// There are gifts at the levels 2, 4 and 6, and a lesson at the level in the third column. A negative result means the lesson.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 2)]
    [InlineData(0, 9, 0, 2)]
    [InlineData(3, 5, 0, 4)]
    [InlineData(7, 10, 0, 0)]
    [InlineData(0, 1, 1, 2)] // the hero can learn the lesson already, so the next gift is shown
    [InlineData(3, 2, 3, -3)]
    [InlineData(3, 2, 4, 4)]
    [InlineData(7, 10, 10, 0)] // a lesson at the last level must not take the place of what the friend offers there
    public void The_next_step_of_a_friendship_is_offered(int claimed, int favour, int lesson, int offered)
    {
        var gifts = new[] { 2, 4, 6 }.Select(static level => new FriendOffer(level, "gift", "")).ToArray();
        FriendOffer[] lessons = lesson == 0 ? [] : [new FriendOffer(lesson, "", "art")];
        var next = FriendOffer.Next(gifts, lessons, claimed, favour);
        Assert.Equal(offered, next is not { } offer ? 0 : offer.Art.Length > 0 ? -offer.Level : offer.Level);
    }

    [Fact]
    public async Task A_best_friend_gives_all_he_has_and_comes_along()
    {
        await using var story = await Story.Begin();
        var friend = Meet(story);
        friend.HaoganLV = FavourLevels.Best;
        var strength = story.Game.GetUser().Attributes[(int)BpAttributeName.Nei].Value;
        var page = story.Open<PartnerPanel>("PartnerPanel", Friend);
        var button = page.Element.Find<Button>("info/btnGetAward");
        var caption = page.Element.Find<Text>("info/btnGetAward/Text");
        for (var gift = 0; gift < 5; gift++)
        {
            Assert.Equal("领取", caption.Value);
            button.Click();
            Assert.False(button.Interactable);
            story.Until(() => button.Interactable);
        }

        Assert.Equal((5, "招募"), (story.Game.GetBagData().Count, caption.Value));
        button.Click();
        button.Click();
        story.Until(() => caption.Value == "已招募");
        story.Settle();
        Assert.False(button.Interactable);
        Assert.Equal(strength + 3, story.Game.GetUser().Attributes[(int)BpAttributeName.Nei].Value);
        story.AssertServerAgrees();
    }

    [Fact]
    public async Task Who_came_along_while_the_link_broke_comes_only_once()
    {
        await using var story = await Story.Begin();
        var friend = Meet(story);
        (friend.HaoganLV, friend.FavorLevelReward) = (FavourLevels.Best, FavourLevels.Best + 1);
        var strength = story.Game.GetUser().Attributes[(int)BpAttributeName.Nei].Value;
        var page = story.Open<PartnerPanel>("PartnerPanel", Friend);
        story.Settle();
        var button = page.Element.Find<Button>("info/btnGetAward");
        story.Line.LosesReplies = true;
        button.Click();
        story.Until(() => HasCompanion(story));
        story.Line.Cut();
        story.Line.LosesReplies = false;
        story.Until(() => story.IsConnected && story.Game.GetUser().Attributes[(int)BpAttributeName.Nei].Value > strength);
        story.Settle();
        button.Click();
        story.Until(() => page.Element.Find<Text>("info/btnGetAward/Text").Value == "已招募");
        Assert.Equal(strength + 3, story.Game.GetUser().Attributes[(int)BpAttributeName.Nei].Value);
    }

    private static bool HasCompanion(Story story)
    {
        var isThere = false;
        story.ChangeStored(player => isThere = player.Play.Recruited.Contains(int.Parse(Friend)));
        return isThere;
    }

    private static BpNPC Meet(Story story) =>
        story.Game.listNPC[Friend] = new BpNPC { Id = int.Parse(Friend), CfgId = int.Parse(Friend), HaoganLV = 1 };

    private static void Choose(zengsong page, int thing)
    {
        var game = StGame.GetInstance();
        page.Element.Find<Tabs>("Goods/Tabs").Chosen = Story.Tables.GetDataItem($"{thing}")!.GetInt(Rules.Tables.DataItem.DataHeader.TYPE);
        var place = game.listBagData.Values.Where(entry => Story.Tables.GetDataItem($"{entry.Id}")!.GetInt(Rules.Tables.DataItem.DataHeader.TYPE) == page.Element.Find<Tabs>("Goods/Tabs").Chosen)
            .TakeWhile(entry => entry.Id != thing).Count();
        page.Element.Find<Rows>("Goods/Bag")[place].Get<Button>().Click();
    }

    private static int Stored(Story story, int thing)
    {
        var held = 0;
        story.ChangeStored(player => held = player.Bag.Where(entry => entry.Id == thing).Sum(entry => entry.NumBag));
        return held;
    }
}
