using Msg.Attr;
using Msg.Bag;
using Msg.Equipment;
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
        SkillTuPoRet attempt => attempt.IsSuccess ? music.soundeffect.taskover : music.soundeffect.btnwrong,
        LGChangeAttrRet { IsLearn: true } lesson => lesson.IsSuccess ? music.soundeffect.btnright : music.soundeffect.btnwrong,
        LGChangeAttrRet { IsGetLgReward: true } or JMTPChangeAttrRet { IsTupo: true } => music.soundeffect.taskover,
        JMTPChangeAttrRet => music.soundeffect.btnright,
        ConsumeAndGetItemRet { LearnSkill.IsSuccess: true } => music.soundeffect.btnright,
        StrengthenEquipmentRet or RecastEquipmentRet => music.soundeffect.wearequip,
        GetItemBagInfoRet { Field: (int)AddItemType.drop } => music.soundeffect.tips,
        GetItemBagInfoRet => null, // the pages after a task and after a fight play their own sound
        _ => hasEarned ? music.soundeffect.getcoin : null,
    };
}
