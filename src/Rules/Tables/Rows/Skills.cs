/*
 * Names the cells of rows about skills, their levels, costs, effects and buffs, and about cards.
 * The enum value is the cell index that Row uses, so a gap or another starting number in an enum
 * is part of the file's layout. DataSkill adds a test on its type, which is false when that cell
 * is empty or no number.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataSkill : Row<DataSkill.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// Sfx takes cell 0, which leaves SERIAL at 1, where Table looks for the key by default.
        /// TYPE, which IsOuter reads, is therefore cell 4.
        /// </summary>
        Sfx, SERIAL, NAME, ICON, TYPE, WEAPON, QUALITY, SCHOOL, ELEMENT, BUY_NEED, LEARN_NEED, COST, EFFECT, PAS_ATTR,
        DISTANCE, MAXTUPO, base_suc, desc, extradesc, TUPO_COST, PINGFEN, COMMENT, is_show, source
    }

    /// <summary>Whether it is an outer art (外功).</summary>
    public bool IsOuter => GetInt(DataHeader.TYPE) == 1;
}

public sealed class DataSkillLv : Row<DataSkillLv.DataHeader>
{
    public enum DataHeader { SERIAL = 1, EXP }
}

public sealed class DataSkillTupo : Row<DataSkillTupo.DataHeader>
{
    public enum DataHeader { SERIAL = 1, RE_SUC, MAXLV, failadd, failtime, item }
}

public sealed class DataSkillCost : Row<DataSkillCost.DataHeader>
{
    public enum DataHeader { SERIAL = 1, Cost, COMMENT }
}

public sealed class DataSkillEffect : Row<DataSkillEffect.DataHeader>
{
    public enum DataHeader
    {
        SERIAL = 1, COND_TARGET, COND_TYPE, COND_TYPE2, COND_VALUE, COND_VALUE2, TARGET, BUFF_TYPE, EFFECTTYPE,
        EFFECTTYPE2, EFFECT_VALUE, EFFECT_VALUE2, EFFECT_VALUE3, BASE_WU, ADD_WU, BASE_NEI, ADD_NEI, BASE_DMG, ADD_DMG,
        DMG_RND, ATK_TYPE, SKILL_NAME, NOTE_BY_DESIGNER
    }
}

public sealed class DataSkillBuff : Row<DataSkillBuff.DataHeader>
{
    public enum DataHeader
    {
        SERIAL = 1, BUFF_ID, MAX, ICON, BUFF_EFFECT, BUFF_EFFECT2, BUFF_VALUE, BUFF_VALUE2, BUFF_VALUE3, EXTRA_VALUE,
        DOT_TYPE, DOT_TYPE2, DOT_VALUE, DOT_VALUE2, DOT_VALUE3, DOT_END, BUFF_END, COMMENT
    }
}

public sealed class DataSkillTexiao : Row<DataSkillTexiao.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// From cell 15 on come ten groups of three: Effectn is cell 12 + 3n, followed by Timen and
        /// delyn. Effect10 is cell 42 and dely10 cell 44. EFFECT, cell 9, is a column apart from
        /// these.
        /// </summary>
        SERIAL = 1, NAME, ICON, TYPE, WEAPON, QUALITY, FLASH, MOVEMENT, EFFECT, HIT1, HIT2, HITEFFECT, BACK,
        ENVIRONMENT, Effect1, Time1, dely1, Effect2, Time2, dely2, Effect3, Time3, dely3, Effect4, Time4, dely4,
        Effect5, Time5, dely5, Effect6, Time6, dely6, Effect7, Time7, dely7, Effect8, Time8, dely8, Effect9, Time9,
        dely9, Effect10, Time10, dely10
    }
}

public sealed class DataSkillQi : Row<DataSkillQi.DataHeader>
{
    public enum DataHeader { SERIAL = 1, ICON, MAX, COMMENT }
}

public sealed class DataSkillCollect : Row<DataSkillCollect.DataHeader>
{
    public enum DataHeader { SERIAL = 1, level, name, need, attr }
}

public sealed class DATASKIBUFF : Row<DATASKIBUFF.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// The cells agree with DataSkillBuff up to DOT_TYPE, cell 11. There is no DOT_TYPE2 here,
        /// so DOT_VALUE is cell 12 instead of 13, and the later ones are shifted too.
        /// </summary>
        ID = 1, BUFFID, MAX, ICON, BUFF_EFFECT, BUFF_EFFECT2, BUFF_VALUE, BUFF_VALUE2, BUFF_VALUE3, EXTRA_VALUE,
        DOT_TYPE, DOT_VALUE, DOT_VALUE2, DOT_END, BUFF_END, COMMENT
    }
}

public sealed class DataCard : Row<DataCard.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// Cell 4 has no name: DESC is cell 3 and USE_TITLE is set to 5, from where counting goes
        /// on. Without the explicit 5, all later columns would be read one cell too early.
        /// </summary>
        SERIAL = 1, NAME, DESC, USE_TITLE = 5, CAMP, TYPE, BARRAGE, RATE, ATK, HP, MOV, CAN_ATTACK, CAN_BARRAGED,
        CAN_MOV, COST, BARRAGE_TYPE, WAIT_ROUND, SKILL, SKILL_10_1, SKILL_10_2, SKILL_10_3, SKILL_20_1, SKILL_20_2,
        SKILL_20_3, SKILL_30_1, SKILL_30_2, SKILL_30_3, SORT, SYSTEM_ONLY
    }
}
