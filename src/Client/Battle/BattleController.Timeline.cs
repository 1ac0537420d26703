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
/// <item>the step that hits comes: the struck figure answers (<see cref="Hit"/>), a great blow has its moment (GreatStroke);</item>
/// <item>the blow lands (<see cref="Land"/>): the numbers are let go and shown one after the other, each with its sound, and the bar follows them;</item>
/// <item>the timeline ends, and with <see cref="Duel.EndArt"/> the turn.</item>
/// </list>
/// </summary>
public sealed partial class BattleController
{
    /// <summary>Where a blow lands, seen from the middle of the picture.</summary>
    private static readonly Vector2 Chest = new(490, 20);

    [Part("particles")] private readonly Element _particles = null!;

    private Scenery _scenery => field ??= new(World.Find<Animator>("camera"), World.Find<Animator>("bg/bg_black"), _particles, Chest);

    /// <summary>Loads the strokes of an art, and of what it can be answered with, before it is used.</summary>
    private void Prepare(int art, params string[] rows)
    {
        foreach (var cue in rows.SelectMany(row => Cue.Read(Tables.data_skillTexiao.GetValueOrDefault(KeyOf(art) + row))))
            _scenery.Prepare(cue);
        foreach (var byHero in (bool[])[false, true])
            foreach (var cue in Cue.ReadGreat(null, byHero))
                _scenery.Prepare(cue);
        foreach (var ink in Answers.Values)
            foreach (var atHero in (bool[])[false, true])
                _scenery.Prepare(Cue.Landing(CueKind.Ink, atHero, ink));
    }

    private IEnumerator PlayAnim(Fighter side, IReadOnlyList<Cue> cues)
    {
        Log.Info($"开始动画{Stage.Clock.Time:0.00}");
        foreach (var cue in cues)
        {
            Play(cue);
            yield return Wait.Seconds(cue.Delay * Cue.Frame);
        }

        // The rules are told of the end after they have settled the beginning, also when there is nothing to play. Whatever the
        // timeline has left out is seen now: a fight must not end in silence.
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
                break; // no blood where there is no wound
            default:
                _scenery.Play(cue);
                break;
        }
    }

    private IEnumerator Hit(Combatant struck, Cue cue)
    {
        struck.Figure.Move(AnswerTo(cue, struck));
        if (cue.Name == Hurt && LandsGreatly(struck))
            LandGreatly(cue, struck);
        yield return Wait.Seconds(cue.Time * Cue.Frame);
        Land(struck == enemy);
    }

    /// <summary>The blow has landed: what it has done shows on both sides.</summary>
    private void Land(bool onEnemy)
    {
        (onEnemy ? (Combatant)enemy : me).Release();
        (onEnemy ? (Combatant)me : enemy).Release();
    }
}
