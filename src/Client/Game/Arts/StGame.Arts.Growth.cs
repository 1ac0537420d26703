using Mofeng.Rules.Tables;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>What lets the hero grow by itself: a complete set of arts, and the strength that comes back with time.</summary>
public sealed partial class StGame
{
    /// <summary>Comes unasked, with the last art of a set.</summary>
    public bool Apply(SkillCollectRet set)
    {
        ShowTips("成功完成武学收集-" + set.Name);
        Gain(set.Attr);
        RefreshTitlename();
        return true;
    }

    /// <summary>Carries the strength for life skills on between two words of the server. It never runs over.</summary>
    public void RecoverVitality()
    {
        var most = Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huoli_max);
        if (bp_user.Vitality < most)
            bp_user.Vitality = Math.Min(most, bp_user.Vitality + Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huili_huifu));
    }
}
