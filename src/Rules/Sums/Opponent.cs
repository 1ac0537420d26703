namespace Mofeng.Rules.Sums;

public static class Opponent
{
    /// <summary>
    /// The id of the person whom the hero has fought. If several of the same kind stand on a map, the game gives each an id of its own, with one more
    /// digit at the end. Here that is taken off again.
    /// </summary>
    public static int ReportId(int record) => record is > -10_000 and < 100_000 ? record : record / 10;
}
