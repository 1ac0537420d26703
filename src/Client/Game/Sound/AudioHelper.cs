using System.Collections;
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Game;

public enum AudioType
{
    BGM = 0,
    AudioEffect = 1,
}

/// <summary>Plays every sound of the game. Effects overlap freely; the same one fired twice at once sounds once.</summary>
public sealed class AudioHelper : Singleton<AudioHelper>
{
    private const float MusicVolume = 0.3f, EffectVolume = 0.5f;

    /// <summary>A sound fired again this soon starts anew in place of doubling.</summary>
    private const double SameMoment = 0.1;

    private readonly Dictionary<AudioType, (Stage Stage, List<AudioSource> Sources)> _players = [];

    private Routine? _coming;

    /// <summary>The music that can be heard now.</summary>
    public AudioSource? PlayingMusic => Player(AudioType.BGM).Find(source => source.isPlaying);

    /// <summary>
    /// In place of whatever played before, if the player wants music at all. Unpacking a song takes longer than a frame may, so it
    /// begins a moment later.
    /// </summary>
    public void PlayMusic(string name)
    {
        StopBGM();
        if (StGame.GetInstance() is { accountdata.BgMusic: true } game)
            _coming = game.StartRoutine(PlayWhenUnpacked(name));
    }

    public AudioSource Play(AudioType type, Vector2 pos, AudioClip? clip, bool isLoop) => Play(type, Player(type), clip, isLoop);

    public AudioSource Play(AudioType type, List<AudioSource> player, AudioClip? clip, bool isLoop)
    {
        var source = player.Find(s => s.isPlaying && ReferenceEquals(s.clip, clip) && s.time < SameMoment) ?? player.Find(s => !s.isPlaying);
        if (source is null)
            player.Add(source = new AudioSource(StGame.GetInstance().Stage));
        source.clip = clip;
        source.loop = isLoop;
        source.volume = type == AudioType.BGM ? MusicVolume : EffectVolume;
        source.Play();
        return source;
    }

    public void StopAudio(AudioSource? source) => source?.Stop();

    public void StopBGM()
    {
        _coming?.Stop();
        SilenceMusic();
    }

    /// <summary>Only what can be heard: a song that is still being unpacked will play.</summary>
    public void SilenceMusic() => StopAll(AudioType.BGM);

    public void StopAudioEffect() => StopAll(AudioType.AudioEffect);

    private IEnumerator PlayWhenUnpacked(string name)
    {
        var (clips, speaker) = (StResource.GetInstance(), StGame.GetInstance().Stage.Host.Speaker);
        var song = Task.Run(() =>
        {
            var clip = clips.GetAudioClip(name);
            if (clip is not null)
                speaker.Prepare(clip);
            return clip;
        });
        yield return Wait.Until(() => song.IsCompleted);
        SilenceMusic(); // the window may be in front again since, and with it the song before
        Play(AudioType.BGM, Vector2.Zero, song.Result, isLoop: true);
    }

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
