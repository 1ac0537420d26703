using System.Collections;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// The films of the first start and of a new role. After each the next scene begins, whether the player has seen the film to its end or not.
/// </summary>
public sealed partial class StGame
{
    private const string FilmPage = "video", FilmArchive = "reels.mossbin";

    public void PlayFirstVideo() => Play("opening", GameScene.FirstUIforGame);

    public void PlayVideo() => StartRoutine(SaveAndPlay());

    /// <summary>Closes the page of the film. The next scene calls this when it is ready, so that there is no empty screen in between.</summary>
    public void DestoryFirstVideo() => Element.TryFind(FilmPage)?.Destroy();

    /// <summary>Saves the new role before the film: it is long, and a player who closes the game meanwhile must not lose his hero.</summary>
    private IEnumerator SaveAndPlay()
    {
        yield return Saving.Beside();
        Play("newrole", GameScene.MAIN);
    }

    private void Play(string film, GameScene next)
    {
        notice.HideSlider();
        if (Archive.Open(Assets.GetPath(FilmArchive), Stage.Host)?.Text(film) is not { } text)
        {
            Scenes.GoTo(next);
            return;
        }

        DestoryFirstVideo();
        var screen = Assets.Pages.Open<StoryScr>(FilmPage, Element);
        screen.Element.Index = 0; // puts the page behind questions and tips, which stay readable
        screen.PlayVideo(Film.Parse(text, bp_user is { Sex: BpUser.Types.Sex.Woman }), () => Scenes.GoTo(next));
        Scenes.Prepare(next);
    }
}
