using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>What a pupil sees of a martial art.</summary>
public sealed class SkillFace : Component
{
    [Part("Icon")] private readonly Thing _icon = null!;
    [Part("Name")] private readonly Text _name = null!;
    [Part("Origin")] private readonly Text _origin = null!;
    [Part("Desc")] private readonly Text _effect = null!;
    [Part("Passive")] private readonly Text _passive = null!;
    [Part("Extra")] private readonly Text _story = null!;

    public void Show(DataSkill art)
    {
        _icon.Show(art);
        _name.Value = ArtWords.Name(art);
        _origin.Value = ArtWords.Origin(art);
        _effect.Value = art.GetData(DataSkill.DataHeader.desc);
        _passive.Value = ArtWords.Passive(art, 1, "    + ", "%");
        _story.Value = art.GetData(DataSkill.DataHeader.extradesc);
    }
}
