using Mofeng.Client.Arts;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Play;

namespace Mofeng.Tests.Client.Arts;

/// <summary>The computer has slept for a night while a page was open. The game notices that and asks for the date.</summary>
[Collection(GameCollection.Name)]
public sealed class SleepTests : IAsyncLifetime
{
    private const int Blade = 10202;

    private WorldGame _world = null!;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Become(static player =>
        {
            player.Skills.Add(new BpSkill { Serial = Blade, Level = 10 });
            player.Play.Weakness.Add(new Weakness { Skill = Blade, Bonus = 10, Until = player.Now + 600 });
            player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 5;
            (player.User.Vitality, player.User.VitalityTime, player.User.ZhenQiZhiDatetime) = (10, player.Now, player.Now);
        });
    }

    public async Task DisposeAsync() => await _world.DisposeAsync();

    /// <summary>He would take a pill for true qi that the server has full, and wait for a weakness that is over.</summary>
    [Theory]
    [InlineData("jingmaiscr", "about")]
    [InlineData("Workskillpagescr", "huoli")]
    [InlineData("SkillScr", "tupoitem")]
    public void An_open_page_tells_the_same_as_one_that_is_opened_anew(string name, string part)
    {
        var left = Open(name);
        var before = Told(left.Find(part));
        _world.Pass(TimeSpan.FromHours(8));
        _world.Game.GetGameTime();
        _world.Settle();
        _world.Pass(0.1);
        var told = Told(left.Find(part));
        left.Destroy();
        Assert.Equal(Told(Open(name).Find(part)), told);
        Assert.NotEqual(before, told);
    }

    private Element Open(string name)
    {
        var page = _world.OpenPage(name);
        if (name == "SkillScr")
            page.Find<BreakthroughPage>("tupoitem").OnClickTupo(_world.Game.GetSkill($"{Blade}")!);
        _world.Settle();
        _world.Pass(0.1);
        return page;
    }

    private static string Told(Element element) => !element.Active ? ""
        : (element.GetOrNull<Text>()?.Value ?? "") + string.Join('\n', element.Children.Select(Told).Where(static text => text.Length > 0));
}
