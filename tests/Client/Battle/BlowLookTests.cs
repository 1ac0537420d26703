using Mofeng.Client.Battle;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Battle;

/// <summary>What the player sees of a blow, between the moment in which it lands and the last number.</summary>
[Collection(GameCollection.Name)]
public sealed class BlowLookTests : IDisposable
{
    private readonly FightGame _fight = new();

    public BlowLookTests() => _fight.Stage.Animations.Add(File.ReadAllText(Path.Combine(GameContent.Repository, "content", "ui", "animations.txt")));

    private Element World => _fight.Game.Scenes.Battleground;

    private bool IsHisTurn => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true };

    public void Dispose() => _fight.Dispose();

    /// <summary>The words about a shield follow 1.2 seconds after the blow, when the opponent is home again.</summary>
    [Theory]
    [InlineData(1000, "hu")]
    [InlineData(1, "jian hu")]
    public void A_shield_that_holds_a_whole_blow_is_seen_at_once_in_place_of_blood_and_only_once(int inner, string strokes)
    {
        const int shield = 10302, swordsman = 17105;
        FightGame.PackInk(15, "SK_hu", "SK_jian");
        (_fight.User.Attributes[(int)BpAttributeName.Hp].Value, _fight.User.Attributes[(int)BpAttributeName.Nei].Value) = (100_000, inner);
        (_fight.User.Attributes[(int)BpAttributeName.Eva].Value, _fight.User.Attributes[(int)BpAttributeName.Par].Value) = (0, 0);
        _fight.Begin(shield, swordsman);
        _fight.Until(() => IsHisTurn);
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() => !IsHisTurn);
        _fight.Pass(1.2);

        var (inks, seen, names) = (_fight.Page!.Find("particles"), new HashSet<Element>(), new List<string>());
        double? told = null;
        _fight.Page.Find("me").Get<InformationController>().Struck += (_, what) =>
            told ??= what == Texiaotype.xishou ? _fight.Stage.Clock.Time : null;
        _fight.Until(() =>
        {
            names.AddRange(inks.Children.Where(seen.Add).Select(static ink => ink.Get<Image>().Picture!.Name.Split('_')[1]));
            return _fight.Stage.Clock.Time > told + 0.1;
        });
        Assert.Equal(strokes, string.Join(' ', names));
    }

    [Theory]
    [InlineData(10209)]
    [InlineData(12007)]
    public void Every_blow_of_an_art_is_seen_while_the_attacker_stands_before_his_opponent(int art)
    {
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 40;
        _fight.Begin(art, FightGame.Dummy);
        var (hero, places) = (_fight.Page!.Find("me").Get<InformationController>(), new List<float>());
        _fight.Page.Find("enemy").Get<Enemy>().Struck += (_, _) => places.Add(hero.Figure.Advance);
        _fight.Until(() =>
        {
            if (IsHisTurn && places.Count == 0)
                _fight.Tap("CardGroup/content/1/Image/Image_icon");
            return places.Count == 2;
        });
        Assert.All(places, static place => Assert.InRange(place, 600, 900));
    }

    /// <summary>What a shield has held would otherwise come between the blows, and the second one long after the attacker has gone.</summary>
    [Fact]
    public void A_shield_tells_after_the_last_blow_what_it_has_held_of_all()
    {
        _fight.Begin(art: 10201, FightGame.Dummy);
        _fight.Pass(0.9);
        var (foe, seen) = (_fight.Page!.Find("enemy").Get<Enemy>(), new List<string>());
        var number = foe.Figure.Element.Child(2);
        foe.Hold();
        foreach (var (what, value) in ((Texiaotype, float)[])[(Texiaotype.putong, 50), (Texiaotype.xishou, 50), (Texiaotype.putong, 40), (Texiaotype.xishou, 10)])
            foe.Add(what, value, left: 100);
        foe.Release();
        _fight.Until(() =>
        {
            if (number.Active && number.Get<Text>().Value is var told && !seen.Contains(told))
                seen.Add(told);
            return seen.Count > 0 && !number.Active;
        });
        Assert.Equal(["-50", "-50 -40", "60"], seen);
    }

    [Fact]
    public void Whoever_is_beaten_does_not_stand_up_again_before_he_falls()
    {
        _fight.IsStrong = true;
        _fight.Begin(art: 10201, FightGame.Bandit);
        var (body, shown) = (World.Find("enemy/Body"), new List<Texiaotype>());
        _fight.Page!.Find("enemy").Get<Enemy>().Struck += (_, what) => shown.Add(what);
        _fight.Until(() =>
        {
            if (IsHisTurn)
                _fight.Tap("CardGroup/content/1/Image/Image_icon");
            Assert.True(shown.Count == 0 || body.Shift.X > 0, "he stands in his place again");
            return shown.Contains(Texiaotype.shiwang);
        });
    }

    /// <summary>Whoever gathers for a great blow has to be recognised by it, however little health he has left.</summary>
    [Fact]
    public void A_tired_fighter_bends_unless_he_gathers()
    {
        _fight.Begin(art: 10201, FightGame.Dummy);
        _fight.Pass(0.9);
        var (hero, body) = (_fight.Page!.Find("me").Get<InformationController>().Figure, World.Find("user/Body"));
        Assert.Equal(0, body.Rotation);
        hero.IsWeary = true;
        _fight.Pass(0.9);
        Assert.NotEqual(0, body.Rotation);
        hero.Gathers = true;
        _fight.Pass(0.1);
        Assert.Equal(0, body.Rotation);
    }

    [Theory]
    [InlineData(FightGame.Bandit, true)]
    [InlineData(FightGame.Dummy, false)]
    public void Little_health_tires_people_and_no_dummy_of_wood(int who, bool tires)
    {
        _fight.Begin(art: 10201, who);
        _fight.Pass(0.9);
        var foe = _fight.Page!.Find("enemy").Get<Enemy>();
        foe.Add(Texiaotype.putong, 1, left: 1);
        foe.Add(Texiaotype.putong, 1, left: 1);
        _fight.Pass(1);
        Assert.Equal(tires, foe.Figure.IsWeary);
    }
}
