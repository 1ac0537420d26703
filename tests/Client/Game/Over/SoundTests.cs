/*
 * Checks how AudioHelper shares out its sources and how the game changes its music. Time passes
 * only where a test calls Wait, which ticks the game, so calls without a Wait between them fall in
 * the same moment.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class SoundTests : IDisposable
{
    private readonly WaitingGame _game = new();
    /// <summary>
    /// Sixty seconds of samples at 32,000 a second, so the clip cannot end by itself before a test
    /// looks at isPlaying.
    /// </summary>
    private readonly AudioClip _click = new("Clickbtn", 32_000, 1, new short[32_000 * 60]);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Same_effect_fired_at_once_starts_anew_and_later_overlaps()
    {
        var first = Play();
        var again = Play();
        Wait(0.2);
        var later = Play();

        Assert.Same(first, again);
        Assert.NotSame(first, later);
        Assert.True(first.isPlaying && later.isPlaying);
    }

    [Fact]
    public void Stopping_music_leaves_effects_alone()
    {
        var music = AudioHelper.Instance.Play(AudioType.BGM, Vector2.Zero, _click, isLoop: true);
        var effect = Play();
        AudioHelper.Instance.StopBGM();

        Assert.Equal((false, true), (music.isPlaying, effect.isPlaying));
    }

    [Fact]
    public void Music_fades_over_and_the_same_piece_goes_on()
    {
        var source = _game.Game.as_bgm;
        var song = new AudioClip("Bg01", 8000, 1, new short[80_000]);
        _game.Game.SetBGM(song);
        Wait(0.5);
        // Half a second in, the change is still under way: the volume is below 1 and the new song
        // is not yet set.
        Assert.True(source.volume < 1 && source.clip is null);

        Wait(2);
        Assert.Equal((song, 1f, true), (source.clip, source.volume, source.isPlaying));

        // The copy keeps the name but has another rate, so it is not equal to the song. The source
        // must still hold the first clip at full volume, which shows that no new fade began.
        _game.Game.SetBGM(song with { SampleRate = 16_000 });
        Wait(0.1);
        Assert.Equal((song, 1f), (source.clip, source.volume));
    }

    private AudioSource Play() => AudioHelper.Instance.Play(AudioType.AudioEffect, Vector2.Zero, _click, isLoop: false);

    private void Wait(double seconds)
    {
        // Counts a tick as a thirtieth of a second, so 0.2 seconds take about six ticks.
        for (double past = 0; past < seconds; past += 1 / 30.0)
            _game.Tick();
    }
}
