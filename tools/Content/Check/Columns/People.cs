/*
 * Holds the rules for the people of the game, their gifts and wares, and the tables of trials,
 * tower and fights that put them to use. Npc refers to gift, teach, sell, make and TP, while
 * Trial, Tower and BiwuNpc refer back to Npc, so a renamed key has to be followed in several
 * tables.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    private const string People = """
        [Npc]
        NAME            text
        ICON            ^head/img_npc_
        QUEST           empty =0 @gift
        TEACH           empty =0 @teach
        PK1,PK2         empty 0..
        ATTACk          0..1
        ATK_Skill       empty ;@Skill|1..
        SELL            empty =0 @sell
        MUS,STA,COM,LUC num+
        ATK,DEF,NEI     0..
        HP              1..
        DEX,CRI,EVA,PAR,DIALL,DRALL  num0
        DIMETAL,DRMETAL,DIWOOD,DRWOOD,DIWATER,DRWATER,DIFIRE,DRFIRE,DIEARTH,DREARTH  num0
        SkILL           empty =0 ;@Skill
        make            empty =0 @make
        APPEAR          0..2
        Tp              empty =0 ;@TP
        MAKETYPE        0..17
        RELATIONSHIP    =9999 @School
        SHOWINFO,STOP   0..1
        LIKEREWARD      empty ;1..10|@itembag
        MUSIC           empty ^audio/
        caijitype       =100 @Workskill
        caiji           empty 1..|0..|0..
        imgbody         text
        DESC,TEXT2      empty text
        TYPE,canfight,maptype,atmp  unread

        [gift]
        LIMIT2          condition
        TEXT            line
        ITEM1,ITEM2,ITEM3,ITEM4,ITEM5  =0 @item
        attr_add        empty ;@Attribute|int
        REWARD1,REWARD2,REWARD3,REWARD4,REWARD5  empty 1..;text
        LIMIT1,TEXT2    unread

        [Like]
        Name            text
        EXP             =-1 1..

        [sell]
        ITEM1,ITEM2,ITEM3,ITEM4,ITEM5,ITEM6              empty @item/Equipment:1..
        LIMIT1,LIMIT2,LIMIT3,LIMIT4,LIMIT5,LIMIT6        empty 0..
        PRICEL1,PRICEL2,PRICEL3,PRICEL4,PRICEL5,PRICEL6  empty 1..3:1..
        NAME            unread

        [Trial]
        NAME,TIPS       text
        WEEKDAY         ;1..7
        MAP             ;@TP
        BOSS            ;@Npc

        [Tower]
        NPC             @Npc
        REWARD          @itembag
        FREWARD         =-1 @itembag
        DESC            text
        dwlv            @Towerrank

        [Towerrank]
        name            text

        [BiwuNpc]
        npcid           @Npc
        shili           @Fame
        REWARD          @itembag

        [Fame]
        NAME            text
        EXP             0..
        """;
}
