/*
 * Holds the rules for items, equipment, affixes, bags, drops and crafts. Bags refer to drop groups
 * and these to items and equipment, so most rewards elsewhere end up here through a key of
 * itembag.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    private const string Things = """
        [item]
        NAME            text
        TYPE            1..3
        kind            1..4
        ICON            ^itemicon/item_
        QUALITY         1..5
        EFFECT          empty 1..51|int
        REQATTR         empty
        PRICE           0..
        recipe          empty ;@item|1..
        usenum          empty 1..
        DESC            text
        use,address     empty text
        REQLV,QUANTITY  0..

        [make]
        limit2          =0 @quest
        make            ;@item/Equipment
        text,limit1     unread

        [Bagexpand]
        cost            @itembag
        ex              1..

        [Equipment]
        NAME            text
        ICON            ^itemicon/item_
        RANK            1..4
        POSITION        1..6
        QUALITY         1..5
        EFFECT          ;@Attribute|int
        REQATTR         ;@Attribute|int
        SELLPRIC        0..
        RECIPE          empty ;@item|1..
        canfenjie,can_remake,can_xilian                    0..1
        fenjie,growcost,remake_cost,xilian_cost1,xilian_cost2 empty =0 @itembag
        AFFIX           empty =0 @Affixgroup
        Affix_rc        0..4
        growcnt         0..
        growval         empty ;num
        remake_group    empty =0 @DropGroup
        DESC,EXTRADESC  empty text
        PASSIVE         0..1
        REQLV           0..
        TYPE            unread

        [Affix]
        attr            @Attribute
        value           ;num|num
        comment         unread

        [Affixgroup]
        AFFIX           ;@Affix|1..100
        comment         unread

        [itembag]
        COIN,SHENGWANG,GOLD  0..
        LILIAN,yongqi   empty 0..
        DROPITEM        =0 @DropGroup
        DROPRND         empty ;@DropGroup|num+
        GONGXIAN        0.. @School|0..
        EXP,COMMENT,COLUMN1  unread

        [DropGroup]
        ITEM            ;@item/Equipment|1..|1..
        COMMENT         unread

        [Workskill]
        name,use        text

        [WorkskillLv]
        exp             =-1 1..

        [Life]
        SERIAL          @Workskill
        item            ;@item|1..
        tips            unread

        [Fishing]
        skill           @Workskill
        map             @Map
        cost            =0|5 @item|0.. 0..0|0..
        getlist         ;@itembag|1..
        bitesec         1..|1..
        sucrate         1..100
        needlv,maxlv    1..
        getexp          0..
        id,text,comment unread
        """;
}
