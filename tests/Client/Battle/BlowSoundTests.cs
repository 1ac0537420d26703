/*
 * Runs duels on a host that makes no noise but records the clips it is asked to play, and compares
 * their names with what happened in the fight. Each test calls Listen first, which supplies the
 * clips and switches sound effects on, then sets the attributes that decide the outcome. Some
 * tests judge the record of a whole fight, others that of the very frame on which a figure starts
 * to move. The last one calls FightSounds directly, without a duel.
 */
using Mofeng.Client.Battle;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Client.Game;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Battle;

/// <summary>Each kind of weapon has its own sound, so that the player can hear what has struck.</summary>
[Collection(GameCollection.Name)]
public sealed class BlowSoundTests : IDisposable
{
    private const int ThreePunches = 10201, Sabre = 10202;

    /// <summary>
    /// Serves both to pack the clips and to pick the blows out of everything heard, so a new blow
    /// sound has to be added here.
    /// </summary>
    private static readonly string[] Blows = ["Blow", "Blow2", "Cut", "Heavy", "Miss", "Blade", "Ward"];

    private readonly FightGame _fight = new();

    /// <summary>
    /// Evaluated anew at each use, so it covers all that was played from the start up to that
    /// moment.
    /// </summary>
    private IEnumerable<string> Heard => ((SilentHost)_fight.Stage.Host).Played.Select(played => played.Clip.Name);

    public void Dispose() => _fight.Dispose();

    [Theory]
    [InlineData(ThreePunches, 0, "Blow", "Cut")]
    [InlineData(Sabre, 0, "Cut", "Blow")]
    [InlineData(Sabre, 1000, "Heavy", "Cut")]
    public void Fist_edge_and_a_heavy_blow_sound_differently(int art, int luck, string sound, string other)
    {
        Listen();
        _fight.Game.listSkill[$"{art}"] = new BpSkill { Level = 1 };
        _fight.User.Taolu1[0] = art;
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 30;
        // With 1000 the sabre must give Heavy and never Cut in the whole fight; with 0 it is the
        // ordinary Cut.
        _fight.User.Attributes[(int)BpAttributeName.Cri].Value = luck;
        _fight.Meet(FightGame.Dummy);
        Assert.True(((Engine.Robot.IRobotArena)_fight.Game).Fight("duel", FightGame.Dummy));
        _fight.Until(() => _fight.Page is not null);
        _fight.FightToTheEnd();

        Assert.Contains(sound, Heard);
        Assert.DoesNotContain(other, Heard);
    }

    /// <summary>The number may come a moment later, but a sound that comes after the blow makes it feel weak.</summary>
    [Theory]
    [InlineData(null, "Cut")]
    [InlineData(BpAttributeName.Par, "Blade")]
    [InlineData(BpAttributeName.Eva, "Miss")]
    public void A_blow_is_heard_when_it_meets_its_target(BpAttributeName? defence, string sound)
    {
        const int swordsman = 20015;
        Listen();
        _fight.Stage.Animations.Add(File.ReadAllText(Path.Combine(GameContent.Repository, "content", "ui", "animations.txt")));
        // Only the tested defence gets 100. In the null case neither matches, so both are 0 and
        // the blow simply lands.
        foreach (var way in (BpAttributeName[])[BpAttributeName.Par, BpAttributeName.Eva])
            _fight.User.Attributes[(int)way].Value = way == defence ? 100 : 0;
        // Enough health that the hero outlasts the blow under test.
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 100_000;
        _fight.Game.BeginDuel(_fight.Meet(swordsman));
        _fight.Until(() => _fight.Page is not null);
        var hero = _fight.Game.Scenes.Battleground.Find("user");
        _fight.Pass(0.9); // first he comes up to his place
        // The hero skips his turns, so he moves only when the opponent's blow reaches him. The
        // wait ends on the first such frame, and the checks below look at exactly that one.
        _fight.Until(() =>
        {
            if (_fight.Page!.Find("Btns/Button_skip").Get<Button>().Interactable)
                _fight.Tap("Btns/Button_skip");
            return hero.Get<BattleFigure>().IsMoving;
        });
        // Intersect drops other sounds and repetitions: one kind of blow, and no other, must have
        // been heard by now.
        Assert.Equal([sound], Heard.Intersect(Blows));
        Assert.False(hero.Child(2).Active || hero.Child(3).Active, "the number or word comes later");
        _fight.Pass(1);
        // Counts repetitions too, so the number or word that has come meanwhile must not have
        // played the sound again.
        Assert.Single(Heard, sound);
    }

    /// <summary>Who does not look must not believe that nothing happens in such a turn.</summary>
    [Theory]
    [InlineData(10301, "Right")] // heals
    [InlineData(10302, "Right")] // only brings a shield
    [InlineData(10207, "Poison")] // a fire that goes on burning
    public void What_is_no_blow_is_heard_too(int art, string sound)
    {
        Listen();
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 30;
        _fight.User.Taolu1[0] = art;
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => _fight.Page is not null);
        // The wait is itself the check: Until fails if the sound has not come within its limit of
        // 120 seconds.
        _fight.Until(() =>
        {
            if (_fight.Page!.Find("Time/Image").ActiveInTree)
                _fight.Tap("CardGroup/content/1/Image/Image_icon");
            return Heard.Contains(sound);
        });
    }

    [Fact]
    public void Two_fists_sound_differently_unless_they_land_at_once()
    {
        Listen();
        _fight.Pass(1);
        Strike();
        Strike();
        // No time passes between the first two strikes, so they share one clip name. The third,
        // 0.3 seconds later, must bring a second name.
        Assert.Single(Heard.Distinct());
        _fight.Pass(0.3);
        Strike();
        Assert.Equal(2, Heard.Distinct().Count());

        static void Strike() => FightSounds.PlayBlow(Mofeng.Rules.Fights.Texiaotype.putong, FightSounds.Weapon.Fist);
    }

    /// <summary>
    /// The clips have to be there and the setting on before anything strikes, or the record would
    /// lack the sounds the tests look for.
    /// </summary>
    private void Listen()
    {
        foreach (var name in (string[])[.. Blows, "Right", "Poison"])
            SoundTests.Pack(name);
        _fight.Game.accountdata!.SoundEffect = true;
    }
}
