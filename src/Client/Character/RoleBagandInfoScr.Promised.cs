namespace Mofeng.Client.Character;

// The game itself does not use these members. Pages that are written elsewhere may need them.
public sealed partial class RoleBagandInfoScr
{
    public void RoleInfoOnclick() => _sides.Chosen = HeroSide;
}
