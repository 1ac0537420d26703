using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;

namespace Mofeng.Client.Battle;

/// <summary>What can be heard in a fight, if the player wants to hear it.</summary>
internal static class FightSounds
{
    public const string Blow = "Blow", Blade = "Blade";

    private static StGame Game => StGame.GetInstance();

    private static StResource Clips => StResource.GetInstance();

    public static void Play(string name)
    {
        if (Game.accountdata is { SoundEffect: true })
            AudioHelper.Instance.Play(AudioType.AudioEffect, Vector2.Zero, Clips.GetAudioClip(name), isLoop: false);
    }

    /// <summary>Unpacks them now: the first blow must not wait for its sound.</summary>
    public static void Prepare()
    {
        foreach (var name in (string[])[Blow, Blade])
            Clips.GetAudioClip(name);
    }
}
