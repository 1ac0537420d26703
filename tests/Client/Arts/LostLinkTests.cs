using Google.Protobuf;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Client.Arts;

/// <summary>The server has done what was asked for, and the link breaks before it can say so.</summary>
[Collection(GameCollection.Name)]
public sealed class LostLinkTests : IAsyncLifetime
{
    private const int Blade = 10202, Scrap = 31071;

    private WorldGame _world = null!;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Become(static player =>
        {
            player.Skills.Add(new BpSkill { Serial = Blade, Level = 10 });
            player.Bag.Add(new BpBagData { Id = Scrap, NumBag = 9, GridIndex = 1 });
            (player.User.Coin, player.User.Gold) = (5000, 500);
            player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 5;
            player.User.ZhenQiZhiDatetime = player.Now;
        });
    }

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [InlineData("jingmaiscr", "about/next/Enter", false)]
    [InlineData("jingmaiscr", "about/fill", true)]
    [InlineData("SkillScr", "chooseLiangong/2/jiefeng", true)]
    [InlineData("SkillScr", "chooseLiangong/1/cancel", true)]
    [InlineData("SkillScr", "chooseLiangong/1/speedup", true)]
    [InlineData("SkillScr", "tupoitem/panel/enter", false)]
    public void Both_sides_agree_afterwards_and_the_button_works_again(string name, string path, bool isAsked)
    {
        if (path.StartsWith("chooseLiangong/1", StringComparison.Ordinal))
            _world.Become(static player => PracticeSeat.All(player.User)[0].Held = new(Blade, 8, 0, player.World.Clock.Date));
        var page = _world.OpenPage(name);
        page.Components.OfType<IPageAbout<(int, string)>>().SingleOrDefault()?.Init((2, ""));
        if (path.StartsWith("tupoitem", StringComparison.Ordinal))
            page.Find<Mofeng.Client.Arts.BreakthroughPage>("tupoitem").OnClickTupo(_world.Game.GetSkill($"{Blade}")!);
        var button = page.Find<Button>(path);
        _world.Until(() => button.Element.ActiveInTree);
        _world.Settle();

        var before = Stored();
        _world.Line.LosesReplies = true;
        button.Click();
        if (isAsked)
            _world.Answer(true);
        Assert.False(button.Interactable);
        _world.Until(() => Stored() != before);
        _world.Line.Cut();
        _world.Line.LosesReplies = false;
        var link = StNetworkController.GetInstance();
        _world.Until(() => !link.IsConnected);
        _world.Until(() => link.IsConnected);
        _world.Settle();
        Assert.Equal(Stored(), Known());
        Assert.True(button.Interactable);
    }

    private string Stored() => _world.Stored(static player => Tell(player.User, player.Skills, player.Bag));

    private string Known() => Tell(_world.User, _world.Game.GetSkill().Values.Where(static art => art.Level > 0), _world.Game.GetBagData().Values);

    private static string Tell(BpUser user, IEnumerable<BpSkill> arts, IEnumerable<BpBagData> bag) =>
        $"{user.Coin} 铜 {user.Gold} 元 {string.Join(" ", user.Attributes.Select(static one => one.Value))} {user.Jingmai} "
        + string.Join(" ", PracticeSeat.All(user).Select(static seat => $"{seat.IsOpen} {seat.Held.Art}{(seat.IsTaken ? seat.Held.Start : null)}"))
        + string.Join(" ", arts.Select(static art => $"{art.Serial}:{art.Level}/{art.Tupo}").Order())
        + string.Join(" ", bag.Select(static thing => $"{thing.Id}×{thing.NumBag}").Order());
}
