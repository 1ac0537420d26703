using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Game;

/// <summary>Plays one sound at a time. <see cref="AudioHelper"/> makes as many of these as it needs.</summary>
public sealed class AudioSource(Stage stage)
{
    private IVoice? _voice;
    private double _started, _stopped;

    public AudioClip? clip { get; set; }

    public bool loop { get; set; }

    public float volume
    {
        get;
        set
        {
            field = value;
            if (_voice is not null)
                _voice.Volume = value;
        }
    } = 1;

    public bool isPlaying => _voice is { Playing: true };

    /// <summary>Seconds since the sound was started.</summary>
    public double time => stage.Clock.RealTime - _started;

    /// <summary>In seconds: the place within the piece that is played, or at which it was stopped.</summary>
    public double Place => clip is { Seconds: > 0 } ? (clip.Begins + (_voice is null ? _stopped - _started : time)) % clip.Seconds : 0;

    public void Play()
    {
        Stop();
        if (clip is null)
            return;
        _started = stage.Clock.RealTime;
        _voice = stage.Host.Speaker.Play(clip, loop, volume);
    }

    /// <summary>Pauses the sound. A song is not stopped, because to unpack it again would take longer than a frame.</summary>
    public void Pause()
    {
        _stopped = stage.Clock.RealTime;
        _voice?.Pause();
    }

    /// <summary>Goes on with a paused sound.</summary>
    public void GoOn()
    {
        _started += stage.Clock.RealTime - _stopped;
        _voice?.GoOn();
    }

    public void Stop()
    {
        if (_voice is null)
            return;
        _stopped = stage.Clock.RealTime;
        _voice.Stop();
        _voice = null;
    }
}
