using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>Starts the music of the map the hero is on, after something else had silenced it.</summary>
    public void FocussetMusic(string json)
    {
        AudioHelper.Instance.StopBGM();
        AudioHelper.Instance.SilenceMusic();
        if (accountdata is { BgMusic: true } && MusicOfMap is { } music)
            AudioHelper.Instance.PlayMusic(music);
    }

    /// <summary>Lets the music of the map come back softly where it was left, when a sound that interrupted it is over.</summary>
    public void ReturnMusic(double after)
    {
        if (MusicOfMap is { } music)
            AudioHelper.Instance.PlayMusic(music, goesOn: true, after);
        else
            AudioHelper.Instance.StopBGM();
    }

    private string? MusicOfMap => Tables.GetDataMap() is null || bp_user.CurrentMapName.Length == 0
        ? null
        : Tables.GetDataMap(bp_user.CurrentMapName)?.GetData(DataMap.DataHeader.MUSIC);
}
