using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Game;

public enum AudioType
{
    BGM = 0,
    AudioEffect = 1,
}

/// <summary>Plays all sounds of the game. Different effects can overlap; if the same one is started twice at once, it is heard once.</summary>
public sealed partial class AudioHelper : Singleton<AudioHelper>
{
    private const float MusicVolume = 0.3f, EffectVolume = 0.5f;

    /// <summary>In seconds. If the same sound is started again within this time, it begins anew instead of being played twice.</summary>
    internal const double SameMoment = 0.1;

    private readonly Dictionary<AudioType, (Stage Stage, List<AudioSource> Sources)> _players = [];

    public AudioSource Play(AudioType type, Vector2 pos, AudioClip? clip, bool isLoop) => Play(type, Player(type), clip, isLoop);

    public AudioSource Play(AudioType type, List<AudioSource> player, AudioClip? clip, bool isLoop)
    {
        var source = player.Find(s => s.isPlaying && ReferenceEquals(s.clip, clip) && s.time < SameMoment) ?? player.Find(s => !s.isPlaying);
        if (source is null)
            player.Add(source = new AudioSource(StGame.GetInstance().Stage));
        _leaving.Remove(source);
        source.clip = clip;
        source.loop = isLoop;
        // Behind another window the music rests, and a fight that goes on by itself is not heard either.
        source.volume = type == AudioType.BGM ? MusicVolume : StGame.GetInstance().Stage.IsInFront ? EffectVolume : 0;
        source.Play();
        return source;
    }

    public void StopAudioEffect() => StopAll(AudioType.AudioEffect);

    private void StopAll(AudioType type)
    {
        if (!_players.TryGetValue(type, out var player))
            return;
        foreach (var source in player.Sources)
            source.Stop();
    }

    private List<AudioSource> Player(AudioType type)
    {
        var stage = StGame.GetInstance().Stage;
        if (!_players.TryGetValue(type, out var player) || player.Stage != stage)
            _players[type] = player = (stage, []);
        return player.Sources;
    }
}
