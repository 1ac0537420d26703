namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const string ChapterCard = "Chapter";

    /// <summary>"第三章".</summary>
    public static string TitleOfChapter(int number) => "第" + GetInstance().ReturnStr(KeyOf(number), number) + "章";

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
