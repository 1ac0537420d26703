namespace Mofeng.Client.Game;

// The game itself does not use these members. Pages that are written elsewhere may need them.
public sealed partial class AudioHelper
{
    public void StopAudio(AudioSource? source) => source?.Stop();
}
