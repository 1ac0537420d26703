using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const string ChapterCard = "Chapter";

    /// <summary>"第三章".</summary>
    public static string TitleOfChapter(int number) => "第" + GetInstance().ReturnStr(KeyOf(number), number) + "章";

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
