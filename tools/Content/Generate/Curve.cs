namespace Mofeng.Content.Generate;

/// <summary>
/// How strong opponents are, by the score of the hero for whom they are meant. Between two lines of the table all attributes grow by an
/// even factor.
/// </summary>
public static class Curve
{
    public readonly record struct Strength(double Health, double Force, double Defence, double Inner, double Agility)
    {
        public Strength Times(double factor) => new(Health * factor, Force * factor, Defence * factor, Inner * factor, Agility);
    }

    // The score of the hero, then a common opponent and a leader for him, found by simulated duels. A common opponent takes him five turns
    // and a quarter of his health, a leader ten turns and half of it.
    private static readonly (double Score, Strength Common, Strength Leader)[] Opponents =
    [
        (380, new(240, 37, 14, 21, 9), new(410, 30, 18, 30, 13)),
        (520, new(330, 52, 21, 36, 12), new(555, 41, 27, 52, 17)),
        (690, new(455, 76, 32, 53, 16), new(750, 60, 41, 76, 22)),
        (920, new(880, 105, 46, 74, 20), new(1450, 86, 59, 106, 28)),
        (1190, new(1200, 145, 64, 102, 25), new(1960, 117, 82, 146, 35)),
        (1550, new(1620, 198, 86, 137, 32), new(2590, 161, 111, 196, 44)),
        (1990, new(2170, 265, 116, 182, 38), new(3480, 213, 149, 260, 52)),
        (2530, new(2880, 345, 151, 237, 44), new(4570, 279, 194, 340, 61)),
        (3120, new(3720, 440, 191, 301, 51), new(5880, 352, 246, 430, 70)),
    ];

    // The hero's score at the end of each chapter if he has done only the main story. ./duel --story measures it.
    private static readonly double[] ScoreAfterChapter = [355, 400, 495, 560, 675, 760, 910, 1050, 1175];

    public static int Chapters => ScoreAfterChapter.Length;

    public static Strength OfChapter(int chapter, bool leader) => For(ScoreAfterChapter[chapter - 1], leader);

    /// <summary>The opponent that suits a hero of this score, also beyond the story.</summary>
    public static Strength For(double score, bool leader)
    {
        var above = Math.Clamp(Array.FindIndex(Opponents, chapter => chapter.Score >= score), 0, Opponents.Length - 1);
        if (score > Opponents[^1].Score)
            above = Opponents.Length - 1;
        if (above == 0)
            return (leader ? Opponents[0].Leader : Opponents[0].Common).Times(score / Opponents[0].Score);
        var (low, high) = (Opponents[above - 1], Opponents[above]);
        var way = Math.Log(score / low.Score) / Math.Log(high.Score / low.Score);
        double Between(double from, double to) => from * Math.Pow(to / from, way);
        var (a, b) = leader ? (low.Leader, high.Leader) : (low.Common, high.Common);
        return new(Between(a.Health, b.Health), Between(a.Force, b.Force), Between(a.Defence, b.Defence),
            Between(a.Inner, b.Inner), Between(a.Agility, b.Agility));
    }
}
