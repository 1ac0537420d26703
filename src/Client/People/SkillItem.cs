using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>A martial art in a list, and whether the hero knows it.</summary>
public sealed class SkillItem : ChoiceRow
{
    [Part("Bg")] public readonly Button btn_item = null!;

    [Part("Icon")] private readonly Thing image_icon = null!;
    [Part("Name")] private readonly Text text_name = null!;
    [Part("Type")] private readonly Text text_type = null!;
    [Part("Known")] private readonly Element _known = null!;

    private int _art;

    /// <summary>Looked up anew each time: after a lost link the game has new records.</summary>
    public BpSkill skill => Game.GetSkill(KeyOf(_art))!;

    protected override Button Button => btn_item;

    public void Init(BpSkill art, DataSkill row)
    {
        _art = art.Serial;
        image_icon.Show(row);
        image_icon.SetClick(btn_item.Click);
        text_name.Value = row.GetData(DataSkill.DataHeader.NAME);
        text_type.Value = ArtWords.GetskillType(row.GetInt(DataSkill.DataHeader.TYPE));
        ShowKnown();
    }

    public void ShowKnown() => _known.Active = skill.Level > 0;
}
