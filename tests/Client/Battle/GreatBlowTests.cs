using Mofeng.Client.Battle;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class GreatBlowTests : IDisposable
{
    private const int Fists = 10201, Cut = 10202, GreatCut = 10212, Scatter = 10210, Faceless = 17103;

    private readonly FightGame _fight = new();

    public GreatBlowTests() => _fight.Stage.Animations.Add(File.ReadAllText(Path.Combine(GameContent.Repository, "content", "ui", "animations.txt")));

    private Element World => _fight.Game.Scenes.Battleground;

    private Element Paper => World.Find("bg/Paper");

    public void Dispose() => _fight.Dispose();

    /// <summary>A hero who wins by many weak blows must not make the picture shake and stop all the time.</summary>
    [Theory]
    [InlineData(Cut, false)]
    [InlineData(GreatCut, true)]
    public void Only_a_great_blow_darkens_the_ground_stops_the_picture_and_shakes_it(int art, bool isGreat)
    {
        (_fight.User.Attributes[(int)BpAttributeName.Cri].Value, _fight.User.Attributes[(int)BpAttributeName.Atk].Value) = (-1000, 1);
        FightGame.PackInk(1, "MSK_feng");
        _fight.Begin(art, FightGame.Dummy);
        var (isDark, stops, shakes) = (false, false, false);
        float? ink = null;
        Strike(until: () =>
        {
            isDark |= World.Find("bg/bg_black").Active;
            stops |= _fight.Stage.Clock.Scale == 0;
            shakes |= _fight.Stage.Camera.Position.X != 0;
            ink ??= _fight.Page!.Find("particles").Children.FirstOrDefault()?.Position.X;
            Assert.False(Paper.Active);
            Assert.True(stops || !isDark || World.Find("enemy/Body").Shift == default, "who is to be struck moves before the blow");
            return HasNumber("enemy");
        });
        _fight.Pass(0.2);
        shakes |= _fight.Stage.Camera.Position.X != 0;
        Assert.Equal((isGreat, isGreat, isGreat), (isDark, stops, shakes));
        Assert.Equal((isGreat, isGreat), (ink is not null, ink < 0)); // the ink gathers around the hero, who stands on the left
    }

    /// <summary>
    /// The number appears before the word that tells of the shield. When the shield has held the whole blow, the picture must not stop, nor
    /// the number be red.
    /// </summary>
    [Theory]
    [InlineData(1000, false)]
    [InlineData(10, true)]
    public void A_great_blow_that_a_shield_holds_wholly_does_not_look_like_a_wound(int inner, bool hurts)
    {
        const int shield = 10302, chained = 20021;
        (_fight.User.Attributes[(int)BpAttributeName.Hp].Value, _fight.User.Attributes[(int)BpAttributeName.Nei].Value) = (100_000, inner);
        (_fight.User.Attributes[(int)BpAttributeName.Eva].Value, _fight.User.Attributes[(int)BpAttributeName.Par].Value) = (0, 0);
        _fight.Begin(shield, chained);
        var (number, gathers) = (World.Find("user").Child(2), false);
        Strike(until: () => gathers |= Threatens);
        Strike(until: () => !Threatens && !number.Active);
        var stops = false;
        _fight.Until(() =>
        {
            stops |= _fight.Stage.Clock.Scale == 0;
            return number.Active;
        });
        Assert.Equal((hurts, hurts), (stops, number.Get<Text>().Colour == Palette.Read("cinnabar")));
    }

    [Fact]
    public void Who_falls_by_one_falls_on_bare_paper_and_the_world_comes_back()
    {
        _fight.IsStrong = true;
        _fight.User.Attributes[(int)BpAttributeName.Cri].Value = 1_000_000; // the blow is always critical, and no opponent evades a critical blow
        _fight.Begin(GreatCut, FightGame.Bandit);
        Strike(until: () => Paper.Active);
        _fight.Pass(0.5);
        Assert.Equal(0, _fight.Page!.Find("CardGroup").Alpha);

        _fight.Until(() => _fight.HasWon);
        Assert.False(Paper.Active);
        Assert.Equal(1, _fight.Page.Find("CardGroup").Alpha);
    }

    [Fact]
    public void Whoever_falls_by_an_announced_blow_is_told_its_name()
    {
        // Enough health for the two blows before the great one, unless one of them is critical.
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 700;
        for (var fights = 0; fights < 8; fights++)
        {
            _fight.Begin(Fists, Faceless);
            _fight.Until(() => _fight.HasLost);
            if (_fight.Page!.Find<Text>("settlement/lose/advice").Value.StartsWith("败给“无灯夜”", StringComparison.Ordinal))
                return;
            _fight.Game.LeaveFight();
            _fight.Until(() => _fight.Page is null);
        }

        Assert.Fail("The page of defeat never names the blow.");
    }

    /// <summary>A newcomer who only ever presses the free card loses his first fights, with all his stamina left.</summary>
    [Theory]
    [InlineData(Fists, Cut, "体力攒着不用，也是白攒。费体力的招，亮了就出。")]
    [InlineData(Cut, Fists, "胜败常有。下一场从这里开始：")]
    public void Whoever_falls_with_unspent_stamina_is_told_to_spend_it(int pressed, int other, string line)
    {
        const int thief = 30002; // has no great blow, of which there would be more to say, and wins with any dice
        (_fight.User.Attributes[(int)BpAttributeName.Hp].Value, _fight.User.Attributes[(int)BpAttributeName.Atk].Value) = (300, 1);
        _fight.User.Taolu1.Clear();
        _fight.User.Taolu1.Add([pressed, other]);
        _fight.Begin(pressed, thief);
        Strike(until: () => _fight.HasLost);
        Assert.Equal(line, _fight.Page!.Find<Text>("settlement/lose/advice").Value);
    }

    /// <summary>
    /// The page of defeat names an art that the hero knows but has not taken along, and that helps against this opponent's great blow.
    /// </summary>
    [Theory]
    [InlineData(17103, 10302, "翻到“套路”\n放上沉气诀")]
    [InlineData(14101, 10301, "翻到“套路”\n放上云坪吐纳")] // no shield holds this opponent's great blow, so it names the art that heals
    [InlineData(20008, 10210, "翻到“套路”\n放上惊堂一拍")] // this opponent's great blow can be broken off
    [InlineData(FightGame.Guard, 10301, "")]
    [InlineData(FightGame.Guard, 10211, "")] // a better art than one of his, but whoever chooses his cards may want both
    public void Whoever_has_left_the_answer_at_home_is_told_so(int foe, int art, string hint)
    {
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 1500;
        foreach (var known in new[] { Fists, Cut, 10205, 10203, 10206, art })
            _fight.Game.GetSkill($"{known}")!.Level = 5;
        _fight.User.Taolu1.Clear();
        _fight.User.Taolu1.Add([Fists, Cut, 10205, 10203, 10206]);
        _fight.Begin(Fists, foe);
        Strike(until: () => _fight.HasLost);
        Assert.Equal(hint, _fight.Page!.Find<Text>("settlement/lose/tisheng1/when").Value);
    }

    /// <summary>
    /// A hero who fights by himself does not react to the sign of a great blow. So the page names no art for that, and advises to take out
    /// one that he has, or to exchange one for a better one.
    /// </summary>
    [Theory]
    [InlineData(10302, 10301, "自动不看蓄势，“沉气诀”多半白费。换下它，或自己出手。", "翻到“套路”\n放上云坪吐纳")]
    [InlineData(10302, 10210, "自动不看蓄势，“沉气诀”多半白费。换下它，或自己出手。", "翻到“套路”\n换下沉气诀")]
    [InlineData(10203, 10302, "自动不看蓄势，全凭功夫。从这里长进，或自己出手：", "")]
    [InlineData(10203, 10211, "自动不看蓄势，全凭功夫。从这里长进，或自己出手：", "翻到“套路”\n用夜行镖换下基本刀法")]
    [InlineData(10302, 10211, "自动不看蓄势，“沉气诀”多半白费。换下它，或自己出手。", "翻到“套路”\n换下沉气诀")]
    [InlineData(10203, 10206, "自动不看蓄势，全凭功夫。从这里长进，或自己出手：", "翻到“套路”\n放上撒网手", true)]
    [InlineData(10203, 10208, "自动不看蓄势，全凭功夫。从这里长进，或自己出手：", "", true)] // he would wait for a second heavy blow
    public void Whoever_lets_him_fight_by_himself_hears_what_that_cannot_do(int first, int atHome, string line, string hint, bool hasRoom = false)
    {
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 1000;
        int[] carried = hasRoom ? [first, Fists, Cut] : [first, Fists, Cut, 10205, 10206];
        foreach (var known in carried.Append(atHome))
            _fight.Game.GetSkill($"{known}")!.Level = 5;
        _fight.User.Taolu1.Clear();
        _fight.User.Taolu1.Add(carried);
        _fight.Game.setFunconUnlock(StGame.AutoFight);
        _fight.Game.FightsByItself = true;
        _fight.Begin(first, Faceless);
        _fight.Until(() => _fight.HasLost);
        Assert.Equal((line, hint), (_fight.Page!.Find<Text>("settlement/lose/advice").Value, _fight.Page.Find<Text>("settlement/lose/tisheng1/when").Value));
    }

    /// <summary>
    /// A quick hero has a second turn before the great blow comes. If he plays an art in it, his shield is gone, so the page warns him.
    /// </summary>
    [Fact]
    public void Whoever_would_give_up_his_shield_is_warned_and_told_when_he_has_fallen_by_it()
    {
        const int shield = 10302;
        (_fight.User.Attributes[(int)BpAttributeName.Hp].Value, _fight.User.Attributes[(int)BpAttributeName.Nei].Value) = (2000, 100);
        (_fight.User.Attributes[(int)BpAttributeName.Dex].Value, _fight.User.Attributes[(int)BpAttributeName.Eva].Value) = (400, 0);
        _fight.User.Taolu1[1] = Fists;
        _fight.Begin(shield, Faceless);
        var hasStruck = false;
        _fight.Until(() =>
        {
            if (_fight.Page!.Find("me/Sign").ActiveInTree)
            {
                hasStruck = true;
                Assert.Equal(("一出招护体就散，蓄力等他", true), (_fight.Page.Find<Text>("me/Sign/Text").Value, Threatens));
                _fight.Tap("CardGroup/content/2/Image/Image_icon");
            }
            else if (!Threatens)
            {
                hasStruck = false;
            }
            else if (!hasStruck)
            {
                TapWhenOpen();
            }

            return _fight.HasLost;
        }, longest: 600);
        Assert.Equal("护体还等着“无灯夜”，你一出招就散了。下回蓄力等他。", _fight.Page!.Find<Text>("settlement/lose/advice").Value);
    }

    /// <summary>
    /// This opponent puts out a shield with any plain blow. The page says so after the defeat, and that the shield holds when he gathers
    /// for a great blow.
    /// </summary>
    [Fact]
    public void Whoever_takes_a_shield_is_seen_to_and_the_loser_hears_when_it_would_have_held()
    {
        const int shield = 10302;
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 900;
        (_fight.User.Attributes[(int)BpAttributeName.Nei].Value, _fight.User.Attributes[(int)BpAttributeName.Eva].Value) = (100, 0);
        _fight.Begin(shield, Faceless);
        var word = World.Find("user").Child(3);
        Strike(until: () => word.Active && word.Get<Text>().Value == "护体灭了");
        Assert.True(HasNumber("user"));

        Strike(until: () => _fight.HasLost);
        Assert.Equal("他两指一掐，护体就灭。下回等他蓄势再用。", _fight.Page!.Find<Text>("settlement/lose/advice").Value);
    }

    /// <summary>
    /// Poison may fell the hero while his opponent gathers for a great blow. Then the sign must go, and nothing says that the blow was
    /// broken off.
    /// </summary>
    [Fact]
    public void Nobody_has_anything_in_mind_when_the_hero_has_fallen()
    {
        const int poisoner = 14108;
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 1;
        for (var health = 150; health < 300; health += 10)
        {
            _fight.User.Attributes[(int)BpAttributeName.Hp].Value = health;
            _fight.Begin(Fists, poisoner);
            _fight.Until(() =>
            {
                Assert.False(Threatens && _fight.Game.Outcome is not null);
                return _fight.HasLost;
            }, longest: 600);
            _fight.Game.LeaveFight();
            _fight.Until(() => _fight.Page is null);
        }
    }

    [Fact]
    public void What_he_has_in_mind_never_covers_a_number()
    {
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 100_000;
        _fight.Begin(Fists, Faceless);
        var (signs, numbers) = (0, 0);
        _fight.Until(() =>
        {
            var (sign, number) = (_fight.Page!.Find("enemy/Sign").ActiveInTree, HasNumber("enemy"));
            Assert.False(sign && number);
            Assert.True(!Threatens || _fight.Page.Find("enemy").Get<Enemy>().Figure.Gathers, "he has a great blow in mind, and stands there idly");
            (signs, numbers) = (signs + (sign ? 1 : 0), numbers + (number ? 1 : 0));
            TapWhenOpen();
            return signs > 100 && numbers > 100;
        });
    }

    /// <summary>Fists do not break off the great blow, so the page must not say that they have.</summary>
    [Theory]
    [InlineData(Fists, false)]
    [InlineData(Scatter, true)]
    public void Whoever_spoils_a_great_blow_is_told_so(int art, bool spoils)
    {
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 100_000;
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 1;
        _fight.Begin(art, Faceless);
        var isTold = false;
        _fight.Until(() =>
        {
            if (Threatens || art == Fists)
                TapWhenOpen();
            isTold |= _fight.Page!.Find("enemy/Sign").ActiveInTree && _fight.Page.Find<Text>("enemy/Sign/Text").Value == "“无灯夜”散了";
            return isTold || _fight.Stage.Clock.Time > 90;
        });
        Assert.Equal(spoils, isTold);
    }

    /// <summary>
    /// This opponent gathers for his great blow again while the page still tells how it was broken off. When he then strikes, another sign
    /// follows at once, and the page must not say so again in its place.
    /// </summary>
    [Fact]
    public void Nothing_is_called_spoilt_beside_a_blow_that_has_landed()
    {
        const int chained = 20021;
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 100_000;
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 1;
        _fight.Begin(Scatter, chained);
        var (sign, said) = (_fight.Page!.Find<Text>("enemy/Sign/Text"), new List<string>());
        _fight.Until(() =>
        {
            if (Threatens && said.LastOrDefault() != sign.Value)
                said.Add(sign.Value);
            if (said.Count == 1)
                TapWhenOpen();
            return said.Count == 4;
        });
        Assert.Single(said, static line => line.EndsWith("散了", StringComparison.Ordinal));
    }

    /// <summary>
    /// This blow comes turns after its art was played, so no movement shows it. Its name and its number have to tell the player.
    /// </summary>
    [Fact]
    public void What_comes_long_after_its_art_brings_its_name_and_its_number()
    {
        const int Keeper = 14101;
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 100_000;
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 1;
        _fight.Begin(Fists, Keeper);
        Strike(until: () => World.Find("user").Child(3) is { Active: true } word && word.Get<Text>().Value == "水到");
        Assert.True(HasNumber("user"));
        _fight.Until(() => !HasNumber("user"));
        _fight.Until(() => HasNumber("user"));
        Assert.NotEqual("水到", World.Find("user").Child(3) is { Active: true } named ? named.Get<Text>().Value : "");
    }

    [Fact]
    public void Who_fights_by_himself_and_waits_for_what_no_turn_brings_says_so()
    {
        const int autoFight = 12, peak = 11303;
        _fight.Game.setFunconUnlock(autoFight);
        _fight.Game.FightsByItself = true;
        _fight.Begin(peak, FightGame.Dummy);
        _fight.Pass(20);
        Assert.True(_fight.Page!.Find("me/Sign").ActiveInTree);
        Assert.Equal("等着出“孤峰绝顶”：阳劲不足", _fight.Page.Find<Text>("me/Sign/Text").Value);
    }

    [Fact]
    public void No_duel_opens_with_a_glimpse_of_the_last_one()
    {
        _fight.IsStrong = true;
        _fight.User.Attributes[(int)BpAttributeName.Cri].Value = 1_000_000;
        _fight.Begin(GreatCut, FightGame.Bandit);
        Strike(until: () => Paper.Active);
        _fight.Game.LeaveFight();
        _fight.Until(() => _fight.Page is null);

        _fight.Game.BeginDuel(_fight.Meet(Faceless));
        _fight.Until(() =>
        {
            if (!World.ActiveInTree || World.Alpha == 0)
                return false;
            Assert.Equal(("无灯", false), (_fight.Page!.Find<Text>("enemy/Image_name/Text").Value, Paper.Active));
            return true;
        });
    }

    /// <summary>Plays the first card whenever the hero can pay for it.</summary>
    private void Strike(Func<bool> until) => _fight.Until(() =>
    {
        TapWhenOpen();
        return until();
    });

    private void TapWhenOpen()
    {
        if (_fight.Page!.Find("Time/Image").ActiveInTree)
            _fight.Tap("CardGroup/content/1/Image/Image_icon");
    }

    private bool Threatens => _fight.Page!.Find("enemy/Sign").ActiveInTree;

    private bool HasNumber(string side) => World.Find(side).Child(2).Active;
}
