using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Pvpserver;
using Msg.Shop;

namespace Mofeng.Client.Contests;

/// <summary>
/// A ranking in which each player chooses his opponent. The game never asks the server for it: a server that holds such contests sends the
/// list by itself, and only then the page has a tab for it.
/// </summary>
public sealed partial class Rank
{
    [Part("Right/fight/ScrollView")] private readonly Rows _fighting = null!;
    [Part("Right/fight/time")] private readonly Text _fightersPaid = null!;
    [Part("Bottom/Text_2")] private readonly Text _rest = null!;

    /// <summary>The hero's own place in this ranking.</summary>
    private RoleInfo _fighter = new();

    /// <summary>The time, in seconds of the stage's clock, from which the hero may fight there again.</summary>
    private double _rested;

    private Routine? _countdown;

    private double ColdTime => _rested - Stage.Clock.RealTime;

    private void ShowFighters(GetFightRankListRet list)
    {
        _fighter = list.RoleInfo ?? new();
        _rested = Stage.Clock.RealTime + _fighter.ColdTime;
        _fightersPaid.Value = "奖励发放时间:" + list.RewardTime;
        _fighting.Show(list.RankList, (RankLine line, RoleInfo role) =>
        {
            line.ShowFights(role);
            line.SetClick(() => OnClickItem_zhandou(role));
        });
        _tabs.Element.Child(Fighters).Active = true;
        _tabs.Chosen = Fighters;
        Show(Fighters);
        BeginLesson();
    }

    private void ShowOwnFights()
    {
        var user = Game.GetUser();
        _own.ShowFights(new()
        {
            Rank = _fighter.Rank,
            HeadId = $"{user.HeadIcon}",
            Name = user.Name,
            MenPai = user.Menpai,
            FightCount = _fighter.FightCount,
            FightWinCount = _fighter.FightWinCount,
            DivisionLevel = user.DivisionLevel,
        }, isOwn: true);
        _left.Value = $"挑战次数:{_fighter.RestCount}";
    }

    private void ShowRest(int tab)
    {
        _countdown?.Stop();
        _rest.Value = "";
        _challenge.Element.Active = true;
        if (tab == Fighters)
            _countdown = StartRoutine(timeDown());
    }

    private IEnumerator timeDown()
    {
        _challenge.Element.Active = ColdTime > 0;
        while (ColdTime >= 0)
        {
            var seconds = (int)ColdTime;
            _rest.Value = $"下次挑战:{seconds / 60}:{seconds % 60}";
            yield return Wait.Seconds(1);
        }

        _rest.Value = "";
        _challenge.Element.Active = false;
    }

    /// <summary>The player has bought one more challenge, or an end to the wait for the next one.</summary>
    private void TakeRestored(ResultType result, RestoreType what, int bought)
    {
        if (result != ResultType.Success)
            return;
        if (what == RestoreType.PvpRestore)
            _rested = Stage.Clock.RealTime;
        else
            (_fighter.RestCount, _fighter.TodayBuyCount) = (_fighter.RestCount + 1, bought);
    }

    private void OnClickItem_zhandou(RoleInfo role)
    {
        if (role.BaseInfo?.Id == Game.GetUser().Id)
            Game.Tips.Show("不能与自己战斗");
        else
            Game.Ask($"是否与{role.Name}战斗", "确认", "取消", () => Challenge.Begin(
                this, () => AskFor(role, new() { Rank = role.Rank, Attributes = { Game.GetUser().Attributes } }), () => AskFor(role, new())));
    }

    private void AskFor(RoleInfo role, GetEnemyInfo request)
    {
        request.Uid = unchecked((int)role.Uid); // this request has room for a short id only; ids of roles are never longer
        _busy.Active = true;
        Link.Ask(this, new C2GS { GetFightEnemyInfo = request }, about: role, missed: () => _busy.Active = false);
    }

    private void Fight(GetEnemyInfoRet opponent)
    {
        _busy.Active = false;
        if (opponent is { Result: ResultType.Success, Enemy: { } record } && Link.About<RoleInfo>() is { } rival)
            Fight(rival, record, opponent.Skill);
    }
}
