using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Shop;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>Breakthroughs: an art at its highest level can be raised to a new stage. After a failure it is weak for some time.</summary>
public sealed class Breakthroughs : Room
{
    /// <summary>Arts that a failure has weakened: their numbers, and the second of the game's clock at which the weakness ends.</summary>
    private readonly Dictionary<int, long> _recovering = [];

    /// <summary>Whether an art is at its highest level and has a further stage.</summary>
    public bool IsDue(BpSkill skill) =>
        skill.Level >= 2 && skill.Level == Game.LevelToMaxLevel(skill.Tupo)
        && Tables.GetDataSkill(KeyOf(skill.Serial)) is { } row && skill.Tupo != row.GetInt(DataSkill.DataHeader.MAXTUPO);

    /// <summary>The art that should break through next; those that the hero uses come first. Null when none is at its highest level.</summary>
    public BpSkill? Next => Game.listSkill.Values.Where(IsDue).OrderByDescending(Game.Loadouts.IsInUse).ThenByDescending(Game.JudgeTupoIconIsHave).FirstOrDefault();

    public bool IsRecovering(BpSkill art) => _recovering.GetValueOrDefault(art.Serial) > Game.Gametime;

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
            Game.Bag.Remove(price.Item);
        if (attempt.IsSuccess && Game.listSkill.TryGetValue(KeyOf(attempt.Id), out var art))
            art.Tupo++;
        Tell(attempt.IsSuccess ? "技能突破成功！" : "技能突破失败！");
        Weaken(attempt.Id, attempt.WeekRestTime);
        ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(RestoreSkillTupoWeekRet cure)
    {
        if (!IsGranted(cure.Result, cure.Reason))
            return false;
        Hero.Gold = Figures.Balance(Hero.Gold, -cure.ReduceGold);
        Weaken(Link.About<int>(), 0);
        ShowAnew(Stale.Money);
        return true;
    }

    internal override void Clear() => _recovering.Clear();

    /// <summary>Asks the server which arts are still weak from failures before this start of the game: only the server remembers them.</summary>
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
            ShowAnew(Stale.Arts);
    }

    private IEnumerator Recover(int seconds)
    {
        yield return Wait.RealSeconds(seconds + 1);
        ShowAnew(Stale.Arts);
    }
}
