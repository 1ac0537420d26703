using System.Collections;
using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The card for a new chapter of the story: a scroll that unrolls, stays, and closes when the player taps it.</summary>
public sealed class chapterscr : GamePart
{
    private const float Unrolling = 1.5f, Reading = 1, Leaving = 0.3f;
    private const int MostChapters = 99;

    [Part("Image/main")] private readonly Element _paper = null!;
    [Part("Image/main/picture")] private readonly Image _picture = null!;
    [Part("Image/main/title")] private readonly Text _title = null!;
    [Part("Image/main/text")] private readonly Text _text = null!;

    private Button _card = null!;

    /// <summary>The number of the chapter whose picture is a night: dark text could not be read there.</summary>
    [Setting]
    public int Night { get; set; }

    public void SetText(string title, string text)
    {
        _title.Value = title;
        _text.Value = text;
        _picture.Picture = PictureOf(title);
        if (title != StGame.TitleOfChapter(Night))
            return;
        _title.Colour = Palette.Read("gold") ?? _title.Colour;
        _text.Colour = Palette.Read("paper") ?? _text.Colour;
        _title.Outline = _text.Outline = Palette.Read("#171C2480") ?? _text.Outline;
    }

    /// <summary>Unrolls the scroll. Taps are ignored until the player has had time to read.</summary>
    public IEnumerator Anim()
    {
        var size = _paper.Size;
        _paper.Size = size with { X = 0 };
        Element.Alpha = 0;
        Element.FadeTo(1);
        _paper.SizeTo(size, Unrolling).Ease(Ease.InOut);
        yield return Wait.Seconds(Unrolling + Reading);
        _card.Interactable = true;
        _card.SetClick(DestoryThisobj);
    }

    public void DestoryThisobj()
    {
        _card.SetClick(null);
        _paper.SizeTo(_paper.Size with { X = 0 }, Leaving).Ease(Ease.In);
        Element.FadeTo(0, Leaving).Ease(Ease.In).Then(Element.Destroy);
    }

    protected override void Wake()
    {
        _card = Element.Get<Button>();
        Element.Get<Shortcut>().Action = _card.Click; // set from the start, so that the key does not reach the scene behind
        Element.Add(new Shortcut { Key = Key.Enter, Action = _card.Click }); // by which the player has just led the talk to its end
        StartRoutine(Anim());
    }

    /// <summary>The picture of a chapter, whose number is found by the title.</summary>
    private static Sprite? PictureOf(string title)
    {
        var chapter = Enumerable.Range(1, MostChapters).FirstOrDefault(number => title == StGame.TitleOfChapter(number));
        return Assets.Pages.Picture(string.Create(CultureInfo.InvariantCulture, $"chapter_{chapter}"));
    }
}
