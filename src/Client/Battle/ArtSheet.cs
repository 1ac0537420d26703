/*
 * Fills one sheet with the texts and pictures of a martial art, taken from its table row. Show
 * writes everything that is the same for all heroes, then passes the hero's level to ShowBlow for
 * the figures of the blow. The same sheet serves one art after another, so every field is written
 * on each call, with empty text where there is nothing to tell.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Skill = Mofeng.Rules.Tables.DataSkill.DataHeader;

namespace Mofeng.Client.Battle;

/// <summary>What a martial art does, at the level that the hero has reached in it.</summary>
public sealed class ArtSheet : GamePart
{
    [Part("img")] private readonly Image _icon = null!;
    [Part("qua")] private readonly Image _frame = null!;
    [Part("quality")] private readonly Text _school = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("desc")] private readonly Text _saying = null!;
    [Part("part")] private readonly Text _kind = null!;
    [Part("element")] private readonly Text _element = null!;
    [Part("title2/att")] private readonly Text _growth = null!;
    [Part("title1/desc")] private readonly Text _effect = null!;
    [Part("title1/wuli")] private readonly Text _force = null!;
    [Part("title1/neili")] private readonly Text _inner = null!;
    [Part("title1/fujia")] private readonly Text _fixed = null!;

    public void Show(DataSkill art)
    {
        _icon.Picture = Assets.GetSkillIcon(art.GetData(Skill.ICON));
        _frame.Picture = Labels.Frame(art.GetInt(Skill.QUALITY));
        // A school that is not in the table leaves the line empty.
        _school.Value = Tables.GetDataSchool(art.GetData(Skill.SCHOOL))?.GetData(DataSchool.DataHeader.NAME) ?? "";
        _name.Value = ArtWords.Name(art);
        _saying.Value = art.GetData(Skill.extradesc);
        _kind.Value = ArtWords.GetskillType(art.GetInt(Skill.TYPE));
        _element.Value = ArtWords.elementAndType(art.GetInt(Skill.ELEMENT));
        _growth.Value = ArtWords.Passive(art, 1, "    + ", "%");
        _effect.Value = art.GetData(Skill.desc);
        // An art that the hero has not learnt is shown at level 0. Only the blow's figures receive
        // the level.
        ShowBlow(art, Game.GetSkill(art.GetData(Skill.SERIAL))?.Level ?? 0);
    }

    private void ShowBlow(DataSkill art, int level)
    {
        // ArtPower is a value type, so without the cast an empty sequence would give a zeroed blow
        // instead of null. Arts that are not outer give null as well, and only the first blow is
        // shown.
        var blow = art.IsOuter ? ArtPower.Of(art, level, Tables).Cast<ArtPower?>().FirstOrDefault() : null;
        // Null clears all three lines, or the figures of the art shown before would remain.
        _force.Value = blow is null ? "" : "武力系数： " + Figures.Shown(blow.Value.Force);
        _inner.Value = blow is null ? "" : "内力系数： " + Figures.Shown(blow.Value.Inner);
        _fixed.Value = blow is null ? "" : "附加伤害： " + Figures.Shown(blow.Value.Added);
    }
}
