using System.Collections;
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Game;

/// <summary>One piece at a time, without a hole between two of them: what plays goes only when the next one is there.</summary>
public sealed partial class AudioHelper
{
    /// <summary>Seconds in which a piece dies away, and in which one comes back that was left in its middle.</summary>
    private const float Farewell = 0.7f, Return = 0.4f;

    /// <summary>Seconds in which music steps back, and in which it returns; and its share of the volume meanwhile.</summary>
    private const float StepBack = 0.25f, StepForward = 1, VolumeBehind = 0.1f;

    /// <summary>Seconds. If a new scene has not begun its own music by then, that of the scene before fades.</summary>
    private const double SecondsAfterScene = 4;

    private readonly Dictionary<string, double> _left = [];
    private readonly HashSet<AudioSource> _leaving = [];

    private Routine? _coming, _hush;
    private string _expected = "";

    /// <summary>The music that can be heard now, and is to stay.</summary>
    public AudioSource? PlayingMusic => Player(AudioType.BGM).Find(source => source.isPlaying && !_leaving.Contains(source));

    /// <summary>
    /// In place of whatever played before, if the player wants music at all. Unpacking a song takes longer than a frame may, so it
    /// begins a moment later.
    /// </summary>
    /// <param name="goesOn">From where the piece was left. If it is playing, nothing happens.</param>
    /// <param name="after">Seconds until it begins, for something that wants to be heard out.</param>
    /// <param name="once">It is not repeated.</param>
    public void PlayMusic(string name, bool goesOn = false, double after = 0, bool once = false)
    {
        if (StGame.GetInstance() is not { accountdata.BgMusic: true } game)
        {
            StopBGM();
            return;
        }

        var isComing = _coming is { Ended: false } && _expected == name;
        if (goesOn && (isComing || (_coming is not { Ended: false } && PlayingMusic?.clip?.Name == name)))
            return;
        _coming?.Stop();
        _expected = name;
        _coming = game.StartRoutine(PlayWhenUnpacked(name, goesOn, after, once));
    }

    /// <summary>The scene that the music belongs to is over, and the next one is about to choose its own.</summary>
    public void ExpectMusic()
    {
        _coming?.Stop();
        _expected = "";
        _coming = StGame.GetInstance().StartRoutine(StopLater());
    }

    /// <summary>The music dies away.</summary>
    public void StopBGM()
    {
        _coming?.Stop();
        LeaveMusic();
    }

    /// <summary>Pauses the music that plays. A song that is still being unpacked begins all the same when it is ready.</summary>
    /// <returns>What can go on from here.</returns>
    public AudioSource? PauseMusic()
    {
        var playing = PlayingMusic;
        foreach (var source in Player(AudioType.BGM))
            if (source != playing)
                source.Stop();
        if (playing is { clip: not null })
            _left[playing.clip.Name] = playing.Place;
        playing?.Pause();
        return playing;
    }

    /// <summary>The same, for good.</summary>
    public void SilenceMusic() => PauseMusic()?.Stop();

    /// <summary>Something wants to be heard alone: the music steps back for so many seconds.</summary>
    public void HushMusic(double seconds)
    {
        _hush?.Stop();
        if (PlayingMusic is { } source)
            _hush = StGame.GetInstance().StartRoutine(Hush(source, source.clip, seconds));
    }

    private IEnumerator PlayWhenUnpacked(string name, bool goesOn, double after, bool once)
    {
        var (clips, speaker) = (StResource.GetInstance(), StGame.GetInstance().Stage.Host.Speaker);
        var place = goesOn ? PlaceOf(name) : 0;
        var song = Task.Run(() =>
        {
            var clip = clips.GetAudioClip(name)?.From(place);
            if (clip is not null)
                speaker.Prepare(clip);
            return clip;
        });
        if (after > 0)
            yield return Wait.RealSeconds(after);
        yield return Wait.Until(() => song.IsCompleted);
        LeaveMusic(); // the window may be in front again since, and with it the song before
        var source = Play(AudioType.BGM, Vector2.Zero, song.Result, isLoop: !once);
        if (place > 0)
            yield return Fade(source, 0, MusicVolume, Return, () => !_leaving.Contains(source));
    }

    private double PlaceOf(string name) => PlayingMusic is { clip: not null } source && source.clip.Name == name ? source.Place : _left.GetValueOrDefault(name);

    private IEnumerator Hush(AudioSource source, AudioClip? song, double seconds)
    {
        yield return Fade(source, source.volume, MusicVolume * VolumeBehind, StepBack, StillPlays);
        yield return Wait.RealSeconds(seconds - StepBack);
        yield return Fade(source, source.volume, MusicVolume, StepForward, StillPlays);

        bool StillPlays() => source.clip == song && !_leaving.Contains(source);
    }

    private IEnumerator StopLater()
    {
        yield return Wait.RealSeconds(SecondsAfterScene);
        LeaveMusic();
    }

    private void LeaveMusic()
    {
        if (PlayingMusic is not { clip: not null } source)
            return;
        _left[source.clip.Name] = source.Place;
        _leaving.Add(source);
        StGame.GetInstance().StartRoutine(DieAway(source));
    }

    private IEnumerator DieAway(AudioSource source)
    {
        yield return Fade(source, source.volume, 0, Farewell, () => _leaving.Contains(source));
        if (_leaving.Remove(source))
            source.Stop();
    }

    /// <param name="holds">Else the source has got something else to play.</param>
    private static IEnumerator Fade(AudioSource source, float from, float to, float seconds, Func<bool> holds)
    {
        var clock = StGame.GetInstance().Stage.Clock;
        for (var begun = clock.RealTime; clock.RealTime < begun + seconds && source.isPlaying && holds();)
        {
            source.volume = from + (to - from) * (float)((clock.RealTime - begun) / seconds);
            yield return null;
        }

        if (holds())
            source.volume = to;
    }
}
