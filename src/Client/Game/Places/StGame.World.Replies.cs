/*
 * Carries a granted fight reply over into listSkill and the hero's attributes, then has the title
 * refreshed once, after the last entry.
 */
using Mofeng.Rules.Tables;
using Msg.Fight;

namespace Mofeng.Client.Game;

/// <summary>What the hero learns from fights, as the server's replies say.</summary>
public sealed partial class StGame
{
    public bool Apply(FightOverRet lesson)
    {
        if (!IsGranted(lesson.Result, lesson.Reason))
            return false;
        foreach (var learned in lesson.SkillInfo)
        {
            // A skill missing from listSkill is not added, yet its attributes are still gained
            // below.
            if (listSkill.TryGetValue(KeyOf(learned.Id), out var skill))
            {
                // Compare before the level is overwritten: going from 3 to 3 with new experience
                // shows no tip.
                if (skill.Level < learned.Level)
                    Tips.Show($"{Tables.GetDataSkill(KeyOf(learned.Id))?.GetData(DataSkill.DataHeader.NAME)}等级提升至{learned.Level}级");
                (skill.Level, skill.Exp) = (learned.Level, learned.Exp);
            }

            Gain(learned.Attr);
        }

        ShowAnew(Stale.Title);
        return true;
    }
}
