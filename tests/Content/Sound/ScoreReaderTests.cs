/*
 * Reads small scores from text and checks both sides of the reader: faults must carry the file,
 * line and column where they stand, and a correct score must give the right pitches, starts and
 * lengths. Both tests put the same head before their own text.
 */
using Mofeng.Sound;

namespace Mofeng.Tests.Content.Sound;

public class ScoreReaderTests
{
    private const string Head = "key D4\ntempo 60\nvoice a zheng 100 0\nvoice b qin 100 0\npart A\n";

    [Theory]
    [InlineData("a | 1 2 8 3 |\nplay A", 6, 9, "'8'")]
    [InlineData("a | 1 2 3 |\nplay A", 6, 5, "3 beats, not 4")]
    [InlineData("a | 1 2 3 5\nplay A", 6, 12, "no '|'")]
    [InlineData("a | - |\nplay A", 6, 5, "no note to hold")]
    [InlineData("a | % |\nplay A", 6, 5, "no bar to repeat")]
    [InlineData("a | 1 2 3 5 | 0 |\nb | 0 |\nplay A", 7, 1, "not as many bars")]
    [InlineData("c | 0 |\nplay A", 6, 1, "'c'")]
    [InlineData("a | 0 |\nplay A B", 7, 8, "no part 'B'")]
    [InlineData("voice c kazoo 100 0\nplay A", 6, 9, "'kazoo'")]
    [InlineData("tempo fast\nplay A", 6, 7, "'fast'")]
    [InlineData("voice c", 6, 8, "missing")]
    [InlineData("a | 0 |", 1, 1, "'play'")]
    public void A_fault_is_reported_where_it_stands(string text, int line, int column, string says)
    {
        var fault = Assert.Throws<SourceException>(() => ScoreReader.Read("music/Test.txt", Head + text));
        Assert.StartsWith($"music/Test.txt({line},{column}): ", fault.Message);
        Assert.Contains(says, fault.Message);
    }

    [Fact]
    public void Notes_come_when_and_as_they_are_written()
    {
        var score = ScoreReader.Read("Test.txt", Head + "a | 1 - 6,_ 3'_ 0 | - |\nb | 0 | 5+1' 0 0 0 |\na | 2. 0_ 0 0 |\nplay A A");

        var a = score.Voices[0].Notes;
        Assert.Equal([62, 59, 78, 64, 62, 59, 78, 64], a.Select(note => note.Pitch));
        // Part A has three bars of four seconds, so its second playing begins at 12. The third bar
        // begins at 8, and "2." lasts one and a half beats.
        double[] starts = [0, 2, 2.5, 8, 12, 14, 14.5, 20], lengths = [2, 0.5, 0.5, 1.5];
        // A note may begin up to 11 ms late but never early.
        Assert.All(a.Zip(starts), pair => Assert.InRange(pair.First.Start - pair.Second, 0, 0.011));
        Assert.Equal([.. lengths, .. lengths], a.Select(note => Math.Round(note.Length, 6)));
        Assert.Equal([69, 74, 69, 74], score.Voices[1].Notes.Select(note => note.Pitch));
        Assert.Equal(24, score.Seconds, 6);
    }
}
