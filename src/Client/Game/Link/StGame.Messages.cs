/*
 * Registers with the link when enabled and sorts each incoming message by its field number. Read
 * answers true for the fields it recognizes and false for the others. Some cases change lists kept
 * here, while others drive state shared with the rest of the class: the pong count, the reconnect
 * flag and the clock. When the session is over, the watch is stopped before the player is asked to
 * go back to the login.
 */
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Msg.Act;
using Msg.Aim;

namespace Mofeng.Client.Game;

/// <summary>Reads the messages that do not belong to a single page.</summary>
public sealed partial class StGame : IMessageObserver
{
    private static readonly int[] AnnouncementTimes = [0, 12000, 24000];

    public Popularity listPopularity = new();
    public readonly List<ActivityRecord> ActivityData = [];

    /// <summary>How often the hero has done the duties of the day.</summary>
    public readonly List<DailyCompeleteDataInfo> dailyTimeData = [];

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.PongFieldNumber:
                // A pong that arrives after StopWatch must leave the count at 0. During a watch, 1
                // also tells StartHeartTime that it may call for a reconnect again.
                hearttime = IsWatching ? 1 : 0;
                ReloginFlag = false;
                return true;
            case GS2C.SyncDataResultFieldNumber:
                if (message.SyncDataResult.Result == ResultType.Failed)
                    Tips.Show(" 数据同步失败！");
                return true;
            case GS2C.DailyCompleteDataRetFieldNumber:
                dailyTimeData.Clear();
                dailyTimeData.AddRange(message.DailyCompleteDataRet.DailyCompleteData);
                OnPraticeIRefesh?.Invoke();
                return true;
            case GS2C.DuplicateEnterFieldNumber:
                Tips.Show("账号异地登录！");
                // Stopped first, or the heartbeat could start a reconnect while the question is
                // still open.
                StopWatch();
                AskToLogIn(LoggedInElsewhere); // without the link nothing that the player does would be saved on the server
                return true;
            case GS2C.ServerDateFieldNumber:
                SetClock(message.ServerDate);
                return true;
            case GS2C.OnDayChangeFieldNumber:
                Log.Info("0点刷新");
                TakeToday(message.ClientData);
                DailyTasks.Renew();
                ShowAnew(Stale.Arts); // some pages of arts have adverts, which are offered anew each day
                return true;
            case GS2C.BroadcastServerShutdownFieldNumber or GS2C.GmtoolUpdateDataFieldNumber:
                StopWatch();
                Ask(Disconnected, "确认", null, YesQuitGame);
                return true;
            case GS2C.SyncActivityFieldNumber:
                Sync(message.SyncActivity);
                OnActiveRefesh?.Invoke(true);
                return true;
            case GS2C.BroadcatAnnouncementFieldNumber:
                foreach (var time in AnnouncementTimes)
                    TickManage.DeaultTick.Invoke(_ => Tips.Show(message.BroadcatAnnouncement), time, null);
                return true;
            default:
                // Nothing is done here for these replies, but they still count as recognized.
                return message.Field is
                    GS2C.ReceiptTaskRetFieldNumber or GS2C.FinishTaskRetFieldNumber or GS2C.UpdateActivityRetFieldNumber or
                    GS2C.SyncAttrRetFieldNumber or GS2C.PacketerrorFieldNumber;
        }
    }

    protected override void Enabled()
    {
        Link.AddObserverReceive(this);
        AndroidSDK.GetSinagle().OnAdAward += FocussetMusic;
    }

    private void YesQuitGame()
    {
        Link.CloseNetwork();
        GoToAccount();
    }

    private void Sync(SyncActivity news)
    {
        if (news.IsAll)
        {
            ActivityData.Clear();
            ActivityData.AddRange(news.Activity);
            return;
        }

        // A partial update only replaces details already known by their id, in place, so their
        // order stays. If an activity holds details 1 and 2 and the news brings 2 and 3, then 2 is
        // replaced and 3 is ignored, as are activities not yet in the list.
        foreach (var changed in news.Activity)
            foreach (var known in ActivityData.Where(known => known.ActivityId == changed.ActivityId))
                foreach (var detail in changed.ActivityDetail)
                    for (var i = 0; i < known.ActivityDetail.Count; i++)
                        if (known.ActivityDetail[i].Id == detail.Id)
                            known.ActivityDetail[i] = detail;
    }
}
