using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Fight;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>The hero grows by what he learns.</summary>
public sealed partial class StGame
{
    /// <summary>The hero has won a fight, in which his arts have gained experience.</summary>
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

        ShowAnew(Stale.Title);
        return true;
    }

    /// <summary>The server sends this without a request when the hero has learned the last art of a set.</summary>
    public bool Apply(SkillCollectRet set)
    {
        Tips.Show("成功完成武学收集-" + set.Name);
        Gain(set.Attr);
        ShowAnew(Stale.Title);
        return true;
    }

    /// <summary>Adds to the hero's attributes what he has learned, and tells the player.</summary>
    internal void Gain(IReadOnlyCollection<AttrChange> gains)
    {
        bp_user.Attributes.Apply(gains);
        Gains.TellAttributes(gains.Select(static gain => (gain.Field, gain.Value)));
    }
}
