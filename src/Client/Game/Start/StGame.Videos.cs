using System.Collections;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>The film of the first start and the one after a new role. Both lead into a scene, seen to the end or not.</summary>
public sealed partial class StGame
{
    private const string FilmPage = "video", FilmArchive = "reels.mossbin";

    public void PlayFirstVideo() => Play("opening", GameScene.FirstUIforGame);

    public void PlayVideo() => StartRoutine(SaveAndPlay());

    /// <summary>Takes the film's last picture away; the next scene does so when it stands.</summary>
    public void DestoryFirstVideo() => Element.TryFind(FilmPage)?.Destroy();

    /// <summary>The film is long, and whoever ends the game in it wants his hero back.</summary>
    private IEnumerator SaveAndPlay()
    {
        yield return SaveBeside();
        Play("newrole", GameScene.MAIN);
    }

    private void Play(string film, GameScene next)
    {
        notice.HideSlider();
        if (Archive.Open(Assets.GetPath(FilmArchive), Stage.Host)?.Text(film) is not { } text)
        {
            SetScene(next);
            return;
        }

        DestoryFirstVideo();
        var screen = Assets.Pages.Open<StoryScr>(FilmPage, Element);
        screen.Element.Index = 0; // questions and tips stay in front
        screen.PlayVideo(Film.Parse(text, bp_user is { Sex: BpUser.Types.Sex.Woman }), () => SetScene(next));
        _preparation?.Stop();
        _preparation = StartRoutine(PrepareFor(next));
    }
}
