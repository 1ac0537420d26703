using System.Collections;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>
/// Plays an art as its timeline tells: up to ten steps, one after the other. What belongs to a blow comes in this order:
/// <list type="number">
/// <item>a card is tapped, the rules settle the art and all its numbers, and both sides hold back what they are told (<see cref="Combatant.Hold"/>);</item>
/// <item>the timeline begins (<see cref="PlayAnim"/>): movements, strokes of ink, darkness, camera;</item>
/// <item>the step that hits comes: the struck figure answers and the blow is heard (<see cref="Hit"/>), a great blow has its moment (GreatStroke);</item>
/// <item>the blow lands (<see cref="Land"/>): the numbers are let go and shown one after the other, and the bar follows them;</item>
/// <item>the timeline ends, and with <see cref="Duel.EndArt"/> the turn.</item>
/// </list>
/// </summary>
public sealed partial class BattleController
{
    /// <summary>In canvas units from the middle of the screen: the place at which a blow hits a fighter.</summary>
    private static readonly Vector2 Chest = new(490, 20);

    /// <summary>So many pictures pass until the ring of a shield is drawn.</summary>
    private const int ShieldDrawing = 4;

    [Part("particles")] private readonly Element _particles = null!;

    private Scenery Scenery => field ??= new(World.Find<Animator>("camera"), World.Find<Animator>("bg/bg_black"), _particles, Chest);

    /// <summary>Loads the ink strokes of an art, and those that can answer it, before they are needed.</summary>
    private void Prepare(int art, params string[] rows)
    {
        foreach (var cue in rows.SelectMany(row => Cue.Read(Tables.data_skillTexiao.GetValueOrDefault(KeyOf(art) + row))))
            Scenery.Prepare(cue);
        foreach (var byHero in (bool[])[false, true])
            foreach (var cue in Cue.ReadGreat(null, byHero))
                Scenery.Prepare(cue);
        foreach (var ink in Answers.Values)
            foreach (var atHero in (bool[])[false, true])
                Scenery.Prepare(Cue.Landing(CueKind.Ink, atHero, ink));
    }

    private IEnumerator PlayAnim(Fighter side, IReadOnlyList<Cue> cues)
    {
        Log.Info($"开始动画{Stage.Clock.Time:0.00}");
        foreach (var cue in cues)
        {
            Play(cue);
            yield return Wait.Seconds(cue.Delay * Cue.Frame);
        }

        // Waits one step: the rules must have settled the beginning of an art before they hear of its end, also when the timeline is empty.
        // Numbers that the timeline has not released are shown now.
        yield return Wait.FixedStep;
        Land(side.IsHero);
        _duel.EndArt();
        Log.Info($"结束动画{Stage.Clock.Time:0.00}");
    }

    private void Play(Cue cue)
    {
        Combatant seenAt = cue.AtHero ? me : enemy;
        switch (cue.Kind)
        {
            case CueKind.Move:
                seenAt.Figure.Move(cue);
                break;
            case CueKind.Hit:
                StartRoutine(Hit(seenAt, cue));
                break;
            case CueKind.Ink when cue.AtHero != cue.ByHero && seenAt.IsUnmoved:
                break; // the blow does no harm, so no blood is drawn
            case CueKind.Ink when cue.AtHero != cue.ByHero && seenAt.IsShielded:
                // In place of blood the shield is seen, and stands there at once.
                Scenery.Play(Cue.Landing(CueKind.Ink, cue.AtHero, Answers[Texiaotype.xishou]), past: ShieldDrawing);
                break;
            default:
                Scenery.Play(cue);
                break;
        }
    }

    private IEnumerator Hit(Combatant struck, Cue cue)
    {
        struck.Figure.Move(AnswerTo(cue, struck));
        if (cue.Name == Hurt && LandsGreatly(struck))
            LandGreatly(cue, struck);
        else
            Sound(struck);
        yield return Wait.Seconds(cue.Time * Cue.Frame);
        Land(struck == enemy);
        if (cue.Name == Unhurt)
            FightSounds.PlayInnerArt();
    }

    /// <summary>The blow has landed: both sides now show what it has done.</summary>
    private void Land(bool onEnemy)
    {
        (onEnemy ? (Combatant)enemy : me).Release();
        (onEnemy ? (Combatant)me : enemy).Release();
    }
}
