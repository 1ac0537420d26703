using Mofeng.Client.Battle;
using Mofeng.Client.Game;
using Mofeng.Engine.Host;
using Mofeng.Tests.Client.Game;

namespace Mofeng.Tests.Client.Battle;

/// <summary>Each kind of weapon has its own sound, so that the player can hear what has struck.</summary>
[Collection(GameCollection.Name)]
public sealed class BlowSoundTests : IDisposable
{
    private const int ThreePunches = 10201, Sabre = 10202;

    private static readonly string[] Blows = ["Blow", "Blow2", "Cut", "Heavy", "Miss", "Blade"];

    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    [Theory]
    [InlineData(ThreePunches, 0, "Blow", "Cut")]
    [InlineData(Sabre, 0, "Cut", "Blow")]
    [InlineData(Sabre, 1000, "Heavy", "Cut")]
    public void Fist_edge_and_a_heavy_blow_sound_differently(int art, int luck, string sound, string other)
    {
        foreach (var name in Blows)
            SoundTests.Pack(name);
        _fight.Game.accountdata!.SoundEffect = true;
        _fight.Game.listSkill[$"{art}"] = new BpSkill { Level = 1 };
        _fight.User.Taolu1[0] = art;
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 30;
        _fight.User.Attributes[(int)BpAttributeName.Cri].Value = luck;
        _fight.Meet(FightGame.Dummy);
        Assert.True(((Engine.Robot.IRobotArena)_fight.Game).Fight("duel", FightGame.Dummy));
        _fight.Until(() => _fight.Page is not null);
        _fight.FightToTheEnd();

        var heard = ((SilentHost)_fight.Stage.Host).Played.Select(played => played.Clip.Name).Intersect(Blows).ToList();
        Assert.Contains(sound, heard);
        Assert.DoesNotContain(other, heard);
    }

    [Fact]
    public void Two_fists_sound_differently_unless_they_land_at_once()
    {
        SoundTests.Pack("Blow");
        SoundTests.Pack("Blow2");
        _fight.Game.accountdata!.SoundEffect = true;
        _fight.Pass(1);
        Strike();
        Strike();
        Assert.Single(Heard());
        _fight.Pass(0.3);
        Strike();
        Assert.Equal(2, Heard().Count());

        static void Strike() => FightSounds.PlayBlow(Mofeng.Rules.Fights.Texiaotype.putong, FightSounds.Weapon.Fist);

        IEnumerable<string> Heard() => ((SilentHost)_fight.Stage.Host).Played.Select(played => played.Clip.Name).Distinct();
    }
}
