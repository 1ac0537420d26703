/*
 * Checks the small sums behind prices, printed numbers, refilling pools and dates, mostly at their
 * edges: rounding, overflow, empty ranges and clocks that run back. The price tests read one
 * shared set of tables, and the other tests pass in all they need.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Parameter = Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Tests.Rules.Sums;

public class MoneyAndTimeTests
{
    private static readonly GameTables Tables = new SmallTables()
        .Add("Parameter.csv", (Parameter.zhenqi_buy, 2), (Parameter.clear_weaktime, 10))
        .Add("Buycoin.csv", (DataBuyCoin.DataHeader.SERIAL, 1), (DataBuyCoin.DataHeader.price, 10))
        .Add("Buycoin.csv", (DataBuyCoin.DataHeader.SERIAL, 2), (DataBuyCoin.DataHeader.price, 20))
        .Add("Buycoin.csv", (DataBuyCoin.DataHeader.SERIAL, 3), (DataBuyCoin.DataHeader.price, 40));

    /// <summary>
    /// Seven significant digits hide the float error of 0.1 + 0.2.
    /// </summary>
    [Theory]
    [InlineData(2.5f, "2.5")]
    [InlineData(10f, "10")]
    [InlineData(0.1f + 0.2f, "0.3")]
    [InlineData(1234.5678f, "1234.568")]
    public void Fractions_print_seven_digits(float value, string text) => Assert.Equal(text, Figures.Text(value));

    /// <summary>
    /// Coarser than Text: 1234.5678 ends at 1234.57 here and at 1234.568 there.
    /// </summary>
    [Theory]
    [InlineData(86.7f + 6.7f, "93.4")]
    [InlineData(1234.5678f, "1234.57")]
    [InlineData(40f, "40")]
    public void A_reader_sees_no_rest_of_an_addition(float value, string text) => Assert.Equal(text, Figures.Shown(value));

    [Fact]
    public void Whole_numbers_stop_at_their_ends()
    {
        // Cutting goes towards zero, and what exceeds an int becomes its maximum instead of
        // wrapping round.
        Assert.Equal([2, -2, int.MaxValue], new[] { 2.9f, -2.9f, 3e12f }.Select(Figures.Cut));
        Assert.Equal(int.MaxValue, Figures.Balance(int.MaxValue - 1, 5));
        Assert.Equal(0, Figures.Balance(3, -5));
    }

    /// <summary>
    /// Both numbers are cut before they are subtracted: 100 - 37 = 63 points at 2 gold make 126.
    /// From 79.6 to 80.2 is thus one point, from 80.4 to 80.9 none.
    /// </summary>
    [Theory]
    [InlineData(37.6f, 100, 126)]
    [InlineData(79.6f, 80.2f, 2)]
    [InlineData(80.4f, 80.9f, 0)]
    [InlineData(101, 100, 0)]
    public void True_qi_is_sold_by_whole_points(float held, float cap, int price)
    {
        var hero = new BpUser();
        hero.Attributes.Apply([new() { Field = 15, Value = held }, new() { Field = 22, Value = cap }]);
        Assert.Equal(price, GoldPrices.TrueQi(hero.Attributes, Tables));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(60, 10)]
    [InlineData(61, 20)]
    public void Weakness_is_sold_by_started_minutes(int seconds, int price) => Assert.Equal(price, GoldPrices.Weakness(seconds, Tables));

    /// <summary>
    /// The discount is in tenths of the price: 99 * 7 / 10 = 69.3 gives 69, while -1 and 10 tenths
    /// or more, as in 100, leave the price whole. The last row would overflow an int if multiplied
    /// as one.
    /// </summary>
    [Theory]
    [InlineData(99, -1, 99)]
    [InlineData(99, 100, 99)]
    [InlineData(99, 7, 69)]
    [InlineData(1_000_000_000, 8, 800_000_000)]
    public void A_discount_is_cut_to_whole_gold(int price, int discount, int pays) =>
        Assert.Equal(pays, GoldPrices.Pack(new() { Price = price, Discount = discount }));

    /// <summary>
    /// After one purchase, two more cost 20 + 40 = 60. If any of them lacks a row there is no
    /// price, and the sum of two int.MaxValue must not wrap round.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 10L)]
    [InlineData(1, 2, 60L)]
    [InlineData(2, 2, null)]
    [InlineData(3, 1, null)]
    [InlineData(int.MaxValue, int.MaxValue, null)]
    public void Each_purchase_of_a_day_has_its_own_price(int bought, int count, long? price) =>
        Assert.Equal(price, GoldPrices.Next(Tables.data_BuyCoin, DataBuyCoin.DataHeader.price, bought, count));

    /// <summary>
    /// After 179 seconds two steps of 60 are done, and the stamp moves to 1120, so the other 59
    /// seconds still count. A pool at or above its cap takes the present as its stamp and is not
    /// lowered. A clock that ran back also resets the stamp, without a gain.
    /// </summary>
    [Theory]
    [InlineData(5, 1000, 1179, 7, 1120)]
    [InlineData(5, 1000, 1300, 10, 1300)]
    [InlineData(10, 1000, 1050, 10, 1050)]
    [InlineData(12, 1000, 1050, 12, 1050)]
    [InlineData(5, 1000, 900, 5, 900)]
    [InlineData(0, 0, long.MaxValue, 10, long.MaxValue)]
    public void A_pool_fills_by_whole_steps(int value, long stamp, long now, int newValue, long newStamp) =>
        Assert.Equal(new(newValue, newStamp), new Pool(value, stamp).At(now, cap: 10, step: 60, amount: 1));

    [Fact]
    public void Summer_time_does_not_move_the_days()
    {
        var zone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(1), null, null, null,
            [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(new(1980, 1, 1), DateTime.MaxValue.Date, TimeSpan.FromHours(1),
                TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), 3, 30),
                TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 3, 0, 0), 10, 30))]);

        // This is 23:00 UTC on 30 June. The base offset of one hour makes it midnight; with summer
        // time it would be 01:00.
        var july = GameDate.Of(1_751_324_400, zone);

        Assert.Equal(new DateTime(2025, 7, 1), july);
        Assert.Equal(2, GameDate.Weekday(july));
        // Weeks run from Monday as 1 to Sunday as 7.
        Assert.Equal(7, GameDate.Weekday(july.AddDays(-2)));
        Assert.Equal("2025-07-01 00:00:00", GameDate.Text(july));
        Assert.Equal(july, GameDate.Read(GameDate.Text(july)));
        Assert.Null(GameDate.Read("7/1/2025 12:00:00 AM"));
    }
}
