using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;

namespace Mofeng.Client.Quests;

/// <summary>
/// The song at the end of the story. It is played once to its end, while the hero stands and listens; then the scene goes on. Behind
/// another window song and words wait together.
/// </summary>
public sealed class LastLine : GamePart, IPageAbout<Action>
{
    /// <summary>
    /// In seconds: how long a half of the line takes to fade in; how long the first half stands alone, until the next bar of the music; how
    /// long both stand together; and how long the last notes sound on, before anything else is heard.
    /// </summary>
    private const float Appearing = 1.2f, FirstHalf = 7.3f, SecondHalf = 10, RingingOut = 3.3f;

    [Part("first")] private readonly Element _first = null!;
    [Part("second")] private readonly Element _second = null!;

    public void Init(Action then) => StartRoutine(Sing(then));

    private IEnumerator Sing(Action then)
    {
        AudioHelper.Instance.PlayMusic(SoundNames.Song, once: true);
        _first.FadeTo(1, Appearing);
        yield return SecondsInFront(FirstHalf);
        _second.FadeTo(1, Appearing);
        yield return SecondsInFront(SecondHalf - Appearing);
        Element.FadeTo(0, Appearing);
        yield return SecondsInFront(Appearing + RingingOut);
        Game.ReturnMusic(after: 0);
        Element.Destroy();
        then();
    }
}
