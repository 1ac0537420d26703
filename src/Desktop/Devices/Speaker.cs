using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Desktop.Devices;

/// <summary>Plays clips on the sound card, or in silence on a machine without one.</summary>
internal sealed class Speaker(bool silent) : ISpeaker
{
    /// <summary>In seconds. A longer clip (a song) is deleted from the sound card's memory after it has been played.</summary>
    private const float LongestKept = 10;

    /// <summary>
    /// Multiplies all volumes. The game's volumes are only right in relation to each other; taken as they are, the game would be quieter
    /// than others.
    /// </summary>
    private const float Lift = 2;

    private readonly ConditionalWeakTable<AudioClip, SoundEffect> _sounds = [];
    private readonly List<(SoundEffectInstance Instance, AudioClip Clip)> _playing = [];
    private readonly Lazy<SoundCard?> _card = new(() => silent ? null : FindCard());

    /// <summary>
    /// The last song was unpacked into this array, and the next one reuses it. A new array for each song would be more garbage than all
    /// else in the game makes.
    /// </summary>
    private byte[]? _room;

    private bool IsSilent => _card.Value is null;

    public void Prepare(AudioClip clip)
    {
        if (!IsSilent)
            _sounds.GetValue(clip, Load);
    }

    public IVoice Play(AudioClip clip, bool loop, float volume)
    {
        if (IsSilent)
            return new SilentVoice(clip, loop) { Volume = volume };
        try
        {
            var instance = _sounds.GetValue(clip, Load).CreateInstance();
            instance.IsLooped = loop;
            instance.Volume = Lifted(volume);
            instance.Play();
            _playing.Add((instance, clip));
            return new Voice(instance);
        }
        catch (InstancePlayLimitException)
        {
            return new SilentVoice(clip, loop) { Volume = volume };
        }
    }

    /// <summary>Gives the channels of ended sounds back; a sound card has few of them.</summary>
    /// <param name="rests">The window is minimised, so the game is silent.</param>
    public void Tidy(bool rests)
    {
        if (_card is { IsValueCreated: true, Value: { } card })
        {
            card.Rest(rests);
            card.Watch();
        }

        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            var (instance, clip) = _playing[i];
            if (instance.State != SoundState.Stopped)
                continue;
            instance.Dispose();
            _playing.RemoveAt(i);
            if (clip.Seconds > LongestKept && !_playing.Exists(other => other.Clip == clip))
                Unload(clip);
        }
    }

    private static float Lifted(float volume) => Math.Clamp(volume * Lift, 0, 1);

    private static SoundCard? FindCard()
    {
        try
        {
            SoundEffect.Initialize();
            return new SoundCard();
        }
        catch (Exception failure) when (failure is NoAudioHardwareException or DllNotFoundException or TypeInitializationException)
        {
            Log.Info($"No sound device, playing on in silence: {failure.Message}");
            return null;
        }
    }

    private void Unload(AudioClip clip)
    {
        if (!_sounds.TryGetValue(clip, out var sound))
            return;
        _sounds.Remove(clip);
        sound.Dispose();
    }

    private SoundEffect Load(AudioClip clip)
    {
        var size = clip.Frames * clip.Channels * sizeof(short);
        var room = clip.Seconds > LongestKept ? Interlocked.Exchange(ref _room, null) : null; // taken out, since two songs may be loaded at the same time
        if (room is null || room.Length < size)
            room = new byte[size];
        clip.CopyTo(MemoryMarshal.Cast<byte, short>(room.AsSpan(0, size)));
        var sound = new SoundEffect(room, 0, size, clip.SampleRate, clip.Channels == 1 ? AudioChannels.Mono : AudioChannels.Stereo, 0, 0);
        if (clip.Seconds > LongestKept)
            _room = room;
        return sound;
    }

    private sealed class Voice(SoundEffectInstance instance) : IVoice
    {
        public bool Playing => !instance.IsDisposed && instance.State == SoundState.Playing;

        public float Volume
        {
            get => instance.IsDisposed ? 0 : instance.Volume / Lift;
            set
            {
                if (!instance.IsDisposed)
                    instance.Volume = Lifted(value);
            }
        }

        public void Stop()
        {
            if (!instance.IsDisposed)
                instance.Stop();
        }

        public void Pause()
        {
            if (Playing)
                instance.Pause();
        }

        public void GoOn()
        {
            if (!instance.IsDisposed && instance.State == SoundState.Paused)
                instance.Resume();
        }
    }
}
