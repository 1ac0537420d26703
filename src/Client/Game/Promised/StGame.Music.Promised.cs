using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Game;

// The game itself uses none of these members: it plays all sound with AudioHelper. They are kept for pages that are written outside this
// repository.
public sealed partial class StGame
{
    private const int FadeSteps = 25;
    private const float FadeStepTime = 0.01f;

    /// <summary>Clips that <see cref="StMusic"/> finds by their numbers.</summary>
    public AudioClip?[] GameAudio = new AudioClip?[5];

    public AudioClip? ac_button, ac_button_battle;

    private Routine? _crossFade;

    public AudioSource as_bgm => field ??= new AudioSource(Stage);

    public AudioSource as_sound => field ??= new AudioSource(Stage);

    /// <summary>Fades out the music that plays, and fades in another piece.</summary>
    public void SetBGM(AudioClip? clip)
    {
        if (clip is not null && as_bgm.clip?.Name == clip.Name)
            return;
        _crossFade?.Stop();
        _crossFade = StartRoutine(CrossFade(clip));
    }

    public void SoundButton() => Sound(ac_button ??= Assets.GetAudioClip(SoundNames.Click));

    public void SoundButtonBattle() => Sound(ac_button_battle ??= Assets.GetAudioClip(SoundNames.Click));

    private void Sound(AudioClip? clip)
    {
        as_sound.clip = clip;
        as_sound.Play();
    }

    private IEnumerator CrossFade(AudioClip? clip)
    {
        for (var step = FadeSteps; step > 0; step--)
        {
            as_bgm.volume = (float)step / FadeSteps;
            yield return Wait.Seconds(FadeStepTime);
        }

        as_bgm.volume = 0;
        as_bgm.clip = clip;
        as_bgm.Play();
        for (var step = 0; step < FadeSteps; step++)
        {
            as_bgm.volume = (float)step / FadeSteps;
            yield return Wait.Seconds(FadeStepTime);
        }

        as_bgm.volume = 1;
    }
}
