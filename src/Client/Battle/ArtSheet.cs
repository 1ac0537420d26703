using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataSkillEffect.DataHeader;
using Skill = Mofeng.Rules.Tables.DataSkill.DataHeader;

namespace Mofeng.Client.Battle;

/// <summary>What a martial art does, at the level that the hero has reached in it.</summary>
public sealed class ArtSheet : GamePart
{
    private const int Waigong = 1;
    private const string Blow = "1";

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
        _icon.Picture = Tables.GetSkillIcon(art.GetData(Skill.ICON));
        _frame.Picture = Game.GetItemqualitysprite(art.GetInt(Skill.QUALITY));
        _school.Value = Tables.GetDataSchool(art.GetData(Skill.SCHOOL))?.GetData(DataSchool.DataHeader.NAME) ?? "";
        _name.Value = $"<color={FightTexts.color_name(art.GetInt(Skill.QUALITY))}>{art.GetData(Skill.NAME)}</color> ";
        _saying.Value = art.GetData(Skill.extradesc);
        _kind.Value = FightTexts.GetskillType(art.GetInt(Skill.TYPE));
        _element.Value = FightTexts.ElementName(art.GetInt(Skill.ELEMENT));
        _growth.Value = FightTexts.GetPAsAtt(art.GetData(Skill.PAS_ATTR), Tables);
        _effect.Value = art.GetData(Skill.desc);
        ShowBlow(art, Game.GetSkill(art.GetData(Skill.SERIAL))?.Level ?? 0);
    }

    private void ShowBlow(DataSkill art, int level)
    {
        _force.Value = _inner.Value = _fixed.Value = "";
        if (art.GetInt(Skill.TYPE) != Waigong)
            return;
        var blow = ListCell.Ids(art.GetData(Skill.EFFECT)).Select(id => Tables.date_skillEffect.GetValueOrDefault(id))
            .FirstOrDefault(row => row?.GetData(EFFECTTYPE) == Blow);
        if (blow is null)
            return;
        _force.Value = "武力系数： " + Figures.Text(AtLevel(BASE_WU, ADD_WU) / 100);
        _inner.Value = "内力系数： " + Figures.Text(AtLevel(BASE_NEI, ADD_NEI) / 100);
        _fixed.Value = "附加伤害： " + Figures.Text(AtLevel(BASE_DMG, ADD_DMG));

        float AtLevel(DataSkillEffect.DataHeader start, DataSkillEffect.DataHeader growth) =>
            blow.GetInt(start) + (float.TryParse(blow.GetData(growth), CultureInfo.InvariantCulture, out var more) ? more : 0) * (level - 1);
    }
}
