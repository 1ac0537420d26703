using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Popularity;

namespace Mofeng.Client.Game;

/// <summary>Functions of the game and the prestige of regions, which finished tasks open.</summary>
public sealed partial class StGame
{
    public const int ForgeFunction = 5;

    public readonly List<UnlockTool> ListUnlockData = [];

    public bool GetfunctionIsOpen(int id) => ListUnlockData.Find(function => function.Id == id)?.IsUnlock ?? false;

    /// <summary>The player has pressed a function that is still closed: tells him so, and when it will open.</summary>
    public void TellClosed(int function)
    {
        Tips.Show(NotYet);
        Tips.Show(OpeningOf(function));
    }

    /// <summary>Tells after which task of the story a function opens, such as "第六章“磔”后开放".</summary>
    public string OpeningOf(int function)
    {
        return PlaceInStory(KeyOf(OpenerOf(function))) is { Length: > 0 } place ? place + "后开放" : "";
    }

    /// <summary>The chapter and the name of a task of the story, such as "第六章“磔”". Shown to players who have not reached it yet.</summary>
    public string PlaceInStory(string sought)
    {
        var chapter = 1;
        foreach (var (id, task) in Tables.data_task)
        {
            if (id == sought)
                return $"{TitleOfChapter(chapter)}“{task.GetData(DataQuest.DataHeader.NAME)}”";
            if (ListCell.Single(task.GetData(DataQuest.DataHeader.chapter)) is { Count: > 1 } next)
                chapter = next.Int(0);
        }

        return "";
    }

    /// <summary>The task that opens a function when the hero has handed it in.</summary>
    private static int OpenerOf(int function) =>
        ListCell.Single(Tables.GetDataUnlock(KeyOf(function))?.GetData(DataUnlock.DataHeader.need) ?? "", ':').Int(1);

    /// <summary>Opens a function for good. Pages look at their buttons again, also if it was open already.</summary>
    public void setFunconUnlock(int id)
    {
        foreach (var function in ListUnlockData.Where(function => function.Id == id))
        {
            var isNew = !function.IsUnlock;
            function.IsUnlock = true;
            SetFunctionUnlock?.Invoke();
            if (!isNew)
                continue;
            Tips.Show(Tables.GetDataUnlock(KeyOf(id))?.GetData(DataUnlock.DataHeader.name) + "功能已解锁！");
            Lesson.Opened(id, OpenerOf(id));
        }
    }

    /// <summary>Opens all functions whose condition in the tables is true now.</summary>
    public void JudgeFunctionIsOpen()
    {
        foreach (var function in Tables.data_Unlock.Values)
            if (Condition.Holds(function.GetData(DataUnlock.DataHeader.need), this))
                setFunconUnlock(function.GetInt(DataUnlock.DataHeader.ID));
    }

    /// <summary>Asks the server to open the prestige of the regions that belong to this task.</summary>
    public void setSwFun(int taskid)
    {
        foreach (var region in Tables.data_SWUnlock.Values)
        {
            int map = region.GetInt(DataShengWangUnlock.DataHeader.mapid), task = ListCell.Single(region.GetData(DataShengWangUnlock.DataHeader.need), ':').Int(1);
            // If an earlier request was lost with the link, it is sent again when the next task is done.
            if (task == taskid || (GetTask(KeyOf(task)) is { Status: BpTaskStatus.Done } && !GetShengWangUnlock(map)))
                SetShengWangUnlock(map);
        }
    }

    public void SetShengWangUnlock(int mapid)
    {
        foreach (var _ in listPopularity.PopularityInfo.Where(region => region.MapId == mapid))
            Link.Send(new C2GS { UnsealPopularity = new() { Id = mapid } });
    }

    public bool Apply(UnsealPolularityRet opening)
    {
        if (!IsGranted(opening.Result, opening.Reason))
            return false;
        if (GetPopularity(opening.Id) is { } region)
        {
            region.Unseal = true;
            Tips.Show(Tables.GetDataMap(KeyOf(opening.Id))?.GetData(DataMap.DataHeader.NAME) + "地区声望已解锁！");
        }

        return true;
    }

    /// <summary>The hero cannot donate or buy in this region yet: tells him so, and after which task of the story he can.</summary>
    public void TellPrestigeClosed(int mapid)
    {
        Tips.Show("此地图声望暂未开启！");
        if (OpeningOfPrestige(mapid) is { Length: > 0 } opening)
            Tips.Show(opening);
    }

    /// <summary>After which task of the story the hero can donate and buy in this region, such as "第三章“钢要回火”后开放".</summary>
    public string OpeningOfPrestige(int mapid) =>
        Tables.data_SWUnlock.Values.FirstOrDefault(region => region.GetInt(DataShengWangUnlock.DataHeader.mapid) == mapid) is { } region
            ? PlaceInStory(ListCell.Single(region.GetData(DataShengWangUnlock.DataHeader.need), ':')[1]) + "后开放" : "";

    public bool GetShengWangUnlock(int mapid) => listPopularity.PopularityInfo.FirstOrDefault(region => region.MapId == mapid)?.Unseal ?? false;
}
