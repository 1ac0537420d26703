/*
 * Plays short effects, either from a component on an element or from code through the static Play.
 * With Isbtn set, the component hooks the element's button or toggle in its first frame; otherwise
 * it sounds when it is enabled. Both ways end in the static Play, which checks the player's
 * setting and turns the effect into a clip name.
 */
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Plays a certain sound for a button, a toggle, or a page that opens.</summary>
public sealed class music : Component
{
    public enum soundeffect
    {
        button = 1, page, getcoin, taskover, allbtn, wearequip, btnright, btnwrong, tips, win, lose, splash, bite,
    }

    [Setting]
    public bool Isbtn { get; set; }

    [Setting]
    public soundeffect effect { get; set; }

    /// <summary>Plays a sound from code, for events that are not a press.</summary>
    public static void Play(soundeffect effect)
    {
        // Only a setting of false silences effects; while accountdata is null they are still
        // played.
        if (StGame.GetInstance().accountdata is { SoundEffect: false })
            return;
        if (StResource.GetInstance().GetAudioClip(ClipOf(effect)) is { } clip)
            AudioHelper.Instance.Play(AudioType.AudioEffect, Vector2.Zero, clip, isLoop: false);
    }

    /// <summary>
    /// btnwrong has no arm of its own and takes the last one, as does an effect left at 0, since
    /// the enum begins at 1.
    /// </summary>
    private static string ClipOf(soundeffect effect) => effect switch
    {
        soundeffect.button => SoundNames.Click,
        soundeffect.page => SoundNames.Page,
        soundeffect.getcoin => SoundNames.Coins,
        soundeffect.taskover => SoundNames.Complete,
        soundeffect.allbtn or soundeffect.tips => SoundNames.Scroll,
        soundeffect.wearequip => SoundNames.Equip,
        soundeffect.btnright => SoundNames.Right,
        soundeffect.win => SoundNames.Win,
        soundeffect.lose => SoundNames.Lose,
        soundeffect.splash => SoundNames.Splash,
        soundeffect.bite => SoundNames.Bite,
        _ => SoundNames.Wrong,
    };

    protected override void FirstFrame()
    {
        if (!Isbtn)
            return;
        // If the element has both, only the button is hooked.
        if (Element.GetOrNull<Button>() is { } button)
            button.Tapped += Play;
        else if (Element.GetOrNull<Toggle>() is { } toggle)
            toggle.Changed += _ => Play();
    }

    protected override void Enabled()
    {
        if (!Isbtn)
            Play();
    }

    private void Play() => Play(effect);
}
