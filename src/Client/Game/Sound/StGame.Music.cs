namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>
    /// The music that the map has chosen for the hour of the day. It is kept here because the map is switched off during a fight, after
    /// which its music returns.
    /// </summary>
    private string? _musicOfMap;

    /// <summary>Plays music for the map. After a fight or another interruption the same music returns.</summary>
    public void PlayMusicOfMap(string music)
    {
        _musicOfMap = music;
        AudioHelper.Instance.PlayMusic(music, goesOn: true);
    }

    /// <summary>Starts the music of the map again from its beginning: after an advert, and when the player switches music on.</summary>
    public void FocussetMusic(string json)
    {
        AudioHelper.Instance.StopBGM();
        AudioHelper.Instance.SilenceMusic();
        if (accountdata is { BgMusic: true } && _musicOfMap is { } music)
            AudioHelper.Instance.PlayMusic(music);
    }

    /// <summary>When a sound that has interrupted the map's music is over, fades the music in again from where it was left.</summary>
    public void ReturnMusic(double after)
    {
        if (_musicOfMap is { } music)
            AudioHelper.Instance.PlayMusic(music, goesOn: true, after);
        else
            AudioHelper.Instance.StopBGM();
    }
}
