using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>Starts the music of the map the hero is on, after something else had silenced it.</summary>
    public void FocussetMusic(string json)
    {
        AudioHelper.Instance.StopBGM();
        if (accountdata is not { BgMusic: true })
            return;
        var resources = StResource.GetInstance();
        if (resources.GetDataMap() is null || bp_user.CurrentMapName.Length == 0)
            return;
        if (resources.GetDataMap(bp_user.CurrentMapName) is { } map)
            AudioHelper.Instance.PlayMusic(map.GetData(DataMap.DataHeader.MUSIC));
    }
}
