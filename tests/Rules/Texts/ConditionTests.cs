/*
 * Checks three small condition languages against the fixed values of Hero. Condition and StopList
 * need just one clause to hold, Requirement needs all of them. An empty text fails a Condition but
 * passes the other two.
 */
using Mofeng.Rules.Texts;

namespace Mofeng.Tests.Rules.Texts;

public class ConditionTests
{
    /// <summary>
    /// In clauses with a comparison, 1 means at least and 2 means less than: with 5 items,
    /// 2:1001:1:5 and 2:1001:2:6 hold. The draw of 49 must be below the limit, so 50 succeeds and
    /// 49 fails.
    /// </summary>
    [Theory]
    [InlineData("0", true)]
    [InlineData("", false)]
    [InlineData("1:10001:2", true)]
    [InlineData("1:10001:1", false)]
    [InlineData("1:99999:1", false)]
    [InlineData("1:10001", true)] // the last field is missing
    [InlineData("2:1001:1:5", true)]
    [InlineData("2:1001:1:6", false)]
    [InlineData("2:1001:2:6", true)]
    [InlineData("2:1001:2:5", false)]
    [InlineData("2:1001:3:5", false)]
    [InlineData("2:1001:1:many", false)]
    [InlineData("3:7:1:3", true)]
    [InlineData("3:8:2:3", false)] // the hero has never learned this art, so no comparison holds
    [InlineData("4:10101:1:2", true)]
    [InlineData("4:10101:1:3", false)]
    [InlineData("6:23:1:20", true)]
    [InlineData("6:23:1:21", false)]
    [InlineData("6:99:2:5", false)]
    [InlineData("7:1:500", true)]
    [InlineData("10:2:20000001", true)]
    [InlineData("10:1:20000001", false)]
    [InlineData("11:1:50", true)]
    [InlineData("11:1:49", false)]
    [InlineData("11:2:100", false)]
    [InlineData("12:1:1", false)]
    [InlineData("abc", false)]
    [InlineData("1:10001:1;7:1:500", true)]
    [InlineData("1:10001:1;7:2:500", false)]
    public void Any_clause_is_enough(string text, bool holds) => Assert.Equal(holds, Condition.Holds(text, new Hero()));

    /// <summary>
    /// 9:05 becomes 9 * 100 + 5 = 905.
    /// </summary>
    [Theory]
    [InlineData(9, 5, "9:1:905", true)]
    [InlineData(9, 5, "9:1:906", false)]
    [InlineData(12, 5, "9:1:1200", true)]
    [InlineData(12, 5, "9:2:1200", false)]
    public void Time_counts_hours_as_hundreds(int hour, int minute, string text, bool holds) =>
        Assert.Equal(holds, Condition.Holds(text, new Hero { Now = new DateTime(2024, 1, 1, hour, minute, 0) }));

    /// <summary>
    /// These entries have no comparison field: the third field is the least amount needed. Person
    /// 10102 is unknown to the hero, so even 0 points are not reached.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("1:10001:2", true)]
    [InlineData("1:10001:3", false)]
    [InlineData("1:99999:x", false)]
    [InlineData("2:1001:5", true)]
    [InlineData("2:1001:6", false)]
    [InlineData("3:8", true)]
    [InlineData("3:7", false)]
    [InlineData("4:10101:40", true)]
    [InlineData("4:10102:0", false)]
    [InlineData("5:7:4", false)]
    [InlineData("6:7:0", false)]
    [InlineData("6:7:0;5:7:3", true)]
    public void Stop_lists_hold_when_empty(string text, bool holds) => Assert.Equal(holds, StopList.Holds(text, new Hero()));

    /// <summary>
    /// An entry of -1 ends the list, so the unmet one behind it is not read. An entry with too few
    /// fields fails the whole text and shows nothing, while unknown kinds or comparisons are passed
    /// over.
    /// </summary>
    [Theory]
    [InlineData("", true, 0)]
    [InlineData("-1", true, 0)]
    [InlineData("3:7:1:3;6:23:1:20", true, 2)]
    [InlineData("3:7:1:3;6:23:1:21", false, 2)]
    [InlineData("3:7:1:3;-1;6:23:1:99", true, 1)]
    [InlineData("5:108:1:2;5:101:2:1", true, 2)]
    [InlineData("3:7:1", false, 0)]
    [InlineData("3:7:9:99;4:1:1:1", true, 0)]
    public void A_teacher_asks_for_all_of_it(string text, bool met, int shown)
    {
        Assert.Equal(met, Requirement.IsMet(text, new Hero()));
        Requirement.TryRead(text, new Hero(), out var needs);
        Assert.Equal(shown, needs.Count);
    }
}
