using System.Globalization;
using Mofeng.Client.Battle;
using Mofeng.Client.Resources;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class HealthBarTests : IDisposable
{
    private const string TwoBlows = "10209", Lifesteal = "1160301";

    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    [Theory]
    [InlineData(222, 1)]
    [InlineData(111, 0.5)]
    [InlineData(2, 0.05)] // else somebody with an empty bar would go on fighting
    [InlineData(0, 0)]
    public void It_is_empty_only_for_the_beaten(float health, float filled) => Assert.Equal(filled, Combatant.Filled(health, 222));

    /// <summary>An art is settled at once, and the bar follows number by number: here two blows, and blood that finds no room.</summary>
    [Fact]
    public void It_falls_blow_by_blow_and_never_for_an_unhurt_hero_who_drinks_blood()
    {
        var arts = StResource.GetInstance().data_skill;
        arts[TwoBlows].data[(int)DataSkill.DataHeader.EFFECT] = $"{Lifesteal};{arts[TwoBlows].GetData(DataSkill.DataHeader.EFFECT)}";
        _fight.User.Taolu1[0] = int.Parse(TwoBlows, CultureInfo.InvariantCulture);
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true });

        var (drunk, struck, seen) = (0, 0, new List<float> { 1 });
        _fight.Page!.Find("me").Get<InformationController>().Struck += (_, what) => drunk += what == Texiaotype.xixue ? 1 : 0;
        _fight.Page.Find("enemy").Get<Enemy>().Struck += (_, _) => struck++;
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() =>
        {
            Assert.Equal(1, Bar("me"));
            if (Bar("enemy") != seen[^1])
                seen.Add(Bar("enemy"));
            return drunk == 2 && seen.Count == 3;
        }, longest: 8);
        Assert.Equal(2, struck);
        Assert.Equal(seen.OrderDescending(), seen);
    }

    [Fact]
    public void No_number_is_seen_before_its_blow_has_landed_though_those_of_the_blow_before_it_still_are()
    {
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true });
        var (foe, seen) = (_fight.Page!.Find("enemy").Get<Enemy>(), new List<Texiaotype>());
        foe.Struck += (_, what) => seen.Add(what);

        foe.Add(Texiaotype.putong, 1, 100);
        foe.Add(Texiaotype.zhaojia, 1, 90);
        foe.ShowWaiting();
        foe.Hold();
        foe.Add(Texiaotype.baoji, 1, 10);
        Assert.True(foe.Awaits(Texiaotype.baoji));
        Assert.False(foe.Awaits(Texiaotype.zhaojia));
        _fight.Pass(4);
        Assert.Equal([Texiaotype.putong, Texiaotype.zhaojia], seen);

        foe.Release();
        _fight.Pass(0.1);
        Assert.Equal(Texiaotype.baoji, seen[^1]);
    }

    private float Bar(string side) => _fight.Page!.Find<Image>(side + "/Image_name/Image_name_bg/Image").Amount;
}
