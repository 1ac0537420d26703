/*
 * Holds the rules for spoken lines, quests and their targets. Talk, Talk1 and Talk2 have the same
 * columns but separate keys: quest refers to Talk, questlist to Talk2 and Mapevent to Talk1.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    /// <summary>
    /// The separator of a list differs by column: START takes "11;12", but TARGET takes "11:12". In
    /// chapter the text comes last and may hold '|' itself. "condition" refuses an empty cell, so
    /// taskingfailed has to be filled, while taskoverfailed may be empty or 1.
    /// </summary>
    private const string Tasks = """
        [Talk]
        NPCID           empty =0 @Mapevent
        TEXT_MAN,TEXT_WOMEN  line
        KUANG           0..1

        [Talk1]
        NPCID           empty =0 @Mapevent
        TEXT_MAN,TEXT_WOMEN  line
        KUANG           0..1

        [Talk2]
        NPCID           empty =0 @Mapevent
        TEXT_MAN,TEXT_WOMEN  line
        KUANG           0..1

        [quest]
        NAME,DESC,TARGETEND  text
        TYPE            1..6
        LiMITL_SEX      0..2
        LiMITL_TASK,LiMITL_ITEM,LiMITL_TASK2,LiMITL_TASK3,LiMITL_TASK4  condition
        EDNGROUP        =0 @cfg_node
        ENDMAP          =0 @Map
        ENDNPC          =0 @Mapevent
        START,COMPLETE,YES,NO  =0 ;@Talk
        REWARD          =0 @itembag
        TARGET          :@target
        GETITEM,COST    empty ;@item/Equipment:1..
        GETTTP          empty =0 @TP
        node            empty =0 @cfg_node
        chapter         empty 1..99|text
        taskingfailed   condition
        taskoverfailed  empty =1 condition
        YINDAO,YESTEXT,NOTEXT,INDEX,GETMAP  empty text
        CLEARCARD,mapid,shengwang  unread

        [questlist]
        QUEST1,QUEST2   empty =0 :@quest
        TALK1,TALK2     empty =0 @Talk2

        [target]
        TYPE            1..2 4..8
        DESC            text
        COUNT           1..
        TARGETGROUP     =0 @cfg_node
        TARGETMAP       =0 @Map
        TARGETNPC       =0 ;@Mapevent
        AFTER           =0 @target
        TARGETID        text
        """;
}
