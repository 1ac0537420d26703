/*
 * Drives the game's music and effects with ticks instead of real time and reads the outcome from
 * audio sources and from the silent host's list of played clips. Music is asked for by name,
 * unpacked in the background and started in a later tick, so tests pack a clip first, ask for it
 * and then wait for a count in the host. Some tests work on clips alone and check where a resumed
 * loop begins. The helpers at the end do the packing, waiting and starting for the others.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class SoundTests : IDisposable
{
    private readonly WaitingGame _game = new();
    /// <summary>
    /// It lasts 32,000 * 60 frames at 32,000 a second, so 60 seconds, and cannot run out during a
    /// test that needs it to be still playing.
    /// </summary>
    private readonly AudioClip _click = new("Clickbtn", 32_000, 1, 32_000 * 60, static _ => { });

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Without a tick in between, both calls get the same source. After 0.2 seconds the first sound
    /// is still going on, and the next one needs a source of its own.
    /// </summary>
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

    /// <summary>A fight may go on by itself there.</summary>
    [Fact]
    public void Behind_another_window_no_effect_is_heard()
    {
        // The effect still gets a source behind the other window, only with volume 0, so callers
        // need not expect null.
        _game.Stage.TellFocus(false);
        Assert.Equal(0, Play().volume);
        Wait(0.2);
        _game.Stage.TellFocus(true);
        Assert.True(Play().volume > 0);
    }

    /// <summary>
    /// A stopped piece is no longer PlayingMusic at once, but its source plays on while it fades. A
    /// second later it must be silent, and the effect must not be.
    /// </summary>
    [Fact]
    public void Stopping_music_leaves_effects_alone()
    {
        var music = AudioHelper.Instance.Play(AudioType.BGM, Vector2.Zero, _click, isLoop: true);
        var effect = Play();
        AudioHelper.Instance.StopBGM();
        Assert.Null(AudioHelper.Instance.PlayingMusic);
        Assert.True(music.isPlaying, "it dies away, and is not cut off");

        Wait(1);
        Assert.Equal((false, true), (music.isPlaying, effect.isPlaying));
    }

    [Fact]
    public void The_same_piece_goes_on_and_another_one_leaves_no_hole()
    {
        var village = Hear("First");
        Wait(3);
        AudioHelper.Instance.PlayMusic("First", goesOn: true);
        Wait(1);
        Assert.Same(village, AudioHelper.Instance.PlayingMusic);
        // One entry in Played shows that the second request for the same piece has started
        // nothing.
        Assert.Single(Host.Played);

        // The volume is kept to compare with later: it must be under half after one second of the
        // hush and exactly the old one after four.
        var loudness = village.volume;
        AudioHelper.Instance.HushMusic(seconds: 2);
        Wait(1);
        Assert.True(village.volume < loudness / 2);
        Wait(3);
        Assert.Equal(loudness, village.volume);

        Pack("Second");
        AudioHelper.Instance.PlayMusic("Second");
        // The second piece is still being unpacked here, and stopping the first one already would
        // leave a silence.
        Assert.True(village.isPlaying, "the piece before plays until the next one is there");
        _game.Until(() => Host.Played.Count == 2);
        Assert.True(village.isPlaying);
        Wait(1);
        Assert.Equal("Second", AudioHelper.Instance.PlayingMusic?.clip?.Name);
    }

    [Fact]
    public void Music_comes_back_where_a_fight_has_interrupted_it()
    {
        var song = Hear("First");
        Wait(3);
        AudioHelper.Instance.StopBGM();
        Wait(2);
        AudioHelper.Instance.PlayMusic("First", goesOn: true);
        _game.Until(() => Host.Played.Count == 2);
        var again = AudioHelper.Instance.PlayingMusic!;
        // About 3 seconds were heard before the stop. The range leaves room for the fade, during
        // which the piece ran on.
        Assert.InRange(again.clip!.Begins, 2.5, 4);

        // When the player has switched the music off, it is silent at once. Switched on again, it begins anew.
        _game.Game.accountdata!.BgMusic = false;
        // There is no Wait before the next check, so a fade would fail it. Both sources are looked
        // at, since the resumed piece got a new one.
        _game.Game.FocussetMusic("");
        Assert.False(song.isPlaying || again.isPlaying);
    }

    [Fact]
    public void Music_that_nothing_follows_does_not_outlive_its_scene()
    {
        var song = Hear("First");
        // This announces that another piece will follow. The present one goes on for a while, but
        // when none has come six seconds later, it must have ended by itself.
        AudioHelper.Instance.ExpectMusic();
        Wait(1);
        Assert.True(song.isPlaying);
        Wait(5);
        Assert.False(song.isPlaying);
    }

    [Fact]
    public void A_loop_begins_anywhere_and_stays_whole()
    {
        // 1000 frames of 2 channels make 2000 samples, and at 100 frames a second 10 seconds. Each
        // sample holds its own index, so a misplaced one is noticed.
        short[] piece = [.. Enumerable.Range(0, 2000).Select(i => (short)i)];
        var clip = new AudioClip("Loop", 100, 2, 1000, piece.CopyTo);
        // From counts from the start of the whole piece and not from the present beginning: 4 and
        // then 7.5 gives 7.5, not 11.5 or 1.5.
        var later = clip.From(4).From(7.5);
        Assert.Equal((7.5, clip.Seconds), (later.Begins, later.Seconds));
        // 7.5 seconds * 100 frames * 2 channels is sample 1500. What lies before it is appended at
        // the end, so the loop loses nothing.
        Assert.Equal([.. piece[1500..], .. piece[..1500]], SamplesOf(later));
        Assert.Equal(piece, SamplesOf(later.From(0)));
    }

    /// <summary>
    /// A pause lasts up to half a minute. After a victory the player would take it for a fault that he hears only the river for so long.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 10)] // somebody plays
    [InlineData(45, 45, 45)] // and only takes a breath
    [InlineData(22, 34, 35)]
    [InlineData(27, 34, 35)] // at a single note in the middle of the pause
    [InlineData(57, 4, 5)] // the next phrase is the first one
    public void A_piece_that_was_left_in_a_pause_goes_on_with_the_next_phrase(double left, double earliest, double latest)
    {
        // A low rate keeps the arrays small: the minute has 6000 samples, and second 34 is sample
        // 3400.
        const int Rate = 100;
        const short Note = 8000, River = 800;
        // The single note at 27 must be the first arm, because the second one covers 20 to 35 as
        // well. The quiet at 45 lasts only half a second, and the one from 55 runs over the end of
        // the loop up to second 5.
        short[] piece = [.. Enumerable.Range(0, 60 * Rate).Select(static frame => ((double)frame / Rate) switch
        {
            >= 27 and < 28 => Note,
            < 5 or (>= 20 and < 35) or (>= 45 and < 45.5) or >= 55 => River,
            _ => Note,
        })];
        // Left at 22, the piece begins again shortly before 35, where the playing resumes. Left at
        // 57, it goes round the end and begins between 4 and 5. At 45 the gap is too short to be
        // skipped.
        var again = new AudioClip("River", Rate, 1, piece.Length, piece.CopyTo).From(left);
        var heard = SamplesOf(again);
        Assert.InRange(again.Begins, earliest, latest);
        // Only the beginning may move. With Begins at 34.5, the samples from 3450 on come first
        // and the 3450 before them last.
        var first = (int)Math.Round(again.Begins * Rate);
        Assert.Equal([.. piece[first..], .. piece[..first]], heard);
    }

    private static short[] SamplesOf(AudioClip clip)
    {
        var samples = new short[clip.Frames * clip.Channels];
        clip.CopyTo(samples);
        return samples;
    }

    [Fact]
    public void Music_fades_over_and_the_same_piece_goes_on()
    {
        var source = _game.Game.as_bgm;
        var song = new AudioClip("Bg01", 8000, 1, 80_000, static _ => { });
        _game.Game.SetBGM(song);
        Wait(0.5);
        // The source is faded down first and gets the new clip only afterwards, so half a second
        // in, it holds none.
        Assert.True(source.volume < 1 && source.clip is null);

        Wait(2);
        Assert.Equal((song, 1f, true), (source.clip, source.volume, source.isPlaying));

        // The copy has the same name but another rate, so it is not equal to song. That the source
        // keeps song at full volume shows that neither a change nor a fade has begun.
        _game.Game.SetBGM(song with { SampleRate = 16_000 });
        Wait(0.1);
        Assert.Equal((song, 1f), (source.clip, source.volume));
    }

    /// <summary>
    /// Music is unpacked while the game runs on. Before a piece is ready, the player may have gone to a place with another one.
    /// </summary>
    [Fact]
    public void Only_the_song_asked_for_last_is_heard()
    {
        _game.Game.accountdata = new StGame.Account { BgMusic = true };
        Pack("First");
        Pack("Second");
        AudioHelper.Instance.PlayMusic("First");
        AudioHelper.Instance.PlayMusic("Second");
        // Both pieces are unpacked to the end, but the first one is dropped when it is ready, as
        // it is no longer the one wanted.
        WaitUntilUnpacked(2);
        Assert.Equal(["Second"], Host.Played.Select(played => played.Clip.Name));

        AudioHelper.Instance.PlayMusic("First");
        // A stop also withdraws a piece that is still being unpacked. It counts as the third
        // prepared clip and yet must not begin.
        AudioHelper.Instance.StopBGM();
        WaitUntilUnpacked(3);
        Assert.Null(AudioHelper.Instance.PlayingMusic);
    }

    [Fact]
    public void A_song_that_comes_late_replaces_the_one_that_went_on_with_the_window()
    {
        _game.Game.accountdata = new StGame.Account { BgMusic = true };
        Pack("First");
        var before = AudioHelper.Instance.Play(AudioType.BGM, Vector2.Zero, _click, isLoop: true);
        _game.Stage.TellFocus(false);
        AudioHelper.Instance.PlayMusic("First");
        _game.Stage.TellFocus(true);
        Assert.True(before.isPlaying);
        WaitUntilUnpacked(1);
        // The source may be used again for the new piece, so that it is playing proves nothing. It
        // must only not play the old clip any more.
        Assert.Equal((false, "First"), (before.isPlaying && before.clip == _click, AudioHelper.Instance.PlayingMusic?.clip?.Name));
    }

    /// <summary>Music that begins behind another window would be heard there until the player comes back.</summary>
    [Fact]
    public void A_piece_that_is_due_behind_another_window_begins_when_the_player_is_back()
    {
        var fight = Hear("First");
        Pack("Second");
        _game.Stage.TellFocus(false);
        AudioHelper.Instance.StopBGM();
        // The piece falls due one second later, while the window is still away. Until the focus
        // returns, Played may hold nothing but "First".
        AudioHelper.Instance.PlayMusic("Second", after: 1);
        WaitUntilUnpacked(2);
        Wait(3);
        Assert.Single(Host.Played);

        _game.Stage.TellFocus(true);
        Wait(0.1);
        Assert.Equal((false, "Second"), (fight.isPlaying && fight.clip?.Name == "First", AudioHelper.Instance.PlayingMusic?.clip?.Name));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Music_stands_still_while_the_window_is_away(bool once)
    {
        var song = Hear("First", once);
        Wait(3);
        _game.Stage.TellFocus(false);
        Assert.False(song.isPlaying);
        Wait(4);
        _game.Stage.TellFocus(true);
        Assert.Same(song, AudioHelper.Instance.PlayingMusic);
        // Only the 3 seconds before the window went away count. Had the 4 seconds behind it
        // counted too, the place would be near 7.
        Assert.InRange(song.Place, 2.5, 3.5);
        Assert.Single(Host.Played);
    }

    /// <summary>
    /// Plays a packed song and waits until it has begun. It expects that the host has played
    /// nothing before, since it waits for a count of exactly one.
    /// </summary>
    private AudioSource Hear(string song, bool once = false)
    {
        _game.Game.accountdata = new StGame.Account { BgMusic = true };
        Pack(song);
        AudioHelper.Instance.PlayMusic(song, once: once);
        _game.Until(() => Host.Played.Count == 1);
        return AudioHelper.Instance.PlayingMusic!;
    }

    private SilentHost Host => (SilentHost)_game.Stage.Host;

    /// <summary>
    /// The number is the total since the start of the test, not that of the newly asked songs. The
    /// second after it gives a piece that should not begin the time to do so and be noticed.
    /// </summary>
    private void WaitUntilUnpacked(int songs)
    {
        _game.Until(() => Host.PreparedClips == songs);
        Wait(1);
    }

    /// <summary>
    /// Writes a silent loop of 80,000 frames at 8,000 a second, so 10 seconds, where the game looks
    /// for its sounds. The file name is in small letters, while the clip inside keeps the spelling
    /// by which the tests compare it. OutcomeSoundTests uses it, too.
    /// </summary>
    internal static void Pack(string song)
    {
        var info = new AudioInfo(8000, 1, 80_000, Loop: true);
        var archive = new ArchiveWriter();
        archive.AddClip(song, AudioCodec.Encode(info, new short[info.Samples]));
        var folder = Directory.CreateDirectory(Path.Combine(StResource.GetInstance().Settings.DataFolder, "audio")).FullName;
        using var file = File.Create(Path.Combine(folder, song.ToLowerInvariant() + ".mossbin"));
        archive.Write(file);
    }

    private AudioSource Play() => AudioHelper.Instance.Play(AudioType.AudioEffect, Vector2.Zero, _click, isLoop: false);

    /// <summary>
    /// Each tick counts as a thirtieth of a second, so a wait of one second is about thirty ticks
    /// and takes hardly any real time.
    /// </summary>
    private void Wait(double seconds)
    {
        for (double past = 0; past < seconds; past += 1 / 30.0)
            _game.Tick();
    }
}
