using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Attr;
using Msg.Shop;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>What lets the hero grow beside practice: breakthroughs, complete sets of arts, acupoints, and the strength that comes back with time.</summary>
public sealed partial class StGame
{
    /// <summary>After a failed breakthrough an art needs time. By its number, with the second in which that has passed.</summary>
    private readonly Dictionary<int, long> _recovering = [];

    private Routine? _filling;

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

    /// <summary>An opened acupoint, whose gain is left to the game to reckon, or a meridian's next layer.</summary>
    public bool Apply(JMTPChangeAttrRet change)
    {
        if (!IsGranted(change.Result, change.Reason))
            return false;
        if (change.IsTupo)
            BeginLayer(change);
        else
            OpenPoint(change);
        ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(QueryZhenQiZhiRet pool)
    {
        if (!IsGranted(pool.Result, pool.Reason))
            return false;
        SetTrueQi(pool.ZhenQiZhi);
        _filling?.Stop();
        if (pool.NextTimeRest > 0)
            _filling = StartRoutine(AwaitFullPool(pool.NextTimeRest));
        return true;
    }

    public bool Apply(BuyZhenQiRet refill)
    {
        if (!IsGranted(refill.Result, refill.Reason))
            return false;
        bp_user.Gold = refill.Gold;
        SetTrueQi(refill.Zhenqi);
        RefreshMoney();
        return true;
    }

    /// <summary>The pool grows by whole points, its room by parts of one.</summary>
    public bool IsTrueQiFull => bp_user.Attributes.Of(BpAttributeName.Zhenqizhi) >= (int)bp_user.Attributes.Of(BpAttributeName.Zhengqi);

    /// <summary>The pool fills while nobody looks, and the server alone counts it.</summary>
    public void AskForTrueQi() => Link.Send(new C2GS { QueryZhenQiZhi = new() });

    /// <summary>Carries the pool on between two words of the server. It never runs over.</summary>
    public void RecoverTrueQi(int points)
    {
        float held = bp_user.Attributes.Of(BpAttributeName.Zhenqizhi), most = bp_user.Attributes.Of(BpAttributeName.Zhengqi);
        if (held < most)
            SetTrueQi(Math.Min(held + points, most));
    }

    /// <inheritdoc cref="RecoverTrueQi"/>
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

    /// <summary>Asks again instead of filling it: some of it may have been spent meanwhile.</summary>
    private IEnumerator AwaitFullPool(int seconds)
    {
        yield return Wait.RealSeconds(seconds + 1);
        AskForTrueQi();
    }

    private void OpenPoint(JMTPChangeAttrRet change)
    {
        SetTrueQi(bp_user.Attributes.Of(BpAttributeName.Zhenqizhi) - change.ReduceZhenqi);
        if (Tables.GetDatajingmai(KeyOf(change.Id)) is not { } point)
            return;
        foreach (var meridian in bp_user.Jingmai.Where(one => one.Id == point.GetData(DataJingmai.DataHeader.TYPE)))
            meridian.Jingmaici++;
        if (Meridian.AcupointGain(point, bp_user.Attributes, Tables) is { } gain)
        {
            bp_user.Attributes.Apply([gain]);
            ShowTips($"<color=#00ff00ff>{AttributeText(gain.Field, gain.Value)}</color>");
        }

        RefreshTitlename();
    }

    private void BeginLayer(JMTPChangeAttrRet change)
    {
        if (change.ReduceItem is { } price)
            Give(price.Item);
        if (change.JingMai is { } reached && bp_user.Jingmai.FirstOrDefault(one => one.Id == reached.Id) is { } meridian)
            (meridian.Jingmaichong, meridian.Jingmaici) = (reached.Jingmaichong, 0);
        ShowTips("突破成功！");
    }

    internal void SetTrueQi(float amount)
    {
        var wasFull = IsTrueQiFull;
        var missing = amount - bp_user.Attributes.Of(BpAttributeName.Zhenqizhi);
        bp_user.Attributes.Apply([new() { Field = (int)BpAttributeName.Zhenqizhi, Value = missing }]);
        if (IsTrueQiFull != wasFull)
            ShowAnew(Stale.Arts);
    }
}
