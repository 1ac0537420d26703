using Mofeng.Client.Game;

namespace Mofeng.Client.World;

/// <summary>Out of the main scene into a fight.</summary>
public sealed partial class MainController
{
    /// <summary>Fights a person on the map. If no art is in the hero's loadout, the player is asked whether he wants to put one in first.</summary>
    public void Duel(BpNPC npc)
    {
        if (Game.Loadouts.IsReady)
            Fight(npc);
        else
            Game.Ask("当前套路没有武功，是否前往设置", "确认", "取消", OnClickConfirm, OnClickCancel);
    }

    private void OnClickConfirm() => _menu.SkillBtnOnClick(ArtPages.Loadouts, "");

    private void OnClickCancel()
    {
        if (currentElement?.CurrentNpc is { } npc)
            Fight(npc);
    }

    private void Fight(BpNPC npc)
    {
        astar.Stop();
        Game.BeginDuel(npc);
    }
}
