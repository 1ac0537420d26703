using System.Globalization;
using Mofeng.Rules.Tables;
using Column = Mofeng.Rules.Tables.DataSkillTexiao.DataHeader;

namespace Mofeng.Rules.Fights;

/// <summary>What a step of a timeline sets in motion.</summary>
public enum CueKind
{
    /// <summary>A figure moves.</summary>
    Move,

    /// <summary>A figure is struck. After <see cref="Cue.Time"/> the numbers of the art appear.</summary>
    Hit,

    Camera,

    /// <summary>The ground darkens.</summary>
    Dark,

    /// <summary>Strokes of ink appear, for <see cref="Cue.Time"/>.</summary>
    Ink,
}

/// <summary>
/// One of the ten steps of a timeline, a row of Skilltexiao.csv that tells what is seen of an art. That table is not written by hand:
/// tools/Content/Generate/Motions.cs makes it from Skill.csv. The cell is a code, '_' and a name: "EAH_hit" lets the hero be struck. The
/// whole cell names the animation.
/// </summary>
public sealed record Cue
{
    public const int Steps = 10;

    /// <summary>Seconds that <see cref="Time"/> and <see cref="Delay"/> count.</summary>
    public const float Frame = 1 / 60f;

    /// <summary>In sixtieths of a second: so long the attacker draws himself up before a great blow.</summary>
    private const int Gathering = 26;

    private const int CellsPerStep = 3;
    private const bool Hero = true, Foe = false;

    /// <summary>
    /// All codes: what each sets in motion, whether it stands in the hero's art or in the opponent's, and at which of them it is seen. A
    /// new code is added here; one of a new kind also needs its look in the client's <c>Scenery</c>.
    /// </summary>
    private static readonly Dictionary<string, (CueKind Kind, bool ByHero, bool AtHero)> Known = new()
    {
        ["AA"] = (CueKind.Move, Hero, Hero),
        ["AB"] = (CueKind.Move, Hero, Hero),
        ["MAC"] = (CueKind.Move, Hero, Hero),
        ["EAA"] = (CueKind.Move, Foe, Foe),
        ["EAB"] = (CueKind.Move, Foe, Foe),
        ["AH"] = (CueKind.Hit, Hero, Foe),
        ["EAH"] = (CueKind.Hit, Foe, Hero),
        ["SK"] = (CueKind.Ink, Hero, Foe),
        ["MSK"] = (CueKind.Ink, Hero, Hero),
        ["ESK"] = (CueKind.Ink, Foe, Hero),
        ["EMSK"] = (CueKind.Ink, Foe, Foe),
        ["AC"] = (CueKind.Camera, Hero, Foe),
        ["EAC"] = (CueKind.Camera, Foe, Hero),
        ["DK"] = (CueKind.Dark, Hero, Foe),
    };

    private Cue(string code, string name)
    {
        (Code, Name) = (code, name);
        (Kind, ByHero, AtHero) = Known[code];
    }

    public static IEnumerable<string> Codes => Known.Keys;

    public string Code { get; }

    public string Name { get; private init; }

    public string Cell => $"{Code}_{Name}";

    public CueKind Kind { get; }

    /// <summary>True if the step belongs to an art of the hero, false for one of the opponent.</summary>
    public bool ByHero { get; }

    /// <summary>True if it is seen at the hero, false if at the opponent.</summary>
    public bool AtHero { get; }

    /// <summary>How long it lasts, in sixtieths of a second.</summary>
    public int Time { get; private init; }

    /// <summary>Until the next step begins, in sixtieths of a second.</summary>
    public int Delay { get; private init; }

    /// <summary>
    /// The animations that may hold the strokes of this step, the side's own one first. Both sides share SK_name unless a side has its own.
    /// </summary>
    public string[] Pictures => [Cell, $"SK_{Name}"];

    /// <returns>Null for a step in which nothing happens; it takes no time.</returns>
    public static Cue? Read(string cell, string time = "", string delay = "") =>
        cell.Split('_') is [var code, var name] && Known.ContainsKey(code)
            ? new(code, name) { Time = Frames(time), Delay = Frames(delay) }
            : null;

    /// <param name="step">0 to 9.</param>
    public static Cue? Read(DataSkillTexiao timeline, int step) =>
        Read(timeline.GetData(ColumnOf(step)), timeline.GetData(ColumnOf(step) + 1), timeline.GetData(ColumnOf(step) + 2));

    /// <summary>All that happens in a timeline, in order; nothing if there is none.</summary>
    public static IEnumerable<Cue> Read(DataSkillTexiao? timeline) =>
        timeline is null ? [] : Enumerable.Range(0, Steps).Select(step => Read(timeline, step)).OfType<Cue>();

    /// <summary>The timeline of a great blow: the ground darkens and the attacker draws himself up before the art itself begins.</summary>
    public static IEnumerable<Cue> ReadGreat(DataSkillTexiao? timeline, bool byHero) =>
    [
        new("DK", "an"),
        new(byHero ? "AC" : "EAC", "jin"),
        new(byHero ? "MSK" : "EMSK", "feng") { Time = Gathering + 8 },
        new(byHero ? "AA" : "EAA", "xu") { Delay = Gathering },
        .. Read(timeline),
    ];

    /// <summary>The cell of a step; its time and its delay follow.</summary>
    public static Column ColumnOf(int step) => Column.Effect1 + step * CellsPerStep;

    /// <summary>What is seen at one fighter when the other one's art hits, besides the steps of its timeline.</summary>
    public static Cue Landing(CueKind kind, bool atHero, string name) =>
        new(Known.First(code => code.Value == (kind, !atHero, atHero)).Key, name);

    /// <summary>The same at the same time, but under another name.</summary>
    public Cue As(string name) => this with { Name = name };

    private static int Frames(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var frames) ? Math.Max(0, frames) : 0;
}
