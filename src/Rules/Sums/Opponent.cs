namespace Mofeng.Rules.Sums;

public static class Opponent
{
    /// <summary>
    /// The person behind the record that was fought: several of one kind carry their number as a last digit, which makes
    /// their ids longer than the five digits of a person.
    /// </summary>
    public static int ReportId(int record) => record is > -10_000 and < 100_000 ? record : record / 10;
}
