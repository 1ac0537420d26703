using System.Collections;
using System.Globalization;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Rules.Fights;
using Column = Mofeng.Rules.Tables.DataSkillTexiao.DataHeader;

namespace Mofeng.Client.Battle;

/// <summary>
/// Plays an art as its timeline tells: up to ten steps, one after the other, each a movement, a turn of the camera, darkness or
/// strokes of ink. The step in which somebody is hit lets the numbers go.
/// </summary>
public sealed partial class BattleController
{
    private const int Steps = 10, CellsPerStep = 3;
    private const float Frame = 1 / 60f;

    /// <summary>Where a blow lands, seen from the middle of the picture.</summary>
    private static readonly Vector2 Chest = new(490, 20);

    [Part("particles")] private readonly Element _particles = null!;

    /// <summary>A blow is on its way and has not landed.</summary>
    private bool _isStriking;

    private Effects _effects => field ??= new Effects(_particles);

    /// <summary>Loads the strokes of an art before it is used.</summary>
    private void Prepare(int art, params string[] rows)
    {
        foreach (var row in rows)
            foreach (var (cell, _, _) in StepsOf(KeyOf(art) + row))
                if (IsInk(cell))
                    _effects.Prepare(cell);
        foreach (var cell in Answers.Values)
            _effects.Prepare(cell);
    }

    private static IEnumerable<(string Cell, int Time, int Delay)> StepsOf(string key)
    {
        if (!Tables.data_skillTexiao.TryGetValue(key, out var row))
            yield break;
        for (var i = 0; i < Steps; i++)
        {
            var first = Column.Effect1 + i * CellsPerStep;
            yield return (row.GetData(first), Frames(first + 1), Frames(first + 2));
        }

        int Frames(Column column) => int.TryParse(row.GetData(column), CultureInfo.InvariantCulture, out var frames) ? frames : 0;
    }

    private IEnumerator PlayAnim(Fighter side, string key)
    {
        Log.Info($"开始动画{Stage.Clock.Time:0.00}");
        if (Tables.GetDataSkillTexiao(key) is not null)
            foreach (var (cell, time, delay) in StepsOf(key))
                if (Play(cell, time))
                    yield return Wait.Seconds(delay * Frame);

        // The rules are told of the end after they have settled the beginning, also when there is nothing to play. Whatever the
        // timeline has left out is seen now: a fight must not end in silence.
        yield return Wait.FixedStep;
        Land(side.IsHero);
        _duel.EndArt();
        Log.Info($"结束动画{Stage.Clock.Time:0.00}");
    }

    /// <returns>Whether there was anything to play.</returns>
    private bool Play(string cell, int time)
    {
        var mark = cell.IndexOf('_');
        if (mark < 0 || mark != cell.LastIndexOf('_'))
            return false;
        switch (cell[..mark])
        {
            case "AA" or "AB" or "MAC":
                me.Figure.Move(cell);
                return true;
            case "EAA" or "EAB":
                enemy.Figure.Move(cell);
                return true;
            case "EAH":
                StartRoutine(Hit(me, cell, time));
                return true;
            case "AH":
                StartRoutine(Hit(enemy, cell, time));
                return true;
            case "AC" or "EAC":
                World.Find<Animator>("camera").Play(cell);
                return true;
            case "DK":
                var dark = World.Find<Animator>("bg/bg_black");
                dark.Element.Active = true;
                dark.Play(cell);
                return true;
            case "SK" or "ESK" or "MSK" or "EMSK":
                CreateInk(cell, time);
                return true;
            default:
                return false;
        }
    }

    private IEnumerator Hit(Combatant struck, string cell, int time)
    {
        struck.Figure.Move(AnswerTo(cell, struck));
        yield return Wait.Seconds(time * Frame);
        Land(struck == enemy);
    }

    /// <summary>The blow has landed: what it has done shows on both sides.</summary>
    private void Land(bool onEnemy)
    {
        _isStriking = false;
        (onEnemy ? (Combatant)enemy : me).ShowWaiting();
        (onEnemy ? (Combatant)me : enemy).ShowWaiting();
    }

    private void CreateInk(string cell, int time)
    {
        // SK and EMSK are seen at the opponent, ESK and MSK at the hero.
        var isTheirs = cell[0] == 'E';
        var onEnemy = isTheirs == cell.Contains("MSK", StringComparison.Ordinal);
        if (_effects.Create(cell, onEnemy ? Chest : Chest with { X = -Chest.X }, isMirrored: isTheirs) is { } ink && time > 0)
            StartRoutine(Wash(ink, time));

        static IEnumerator Wash(Element ink, int time)
        {
            yield return Wait.Seconds(time * Frame);
            ink.Destroy();
        }
    }

    private static bool IsInk(string cell) => cell.StartsWith("SK_", StringComparison.Ordinal) || cell.Contains("SK_", StringComparison.Ordinal);
}
