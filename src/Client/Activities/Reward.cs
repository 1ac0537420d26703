using System.Collections;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>
/// A banner that tells what a finished task has paid: the title comes glyph by glyph, then a line for each thing and each kind of money. It
/// disappears by itself, and the hero can walk meanwhile.
/// </summary>
public sealed class Reward : GamePart, IPageAbout<RewardBundle>
{
    private const float Step = 0.12f, Away = -1500, Slide = 0.5f, Reading = 1.4f, ReadingLine = 0.08f, Fading = 1;

    [Part("title")] private readonly Element _title = null!;
    [Part("lines")] private readonly Rows _lines = null!;

    public void Init(RewardBundle about)
    {
        _lines.Show(LinesOf(about), static (slot, line) =>
        {
            slot.Find<Text>("line/Text").Value = line.Text;
            var icon = slot.Find<Image>("line/Image");
            icon.Element.Active = slot.Find("line/got").Active = line.Icon is not null;
            icon.Picture = line.Icon is null ? null : Assets.Pages.Picture(line.Icon);
        });
        StartRoutine(Anim());
    }

    /// <summary>
    /// The hero has left the map, so the banner closes. On a hidden map it would never end, and people do not speak as long as a banner is there.
    /// </summary>
    protected override void Disabled()
    {
        base.Disabled();
        Element.Destroy();
    }

    /// <summary>
    /// The name in the colour of its quality, except for the lowest quality: its colour is made for frames and too pale to be read.
    /// </summary>
    public static string NameToColorName(string name, BpQuality quality) => quality switch
    {
        BpQuality.White => $"【{name}】",
        BpQuality.Green or BpQuality.Blue or BpQuality.Purple or BpQuality.Orange => $"<color=quality{(int)quality}>【{name}】</color>",
        BpQuality.Other => $"<color=wash>【{name}】</color>",
        _ => name,
    };

    private static IEnumerable<(string Text, string? Icon)> LinesOf(RewardBundle reward)
    {
        foreach (var item in reward.Item)
            if (Describing.Kind(item.Id, Tables) is { Name.Length: > 0 } thing)
                yield return ($"获得{NameToColorName(thing.Name, thing.Quality)}×{item.NumBag}", null);
        if (reward.Coin != 0)
            yield return ($"×{reward.Coin}", "coin");
        if (reward.Gold != 0)
            yield return ($"×{reward.Gold}", "ingot");
        if (reward.Gongxian != 0)
            yield return ($"×{reward.Gongxian}", "gongxian");
        if (reward.Shengwang != 0)
            yield return ($"获得【声望值】×{reward.Shengwang}", null);
        if (reward.Lilianzhi != 0)
            yield return ($"×{reward.Lilianzhi}", "lilian");
    }

    private IEnumerator Anim()
    {
        Element[] lines = [.. Enumerable.Range(0, _lines.Count).Select(place => _lines[place].Find("line"))];
        foreach (var line in lines)
            line.Position = line.Position with { X = Away };
        foreach (var glyph in _title.Children)
            glyph.Active = false;
        yield return null;
        // A new chapter may begin at the same moment: the player reads its card first.
        yield return Wait.Until(static () => !StGame.GetInstance().ShowsChapter);

        foreach (var glyph in _title.Children)
        {
            var size = glyph.Scale;
            glyph.Active = true;
            glyph.Scale = size + new Vector2(3);
            glyph.ScaleTo(size, Step);
            yield return Wait.Seconds(Step);
        }

        foreach (var line in lines)
        {
            line.MoveTo(line.Position with { X = 0 }, Slide);
            yield return Wait.Seconds(Step);
        }

        yield return Wait.Seconds(Reading + (lines.Length * ReadingLine));
        Element.FadeTo(0, Fading);
        yield return Wait.Seconds(Fading / 2);
        Element.Destroy();
    }
}
