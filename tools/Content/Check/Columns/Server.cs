/*
 * Holds the rules for shops, rivals, activities, sign-in, gift codes, mail and adverts. The
 * brackets hold the bare name of a table, without the folder that ContentCheck puts before the
 * file: [Rival] is for server/Rival.csv.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    /// <summary>
    /// Two ranges leave a gap: a type of 5 in Activity fails "1..2" and then "10..13", and the
    /// message names the last one. Rewards such as "12:3;15:1" are a list of pairs, each a key of
    /// item or Equipment and a count from 1.
    /// </summary>
    private const string Server = """
        [PremiumShop]
        list            1..2
        goods           @item/Equipment
        count,price     1..
        stock           =-1 1..
        discount        =-1 1..9
        week            0..4

        [RankShop]
        goods           @item/Equipment
        count,price     1..
        stock           =-1 1..
        buyneed         0..

        [Rival]
        name            text
        sex             0..1
        head            ^head/img_npc_
        school          @School
        score,ATK,DEF,NEI  0..
        HP              1..
        DEX,CRI,PAR,EVA num0
        skills          ;@Skill|1..

        [RivalGroup]
        name            text
        win_coin,win_jingji,lose_coin,lose_jingji  0..
        mail            @itembag

        [Activity]
        type            1..2 10..13
        title,content   text
        icon            ^active/
        start,end       empty date

        [ActivityStep]
        activity        @Activity
        content         text
        need            0..
        count           0..
        rewards         empty ;@item/Equipment:1..
        step            1..
        condition       7..13

        [SignIn]
        day             1..31
        rewards         ;@item/Equipment:1..

        [GiftCode]
        bag             @itembag
        text            text
        from,to         date

        [Mail]
        text            text
        bag             empty =0 @itembag

        [Advert]
        limit           1..3
        amounts         ;1..
        """;
}
