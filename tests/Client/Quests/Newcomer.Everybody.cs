namespace Mofeng.Tests.Client.Quests;

internal sealed partial class Newcomer
{
    private static readonly TimeSpan Evening = TimeSpan.FromHours(18), Night = TimeSpan.FromHours(22);

    /// <summary>Plays the story to its end, and does every side task as soon as it is offered.</summary>
    /// <param name="game">The game to play. It must be a new one.</param>
    /// <param name="answer">The answer that decides about the ending.</param>
    /// <param name="isTaught">Whether he follows the guide. If he does not, he also gives other answers.</param>
    /// <param name="turns">Called with true when he begins to look for side tasks, and with false when he goes on with the story.</param>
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
