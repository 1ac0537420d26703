/*
 * Renders short scores to samples and checks what can be heard in them: that the result is
 * repeatable, that a loop closes without a click, and that blows fall on time. Play takes each
 * text through ScoreReader and Studio. The samples of the two channels alternate, which the tests
 * rely on when they pick or group them.
 */
using Mofeng.Sound;

namespace Mofeng.Tests.Content.Sound;

public class StudioTests
{
    private const string Head = "key D4\ntempo 120\nvoice a zheng 100 -20\nvoice b xiao 80 20\nvoice w wind 20 0\nvoice k block 100 0\npart A\n";

    [Fact]
    public void The_same_text_gives_the_same_samples()
    {
        const string text = Head + "a | 1 /3 5~ 6* |\nb | ^5 - \\3~ - |\nk | 1 0 1* 0 |\nplay A A";
        Assert.Equal(Play(text).Samples, Play(text).Samples);
        Assert.NotEqual(Play(text).Samples, Play("seed 2\n" + text).Samples);
    }

    [Fact]
    public void A_loop_goes_on_into_its_beginning()
    {
        // The last notes still sound when the piece begins again, and no new note begins near that moment.
        var clip = Play(Head + "a | 0 0 1 5 |\nb | 0 0 3 - |\nplay A A");
        var left = clip.Samples.Where((_, i) => i % 2 == 0).Select(sample => (double)sample).ToArray();
        // The bend is how far a sample departs from the straight line through the two before it.
        // It is small in a smooth wave and large at a click. The remainder lets the index run past
        // the end into the beginning.
        double Bend(int i) => Math.Abs(left[i % left.Length] - 2 * left[(i - 1) % left.Length] + left[(i - 2) % left.Length]);

        var before = Enumerable.Range(left.Length - 3000, 2900).Max(Bend);
        // Without this, a clip that is silent at its end would pass the test for clicks.
        Assert.True(left[^3000..].Max() > 200, "nothing rings at the seam");
        Assert.All(Enumerable.Range(left.Length - 2, 6), i => Assert.True(Bend(i) <= 1.5 * before, $"a click of {Bend(i)}, usual is {before}"));
    }

    [Fact]
    public void Blows_fall_where_the_score_says()
    {
        var clip = Play(Head + "k | 0 1 0_ 1_ 0 | 1 0 0 1_ 0_ |\nplay A");
        // At tempo 120 a beat lasts half a second and a bar two. The second blow comes after two
        // and a half beats, at 1.25.
        var expected = new[] { 0.5, 1.25, 2, 3.5 };

        // A blow is a hundredth of a second that is far louder than the one before.
        var hundredth = clip.Rate / 100 * 2;
        var power = clip.Samples.Chunk(hundredth).Select(part => part.Average(sample => (double)sample * sample)).ToArray();
        // The last condition counts a rise that spreads over two hundredths only once. It looks
        // two back, so the search begins at 2.
        var blows = Enumerable.Range(2, power.Length - 2)
            .Where(i => power[i] > 1e5 && power[i] > 8 * power[i - 1] && power[i - 1] < 8 * power[i - 2])
            .Select(i => i / 100.0).ToList();
        Assert.Equal(expected.Length, blows.Count);
        Assert.All(expected.Zip(blows), pair => Assert.InRange(pair.Second - pair.First, -0.011, 0.021));
    }

    private static Clip Play(string text) => Studio.Record(ScoreReader.Read("Test.txt", text));
}
