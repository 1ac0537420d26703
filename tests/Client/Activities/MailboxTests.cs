/*
 * Sends letters to the hero on the server's side and then claims them through the reward page, as
 * a player would. Each test first changes the stored role with Become, opens the page afterwards,
 * and lets Until run the world until the list shows what is expected. IsButtonShown reads the
 * city's reward button, which has to stay while a letter is left to claim. Letters stand newest
 * first, and the row numbers in the tests rest on that.
 */
using Mofeng.Client.Activities;
using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Roles;

namespace Mofeng.Tests.Client.Activities;

[Collection(GameCollection.Name)]
public sealed class MailboxTests : IAsyncLifetime
{
    private const int Ore = 31002, Herb = 3001;

    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    [Fact]
    public void What_finds_no_room_stays_and_the_button_with_it()
    {
        _world.Become(static player =>
        {
            player.Record.Mail.Clear();
            Mails.Send(player, Mails.Welcome, new() { Coin = 50 });
            Mails.Send(player, Mails.Welcome, new() { Item = { new RewardItem { Id = Ore, NumBag = 2 } } });
            // The bag gets just as many places as it holds things, so the ore finds none free,
            // while the money needs no place and can still be claimed.
            player.User.Bagcount = player.Bag.Count;
        });
        Assert.True(IsButtonShown());
        var page = _world.OpenPage("RewardCenterSrc");
        var letters = page.Find<Rows>("panel/letters");
        _world.Until(() => letters.Count == 2);

        page.Find<Button>("panel/all").Click();
        _world.WaitForTip("背包空间不足，请先去整理背包！");
        // Row 0 is the ore, which was sent last, and row 1 the money. Claiming all must not stop
        // at the letter that has no room.
        Assert.Equal([false, true], Enumerable.Range(0, 2).Select(letter => letters[letter].Find("claimed").Active));
        Assert.True(IsButtonShown());

        _world.Become(static player => player.User.Bagcount = 40);
        letters[0].Find<Button>("claim").Click();
        _world.WaitForTip("获得精铁X2");
        Assert.False(IsButtonShown());
        _world.Agrees();
    }

    [Fact]
    public void More_letters_than_are_told_at_once_are_claimed_one_after_the_other()
    {
        const int Told = 50, More = 3;
        _world.Become(static player =>
        {
            player.Record.Mail.Clear();
            // Sends 53 letters. The page takes the newest 50 at 1 coin each, so the first claim
            // must bring 50 coins; an old letter in place of a new one would add 99.
            for (var letter = 0; letter < Told + More; letter++)
                // The three oldest letters, which the page leaves for later, can be told by their money.
                Mails.Send(player, Mails.Welcome, new() { Coin = letter < More ? 100 : 1 });
        });
        var page = _world.OpenPage("RewardCenterSrc");
        var letters = page.Find<Rows>("panel/letters");
        _world.Until(() => letters.Count == Told);
        page.Find<Button>("panel/all").Click();
        _world.Until(() => letters.Count == More);
        Assert.Equal((Told, true), (_world.User.Coin, IsButtonShown()));
        page.Find<Button>("panel/all").Click();
        _world.Until(() => !IsButtonShown());
        _world.Agrees();
    }

    [Fact]
    public void Six_things_have_a_list_of_their_own()
    {
        _world.Become(static player =>
        {
            for (var things = 5; things <= 6; things++)
                Mails.Send(player, Mails.Welcome, new()
                {
                    Gold = 100,
                    Shengwang = 50,
                    Item = { Enumerable.Range(0, things).Select(static more => new RewardItem { Id = Herb + more, NumBag = more + 1 }) },
                });
        });
        var page = _world.OpenPage("RewardCenterSrc");
        var letters = page.Find<Rows>("panel/letters");
        _world.Until(() => letters.Count > 0);

        Assert.Equal("元宝X100  声望值X50  ", letters[0].Find<Text>("money").Value);
        // Both rows show five things although the letter in row 0, sent second, has six. The
        // button "more" leads to the full list, and the letter with five does not need it.
        Assert.Equal((5, 5), (letters[0].Find<Rows>("things").Count, letters[1].Find<Rows>("things").Count));
        Assert.False(letters[1].Find("more").Active);
        letters[0].Find<Button>("more").Click();
        Assert.Equal(6, page.Find<Rows>("details/panel/lines").Count);
    }

    /// <summary>
    /// A letter lasts 30 days, which is 720 hours. After 29 * 24 + 21 = 717 hours 3 are left, less
    /// than a day, and so they are told in hours.
    /// </summary>
    [Theory]
    [InlineData(0, "剩余领取时间：30天")]
    [InlineData(29 * 24 + 21, "剩余领取时间：3小时")]
    public void The_time_left_is_told_in_its_largest_unit(int hoursAgo, string told) =>
        Assert.Equal(told, LetterRow.GetTime(_world.Game.GetDateTime(_world.Game.Gametime - hoursAgo * 3600)));

    private bool IsButtonShown() => _world.City.Find("Buttons/btn_reward").Active;
}
