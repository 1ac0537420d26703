/*
 * Holds the rules for the parameters, the start values of a user, texts, attributes, schools and
 * other tables used throughout the game. Parameter and cfg_user belong to the sheets that
 * ContentCheck adds by name and without a key. This text comes first in ColumnRules.Files, so
 * FileOf also names this place for a table that has no rules yet.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    /// <summary>
    /// "=40" admits the text "40" and nothing else, not even "040", so whoever changes such a
    /// parameter in the table has to change its rule too. Columns that share a rule are joined by
    /// commas without a space, because the first space ends the names. "text" refuses just the
    /// empty cell, so "empty text" admits anything and merely shows that the column is known.
    /// "num+" refuses a ratio of 0, which "num0" would admit.
    /// </summary>
    private const string Globals = """
        [Parameter]
        CON_ATTR_SUM               =40
        CON_ATTR_MIN               =5
        CON_ATTE_MAX               =15
        C_GROW_PCT,COM_TO_PRO,COM_TO_TUPOSUC,C_CRIDMG,zhenqi_per_nei    num0
        ZHENGQI_REC_INTERVAL,AUTO_ATK_INTERVAL,DEX_TO_HASTE             num+
        COM_TO_LEARNSUC,LUC_TO_DROP,zhenqi_buy,clear_weaktime           0..
        affix_odds                 0..100
        tower_reset                =1
        trial_free                 =2
        biwu_win,biwu_lose,skillexp_per_use                             0..
        biwu_cnt,zhenqi_rec,huoli_max,huifu_cd,huili_huifu,liangong_min 1..
        zhenqi_item,liangong_item  ;@item
        NAME,PRO_PER_USE,JINGMAI_MAX_TUPO,biwu_cd,biwu_clear,max_round,cheat_check  unread

        [cfg_user]
        GUANKA                     @cfg_node
        SPEED,MAXBAG               1..
        GOLD,SHENGWANG,GONGXIAN    0..
        ATK,DEF,HP,NEI,DEX,CRI,PAR,EVA,FIST,SWORD,STICK,SOFT,THROW,POI  0..
        CRIPCT,DIALL,DRALL,DIMETAL,DRMETAL,DIWOOD,DRWOOD,DIWATER,DRWATER,DIFIRE,DRFIRE,DIEARTH,DREARTH 0..
        SKILL                      ;@Skill
        SERIAL,NAME                unread

        [Text]
        type                       1..
        chs                        text

        [systemword]
        world                      text
        id                         unread
        name                       text

        [Dailydo]
        test,name,tip              text
        unlockid                   =-1 @Unlock
        id                         unread

        [Needstrong]
        type                       1..6
        star                       1..5
        text,name,tip              text
        next                       empty text
        unlock                     =-1 @Unlock

        [Attribute]
        NAME,DESC                  text
        TYPE                       0..4
        icon                       ^atticon/attr_
        seq                        int
        valuetype                  1..2
        pingfen                    empty int
        EN                         unread

        [Difficulty]
        ratio                      num+
        name                       text

        [Unlock]
        name                       text
        need                       condition

        [School]
        NAME                       text
        qingan                     =-1 @itembag
        chushi                     =-1 @quest
        NPC_DESC                   empty text
        ICON,NPC_ALL,QUEST,DESC,jiaru  unread

        [Serverlist]
        NAME                       text
        open                       0..1

        [Sfx]
        MOVE,DELAY,COMMENT         unread
        """;
}
