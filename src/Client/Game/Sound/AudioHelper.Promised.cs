namespace Mofeng.Client.Game;

// The game does without these names. Pages that are written elsewhere may count on them.
public sealed partial class AudioHelper
{
    public void StopAudio(AudioSource? source) => source?.Stop();
}
