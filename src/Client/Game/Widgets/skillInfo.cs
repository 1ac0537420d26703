using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>A short card about a martial art, for arts that a person can teach.</summary>
public sealed class skillInfo : GamePart
{
    [Part("panel")] private readonly Shortcut _panel = null!;
    [Part("panel/img")] private readonly Thing _icon = null!;
    [Part("panel/name")] private readonly Text _name = null!;
    [Part("panel/part")] private readonly Text _origin = null!;
    [Part("panel/desc")] private readonly Text _saying = null!;
    [Part("panel/use")] private readonly Text _use = null!;
    [Part("panel/wuli")] private readonly Text _force = null!;
    [Part("panel/neili")] private readonly Text _inner = null!;
    [Part("panel/fujia")] private readonly Text _added = null!;
    [Part("panel/att")] private readonly Text _passive = null!;

    /// <summary>Opens the card.</summary>
    /// <param name="skill">The hero's record of the art. The strength of its blow depends on his level.</param>
    public void UpdateRightBySkill(BpSkill skill)
    {
        if (Tables.GetDataSkill($"{skill.Serial}") is not { } row)
            return;
        Element.Active = true;
        Element.ToFront();
        _icon.Show(row);
        _name.Value = ArtWords.Name(row);
        _origin.Value = ArtWords.Origin(row);
        _saying.Value = row.GetData(DataSkill.DataHeader.extradesc);
        _use.Value = row.GetData(DataSkill.DataHeader.desc);
        _passive.Value = ArtWords.Passive(row, 1, "    + ", "%");
        ShowPower(row, Math.Max(1, skill.Level)); // an art that he has not learned is shown at its first level
    }

    protected override void Wake() => _panel.Action = () => Element.Active = false;

    /// <summary>
    /// A press beside the card closes it, and also does what it would do without the card. So the player gets from one art to the next with
    /// one press.
    /// </summary>
    protected override void EachFrame()
    {
        if (Stage.Pointer.JustPressed && Stage.Pointer.LastPressed?.IsBelow(_panel.Element) != true)
            Element.Active = false;
    }

    private void ShowPower(DataSkill row, int level)
    {
        var blows = row.IsOuter ? ArtPower.Of(row, level, Tables) : [];
        var blow = blows.Cast<ArtPower?>().FirstOrDefault();
        _force.Value = blow is null ? "" : "武力系数： " + Figures.Shown(blow.Value.Force);
        _inner.Value = blow is null ? "" : "内力系数： " + Figures.Shown(blow.Value.Inner);
        _added.Value = blow is null ? "" : "附加伤害： " + Figures.Shown(blow.Value.Added);
    }
}
