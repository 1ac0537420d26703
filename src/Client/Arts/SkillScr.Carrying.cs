using Mofeng.Engine.Core;

namespace Mofeng.Client.Arts;

/// <summary>
/// The player can drag an art from the list into a loadout. Within the list the same movement scrolls, so the art follows the pointer only
/// outside the list.
/// </summary>
public sealed partial class SkillScr
{
    private BpSkill? _carried;

    private void Carry()
    {
        var pointer = Stage.Pointer;
        if (pointer.JustPressed)
            _carried = IsAtLoadouts && pointer.LastPressed is { } pressed && pressed.IsBelow(_list.Element) ? pressed.GetInParents<SkillItemController>()?.skill : null;
        if (_carried is not { } art)
            return;
        var isBeside = !_list.Element.Contains(pointer.Position);
        if (pointer.IsDown)
        {
            _loadouts.Carry(isBeside ? art : null, pointer.Position);
            return;
        }

        _carried = null;
        _loadouts.Carry(null, pointer.Position);
        if (isBeside && IsAtLoadouts)
            _loadouts.Drop(art, pointer.Position);
    }
}
