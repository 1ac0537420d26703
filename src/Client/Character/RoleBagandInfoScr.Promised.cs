namespace Mofeng.Client.Character;

// The game does without these names. Pages that are written elsewhere may count on them.
public sealed partial class RoleBagandInfoScr
{
    public void RoleInfoOnclick() => _sides.Chosen = HeroSide;
}
