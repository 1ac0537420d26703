/*
 * Keeps a stage's tweens in one list: Start adds them, Advance moves them on and then drops the
 * ended ones.
 */
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Motion;

/// <summary>All tweens of a stage.</summary>
internal sealed class Tweens(Stage stage)
{
    private readonly List<Tween> _running = [];

    public Tween Start(Tween tween)
    {
        foreach (var other in _running)
            if (!other.Ended && tween.IsSameAs(other))
                other.Kill();
        tween.StartedInFrame = stage.Clock.Frame;
        _running.Add(tween);
        return tween;
    }

    public void KillAll(Element owner, bool complete)
    {
        // Counting by index bears a list that grows while Kill runs; foreach would throw.
        for (var i = 0; i < _running.Count; i++)
            if (ReferenceEquals(_running[i].Owner, owner))
                _running[i].Kill(complete);
    }

    public void Advance()
    {
        // Tweens started during the loop lie beyond this count and wait for the next call. Nothing
        // is removed before the loop ends, so the indexes hold.
        var count = _running.Count;
        if (count == 0)
            return;
        for (var i = 0; i < count; i++)
        {
            try
            {
                _running[i].Advance(stage.Clock);
            }
            catch (Exception failure)
            {
                _running[i].Abandon();
                stage.Failed($"A tween of {_running[i].Owner.Path}", failure);
            }
        }

        _running.RemoveAll(static tween => tween.Ended);
    }
}
