using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const string ChapterCard = "Chapter", Epilogue = "尾声";

    /// <summary>
    /// The title of a chapter, such as "第三章". The last task of the story announces an epilogue, which has no tasks and is not counted as a
    /// chapter.
    /// </summary>
    public static string TitleOfChapter(int number) =>
        number == ListCell.Single(LastOfStory?.GetData(DataQuest.DataHeader.chapter) ?? "").Int(0) ? Epilogue
        : "第" + GetInstance().ReturnStr(KeyOf(number), number) + "章";

    /// <summary>The task that ends the main story.</summary>
    internal static DataQuest? LastOfStory =>
        Tables.data_task.Values.LastOrDefault(static quest => quest.IsMain);

    /// <summary>
    /// The chapter that the hero has reached. Each chapter after the first begins when the hero has handed in the task that announces it.
    /// </summary>
    public int Chapter => Tables.data_task.Values
        .Select(static task => (Task: task, Next: ListCell.Single(task.GetData(DataQuest.DataHeader.chapter))))
        .Where(one => one.Next.Count > 1 && GetTask(one.Task.GetData(DataQuest.DataHeader.SERIAL))?.Status == BpTaskStatus.Done)
        .Select(static one => one.Next.Int(0)).DefaultIfEmpty(1).Max();

    /// <summary>The card of a new chapter is being shown.</summary>
    public bool ShowsChapter => Element.TryFind(ChapterCard) is { IsDestroyed: false };

    /// <summary>Shows the card of a new chapter, in front of the scene but behind questions and tips.</summary>
    public void ShowChapter(string title, string text)
    {
        var card = Assets.Pages.Open<chapterscr>(ChapterCard, Element);
        card.Element.Index = 0;
        MapGate.CloseWhileShown(card.Element);
        card.SetText(title, text);
    }
}
