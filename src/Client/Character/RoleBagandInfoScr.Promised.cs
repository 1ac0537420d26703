namespace Mofeng.Client.Character;

// The game itself does not use these names, but pages that are written elsewhere may.
public sealed partial class RoleBagandInfoScr
{
    public void RoleInfoOnclick() => _sides.Chosen = HeroSide;
}
