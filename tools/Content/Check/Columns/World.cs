/*
 * Holds the rules for nodes, maps, the points TP and the events on maps. The tables refer to each
 * other in a circle, Map to Mapevent and Mapevent to Map, so the keys of all have to be read
 * before any cell is checked.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    /// <summary>
    /// "400..400" admits just 400. A SORT of 250 fails all seven ranges, and the message names the
    /// last. STOPGO takes nothing, 0, 1, or a pair such as "2:118" with a key of quest. With
    /// nothing behind the '/', as in "^audio/", the cell is the whole name.
    /// </summary>
    private const string World = """
        [cfg_node]
        NAME,DESC,SHUOMING  text
        X,Y             int
        ICON,TEXT       ^city/village_
        LIMIT_SCHOOL    =-1 @School
        LIMIT_TASK      empty =0 ;@quest
        FIRST_X,FIRST_Y,PLAYER_X,PLAYER_Y  1..
        OPEN            empty 0..1
        DROPLIST        =-1 @itembag
        MIAN            1..5
        LIMIT_LILIAN    0..
        score           empty num+
        TYPE,GUAJI,NEXT,TASK,EXP,GOLD,REWARDITEM,MAP  unread

        [Map]
        MAPINDESS,NAME  text
        NPCID           empty
        MAPGROUP        @cfg_node
        CUT             text
        X,Y             1..
        MUSIC           empty ^audio/
        MINIMAP         empty ^minimap/
        FAILTP          empty =0 @TP
        BOSS            =0 @Mapevent
        LEAVE           empty =0 @TP
        COMMEN          empty text
        KIND            unread

        [TP]
        MAP             @Map
        X,Y             1..

        [Mapevent]
        MAPID           @Map
        NPCID           @Npc
        TALK            =0 @Talk1
        SORT            100..102 200..202 300..301 400..400 500..500 502..502 600..600
        START_X,START_Y,END_X,END_Y,SHULIANG  1..
        LIMIT_QUEST,LIMIT_ITEM,PKLIMIT,COME,COME2  condition
        BATTLEFIELD,BATTLEFIELD2  empty =0 ^background/
        OUT1,OUT2       empty condition
        STOPLIMIT_1,STOPLIMIT_2,STOPLIMIT_3  empty stop
        STOPGO          empty =0 =1 2..3:@quest
        TASK            empty =0 @questlist
        DROP,XIAOHAO    empty =0 @itembag
        FLASH           empty ^particle_map/
        JINDUTIAO       0..2
        showcircle      0..1
        GAOSHI          empty text
        NAME            unread
        """;
}
