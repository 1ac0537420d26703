namespace Mofeng.Tests.Client.Quests;

internal sealed partial class Newcomer
{
    private static readonly TimeSpan Evening = TimeSpan.FromHours(18), Night = TimeSpan.FromHours(22);

    /// <summary>Plays the story and does whatever else anybody asks of him, as soon as it can be had.</summary>
    /// <param name="game">Where he begins anew.</param>
    /// <param name="answer">How the story is to end.</param>
    /// <param name="isTaught">Whether he takes the lessons. Who does not answers otherwise in other things, too.</param>
    /// <param name="turns">Hears whether he turns to the people beside the story, or back to the story itself.</param>
    /// <returns>Where he got stuck.</returns>
    public static List<string> HelpEverybody(PlayedGame game, string answer, bool isTaught, Action<bool>? turns = null)
    {
        var newcomer = isTaught
            ? new Newcomer(game, answer, isTaught) { WantsSchool = true, Opinions = ["照实画", "都撤了", "银子还给堤", "钩子还他", "还给你"] }
            : new Newcomer(game, answer, isTaught) { WantsSchool = true, TakesLatest = true, Opinions = ["画上胡子", "她有胡子", "没有撤", "钩子留下", "我留着"] };
        var faults = new List<string>();
        while (newcomer.PlayChapter())
            HelpThem();
        foreach (var hour in (TimeSpan[])[Evening, Night])
        {
            game.WaitUntil(hour);
            HelpThem();
        }

        return faults;

        void HelpThem()
        {
            turns?.Invoke(true);
            faults.AddRange(newcomer.HelpEverywhere());
            turns?.Invoke(false);
        }
    }
}
