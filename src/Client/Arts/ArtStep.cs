using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>An art with its level, before or after a practice or a breakthrough.</summary>
public sealed class ArtStep : Component
{
    [Part("Image")] private readonly Thing _icon = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("level")] private readonly Text _level = null!;

    public void Show(DataSkill art, string level)
    {
        _icon.Show(art);
        _name.Value = ArtWords.Name(art);
        _level.Value = level;
    }
}
