using System.Collections;

namespace Mofeng.Engine.Core;

/// <summary>All timed routines of a stage, resumed in the order in which they were started.</summary>
internal sealed class Routines(Stage stage)
{
    private readonly List<Routine> _running = [];

    public Routine Start(IEnumerator steps, object owner)
    {
        var routine = new Routine(steps, owner, stage);
        // The first step belongs to the starting call, so the routine joins the others only if it still has something to wait for.
        routine.Step();
        if (!routine.Ended)
            _running.Add(routine);
        return routine;
    }

    public void StopAll(object owner)
    {
        foreach (var routine in _running)
            if (ReferenceEquals(routine.Owner, owner))
                routine.Stop();
    }

    public void ResumeAfterFixedStep() => Resume(fixedStep: true);

    public void ResumeAfterFrame() => Resume(fixedStep: false);

    private void Resume(bool fixedStep)
    {
        var count = _running.Count; // what starts now has already taken its first step
        for (var i = 0; i < count; i++)
        {
            var routine = _running[i];
            if (!routine.Ended && routine.WaitsForFixedStep == fixedStep && (fixedStep || routine.IsDue()))
                routine.Step();
        }

        _running.RemoveAll(static routine => routine.Ended);
    }
}
