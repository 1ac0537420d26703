namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>"第三章".</summary>
    public static string TitleOfChapter(int number) => "第" + GetInstance().ReturnStr(KeyOf(number), number) + "章";

    /// <summary>Announces a chapter of the story, over the scene but behind questions and tips.</summary>
    public void ShowChapter(string title, string text)
    {
        var card = Resources.Pages.Open<chapterscr>("Chapter", Element);
        card.Element.Index = 0;
        MapGate.CloseWhileShown(card.Element);
        card.SetText(title, text);
    }
}
