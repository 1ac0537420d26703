using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Shop;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>What lets the hero grow beside practice: breakthroughs, complete sets of arts, and the strength that comes back with time.</summary>
public sealed partial class StGame
{
    /// <summary>After a failed breakthrough an art needs time. By its number, with the second in which that has passed.</summary>
    private readonly Dictionary<int, long> _recovering = [];

    public bool IsRecovering(BpSkill art) => _recovering.GetValueOrDefault(art.Serial) > Gametime;

    public bool Apply(SkillTuPoWeekRet weakness)
    {
        if (!IsGranted(weakness.Result, weakness.Reason))
            return false;
        Weaken(Link.About<int>(), weakness.WeekRestTime);
        return true;
    }

    public bool Apply(SkillTuPoRet attempt)
    {
        if (!IsGranted(attempt.Result, attempt.Reason))
            return false;
        foreach (var price in attempt.Item)
            Give(price.Item);
        if (attempt.IsSuccess && listSkill.TryGetValue(KeyOf(attempt.Id), out var art))
            art.Tupo++;
        ShowTips(attempt.IsSuccess ? "技能突破成功！" : "技能突破失败！");
        Weaken(attempt.Id, attempt.WeekRestTime);
        ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(RestoreSkillTupoWeekRet cure)
    {
        if (!IsGranted(cure.Result, cure.Reason))
            return false;
        bp_user.Gold = Figures.Balance(bp_user.Gold, -cure.ReduceGold);
        Weaken(Link.About<int>(), 0);
        RefreshMoney();
        return true;
    }

    /// <summary>Comes unasked, with the last art of a set.</summary>
    public bool Apply(SkillCollectRet set)
    {
        ShowTips("成功完成武学收集-" + set.Name);
        Gain(set.Attr);
        RefreshTitlename();
        return true;
    }

    /// <summary>Carries it on between two words of the server. It never runs over.</summary>
    public void RecoverVitality()
    {
        var most = Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huoli_max);
        if (bp_user.Vitality < most)
            bp_user.Vitality = Math.Min(most, bp_user.Vitality + Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huili_huifu));
    }

    /// <summary>The server alone remembers the failures of an earlier evening.</summary>
    private void AskForWeakness()
    {
        _recovering.Clear();
        foreach (var art in listSkill.Values.Where(NeedsBreakthrough))
            Link.Send(new C2GS { SkillTupoWeek = new() { SkillId = art.Serial } }, about: art.Serial);
    }

    private void Weaken(int art, int seconds)
    {
        var wasRecovering = _recovering.Remove(art);
        if (seconds > 0)
        {
            _recovering[art] = Gametime + seconds;
            StartRoutine(Recover(seconds));
        }

        if (wasRecovering != seconds > 0)
            ShowAnew(Stale.Arts);
    }

    private IEnumerator Recover(int seconds)
    {
        yield return Wait.RealSeconds(seconds + 1);
        ShowAnew(Stale.Arts);
    }
}
