using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Arts;

/// <summary>The page of the meridians, opened by a player who wants to make his hero stronger.</summary>
[Collection(GameCollection.Name)]
public sealed class MeridianPageTests : IAsyncLifetime
{
    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    /// <summary>The hero has to finish the meridian that he has begun before he can open points in another one.</summary>
    [Theory]
    [InlineData("", 0, "手太阴肺经")]
    [InlineData("任脉", 3, "任脉")]
    [InlineData("手太阴肺经", 1, "手太阴肺经")]
    public void It_opens_on_the_meridian_that_was_begun(string begun, int points, string shown)
    {
        foreach (var meridian in _world.User.Jingmai)
            meridian.Jingmaici = NameOf(meridian) == begun ? points : 0;
        var page = _world.OpenPage("jingmaiscr");
        _world.Pass(0.5);
        Assert.Equal(shown, page.Find<Text>("about/name").Value);
    }

    /// <summary>
    /// One meridian waits for a breakthrough that the hero cannot pay for. The page opens on another one, where he can open points now.
    /// </summary>
    [Fact]
    public void It_opens_where_something_can_be_done_now()
    {
        foreach (var meridian in _world.User.Jingmai)
            meridian.Jingmaici = NameOf(meridian) == "任脉" ? 0 : 8;
        _world.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 1000;
        var page = _world.OpenPage("jingmaiscr");
        _world.Pass(0.5);
        Assert.Equal("任脉", page.Find<Text>("about/name").Value);
    }

    /// <summary>
    /// A pill gives many points of true qi. If the hero has room for only some of them, the game asks before the rest is lost.
    /// </summary>
    [Fact]
    public void What_would_run_over_is_asked_about_first()
    {
        const int Pill = 32001;
        _world.Find(Pill, 2);
        var (held, most) = (_world.User.Attributes[(int)BpAttributeName.Zhenqizhi], _world.User.Attributes[(int)BpAttributeName.Zhengqi]);
        foreach (var (room, isAsked) in new[] { (110, false), (26, true) })
        {
            (most.Value, held.Value) = (200, 200 - room);
            var isUsed = false;
            _world.Game.Consumables.UseUnlessWasted(Pill, 1, () => isUsed = true);
            Assert.Equal((isAsked, !isAsked), (_world.Game.notice.IsAsking, isUsed));
        }

        Assert.Contains("84点", _world.Game.notice.Element.Find<Text>("tips/des").Value);
        _world.Answer(yes: true);
    }

    /// <summary>The list of pills stays open, so that the player can choose another kind.</summary>
    [Fact]
    public void A_pill_that_he_lacks_is_refused_where_he_chooses_it()
    {
        var page = _world.OpenPage("jingmaiscr");
        _world.Settle();
        page.Find<Button>("about/Use").Click();
        page.Find("choose/panel/Viewport").Get<Rows>()[0].Get<Button>().Click();
        page.Find<Button>("choose/panel/enter").Click();
        Assert.True(page.Find("choose").Active);
        _world.WaitForTip("物品数量不足！");
    }

    private static string? NameOf(Data.Playerinfo.BpJingmai meridian) =>
        WorldGame.Tables.GetDatajingmaitype(meridian.Id)?.GetData(Mofeng.Rules.Tables.DataJingmaiType.DataHeader.NAME);
}
