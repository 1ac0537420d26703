
namespace Mofeng.Client.Game;

/// <summary>
/// The red points of the menu bar. They tell the player when the hero can do something new in his bag, with his arts, at the forge or in
/// the practice room.
/// </summary>
public sealed partial class StGame
{
    /// <param name="isAddequip">The bag has just got a piece of equipment: this can only switch the point on, not off.</param>
    /// <param name="isAdditem">Not used.</param>
    public void SetRolepoint(bool isAddequip, bool isAdditem)
    {
        var isShown = Gear.HasBetterInBag || (!isAddequip && Consumables.HasManual);
        if (isAddequip && !isShown)
            return;
        RoleRedpoint = isShown;
        (isShown ? ShowRedpoint : HideRedpoint)?.Invoke();
    }

    /// <summary>Whether an art that the hero uses can break through now.</summary>
    public bool IsWorthBreakthrough(BpSkill art) => Loadouts.IsInUse(art) && JudgeTupoIconIsHave(art);

    /// <param name="isAddItem">The bag has just got an item: this can only switch the point on, not off.</param>
    /// <returns>Whether this call has switched the point on.</returns>
    public bool SetSkillRedpoint(bool isAddItem)
    {
        if (isAddItem && SkillRedpoint)
            return false;
        var isShown = listSkill.Values.Any(IsWorthBreakthrough);
        if (isAddItem && !isShown)
            return false;
        SkillRedpoint = isShown;
        (isShown ? ShowSkillredpoint : HideSkillredpoint)?.Invoke();
        return isShown;
    }

    public void SetDuanzaoRedPoint() => (Smithy.CanStrengthenAny ? DuanzaoRedPoint : HideDuanzaoRedPoint)?.Invoke();

    /// <summary>Practice has the same point as the martial arts, since both are behind the same button.</summary>
    public bool SetLiangongRedpoint()
    {
        var isShown = PracticeSeats.HasResult;
        (isShown ? ShowSkillredpoint : HideSkillredpoint)?.Invoke();
        return isShown;
    }

    /// <summary>Sets the point that arts and practice share: on if an art can break through, or if a practice has ended.</summary>
    public void SetArtsRedpoint()
    {
        if (!SetSkillRedpoint(false))
            SetLiangongRedpoint();
    }
}
