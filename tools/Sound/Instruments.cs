/*
 * Holds one ready instrument for each name and finds it through Find. The same object is handed to
 * everyone who asks for that name, so what changes during playing has to live inside Play, as
 * BambooFlute does with a new Breath for each line. A new instrument needs only a new entry in the
 * table.
 */
namespace Mofeng.Sound;

/// <summary>All instruments, by the names that scores and the list of sounds use.</summary>
public static class Instruments
{
    /// <summary>
    /// The three bodies must stay above the table: static fields are set in the order of the text,
    /// and a body declared below it would still be null when the strings are made.
    /// </summary>
    private static readonly ResonantBody LongBox = new(0.5, 98, 176, 262, 415, 690, 1180);
    private static readonly ResonantBody DarkBox = new(0.7, 84, 148, 231, 340, 520);
    private static readonly ResonantBody SmallBox = new(0.6, 205, 390, 620, 1040, 1700);

    /// <summary>
    /// For the flutes, the list gives the strength of each partial from the lowest up, and the last
    /// number is the air. The second partial of "dizi" has 0.6 against 0.42 for "xiao", and its
    /// list goes two partials higher, so it sounds brighter.
    /// </summary>
    private static readonly Dictionary<string, IInstrument> _all = new()
    {
        ["zheng"] = new PluckedString(6.5, 1.8, 0.13, 0.28, LongBox),
        ["qin"] = new PluckedString(9, 0.7, 0.22, 0.12, DarkBox),
        ["pipa"] = new PluckedString(2.2, 0.8, 0.15, 0.42, SmallBox),

        ["xiao"] = new BambooFlute([1, 0.42, 0.2, 0.07, 0.04, 0.02], 0.3),
        ["dizi"] = new BambooFlute([1, 0.6, 0.5, 0.34, 0.24, 0.16, 0.1, 0.07], 0.22),
        ["voices"] = Singers.LastLine,
        ["hum"] = Singers.Humming,

        ["block"] = new StruckBody(0.35, 0.012, 0.4, 0, new(1, 1, 0.11), new(2.41, 0.45, 0.06), new(3.9, 0.2, 0.03)),
        ["drum"] = new StruckBody(0.8, 0.06, 0.85, 5, new(1, 1.3, 0.9), new(1.59, 0.5, 0.45), new(2.14, 0.3, 0.3), new(2.65, 0.2, 0.2)),
        ["slap"] = new StruckBody(1.8, 0.07, 0.3, 4, new(1, 0.8, 0.1), new(1.73, 0.5, 0.07), new(2.9, 0.3, 0.05)),
        ["rim"] = new StruckBody(0.5, 0.03, 0.5, 0, new(1, 0.6, 0.08), new(1.83, 0.5, 0.07), new(2.7, 0.35, 0.05)),
        ["bell"] = new StruckBody(0.05, 0.01, 0.2, 0,
            new(1, 0.7, 4.5), new(1.004, 0.3, 3.8), new(2.02, 0.5, 2.8), new(2.74, 0.35, 1.8), new(5.41, 0.2, 0.9), new(8.2, 0.1, 0.4)),
        ["glass"] = new StruckBody(0.03, 0.006, 0.2, 0, new(1, 1, 1.9), new(2.32, 0.12, 0.7), new(4.25, 0.16, 0.5), new(6.63, 0.07, 0.2)),
        ["anvil"] = new StruckBody(0.3, 0.01, 0.1, 0,
            new(1, 0.5, 0.7), new(1.51, 0.35, 0.9), new(2.58, 0.5, 0.6), new(3.37, 0.3, 0.5), new(4.2, 0.25, 0.35), new(5.43, 0.2, 0.25)),
        ["blade"] = new StruckBody(0.25, 0.02, 0.05, 0,
            new(1, 0.5, 1.5), new(1.006, 0.4, 1.3), new(1.47, 0.4, 1.1), new(1.93, 0.35, 0.9), new(2.56, 0.3, 0.7), new(3.11, 0.2, 0.4)),
        ["coin"] = new StruckBody(0.1, 0.005, 0.05, 0, new(1, 0.6, 0.35), new(1.34, 0.5, 0.3), new(2.08, 0.3, 0.2), new(2.9, 0.2, 0.1)),

        ["paper"] = new Rush(0.9, 0.7),
        ["sleeve"] = new Rush(1.6, 0.1),

        ["wind"] = new Weather(520, 3, 11, 0, 0.6),
        ["sea"] = new Weather(430, 0.8, 6, 3),
        ["river"] = new Weather(430, 0.8, 6, 9, 0.15),
    };

    public static IEnumerable<string> Names => _all.Keys;

    /// <summary>
    /// Gives null for an unknown name, so the caller has to report it. Capitals count: "Qin" is not
    /// found.
    /// </summary>
    public static IInstrument? Find(string name) => _all.GetValueOrDefault(name);
}
