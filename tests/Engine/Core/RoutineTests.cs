/*
 * Checks how routines start, wait and end. One owner component on a canvas starts them, and the
 * shared Steps iterator writes "begin" before its wait and "end" after it, so _steps and the Ended
 * flag of the handle show how far each has come. Time passes only through ticks, which makes the
 * moment of each wait exact.
 */
using System.Collections;
using Mofeng.Engine.Core;

namespace Mofeng.Tests.Engine.Core;

public sealed class RoutineTests
{
    private readonly Playground _play = new();
    private readonly Owner _owner;
    private readonly List<string> _steps = [];

    /// <summary>
    /// Field initializers run before the constructor, so the canvas is already there.
    /// </summary>
    public RoutineTests() => _owner = Playground.Box("Owner", _play.Canvas).Add<Owner>();

    [Fact]
    public void The_first_step_runs_inside_the_starting_call()
    {
        _owner.StartRoutine(Steps(null));
        Assert.Equal(["begin"], _steps);

        _play.Tick();
        Assert.Equal(["begin", "end"], _steps);
    }

    [Fact]
    public void Seconds_follow_the_time_scale_and_real_seconds_do_not()
    {
        _play.Stage.Clock.Scale = 0.5f;
        var scaled = _owner.StartRoutine(Steps(Wait.Seconds(1)));
        var real = _owner.StartRoutine(Steps(Wait.RealSeconds(1)));

        // Real time needs ten ticks of 0.1. At half speed the scaled second needs twenty, so each
        // is checked one tick before its end and at it.
        Tenths(9);
        Assert.False(real.Ended);
        Tenths(1);
        Assert.True(real.Ended);
        Tenths(9);
        Assert.False(scaled.Ended);
        Tenths(1);
        Assert.True(scaled.Ended);
    }

    [Fact]
    public void A_frozen_stage_still_runs_frames_and_real_time()
    {
        _play.Stage.Clock.Scale = 0;
        var scaled = _owner.StartRoutine(Steps(Wait.Seconds(0.1)));
        var step = _owner.StartRoutine(Steps(Wait.FixedStep));
        var frame = _owner.StartRoutine(Steps(Wait.Frame));

        Tenths(20);

        // Without game time neither seconds nor fixed steps come, but frames do, and twenty ticks
        // still make 2 seconds of real time.
        Assert.False(scaled.Ended);
        Assert.False(step.Ended);
        Assert.True(frame.Ended);
        Assert.Equal(2, _play.Stage.Clock.RealTime, 3);
        Assert.Equal(0, _play.Stage.Clock.Time);
    }

    [Fact]
    public void A_fixed_step_comes_every_fiftieth_of_a_second()
    {
        _owner.StartRoutine(CountFixedSteps());

        for (var i = 0; i < 10; i++)
            _play.Stage.Tick(0.1);

        // Ten ticks of 0.1 hold fifty steps, so the routine must go on about five times within one
        // tick; the range leaves room for one fewer.
        Assert.InRange(_steps.Count, 49, 50);
    }

    [Fact]
    public void A_routine_may_wait_for_another_one_for_a_condition_and_run_one_in_place()
    {
        var isReady = false;
        // The second waits for the handle of the first, while the outer one yields a bare
        // iterator, which is run to its end in place.
        var first = _owner.StartRoutine(Steps(Wait.Until(() => isReady)));
        var second = _owner.StartRoutine(Steps(first));
        var outer = _owner.StartRoutine(Steps(Steps(null)));

        _play.Tick(5);
        Assert.True(outer.Ended);
        Assert.False(second.Ended);

        isReady = true;
        // Two ticks leave the first time to see the condition and the second time to see the first
        // end.
        _play.Tick(2);
        Assert.True(second.Ended);
    }

    [Fact]
    public void Routines_end_by_handle_by_owner_and_with_their_component()
    {
        var byHandle = _owner.StartRoutine(Steps(null));
        byHandle.Stop();
        _owner.StartRoutine(Steps(null));
        _owner.StopRoutines();
        _owner.StartRoutine(Steps(null));
        _owner.Element.Active = false;

        _play.Tick(3);

        // Each ran up to its wait inside its starting call, and none came back to write "end". A
        // hidden owner cannot start another.
        Assert.Equal(["begin", "begin", "begin"], _steps);
        Assert.Throws<InvalidOperationException>(() => _owner.StartRoutine(Steps(null)));
    }

    [Fact]
    public void A_failing_routine_ends_alone_and_is_counted()
    {
        _owner.StartRoutine(Steps(Wait.Until(() => throw new InvalidDataException("torn page"))));
        var other = _owner.StartRoutine(Steps(null));

        _play.Tick(3);

        Assert.True(other.Ended);
        // Three ticks and only one failure: the torn condition is not asked again.
        Assert.Equal(1, _play.Stage.Failures);
    }

    private void Tenths(int count)
    {
        for (var i = 0; i < count; i++)
            _play.Stage.Tick(0.1);
    }

    /// <summary>
    /// Nothing in an iterator runs until it is first advanced, so "begin" is written by
    /// StartRoutine and not by this call. A null wait goes on with the next tick.
    /// </summary>
    private IEnumerator Steps(object? wait)
    {
        _steps.Add("begin");
        yield return wait;
        _steps.Add("end");
    }

    /// <summary>
    /// Never ends by itself; it writes after each wait, so the list counts the steps that have
    /// passed.
    /// </summary>
    private IEnumerator CountFixedSteps()
    {
        while (true)
        {
            yield return Wait.FixedStep;
            _steps.Add("step");
        }
    }

    private sealed class Owner : Component;
}
