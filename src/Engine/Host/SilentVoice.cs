namespace Mofeng.Engine.Host;

/// <summary>A sound on a machine without a sound device: it cannot be heard, but takes as long as its clip.</summary>
public sealed class SilentVoice(AudioClip clip, bool loop) : IVoice
{
    private readonly long _started = Environment.TickCount64;
    private bool _stopped, _paused;

    public bool Playing => !_stopped && !_paused && (loop || Environment.TickCount64 - _started < clip.Seconds * 1000);

    public float Volume { get; set; }

    public void Stop() => _stopped = true;

    public void Pause() => _paused = true;

    public void GoOn() => _paused = false;
}
