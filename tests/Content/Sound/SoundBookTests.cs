/*
 * Checks the recordings made from the text files of the content folder. Some tests only compare
 * names, notes or sources, which needs no rendering. Others render the sound and measure its
 * samples for loudness, balance and clipping. The test for changes works on a small temporary
 * folder instead of the real content.
 */
using Mofeng.Paint.Ink;
using Mofeng.Sound;

namespace Mofeng.Tests.Content.Sound;

public class SoundBookTests
{
    private static readonly string content = Packages.Content();

    [Fact]
    public void Every_clip_the_game_asks_for_is_there_once()
    {
        string[] asked =
        [
            "Login", "Bg01", "Battle01", "Clickbtn", "Ui", "Coins", "Complete", "Scroll", "Equip", "Right", "Wrong", "Win", "Lose",
            "Song", "Blow", "Blow2", "Cut", "Heavy", "Miss", "Blade",
        ];
        var names = SoundBook.All(content).Select(recording => recording.Name).ToList();
        // Recordings beyond those asked for are allowed; only a missing one fails.
        Assert.Empty(asked.Except(names));
        Assert.Equal(names.Count, names.Distinct(StringComparer.OrdinalIgnoreCase).Count());
    }

    /// <summary>天亮给你买新鞋: the last notes of the song are heard only once, at the end of the story.</summary>
    [Fact]
    public void The_end_of_the_song_is_heard_once()
    {
        double[] end = [4, 7, 4, 2, 2, -3, 0];
        // Comparing steps instead of pitches finds the melody in any key and octave. The seven
        // notes give the steps 3, 9, 10, 0, 7, 3; the fall from 7 to 4, for example, is (-3 + 24)
        // % 12 = 9. Adding 24 keeps the remainder from going negative for falls of up to two
        // octaves.
        var steps = end.Zip(end.Skip(1), Step).ToArray();
        var singers = Directory.GetFiles(Path.Combine(content, "music"), "*.txt")
            .Select(file => ScoreReader.Read(file, File.ReadAllText(file)))
            .Where(score => score.Voices.Any(voice =>
            {
                var line = voice.Notes.Select(note => note.Pitch).ToArray();
                // The steps have to follow each other without a gap within one voice. A voice with
                // fewer than two notes has no steps and cannot match.
                return line.Zip(line.Skip(1), Step).ToArray().AsSpan().IndexOf(steps) >= 0;
            }))
            .Select(score => score.Name);
        Assert.Equal(["Song"], singers);

        static double Step(double from, double to) => (to - from + 24) % 12; // the distance in semitones, whatever the octave
    }

    /// <summary>
    /// These pieces have the longest pauses. Even there some sound has to remain, or the player would think that the music has broken off.
    /// </summary>
    [Theory]
    [InlineData("Bg08")]
    [InlineData("Bg01")]
    [InlineData("Bg05")]
    [InlineData("Bg10")]
    public void Between_two_notes_something_always_sounds(string piece)
    {
        var clip = SoundBook.All(content).Single(recording => recording.Name == piece).Render();
        // Each chunk holds half a second of all channels together, and its loudness is the root of
        // the mean square. One loud moment therefore cannot make up for a silent half second
        // elsewhere.
        var halves = clip.Samples.Chunk(clip.Rate * clip.Channels / 2).Select(part => Math.Sqrt(part.Average(sample => (double)sample * sample))).ToList();
        Assert.All(halves, loudness => Assert.InRange(loudness, 30, short.MaxValue));
    }

    [Fact]
    public void Nothing_is_silent_leans_or_is_cut_at_the_top()
    {
        // Only the first five seconds of each piece of music are rendered, while the sound effects
        // are rendered whole.
        var scores = Directory.GetFiles(Path.Combine(content, "music"), "*.txt")
            .Select(file => Beginning(ScoreReader.Read(file, File.ReadAllText(file)), 5)).ToList();
        foreach (var file in Directory.GetFiles(Path.Combine(content, "sounds"), "*.txt"))
            scores.AddRange(EffectReader.Split(File.ReadAllText(file)).Select(sound => EffectReader.Read(file, sound.Text, sound.Line)));

        // The scores are recorded on several threads at once, so Studio.Record must not keep
        // changing state that two recordings share.
        Parallel.ForEach(scores, score =>
        {
            var samples = Studio.Record(score).Samples;
            Assert.True(samples.Max(Math.Abs) > 2000, $"{score.Name} can hardly be heard");
            Assert.True(Math.Abs(samples.Average(sample => (double)sample)) < 20, $"{score.Name} leans to one side");
            // Above 0.9 the limiter cuts the wave off and does not only round it.
            var bent = samples.Count(sample => Math.Abs((int)sample) > 0.9 * short.MaxValue);
            // The division is between whole numbers: a clip of 441,000 samples may have at most 43
            // bent ones, and one of fewer than 10,000 samples cannot pass.
            Assert.True(bent < samples.Length / 10000, $"{score.Name} is too loud for its peaks: {bent} samples");
        });
    }

    [Fact]
    public void A_change_to_one_sound_leaves_the_others()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            Directory.CreateDirectory(Path.Combine(folder.FullName, "music"));
            var list = Path.Combine(Directory.CreateDirectory(Path.Combine(folder.FullName, "sounds")).FullName, "effects.txt");
            const string sounds = "sound Tap 0.4 -20 0\n  block 1 0 0.1 80\n\nsound Tock 0.4 -20 0\n  block 5 0 0.1 80\n";
            File.WriteAllText(list, sounds);
            var before = SoundBook.All(folder.FullName).ToDictionary(recording => recording.Name, recording => recording.Source);
            // Only Tock contains "block 5", so the text of Tap stays the same, and so does its
            // place in the file.
            File.WriteAllText(list, sounds.Replace("block 5", "block 6"));
            var after = SoundBook.All(folder.FullName).ToDictionary(recording => recording.Name, recording => recording.Source);

            Assert.Equal(before["Tap"], after["Tap"]);
            Assert.NotEqual(before["Tock"], after["Tock"]);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Gives a shortened copy and leaves the score as it was. A note that would end after the limit
    /// is dropped whole, not cut: with a limit of 5, one that starts at 4.5 and lasts 1 is left
    /// out.
    /// </summary>
    private static Score Beginning(Score score, double seconds) => score with
    {
        Seconds = seconds,
        Voices = [.. score.Voices.Select(voice => voice with { Notes = [.. voice.Notes.Where(note => note.Start + note.Length <= seconds)] })],
    };
}
