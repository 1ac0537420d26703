using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>What one can read of a martial art before one knows it.</summary>
public sealed class SkillFace : Component
{
    [Part("Quality")] private readonly Image _quality = null!;
    [Part("Quality/Icon")] private readonly Image _icon = null!;
    [Part("Name")] private readonly Text _name = null!;
    [Part("Type")] private readonly Text _kind = null!;
    [Part("Desc")] private readonly Text _effect = null!;
    [Part("Passive")] private readonly Text _passive = null!;
    [Part("Extra")] private readonly Text _story = null!;

    public void Show(DataSkill art)
    {
        _quality.Picture = StGame.GetInstance().GetItemqualitysprite(art.GetInt(DataSkill.DataHeader.QUALITY));
        _icon.Picture = StResource.GetInstance().GetSkillIcon(art.GetData(DataSkill.DataHeader.ICON));
        _name.Value = art.GetData(DataSkill.DataHeader.NAME);
        _kind.Value = SkillWords.Element(art) is { Length: > 0 } element ? $"{SkillWords.Kind(art)} · 五行:{element}" : SkillWords.Kind(art);
        _effect.Value = art.GetData(DataSkill.DataHeader.desc);
        _passive.Value = SkillWords.Passive(art);
        _story.Value = art.GetData(DataSkill.DataHeader.extradesc);
    }
}
