using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Fights;
using static Mofeng.Client.Game.SoundNames;

namespace Mofeng.Client.Battle;

/// <summary>The sounds of a fight. They are played only if the player has switched sounds on.</summary>
public static class FightSounds
{
    /// <summary>In seconds: how long the music is quiet, from the preparation of a great blow until its sound has ended.</summary>
    private const double GreatSeconds = 1.5;

    /// <summary>
    /// The share of the sound at the end of a fight that is played alone. Then the music of the map begins under the rest.
    /// </summary>
    private const float Loud = 0.5f;

    private static bool _isOther;
    private static double _lastFist;

    public enum Weapon
    {
        Fist,
        Edge,
    }

    private static StGame Game => StGame.GetInstance();

    private static StResource Clips => StResource.GetInstance();

    /// <summary>The weapon that an art is played with, as its movements show it.</summary>
    public static Weapon WeaponOf(IEnumerable<Cue> art) =>
        art.Any(static cue => cue is { Kind: CueKind.Move, Name: "kan" or "ci" or "biao" }) ? Weapon.Edge : Weapon.Fist;

    /// <summary>Lets the player hear how a blow has ended, also when he does not look.</summary>
    public static void PlayBlow(Texiaotype how, Weapon weapon)
    {
        if (SoundOf(how, weapon) is { } sound)
            Play(sound);
    }

    /// <summary>A fighter prepares a great blow. The music is silent until it lands.</summary>
    public static void PlayGathering()
    {
        if (Game.accountdata is { SoundEffect: true })
            AudioHelper.Instance.HushMusic(GreatSeconds);
        Play(Gathering);
    }

    public static void PlayGreat() => Play(Great);

    /// <summary>An inner art has taken effect: it strikes nobody, so nothing else would be heard of it.</summary>
    public static void PlayInnerArt() => Play(Right);

    /// <summary>The fight's music gives way to the sound of its end, and after that to the music of the map.</summary>
    public static void End(string sound)
    {
        AudioHelper.Instance.StopBGM();
        Game.ReturnMusic(after: Loud * Clips.GetAudioClip(sound)?.Seconds ?? 0);
        Play(sound);
    }

    /// <summary>Unpacks the sounds before the fight: the first blow must not wait for them.</summary>
    public static void Prepare()
    {
        foreach (var name in (string[])[Parry, Ward, Fist, OtherFist, Cut, Heavy, Miss, Poison, Right, Gathering, Great])
            if (Clips.GetAudioClip(name) is { } clip)
                Game.Stage.Host.Speaker.Prepare(clip);
    }

    private static string? SoundOf(Texiaotype how, Weapon weapon) => how switch
    {
        Texiaotype.zhaojia when weapon == Weapon.Fist => Ward,
        Texiaotype.zhaojia => Parry,
        Texiaotype.duoshan => Miss,
        Texiaotype.baoji => Heavy,
        Texiaotype.putong when weapon == Weapon.Edge => Cut,
        Texiaotype.putong => NextFist(),
        Texiaotype.cqixuedec => Poison,
        Texiaotype.cqixueadd => Right,
        _ => null,
    };

    /// <summary>
    /// Two sounds of a fist take turns, since the same one each time sounds like a machine. If a blow brings two numbers within a tenth of
    /// a second, both ask for the same sound, which is then played only once.
    /// </summary>
    private static string NextFist()
    {
        var now = Game.Stage.Clock.RealTime;
        _isOther ^= Math.Abs(now - _lastFist) > AudioHelper.SameMoment;
        _lastFist = now;
        return _isOther ? OtherFist : Fist;
    }

    private static void Play(string name)
    {
        if (Game.accountdata is { SoundEffect: true })
            AudioHelper.Instance.Play(AudioType.AudioEffect, Vector2.Zero, Clips.GetAudioClip(name), isLoop: false);
    }
}
