using System.Collections;
using System.Globalization;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Workshop;

/// <summary>
/// Plays what the developer has written into the fields. Times are sixtieths of a second; the next step follows after the delay.
/// </summary>
public sealed partial class BattleController
{
    private static readonly string[] Captions = ["Effect", "Time", "Dely"];

    /// <summary>The place at which the opponent is struck, seen from the middle between the two figures.</summary>
    private static readonly Vector2 Chest = new(430, 0);

    [Part("Stage/Units/camera/particles")] private readonly Element _particles = null!;

    private readonly List<Cue> texiaos = [];
    private readonly HashSet<Cue> _loaded = [];
    private DMG dmg;

    private Scenery Scenery => field ??= new(camera, bg, _particles, Chest);

    private void OnClickPlay()
    {
        Fite();
        ShowInputs(false);
        StartRoutine(PlayAnim());
    }

    /// <summary>Reads the fields, and shows them as the table of timelines has them.</summary>
    private void Fite()
    {
        texiaos.Clear();
        dmg = new DMG(toggle_CRI.On, toggle_EVA.On, toggle_PAR.On);
        for (var step = 0; step < Cue.Steps; step++)
        {
            string[] texts = [Field(step, 0).Value, Field(step, 1).Value, Field(step, 2).Value];
            if (Cue.Read(texts[0], texts[1], texts[2]) is { } cue)
                texiaos.Add(cue);
            for (var i = 0; i < texts.Length; i++)
            {
                var cell = transform_biaoge.Child(step * texts.Length + i);
                cell.Find<Text>("Value").Value = texts[i];
                cell.Find<Text>("EFFECT1").Value = string.Create(CultureInfo.InvariantCulture, $"{Captions[i]}{step + 1}");
            }
        }
    }

    private IEnumerator PlayAnim()
    {
        foreach (var cue in texiaos)
        {
            Play(cue);
            yield return Wait.Seconds(cue.Delay * Cue.Frame);
        }

        Rest();
        ShowInputs(true);
    }

    private void Play(Cue cue)
    {
        var seenAt = cue.AtHero ? user : enemy;
        switch (cue.Kind)
        {
            case CueKind.Move when cue.Code == "MAC": // this page tries the movement out on the camera, though in a fight the hero moves
                camera.Play(cue.Cell);
                break;
            case CueKind.Move:
                seenAt.Play(cue.Cell);
                break;
            case CueKind.Hit:
                StartRoutine(Hurt(seenAt, cue));
                break;
            default:
                if (cue.Kind == CueKind.Ink && !Assets.HasInk(cue))
                    _loaded.Add(cue);
                Scenery.Play(cue);
                break;
        }
    }

    /// <summary>The figure is struck and its number rises. When the time has passed, it stands still again.</summary>
    private IEnumerator Hurt(Animator figure, Cue cue)
    {
        figure.Play(cue.Cell);
        if (!dmg.EVA)
        {
            var ending = figure == enemy ? "-1" : "";
            Show(figure.Element.Find<Animator>("number" + ending), (dmg.CRI ? "baoji" : "putong") + ending);
            if (dmg.CRI)
                Show(figure.Element.Find<Animator>("text" + ending), "text_baoji");
        }

        yield return Wait.Seconds(cue.Time * Cue.Frame);
        figure.Play(Resources.StResource.Standing);
    }

    private static void Show(Animator text, string movement)
    {
        text.Element.Active = true;
        text.Play(movement);
    }

    private void ShowInputs(bool shown)
    {
        transform_biaoge.Active = transform_anim_list.Active = shown;
        btn_play.Interactable = shown;
    }

    /// <summary>How the blow ends: critical, dodged, or parried. On this page a parry looks like a plain blow.</summary>
    private readonly record struct DMG(bool CRI, bool EVA, bool PAR);
}
