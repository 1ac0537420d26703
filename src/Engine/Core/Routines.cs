using System.Collections;

namespace Mofeng.Engine.Core;

/// <summary>All timed routines of a stage, resumed in the order in which they were started.</summary>
internal sealed class Routines(Stage stage)
{
    private readonly List<Routine> _running = [];

    public Routine Start(IEnumerator steps, object owner)
    {
        var routine = new Routine(steps, owner, stage);
        // The first step runs within this call. Only a routine that still waits for something after it joins the others.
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
        var count = _running.Count; // routines started meanwhile have already run their first step
        for (var i = 0; i < count; i++)
        {
            var routine = _running[i];
            if (!routine.Ended && routine.WaitsForFixedStep == fixedStep && (fixedStep || routine.IsDue()))
                routine.Step();
        }

        _running.RemoveAll(static routine => routine.Ended);
    }
}
