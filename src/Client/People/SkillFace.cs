/*
 * Writes one DataSkill row into the labels of a teacher's page. Show does it all in one pass and
 * keeps nothing of the art, so a changed art or blow needs another call. ArtWords turns the
 * numbers into words, while the two descriptions are taken from the row as they stand.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>A martial art as the page of a teacher shows it.</summary>
public sealed class SkillFace : Component
{
    [Part("Icon")] private readonly Thing _icon = null!;
    [Part("Name")] private readonly Text _name = null!;
    [Part("Type")] private readonly Text _kind = null!;
    [Part("Cost")] private readonly Text _cost = null!;
    [Part("Desc")] private readonly Text _effect = null!;
    [Part("Blow")] private readonly Text _blow = null!;
    [Part("Passive")] private readonly Text _passive = null!;
    [Part("Extra")] private readonly Text _story = null!;

    /// <param name="blow">What its blow would do.</param>
    public void Show(DataSkill art, string blow)
    {
        _icon.Show(art);
        _name.Value = ArtWords.Name(art);
        var kind = ArtWords.GetskillType(art.GetInt(DataSkill.DataHeader.TYPE));
        var element = ArtWords.elementAndType(art.GetInt(DataSkill.DataHeader.ELEMENT));
        // An art without an element gets its kind alone, so no empty 五行 label is left behind.
        _kind.Value = element.Length > 0 ? $"{kind} · 五行:{element}" : kind;
        _cost.Value = ArtWords.Cost(art);
        _effect.Value = art.GetData(DataSkill.DataHeader.desc);
        // The one text that is not worked out from the art here: the caller supplies it ready
        // made.
        _blow.Value = blow;
        _passive.Value = ArtWords.Passive(art, 1, "    + ", "%");
        _story.Value = art.GetData(DataSkill.DataHeader.extradesc);
    }
}
