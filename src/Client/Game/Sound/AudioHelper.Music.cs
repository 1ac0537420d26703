using System.Collections;
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Game;

/// <summary>
/// Plays one piece of music at a time. The old piece fades only when the new one is ready, so that there is no silence in between.
/// </summary>
public sealed partial class AudioHelper
{
    /// <summary>Seconds in which a piece fades out, and in which a piece fades in that goes on from its middle.</summary>
    private const float Farewell = 0.7f, Return = 0.4f;

    /// <summary>
    /// Seconds in which the music gets quiet for another sound, and in which it returns; and its volume meanwhile, as a share of the usual one.
    /// </summary>
    private const float StepBack = 0.25f, StepForward = 1, VolumeBehind = 0.1f;

    /// <summary>
    /// In seconds, from the end of a scene. If the next scene has not begun its own music by then, the music of the old scene fades out.
    /// </summary>
    private const double SecondsAfterScene = 4;

    private readonly Dictionary<string, double> _left = [];
    private readonly HashSet<AudioSource> _leaving = [];

    private Routine? _coming, _hush;
    private string _expected = "";

    /// <summary>The music that is playing now, except for a piece that is fading out.</summary>
    public AudioSource? PlayingMusic => Player(AudioType.BGM).Find(source => source.isPlaying && !_leaving.Contains(source));

    /// <summary>
    /// Plays a piece in place of the present one, if the player has switched music on. It begins a moment later, since a song takes longer
    /// than a frame to unpack, and never behind another window: then it waits until the player comes back.
    /// </summary>
    /// <param name="goesOn">
    /// The piece goes on from where it was left, or with the next phrase if that was in a pause. If it is playing already, nothing happens.
    /// </param>
    /// <param name="after">Seconds until it begins, so that another sound can end first.</param>
    /// <param name="once">The piece is played only once.</param>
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

    /// <summary>Called when a scene ends. Its music plays on until the next scene chooses its own, or fades after some seconds.</summary>
    public void ExpectMusic()
    {
        _coming?.Stop();
        _expected = "";
        _coming = StGame.GetInstance().StartRoutine(StopLater());
    }

    /// <summary>Fades the music out. What is paused behind another window does not come back.</summary>
    public void StopBGM()
    {
        _coming?.Stop();
        LeaveMusic();
        foreach (var source in Player(AudioType.BGM))
            if (!source.isPlaying)
                source.Stop();
    }

    /// <summary>Pauses the music that plays.</summary>
    /// <returns>The piece that can go on later.</returns>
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

    /// <summary>Stops the music at once, without a fade.</summary>
    public void SilenceMusic() => PauseMusic()?.Stop();

    /// <summary>Makes the music quiet for so many seconds, while another sound is played.</summary>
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
        yield return Wait.Until(() => song.IsCompleted && StGame.GetInstance().Stage.IsInFront);
        if (goesOn && PlayingMusic?.clip?.Name == name)
            yield break; // the same piece has gone on, because the player has come back to the window
        LeaveMusic(); // or another one has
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

    /// <param name="holds">The source still plays the same piece. If not, the fade ends.</param>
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
