using Mofeng.Rules.Tables;
using Msg.Fight;
using Msg.Gather;

namespace Mofeng.Client.Game;

/// <summary>What the hero learns from fights and from work, as the server's replies say.</summary>
public sealed partial class StGame
{
    public bool Apply(FightOverRet lesson)
    {
        if (!IsGranted(lesson.Result, lesson.Reason))
            return false;
        foreach (var learned in lesson.SkillInfo)
        {
            if (listSkill.TryGetValue(KeyOf(learned.Id), out var skill))
            {
                if (skill.Level < learned.Level)
                    Tips.Show($"{Tables.GetDataSkill(KeyOf(learned.Id))?.GetData(DataSkill.DataHeader.NAME)}等级提升至{learned.Level}级");
                (skill.Level, skill.Exp) = (learned.Level, learned.Exp);
            }

            Gain(learned.Attr);
        }

        RefreshTitlename();
        return true;
    }

    public bool Apply(GatherRet work)
    {
        if (!IsGranted(work.Result, work.Reason))
            return false;
        if (work.WorkSkill is { } learned && GetWorkSkillByID(KeyOf(learned.Id)) is { } skill)
            (skill.Level, skill.Exp, skill.NextExp) = (learned.Level, learned.Exp, learned.NextExp);
        bp_user.Vitality = work.Vitality;
        return true;
    }
}
