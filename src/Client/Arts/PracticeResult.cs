/*
 * Fills the result page from two sources: the art as it was kept before collecting, and the
 * server's answer with the level reached. Before has to be captured ahead of collecting, because
 * the old level, experience and blow are read only from there. OpenAndFillResultPage shows the
 * page by activating its element, and the button set in Wake hides it again without destroying it.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Msg.Skill;

namespace Mofeng.Client.Arts;

/// <summary>The page with the result of a practice. It stays open until the player closes it.</summary>
public sealed class PracticeResult : GamePart
{
    [Part("page/head")] private readonly Portrait _head = null!;
    [Part("page/time")] private readonly Text _hours = null!;
    [Part("page/last")] private readonly ArtStep _last = null!;
    [Part("page/now")] private readonly ArtStep _now = null!;
    [Part("page/shulian")] private readonly Text _gain = null!;
    [Part("page/level")] private readonly Text _levels = null!;
    [Part("page/blow")] private readonly Text _blow = null!;
    [Part("page/seal")] private readonly Element _seal = null!;
    [Part("page/enterbtn")] private readonly Button _enter = null!;

    public void OpenAndFillResultPage(Before before, LGChangeAttrRet now)
    {
        if (Tables.GetDataSkill($"{now.Id}") is not { } row)
            return;
        Element.Active = true;
        Element.ToFront();
        var cap = Game.LevelToMaxLevel(before.Art.Tupo);
        // The answer supplies only the art and its level, so the proficiency is worked out here
        // from the hours, the food and the hero's present attribute. Usable then cuts it to what
        // counts up to the cap.
        var gain = Practice.Gain(before.Practice.Hours, before.Practice.FoodPercent, Game.GetUser().Attributes.Of(BpAttributeName.Com), Tables);
        _head.ShowHero();
        _hours.Value = $"练功{before.Practice.Hours}小时";
        _last.Show(row, $"{before.Art.Level}/{cap}");
        _now.Show(row, $"{now.NowLevel}/{cap}");
        _gain.Value = $"熟练度 +{Proficiency.Usable(new(before.Art.Level, before.Art.Exp), gain, cap, Tables)}";
        _levels.Value = $"提升{now.NowLevel - before.Art.Level}级";
        var blow = Game.Prowess.Of(now.Id, now.NowLevel);
        // With a blow of 120 before and 150 now, the seal shows beside 120→150; an equal or lower
        // blow leaves both out.
        _seal.Active = blow > before.Blow;
        _blow.Value = blow > before.Blow ? $"打{Game.Prowess.Rival}：{before.Blow}→{blow}" : "";
    }

    public void CloseResultPage() => Element.Active = false;

    protected override void Wake() => _enter.SetClick(CloseResultPage);

    /// <summary>What was practised, and the art and its blow as they were before the result was collected.</summary>
    public sealed record Before(Practised Practice, BpSkill Art, int Blow);
}
