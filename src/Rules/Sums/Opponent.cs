namespace Mofeng.Rules.Sums;

public static class Opponent
{
    /// <summary>
    /// The number of a person in the tables, from the number of his record. People in the tables have five digits. If several of one kind
    /// stand on the maps, each has a record of his own, with one digit more.
    /// </summary>
    public static int ReportId(int record) => record is > -10_000 and < 100_000 ? record : record / 10;
}
