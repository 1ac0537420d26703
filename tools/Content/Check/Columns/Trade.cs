/*
 * Holds the rules for the tables of prices, shops and purchases, and for the Shengwang tables,
 * which refer to Map.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    private const string Trade = """
        [Shengwangdonate]
        mapid           @Map
        need            ;@item|1..
        icon            |^atticon/attr_
        message         unread

        [Shengwang]
        mapid           @Map
        level,exp       1..
        name            text

        [SWunlock]
        mapid           @Map
        need            1..1:@quest
        name            unread

        [ShengwangShop]
        mapid           @Map
        item            @item/Equipment:1..
        sellnum,buyneed 1..
        price           1..2:1..
        comment         unread

        [Towershop]
        item            @item/Equipment:1..
        sellnum         =-1 1..
        price           1..
        buyneed         0..
        comment         unread

        [Charge]
        type            1..2
        name            text
        icon,price      1..
        firstget,dailyget,days,firstfree  0..

        [Buycoin]
        price,coin      1..
        comment         unread

        [Buytower]
        price           1..
        comment         unread

        [Buybiwu]
        price           1..
        comment         unread

        [Buqian]
        price           1..
        """;
}
