using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Shop;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>An art that has come to its cap breaks through, or needs time after the attempt.</summary>
public sealed class Breakthroughs : GamePart
{
    /// <summary>Those that a failure has weakened, by their number, each with the second in which that has passed.</summary>
    private readonly Dictionary<int, long> _recovering = [];

    /// <summary>Whether an art stands still at its cap and can go beyond it.</summary>
    public bool IsDue(BpSkill skill) =>
        skill.Level >= 2 && skill.Level == Game.LevelToMaxLevel(skill.Tupo)
        && Tables.GetDataSkill(KeyOf(skill.Serial)) is { } row && skill.Tupo != row.GetInt(DataSkill.DataHeader.MAXTUPO);

    /// <summary>The art to take beyond its cap next, one in use before the others; nothing as long as none stands at its cap.</summary>
    public BpSkill? Next => Game.listSkill.Values.Where(IsDue).OrderByDescending(Game.Loadouts.IsInUse).ThenByDescending(Game.JudgeTupoIconIsHave).FirstOrDefault();

    public bool IsRecovering(BpSkill art) => _recovering.GetValueOrDefault(art.Serial) > Game.Gametime;

    public bool Apply(SkillTuPoWeekRet weakness)
    {
        if (!Game.IsGranted(weakness.Result, weakness.Reason))
            return false;
        Weaken(Link.About<int>(), weakness.WeekRestTime);
        return true;
    }

    public bool Apply(SkillTuPoRet attempt)
    {
        if (!Game.IsGranted(attempt.Result, attempt.Reason))
            return false;
        foreach (var price in attempt.Item)
            Game.Give(price.Item);
        if (attempt.IsSuccess && Game.listSkill.TryGetValue(KeyOf(attempt.Id), out var art))
            art.Tupo++;
        Game.ShowTips(attempt.IsSuccess ? "技能突破成功！" : "技能突破失败！");
        Weaken(attempt.Id, attempt.WeekRestTime);
        Game.ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(RestoreSkillTupoWeekRet cure)
    {
        if (!Game.IsGranted(cure.Result, cure.Reason))
            return false;
        Game.bp_user.Gold = Figures.Balance(Game.bp_user.Gold, -cure.ReduceGold);
        Weaken(Link.About<int>(), 0);
        Game.RefreshMoney();
        return true;
    }

    internal void Clear() => _recovering.Clear();

    /// <summary>The server alone remembers the failures of an earlier evening.</summary>
    internal void AskForWeakness()
    {
        foreach (var art in Game.listSkill.Values.Where(IsDue))
            Link.Send(new C2GS { SkillTupoWeek = new() { SkillId = art.Serial } }, about: art.Serial);
    }

    private void Weaken(int art, int seconds)
    {
        var wasRecovering = _recovering.Remove(art);
        if (seconds > 0)
        {
            _recovering[art] = Game.Gametime + seconds;
            StartRoutine(Recover(seconds));
        }

        if (wasRecovering != seconds > 0)
            Game.ShowAnew(Stale.Arts);
    }

    private IEnumerator Recover(int seconds)
    {
        yield return Wait.RealSeconds(seconds + 1);
        Game.ShowAnew(Stale.Arts);
    }
}
