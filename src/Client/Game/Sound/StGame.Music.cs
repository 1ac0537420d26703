namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>The music that the map has chosen for its hour. Kept here, because the map is switched off when a fight ends and its music returns.</summary>
    private string? _musicOfMap;

    /// <summary>The map sounds like this from now on, also after whatever interrupts it.</summary>
    public void PlayMusicOfMap(string music)
    {
        _musicOfMap = music;
        AudioHelper.Instance.PlayMusic(music, goesOn: true);
    }

    /// <summary>Starts the music of the map the hero is on, after something else had silenced it.</summary>
    public void FocussetMusic(string json)
    {
        AudioHelper.Instance.StopBGM();
        AudioHelper.Instance.SilenceMusic();
        if (accountdata is { BgMusic: true } && _musicOfMap is { } music)
            AudioHelper.Instance.PlayMusic(music);
    }

    /// <summary>Lets the music of the map come back softly where it was left, when a sound that interrupted it is over.</summary>
    public void ReturnMusic(double after)
    {
        if (_musicOfMap is { } music)
            AudioHelper.Instance.PlayMusic(music, goesOn: true, after);
        else
            AudioHelper.Instance.StopBGM();
    }
}
