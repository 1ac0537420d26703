using Msg.Attr;
using Msg.Reward;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>When a reply changes the role, plays the sound for what the hero has gained or learned, on every page.</summary>
public sealed partial class StGame
{
    private long Wealth => (long)bp_user.Coin + bp_user.Gold;

    private static void PlayOutcome(object reply, bool hasEarned)
    {
        if (SoundOf(reply, hasEarned) is { } sound)
            music.Play(sound);
    }

    private static music.soundeffect? SoundOf(object reply, bool hasEarned) => reply switch
    {
        SkillTuPoRet attempt => attempt.IsSuccess ? music.soundeffect.btnright : music.soundeffect.btnwrong,
        LGChangeAttrRet { IsLearn: true } lesson => lesson.IsSuccess ? music.soundeffect.btnright : music.soundeffect.btnwrong,
        LGChangeAttrRet { IsGetLgReward: true } or JMTPChangeAttrRet => music.soundeffect.btnright,
        GetItemBagInfoRet => null, // the pages after a task and after a fight play their own sound, and things found on the map have none
        _ => hasEarned ? music.soundeffect.getcoin : null,
    };
}
