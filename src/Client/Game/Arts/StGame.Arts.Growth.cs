using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>Two ways in which the hero grows: by a complete set of arts, and by vigour that comes back with time.</summary>
public sealed partial class StGame
{
    /// <summary>The server sends this without a request when the hero has learned the last art of a set.</summary>
    public bool Apply(SkillCollectRet set)
    {
        Tips.Show("成功完成武学收集-" + set.Name);
        Gain(set.Attr);
        RefreshTitlename();
        return true;
    }

    /// <summary>Adds to the hero's attributes what he has learned, and tells the player.</summary>
    internal void Gain(IReadOnlyCollection<AttrChange> gains)
    {
        bp_user.Attributes.Apply(gains);
        Gains.TellAttributes(gains.Select(static gain => (gain.Field, gain.Value)));
    }

    /// <summary>Lets vigour grow between two messages of the server, up to its limit.</summary>
    public void RecoverVitality()
    {
        var most = Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huoli_max);
        if (bp_user.Vitality < most)
            bp_user.Vitality = Math.Min(most, bp_user.Vitality + Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huili_huifu));
    }
}
