using Mofeng.Desktop.Devices;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Desktop;

[Collection(HiddenDevices.Shared)]
public sealed class SpeakerTests
{
    private readonly Speaker _speaker = new(silent: false);

    /// <summary>
    /// When a long piece has ended, its memory is freed. That must not stop the same piece if it is played a second time, nor one to which
    /// no code refers any more.
    /// </summary>
    [Fact]
    public void Music_plays_on_whatever_ends_beside_it()
    {
        var song = Clip(seconds: 12);
        var before = _speaker.Play(song, loop: true, 0);
        var again = _speaker.Play(song, loop: true, 0);
        var unheld = _speaker.Play(Clip(seconds: 12), loop: true, 0);
        var round = _speaker.Play(Clip(seconds: 0.1), loop: true, 0);
        var click = _speaker.Play(Clip(seconds: 0.1), loop: false, 0);
        before.Stop();
        for (var end = Environment.TickCount64 + 60_000; click.Playing && Environment.TickCount64 < end;)
            Thread.Sleep(10);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        _speaker.Tidy(rests: false);

        Assert.Equal([false, true, true, true, false], new[] { before, again, unheld, round, click }.Select(voice => voice.Playing));
    }

    [Fact]
    public void A_voice_tells_the_loudness_it_was_given()
    {
        var song = _speaker.Play(Clip(seconds: 1), loop: true, 0.3f);
        Assert.Equal(0.3f, song.Volume, 3);
        song.Volume = 0.2f; // changed a little at a time, as when music fades
        Assert.Equal(0.2f, song.Volume, 3);
        song.Stop();
    }

    private static AudioClip Clip(double seconds) => new("Song", 8000, 1, (int)(seconds * 8000), static samples => samples.Clear());
}
