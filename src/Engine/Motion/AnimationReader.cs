/*
 * Turns the text of animations into Animation objects, one line at a time. Read keeps the order of
 * the text: a line at the margin goes to Begin, and an indented one goes through AddTrack to the
 * animation begun last. The helpers below report bad input by throwing FormatException, which Read
 * catches for each line, so one bad line costs only itself and reading goes on. AnimationSet later
 * files the results under their names, and Animator plays them.
 */
using System.Globalization;
using System.Numerics;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Motion;

/// <summary>
/// Reads animations from text. A line that begins at the margin names one and may say how long it lasts, that it loops, and that
/// it is "calm": few pictures a second are enough; indented lines are its tracks, each a list of "time value ease":
/// <code>
/// AH_Strike 0.6
///   move    0 0,0; 0.15 120,10 in; 0.6 0,0
///   scale   0 1; 0.2 1.2,0.9
///   turn    0 0; 0.2 -12
///   alpha   0 1; 0.6 0 linear
///   colour  0 white; 0.3 cinnabar
///   picture 0 strike_1; 0.1 strike_2
///   series  slash 8 0.05
///   mark    0.15 hit
/// </code>
/// One text can have several names, "AH_Strike,Damage". <c>series</c> shows slash_1 to slash_8, each for 0.05 s. Lines with # at their start are notes.
/// </summary>
internal static class AnimationReader
{
    /// <summary>
    /// The complaint carries the source and the line number, counted from 1 with blank lines and
    /// notes included, so that it matches what an editor shows.
    /// </summary>
    public static List<Animation> Read(string text, string source, Action<string> complain)
    {
        var animations = new List<Animation>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var trimmed = line.Trim();
            if (trimmed.Length == 0 || trimmed[0] == '#')
                continue;
            // Splits off the first word only; the rest stays whole because each kind of track
            // divides it differently.
            var words = trimmed.Split(' ', 2, StringSplitOptions.TrimEntries);
            try
            {
                // Looks at the untrimmed line, since the indent is what tells a track from a new
                // animation.
                if (!char.IsWhiteSpace(line[0]))
                    animations.Add(Begin(words));
                else if (animations.Count == 0)
                    throw new FormatException("a track needs an animation above it");
                else
                    AddTrack(animations[^1], words[0], words.Length > 1 ? words[1] : "");
            }
            catch (FormatException fault)
            {
                complain($"{source}:{number}: {fault.Message}");
            }
        }

        return animations;
    }

    /// <summary>
    /// Names joined by commas stay one string here; AnimationSet.Add splits them and files the same
    /// object under each.
    /// </summary>
    private static Animation Begin(string[] words)
    {
        var animation = new Animation(words[0]);
        foreach (var word in words.Length > 1 ? words[1].Split(' ', StringSplitOptions.RemoveEmptyEntries) : [])
        {
            if (word == "loop")
                animation.Loops = true;
            else if (word == "calm")
                animation.Calm = true;
            else
                animation.Seconds = Number(word);
        }

        return animation;
    }

    /// <summary>
    /// A second track of the same kind replaces the first, while marks add up. A track that cannot
    /// be read throws before it is assigned, so an earlier one stays.
    /// </summary>
    private static void AddTrack(Animation animation, string track, string keys)
    {
        var length = track switch
        {
            "move" => (animation.Move = Track(keys, Pair, Vector2.Lerp)).Length,
            "scale" => (animation.Scale = Track(keys, Pair, Vector2.Lerp)).Length,
            "turn" => (animation.Turn = Track(keys, Number, Mix)).Length,
            "alpha" => (animation.Alpha = Track(keys, Number, Mix)).Length,
            "colour" => (animation.Colour = Track(keys, Colour, Rgba.Lerp)).Length,
            "picture" => (animation.Picture = Track(keys, static name => name, Step)).Length,
            "series" => Series(animation, keys),
            "mark" => Mark(animation, keys),
            _ => throw new FormatException($"there is no track \"{track}\""),
        };
        // Tracks can lengthen an animation but not shorten it: a heading of 0.6 with a last key at
        // 0.8 lasts 0.8 s. Without a number in the heading, the longest track decides.
        animation.Seconds = Math.Max(animation.Seconds, length);
    }

    private static Track<T> Track<T>(string text, Func<string, T> read, Func<T, T, float, T> mix)
    {
        var keys = new List<Key<T>>();
        foreach (var key in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = key.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length is not (2 or 3))
                throw new FormatException($"\"{key}\" is no time with a value");
            // The ease belongs to the key it stands at and shapes the way towards it: in "0 0; 0.2
            // 5 in" it governs the time from 0 to 0.2.
            var ease = Ease.InOut;
            if (words.Length == 3 && !Enum.TryParse(words[2], ignoreCase: true, out ease))
                throw new FormatException($"there is no ease \"{words[2]}\"");
            var time = Number(words[0]);
            // Times must rise strictly, because Track.At searches them in order and divides by the
            // gap between two neighbours.
            if (keys.Count > 0 && time <= keys[^1].Time)
                throw new FormatException($"the time {words[0]} does not follow the one before it");
            keys.Add(new Key<T>(time, read(words[1]), ease));
        }

        // Track.Length and Track.At read the last key, so an empty track must not come into being.
        return keys.Count > 0 ? new Track<T>(keys, mix) : throw new FormatException("a track needs at least one time");
    }

    private static float Series(Animation animation, string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length != 3)
            throw new FormatException("a series is a name, a count and the seconds of one picture");
        var count = (int)Number(words[1]);
        var seconds = Number(words[2]);
        if (count < 1 || seconds <= 0)
            throw new FormatException("a series needs pictures and time");
        animation.Picture = new Track<string>(
            [.. Enumerable.Range(0, count).Select(i => new Key<string>(i * seconds, $"{words[0]}_{i + 1}", Ease.Linear))], Step);
        // Longer than the track's own Length, which ends where the last picture begins: 8 pictures
        // of 0.05 s have their last key at 0.35, yet need 0.4 s.
        return count * seconds;
    }

    private static float Mark(Animation animation, string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length != 2)
            throw new FormatException("a mark is a time and a name");
        animation.Marks.Add((Number(words[0]), words[1]));
        // Animator walks through the marks with a rising index and stops at the first one still
        // ahead, so they must be in order of time.
        animation.Marks.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        return animation.Marks[^1].Time;
    }

    /// <summary>
    /// t may go beyond 1, as Ease.Over does, and the result then passes b: from 0 to 10, a t of 1.1
    /// gives 11.
    /// </summary>
    private static float Mix(float a, float b, float t) => a + ((b - a) * t);

    /// <summary>
    /// Names cannot be blended, so the earlier picture stays until the time of the next key is
    /// reached.
    /// </summary>
    private static string Step(string a, string b, float t) => a;

    /// <summary>
    /// The invariant culture makes "0.5" mean the same whatever the language of the machine.
    /// </summary>
    private static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no number");

    /// <summary>
    /// A single number serves both axes, so "1.2" becomes (1.2, 1.2).
    /// </summary>
    private static Vector2 Pair(string text) => text.Split(',') switch
    {
        [var both] => new Vector2(Number(both)),
        [var x, var y] => new Vector2(Number(x), Number(y)),
        _ => throw new FormatException($"\"{text}\" is no pair of numbers"),
    };

    private static Rgba Colour(string text) => Palette.Read(text) ?? throw new FormatException($"no colour is called \"{text}\"");
}
