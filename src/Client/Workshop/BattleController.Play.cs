using System.Collections;
using System.Globalization;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Workshop;

/// <summary>Plays what is written in the fields. Times are sixtieths of a second; the next step follows after the delay.</summary>
public sealed partial class BattleController
{
    private static readonly string[] Captions = ["Effect", "Time", "Dely"];

    [Part("Stage/Units/camera/particles")] private readonly Element _particles = null!;

    private readonly List<string[]> texiaos = [];
    private readonly HashSet<string> _loaded = [];
    private DMG dmg;

    private void OnClickPlay()
    {
        Fite();
        ShowInputs(false);
        StartRoutine(PlayAnim());
    }

    /// <summary>Takes the fields over, and shows them as the table of timelines has them.</summary>
    private void Fite()
    {
        texiaos.Clear();
        dmg = new DMG(toggle_CRI.On, toggle_EVA.On, toggle_PAR.On);
        for (var step = 0; step < Steps; step++)
        {
            string[] texts = [Field(step, 0).Value, Field(step, 1).Value, Field(step, 2).Value];
            texiaos.Add(texts);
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
        foreach (var step in texiaos)
            yield return PlayAnim(step[0], Frames(step[1]), Frames(step[2]));
        Rest();
        ShowInputs(true);
    }

    private IEnumerator PlayAnim(string code, int time, int delay)
    {
        var parts = code.Split('_');
        if (parts.Length != 2)
            yield break;
        switch (parts[0])
        {
            case "AA" or "AB":
                user.Play(code);
                break;
            case "EAA" or "EAB":
                enemy.Play(code);
                break;
            case "EAH":
                StartRoutine(Hurt(user, code, time));
                break;
            case "AH":
                StartRoutine(Hurt(enemy, code, time));
                break;
            case "AC" or "EAC" or "MAC":
                camera.Play(code);
                break;
            case "DK":
                bg.Element.Active = true;
                bg.Play(code);
                break;
            case "SK" or "ESK":
                StartRoutine(PlayParticular(code, time));
                break;
            default:
                yield break;
        }

        yield return Wait.Seconds(delay / 60f);
    }

    /// <summary>The figure is struck, its number rises, and it stands still when the time has passed.</summary>
    private IEnumerator Hurt(Animator figure, string code, int time)
    {
        figure.Play(code);
        if (!dmg.EVA)
        {
            var ending = figure == enemy ? "-1" : "";
            Show(figure.Element.Find<Animator>("number" + ending), (dmg.CRI ? "baoji" : "putong") + ending);
            if (dmg.CRI)
                Show(figure.Element.Find<Animator>("text" + ending), "text_baoji");
        }

        yield return Wait.Seconds(time / 60f);
        figure.Play(Resources.StResource.Standing);
    }

    private IEnumerator PlayParticular(string code, int time)
    {
        if (!Assets.HasInk(code))
            _loaded.Add(code);
        var pictures = Assets.GetInk(code);
        yield return null;
        if (pictures.Count == 0)
            yield break;
        var effect = Assets.Pages.Open<SkillEffect>("SkillEffect", _particles);
        var isTheirs = code[0] == 'E';
        effect.Element.Position = new Vector2(isTheirs ? -430 : 430, 0);
        effect.Play(pictures, isTheirs);
        yield return Wait.Seconds(time / 60f);
        effect.Element.Destroy();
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

    /// <summary>How a blow lands: hard, not at all, or on a blade, which looks like any other here.</summary>
    private readonly record struct DMG(bool CRI, bool EVA, bool PAR);

    private static int Frames(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var frames) ? Math.Max(0, frames) : 0;
}
