using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Bag;
using Msg.Gather;
using Msg.Instancezone;
using Msg.Reward;
using static Mofeng.Client.Game.StGame;

namespace Mofeng.Client.World;

/// <summary>Reads the server's answers for this scene. The role has been changed by them already.</summary>
public sealed partial class MainController : IMessageObserver
{
    private const string RewardBanner = "Reward";

    bool Map.IMapScene.ShowsReward => transform_cityMap.TryFind(RewardBanner) is not null;

    bool Map.IMapScene.SkipPause()
    {
        if (_talk.IsAboutToSpeak)
            transform_cityMap.TryFind(RewardBanner)?.Destroy();
        return _talk.IsAboutToSpeak;
    }

    public bool Read(GS2C message) => message.Field switch
    {
        GS2C.GetRewardInfoRetFieldNumber => TakeReward(message.GetRewardInfoRet),
        GS2C.GetEquipmentInfoRetFieldNumber => message.GetEquipmentInfoRet.Field == (int)AddItemType.getitem && Finish(),
        GS2C.GetItemInfoRetFieldNumber => message.GetItemInfoRet.Field == (int)AddItemType.getitem && Finish(),
        GS2C.ConsumeItemRetFieldNumber => TakePayment(message.ConsumeItemRet),
        GS2C.NewRewardFieldNumber => TakeMail((int)message.NewReward),
        GS2C.EnterInstanceZoneRetFieldNumber => TakeEntry(message.EnterInstanceZoneRet),
        GS2C.FinishInstanceZoneRetFieldNumber => TakeEnd(message.FinishInstanceZoneRet),
        GS2C.InstanceZoneRetFieldNumber => true, // this list also comes when the hero has left a trial without a fight; the player has not asked to see it
        GS2C.GatherRetFieldNumber => TakeGathering(message.GatherRet),
        GS2C.RoleLogoutRetFieldNumber => TakeFarewell(message.RoleLogoutRet),
        GS2C.LoginretFieldNumber => TakeRoles(message.Loginret),
        _ => false,
    };

    private bool TakeReward(GetItemBagInfoRet grant)
    {
        var reason = (AddItemType)grant.Field;
        if (reason is not (AddItemType.Taskover or AddItemType.drop or AddItemType.qingan or AddItemType.battle))
            return false;
        if (grant.Result == ResultType.Success && reason == AddItemType.drop)
            ReceiveDrop(grant.Reward);
        ShowPaidTasks();
        return Finish();
    }

    /// <summary>
    /// Some tasks are paid while another scene is open: a bounty during a fight, or a task of yesterday during the login. They are shown
    /// here later.
    /// </summary>
    private void ShowPaidTasks()
    {
        while (Game.PaidTasks.TakeNext() is { } paid)
        {
            GiveRewardsUI(paid.Reward);
            ShowChapterOf(paid.TaskId);
            Lesson.Begin(paid.TaskId, Lesson.Moment.Paid);
        }
    }

    private bool TakePayment(ConsumeItemRet payment)
    {
        var reason = (RemoveItemType)payment.Field;
        if (reason is not (RemoveItemType.task or RemoveItemType.npc))
            return false;
        if (reason != RemoveItemType.npc || payment.TaskId == 0)
            return true;
        StopWaiting();
        btn_confirm_tanshuo.Interactable = true;
        if (payment.Result == ResultType.Success)
            JinRuByTP(payment.TaskId);
        return true;
    }

    private static bool TakeMail(int count)
    {
        Game.Letters.Expect(count);
        return true;
    }

    private static bool TakeEntry(EnterInstanceZoneRet entry)
    {
        if (Told(entry.Result, entry.Reason))
            Game.AddDailyDoTimes(Msg.Act.DailyCompeleteDataInfo.Types.dailyItemType.Trial);
        return true;
    }

    private bool TakeGathering(GatherRet work)
    {
        StopWaiting();
        if (work.Result != ResultType.Success || _workplace is not { CurrentNpc: { } point } element)
            return true;
        if (Tables.GetDataNPC(KeyOf(point.CfgId)) is { } row && ListCell.Single(row.GetData(DataNPC.DataHeader.caiji)) is { Count: > 2 } cost)
            Game.Tips.Show("活力-" + cost[2]);
        JinduFun(element, caijiflag ? 1 : 0);
        return true;
    }

    /// <summary>Shows what a task has paid. The hero can walk on meanwhile.</summary>
    private void GiveRewardsUI(RewardBundle reward)
    {
        var banner = Assets.Pages.Open(RewardBanner, transform_cityMap);
        banner.Index = npcs.Element.Index; // below the ring and the talk box, since the person who has paid may already be speaking
        banner.Components.OfType<IPageAbout<RewardBundle>>().First().Init(reward);
    }

    private static void ShowChapterOf(int task)
    {
        if (ListCell.Single(Tables.GetDataQuest(KeyOf(task))?.GetData(DataQuest.DataHeader.chapter) ?? "") is not { Count: > 1 } chapter)
            return;
        Game.ShowChapter(TitleOfChapter(chapter.Int(0)), chapter[1]);
    }

    /// <summary>The new things may be what another task needs, and the marks of people may change.</summary>
    private bool Finish()
    {
        UpdateTarget();
        astar.IUpdateNPCListUI();
        return true;
    }

    private static bool TakeEnd(FinishInstanceZoneRet end)
    {
        Told(end.Result, end.Reason);
        return true;
    }

    private static bool Told(ResultType result, string reason)
    {
        if (result == ResultType.Failed)
            Game.Tips.Show(reason);
        return result == ResultType.Success;
    }
}
