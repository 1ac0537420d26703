/*
 * Plays a film as a row of still pictures that slide or zoom, with lines of text and music.
 * PlayVideo keeps the callback and starts the routine Show, which hands each shot to Turn, waits
 * out its seconds and then fades the page out. Turn works with two stacked images, so one shot can
 * blend into the next. The end of Show and the button both lead to VideoEnd, which gives control
 * back to the caller.
 */
using System.Collections;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>
/// Shows a film. It ends by itself or when the player presses "pass", and then calls back once. Behind another window it waits.
/// </summary>
public sealed class StoryScr : GamePart
{
    private const float Zoom = 1.14f, Fade = 1.2f, Curtain = 0.8f;

    [Part("frame")] private readonly Element _frame = null!;
    [Part("frame/old")] private readonly Image _old = null!;
    [Part("frame/new")] private readonly Image _new = null!;
    [Part("words")] private readonly Text _words = null!;
    [Part("song")] private readonly Text _song = null!;
    [Part("pass")] private readonly Button _pass = null!;

    private Action? _ended;

    public void PlayVideo(Film film, Action ended)
    {
        _ended = ended;
        AudioHelper.Instance.PlayMusic(film.Music);
        StartRoutine(Show(film));
    }

    public void StopVideo()
    {
        // Stopped first, so that Show can neither turn to another shot nor reach VideoEnd later by
        // itself.
        StopRoutines();
        VideoEnd();
    }

    protected override void Wake() => _pass.SetClick(StopVideo);

    private IEnumerator Show(Film film)
    {
        while (!Stage.IsInFront)
            yield return null;
        for (var i = 0; i < film.Shots.Count; i++)
        {
            Turn(film.Shots[i]);
            if (i + 1 < film.Shots.Count)
                Stage.Expect(PictureOf(film.Shots[i + 1])); // loads the next picture while this one is shown
            yield return SecondsInFront(film.Shots[i].Seconds);
        }

        // The three fades run together, and the wait of the same length holds the callback back
        // until they are over.
        _words.Element.FadeTo(0, Curtain);
        _song.Element.FadeTo(0, Curtain);
        _frame.FadeTo(0, Curtain);
        yield return Wait.Seconds(Curtain);
        VideoEnd();
    }

    /// <summary>Fades the next picture in over the old one, which goes on moving meanwhile.</summary>
    private void Turn(Film.Shot shot)
    {
        var (old, next) = (_old.Element, _new.Element);
        old.KillTweens();
        next.KillTweens();
        // The old image takes over picture, place and scale just as the new one stood, so the view
        // does not jump when the new one turns transparent.
        _old.Picture = _new.Picture;
        (old.Position, old.Scale) = (next.Position, next.Scale);
        _new.Picture = PictureOf(shot);
        next.Alpha = 0;
        next.FadeTo(1, Fade);
        Move(next, shot);
        Say(_words, shot.Words);
        Say(_song, shot.Song);
    }

    private static Sprite? PictureOf(Film.Shot shot) => Assets.Pages.Picture(shot.Picture);

    private static void Move(Element picture, Film.Shot shot)
    {
        // At a width of 1000 the slack is 70, and a pan to the right slides from 70 to -70. The
        // extra Fade makes the motion outlast the shot's own seconds.
        float slack = picture.Size.X * (Zoom - 1) / 2, seconds = shot.Seconds + Fade;
        // When the view moves to the right, the picture moves to the left.
        var from = shot.Pan switch { Film.Pan.Right => slack, Film.Pan.Left => -slack, _ => 0 };
        picture.Position = new Vector2(from, 0);
        picture.Scale = new Vector2(shot.Pan == Film.Pan.In ? 1 : Zoom);
        // Without a sideways start the picture zooms: In grows from 1 to 1.14, any other shrinks
        // from 1.14 to 1.
        if (from != 0)
            picture.MoveTo(new Vector2(-from, 0), seconds).Ease(Ease.Linear);
        else
            picture.ScaleTo(shot.Pan == Film.Pan.In ? Zoom : 1, seconds).Ease(Ease.Linear);
    }

    private static void Say(Text line, string text)
    {
        line.Value = text;
        line.Element.Alpha = 0;
        line.Element.FadeTo(1, Fade);
    }

    private void VideoEnd()
    {
        // Emptied before the call, so a second pass through here finds null and calls nobody.
        var ended = _ended;
        _ended = null;
        _pass.Element.Active = false;
        AudioHelper.Instance.ExpectMusic();
        ended?.Invoke();
    }
}
