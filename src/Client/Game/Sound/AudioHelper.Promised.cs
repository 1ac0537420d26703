namespace Mofeng.Client.Game;

// The game itself does not use these names, but pages that are written elsewhere may.
public sealed partial class AudioHelper
{
    public void StopAudio(AudioSource? source) => source?.Stop();
}
