using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const string ChapterCard = "Chapter", Epilogue = "尾声";

    /// <summary>"第三章". What the last task of the story announces has no tasks of its own, and is no chapter.</summary>
    public static string TitleOfChapter(int number) =>
        number == ListCell.Single(LastOfStory?.GetData(DataQuest.DataHeader.chapter) ?? "").Int(0) ? Epilogue
        : "第" + GetInstance().ReturnStr(KeyOf(number), number) + "章";

    /// <summary>The task that ends the main story.</summary>
    internal static DataQuest? LastOfStory =>
        Tables.data_task.Values.LastOrDefault(static quest => quest.GetInt(DataQuest.DataHeader.TYPE) == (int)BpTaskType.Zhuxian);

    /// <summary>The chapter that the hero is in. Each but the first begins when the task that announces it has been handed in.</summary>
    public int Chapter => Tables.data_task.Values
        .Select(static task => (Task: task, Next: ListCell.Single(task.GetData(DataQuest.DataHeader.chapter))))
        .Where(one => one.Next.Count > 1 && GetTask(one.Task.GetData(DataQuest.DataHeader.SERIAL))?.Status == BpTaskStatus.Done)
        .Select(static one => one.Next.Int(0)).DefaultIfEmpty(1).Max();

    /// <summary>A chapter is being announced.</summary>
    public bool ShowsChapter => Element.TryFind(ChapterCard) is { IsDestroyed: false };

    /// <summary>Announces a chapter of the story, over the scene but behind questions and tips.</summary>
    public void ShowChapter(string title, string text)
    {
        var card = Assets.Pages.Open<chapterscr>(ChapterCard, Element);
        card.Element.Index = 0;
        MapGate.CloseWhileShown(card.Element);
        card.SetText(title, text);
    }
}
