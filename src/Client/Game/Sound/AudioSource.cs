using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Game;

/// <summary>One sound at a time; a player object has as many of these as it needs.</summary>
public sealed class AudioSource(Stage stage)
{
    private IVoice? _voice;
    private double _started;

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

    public void Play()
    {
        Stop();
        if (clip is null)
            return;
        _started = stage.Clock.RealTime;
        _voice = stage.Host.Speaker.Play(clip, loop, volume);
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }
}
