/*
 * Builds a short list of tasks from the table row of one map event and lets the player read and
 * accept them. Init must run first, since it sets the place and the list from which all later
 * drawing works. A tap on a row opens the detail pane for that task, and accepting it changes its
 * status, tells the listeners of Game.TasksMoved and closes the pane. Changes of tasks and the
 * server's answer about an advert lead back to ShowSlots, which redraws the rows and both counters
 * from the current state.
 */
using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Act;

namespace Mofeng.Client.Quests;

/// <summary>The page of a board with the bounties of the day.</summary>
public sealed class Board : GamePart, IPageAbout<DataMapEvent>, IMessageObserver
{
    /// <summary>
    /// Limits only how many tasks are listed. How many may still be taken comes from Bounties.Left,
    /// and the tip in OnClickJieshou spells out its own 5.
    /// </summary>
    private const int Slots = 5;

    [Part("board/Close")] private readonly Button _close = null!;
    [Part("board/list")] private readonly Rows _slots = null!;
    [Part("board/count")] private readonly Text _left = null!;
    [Part("board/advert")] private readonly Button _advert = null!;
    [Part("board/advertText")] private readonly Text _advertText = null!;
    [Part("detail")] private readonly Element _detail = null!;
    [Part("detail/Name")] private readonly Text _name = null!;
    [Part("detail/Desc")] private readonly Text _about = null!;
    [Part("detail/Goal")] private readonly Text _goal = null!;
    [Part("detail/rewards")] private readonly Rows _rewards = null!;
    [Part("detail/Body")] private readonly Image _target = null!;
    [Part("detail/Accept")] private readonly Button _accept = null!;
    [Part("detail/Close")] private readonly Button _closeDetail = null!;

    private readonly StTask _tasks = new();
    private DataMapEvent? _place;
    /// <summary>
    /// Holds no waiting or done task when Init has filled it, but a status may change afterwards
    /// while the task stays in the list.
    /// </summary>
    private List<BpTask> _bounties = [];
    private BpTask? _chosen;

    /// <summary>Shows the bounties that hang on this board today, without those that the hero has done.</summary>
    public void Init(DataMapEvent mapevent)
    {
        _place = mapevent;
        var list = Tables.GetDataQuestList(mapevent.GetData(DataMapEvent.DataHeader.TASK));
        // QUEST2 comes before QUEST1, so its tasks get the places first. Done tasks are dropped
        // only after Take, so they still use up a place: with seven eligible tasks and two of the
        // first five done, three are shown and the sixth does not move up.
        _bounties =
        [
            .. (from cell in new[] { DataQuestList.DataHeader.QUEST2, DataQuestList.DataHeader.QUEST1 }
                from id in ListCell.Ids(list?.GetData(cell) ?? "", ':')
                let task = Game.GetTask(id)
                where task is not null && task.Status != BpTaskStatus.Wait
                select task).Take(Slots).Where(static task => task.Status != BpTaskStatus.Done),
        ];
        HideBoardItemDesc();
        ShowSlots();
    }

    public bool Read(GS2C message)
    {
        if (message.Field != GS2C.WatchAnnouncementRetFieldNumber)
            return false;
        ShowSlots();
        return true;
    }

    protected override void Wake()
    {
        _close.SetClick(OnClickClose);
        _closeDetail.SetClick(HideBoardItemDesc);
        _accept.SetClick(OnClickJieshou);
        _advert.SetClick(() => Game.Adverts.Watch(this, Operate.Xuanshang, by: _advert));
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.TasksMoved, Refill, listens);

    /// <summary>At midnight the bounties change, also while the player reads the board.</summary>
    private void Refill(bool isChanged)
    {
        // Init admits no waiting task, so one found here has been reset since, and the list must
        // be built anew. That also closes the detail pane. Any other change only redraws, so a
        // task done meanwhile stays in its row with the "Done" mark.
        if (isChanged && _place is not null && _bounties.Exists(static task => task.Status == BpTaskStatus.Wait))
            Init(_place);
        else
            ShowSlots();
    }

    private void OnClickClose() => Element.Destroy();

    private void HideBoardItemDesc()
    {
        // Cleared before ShowSlots, which would otherwise still mark the row as chosen.
        _chosen = null;
        _detail.Active = false;
        ShowSlots();
    }

    private void ShowSlots()
    {
        _slots.Show(_bounties, (row, task) =>
        {
            // The full-width colon becomes a line break to split the name over two lines in the
            // row; the detail pane shows the name unchanged.
            row.Find<Text>("Name").Value = QuestOf(task)?.GetData(DataQuest.DataHeader.NAME).Replace('：', '\n') ?? "";
            row.Find<Image>("Face").Picture = TargetOf(task) is { } sought ? FaceOf(sought) : null;
            row.Find("Taken").Active = task.Status is BpTaskStatus.Ing or BpTaskStatus.Tendtarge;
            row.Find("Done").Active = task.Status == BpTaskStatus.Done;
            row.Find("Chosen").Active = task == _chosen;
            row.Get<Button>().SetClick(() => UpdateBoardItemDesc(task));
        });
        _left.Value = $"当天剩余接取次数：{Bounties.Left}";
        _advertText.Value = $"{Game.Adverts.Offer(Operate.Xuanshang, _advert)}\n{Adverts.Truth}";
    }

    private void UpdateBoardItemDesc(BpTask task)
    {
        _chosen = task;
        _name.Value = QuestOf(task)?.GetData(DataQuest.DataHeader.NAME) ?? "";
        _about.Value = QuestOf(task)?.GetData(DataQuest.DataHeader.DESC) ?? "";
        _goal.Value = GoalOf(task);
        TaskReward.Show(_rewards, QuestOf(task));
        _target.Picture = TargetOf(task) is { } sought
            ? Assets.GetNPCBody(sought.GetData(DataNPC.DataHeader.imgbody)) ?? FaceOf(sought) // ore has no picture of a body
            : null;
        _accept.Element.Active = task.Status == BpTaskStatus.Non;
        _detail.Active = true;
        ShowSlots();
    }

    private void OnClickJieshou()
    {
        // Without a free cell in the bag the pane stays open and the choice is kept, so the player
        // can make room and press again.
        if (_chosen is not { } task || !Game.Bag.HasFree(1))
            return;
        // Checked again because ShowSlots does not update the accept button, so the status may
        // have changed since the pane was opened.
        if (task.Status == BpTaskStatus.Non)
        {
            if (Bounties.Left > 0)
                Take(task);
            else
                Game.Tips.Show("每天最多接取5个悬赏任务");
        }

        HideBoardItemDesc();
    }

    private void Take(BpTask task)
    {
        // The status changes before the event is raised, so that listeners, Refill among them,
        // already see the task as taken.
        _tasks.UpdateTaskStatus(task);
        Game.TasksMoved?.Invoke(true);
        _tasks.RecountGoods(); // the goods that the bounty asks for may be in the bag already
    }

    private static Sprite? FaceOf(DataNPC sought) => Assets.GetNPCIcon(sought.GetData(DataNPC.DataHeader.ICON));

    /// <summary>What the bounty asks for, shown before the player takes it.</summary>
    private static string GoalOf(BpTask task) => string.Join('，', ListCell.Ids(QuestOf(task)?.GetData(DataQuest.DataHeader.TARGET) ?? "", ':')
        .Select(Tables.GetDataTARGET).OfType<DataTARGET>()
        .Select(static goal => goal.GetData(DataTARGET.DataHeader.DESC) + (goal.Count is > 1 and var times ? $" ×{times}" : "")));

    private static DataQuest? QuestOf(BpTask task) => Tables.GetDataQuest(task.Id.ToString(CultureInfo.InvariantCulture));

    /// <summary>The person whom the bounty is about; null when it asks for goods.</summary>
    private static DataNPC? TargetOf(BpTask task) =>
        Tables.GetDataTARGET(ListCell.Ids(QuestOf(task)?.GetData(DataQuest.DataHeader.TARGET) ?? "", ':').FirstOrDefault("")) is { } target &&
        target.Kind is not (BpTargetType.Huode or BpTargetType.Completetask or BpTargetType.Daoda) &&
        Tables.GetDataMapEvemt(target.GetData(DataTARGET.DataHeader.TARGETID)) is { } place
            ? Tables.GetDataNPC(place.GetData(DataMapEvent.DataHeader.NPCID))
            : null;
}
