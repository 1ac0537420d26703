using Mofeng.Server.Slots;
using Msg.Pvpserver;

namespace Mofeng.Server.Play.Fights;

internal static class BattleReports
{
    /// <summary>
    /// Comes when a battle is set up and at each of the hero's turns. Its values hold for that battle only, so all that is
    /// kept is that there is one.
    /// </summary>
    public static SyncAttrRet Note(Player player, SyncAttr report)
    {
        player.Play.InBattle = true;
        return new();
    }
}
