namespace Mofeng.Engine.Host;

/// <summary>A sound that was started. It stays usable after the sound has ended.</summary>
public interface IVoice
{
    bool Playing { get; }

    float Volume { get; set; }

    void Stop();

    /// <summary>Pauses the sound, so that it can go on at once.</summary>
    void Pause();

    void GoOn();
}

/// <summary>Plays clips. On a machine without a sound device, the returned voices run in silence.</summary>
public interface ISpeaker
{
    /// <summary>Hands a long clip to the sound card before it is played, on any thread.</summary>
    void Prepare(AudioClip clip);

    IVoice Play(AudioClip clip, bool loop, float volume);
}
