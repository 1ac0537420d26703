
namespace Mofeng.Client.Game;

/// <summary>The red points of the menu bar: what is worth a look in the bag, the martial arts, the forge and the practice room.</summary>
public sealed partial class StGame
{
    /// <param name="isAddequip">A piece has just come: it can only set the point, not take it away.</param>
    /// <param name="isAdditem">Not looked at.</param>
    public void SetRolepoint(bool isAddequip, bool isAdditem)
    {
        var isShown = CompareBagEquipToUser() || (!isAddequip && JudgeIsHaveSkillBook());
        if (isAddequip && !isShown)
            return;
        RoleRedpoint = isShown;
        (isShown ? ShowRedpoint : HideRedpoint)?.Invoke();
    }

    /// <summary>Whether an art that is of use to the hero can break through now.</summary>
    public bool IsWorthBreakthrough(BpSkill art) => Loadouts.IsInUse(art) && JudgeTupoIconIsHave(art);

    /// <param name="isAddItem">An item has just come: it can only set the point, not take it away.</param>
    /// <returns>Whether this call has shown the point.</returns>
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

    public void SetDuanzaoRedPoint() => (JudgeEquipCanStrenth() ? DuanzaoRedPoint : HideDuanzaoRedPoint)?.Invoke();

    /// <summary>Shares its point with the martial arts, which lie behind the same button.</summary>
    public bool SetLiangongRedpoint()
    {
        var isShown = PracticeSeats.HasResult;
        (isShown ? ShowSkillredpoint : HideSkillredpoint)?.Invoke();
        return isShown;
    }

    /// <summary>The one point of both: for an art that can break through, or else for a practice that has ended.</summary>
    public void SetArtsRedpoint()
    {
        if (!SetSkillRedpoint(false))
            SetLiangongRedpoint();
    }
}
