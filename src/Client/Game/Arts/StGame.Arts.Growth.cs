using Mofeng.Rules.Sums;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>The hero grows by what he learns.</summary>
public sealed partial class StGame
{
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
