namespace Mofeng.Content.Generate;

/// <summary>
/// What one sees of an art: a row for when it lands and one for when it is dodged, for each side that uses it. The strokes of ink follow
/// its element, or its weapon, unless <c>shows</c> names others. What a great blow adds to this is the same for all arts, and no matter of
/// theirs.
/// </summary>
public static class Motions
{
    private const int Inner = 2;

    /// <summary>Sixtieths of a second until a movement lands, and from there until its number can be read.</summary>
    private const int Reach = 17, Reading = 44, Strokes = 45;

    private const string Hero = "", Opponent = "E";

    private static readonly (string Ending, string Side, bool IsDodged)[] Rows =
        [("", Hero, false), ("_1", Opponent, false), ("_2", Hero, true), ("_3", Opponent, true)];

    private static readonly string[] OfElements = ["", "jian", "feng", "shui", "huo", "tu"];

    public static void Write(Book book, Row art, bool theirs)
    {
        var (moves, shows) = (art.Take("moves"), art.Take("shows"));
        if (art.Number("TYPE") > Inner)
            return; // this art is never used in a duel; it only makes the hero stronger
        foreach (var (ending, side, isDodged) in Rows.Where(row => !theirs || row.Side == Opponent)) // heroes also fight each other
        {
            var steps = art.Number("TYPE") == Inner ? Breath(shows, side) : Blow(art, moves, shows, side, isDodged);
            var row = book.Add("Skilltexiao", "SERIAL", art["SERIAL"] + ending);
            foreach (var (step, i) in steps.Select((step, i) => (step, i + 1)))
                (row[$"Effect{i}"], row[$"Time{i}"], row[$"dely{i}"]) = (step.Name, $"{step.Time}", $"{step.Wait}");
        }
    }

    private static List<(string Name, int Time, int Wait)> Breath(string shows, string side) =>
        [($"{side}AA_yunqi", 0, 20), ($"{side}MSK_{(shows == "" ? "hu" : shows)}", Strokes, 34), ($"{side}AH_idle", 4, 30)];

    private static List<(string Name, int Time, int Wait)> Blow(Row art, string moves, string shows, string side, bool isDodged)
    {
        List<(string, int, int)> steps = [($"{side}AA_{moves}", 0, Reach)];
        if (shows != "" || !isDodged)
            steps.Add(($"{side}SK_{(shows != "" ? shows : StrokesOf(art, moves))}", Strokes, 1));
        steps.Add(($"{side}AH_{(isDodged ? "dodge" : "hit")}", 4, Reading));
        return steps;
    }

    private static string StrokesOf(Row art, string moves) =>
        int.TryParse(art["ELEMENT"], out var element) && element is > 0 and <= 5 ? OfElements[element] : moves is "kan" or "ci" ? "jian" : "zhong";
}
