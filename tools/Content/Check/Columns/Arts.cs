/*
 * Holds the rules for the cells of the tables about skills, their effects and buffs, and the
 * Jingmai tables, as lines of text. ColumnRules.All joins them with the other rule texts, puts
 * each line under the last table in brackets above it, and cuts it at the first space into column
 * names and words. ContentCheck makes a CellRule of the words and tries it on the rows of the
 * table.
 */
namespace Mofeng.Content.Check.Columns;

internal static partial class ColumnRules
{
    private const string Arts = """
        [Skill]
        NAME,desc       text
        ICON            ^skillicon/skill_
        TYPE            1..4
        QUALITY         1..5
        SCHOOL          @School
        ELEMENT         0..5
        BUY_NEED        =0 @itembag
        LEARN_NEED      need
        COST            =-1 @Skillqi|0..
        EFFECT          empty ;@Skilleffect
        PAS_ATTR        @Attribute|int
        MAXTUPO         @Skilltupo
        base_suc        num0
        TUPO_COST       =-1 @Skillcost
        is_show         0..1
        extradesc,source  empty text
        Sfx,WEAPON,DISTANCE,PINGFEN,COMMENT  unread

        [SkillLv]
        EXP             1..

        [Skilltupo]
        RE_SUC          num0
        MAXLV,failadd   1..
        failtime        0..
        item            empty ;@item|num+

        [Skillcost]
        Cost            ;@itembag
        COMMENT         unread

        [Skillqi]
        MAX             1..
        COMMENT         text
        ICON            unread

        [Skilleffect]
        COND_TARGET     0..2
        COND_TYPE       =-1 1..10
        COND_TYPE2,COND_VALUE,COND_VALUE2  int
        TARGET          1..3
        BUFF_TYPE       0..3
        EFFECTTYPE      1..3
        EFFECTTYPE2     0..3
        EFFECT_VALUE,BASE_WU,BASE_NEI,BASE_DMG  0..
        EFFECT_VALUE2   -1..
        ADD_WU,ADD_NEI,ADD_DMG  num0
        DMG_RND         0..100
        ATK_TYPE        0..2
        EFFECT_VALUE3,SKILL_NAME,NOTE_BY_DESIGNER  unread

        [Skillbuff]
        BUFF_ID,MAX     1..
        ICON            ^buff/buff_
        BUFF_EFFECT     1..9
        BUFF_EFFECT2    0..2
        BUFF_VALUE,BUFF_VALUE2,BUFF_VALUE3,EXTRA_VALUE  int
        DOT_TYPE        1..2
        DOT_TYPE2       1..3
        DOT_VALUE,DOT_VALUE2  0..
        DOT_VALUE3      -1..2
        DOT_END         =0 @Skilleffect
        BUFF_END        =-1 @Skilleffect
        COMMENT         unread

        [Skilltexiao]
        Time1,Time2,Time3,Time4,Time5,Time6,Time7,Time8,Time9,Time10  0..
        dely1,dely2,dely3,dely4,dely5,dely6,dely7,dely8,dely9,dely10  0..
        Effect1,Effect2,Effect3,Effect4,Effect5,Effect6,Effect7,Effect8,Effect9,Effect10  text
        NAME,ICON,TYPE,WEAPON,QUALITY,FLASH,MOVEMENT,EFFECT,HIT1,HIT2,HITEFFECT,BACK,ENVIRONMENT  unread

        [Skillcollect]
        level           1..
        name            text
        need            ;@Skill
        attr            ;@Attribute|int

        [teach]
        LIMIT_HAOGAN,LIMIT_GONGXIAN  0..
        SKILL1          @Skill
        SKILL2,SKILL3,SKILL4,SKILL5  =0 @Skill
        TEXT            unread

        [Liangong]
        SPEED           1..
        food            empty ;@item|1..
        COST            @itembag
        COMMENT         unread

        [Liangong_unlock]
        cost            @itembag
        comment         unread

        [Jingmai_type]
        NAME            text
        maxtupo         1..
        desc            text

        [Jingmai]
        TYPE            @Jingmai_type
        RANK            1..
        ATTRIBUTE       @Attribute|int
        COST            0..
        NAME            text
        SEQ             unread

        [Jingmai_tupo]
        type            @Jingmai_type
        RANK            1..
        SUC             =100
        COST            @itembag
        """;
}
