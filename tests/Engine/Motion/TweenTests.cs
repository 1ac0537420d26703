/*
 * Checks the tweens that an element starts for its place, turn, alpha, scale or a running number:
 * their course, their callbacks and the ways they end. Each test starts them on a fresh box,
 * passes frames through Playground and reads the box. Then is for arrival at the goal, Finally for
 * an end by Kill as well.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;

namespace Mofeng.Tests.Engine.Motion;

public sealed class TweenTests
{
    private readonly Playground _play = new();
    private readonly Element _box;

    public TweenTests() => _box = Playground.Box("Box", _play.Canvas);

    [Fact]
    public void An_arrival_is_quick_then_settles_and_is_over_in_a_fifth_of_a_second()
    {
        var arrived = 0;
        _box.MoveTo(new Vector2(100, 0)).Then(() => arrived++);

        _play.Play(0.1);
        Assert.InRange(_box.Position.X, 60, 99);
        _play.Play(0.15);

        Assert.Equal((100f, 1), (_box.Position.X, arrived));
    }

    [Fact]
    public void A_kill_stops_where_it_is_or_at_the_goal()
    {
        var ends = new List<string>();
        var first = _box.TurnTo(90, 1).Then(() => ends.Add("arrived")).Finally(() => ends.Add("ended"));
        _play.Play(0.5);
        // A plain Kill leaves the rotation where it is, skips Then and calls Finally.
        first.Kill();
        var there = _box.Rotation;
        _play.Play(1);
        Assert.Equal(there, _box.Rotation);
        Assert.Equal(["ended"], ends);

        // With complete, the box jumps to the goal and Then is called. This tween has no Finally,
        // so "ended" is not added again.
        _box.TurnTo(90, 1).Then(() => ends.Add("arrived")).Kill(complete: true);
        Assert.Equal(90, _box.Rotation);
        Assert.Equal(["ended", "arrived"], ends);
    }

    [Fact]
    public void There_and_back_ends_where_it_began()
    {
        // Half a second is the time of one way: alpha is near 0 at 0.5 s and back at 1 by 1.1 s.
        _box.FadeTo(0, 0.5f).ThereAndBack();

        _play.Play(0.5);
        Assert.InRange(_box.Alpha, 0, 0.1f);
        _play.Play(0.6);
        Assert.Equal(1, _box.Alpha);
    }

    [Fact]
    public void The_later_of_two_moves_wins()
    {
        var first = _box.MoveTo(new Vector2(100, 0), 1);
        _box.MoveTo(new Vector2(-100, 0), 0.5f);

        // Longer than both tweens, so a first move that had gone on would have left the box at
        // 100.
        _play.Play(2);

        Assert.True(first.Ended);
        Assert.Equal(-100, _box.Position.X);
    }

    [Fact]
    public void Frozen_time_holds_all_but_those_in_real_time()
    {
        _play.Stage.Clock.Scale = 0;
        _box.ScaleTo(2);
        _box.MoveTo(new Vector2(5, 5)).InRealTime();

        _play.Play(1);

        Assert.Equal(Vector2.One, _box.Scale);
        Assert.Equal(new Vector2(5, 5), _box.Position);
    }

    [Fact]
    public void A_tween_ends_with_its_element_without_a_word()
    {
        var calls = 0;
        // Sets the count far off, so a Finally called on destruction would show in the last check.
        var tween = _box.Count(0, 10, 0.5f, _ => calls++).Finally(() => calls = 1000);
        _play.Play(0.1);
        var before = calls;

        _box.Destroy();
        _play.Play(1);

        Assert.True(before > 0 && tween.Ended);
        Assert.Equal(before, calls);
    }

    [Theory]
    [InlineData(1 / 30.0)]
    [InlineData(1 / 240.0)]
    public void Following_arrives_without_swinging_back_at_any_frame_rate(double frame)
    {
        float value = 1000, speed = 0;
        for (double time = 0; time < 0.3; time += frame)
        {
            // The speed is carried from frame to frame by reference. Each step must land between
            // the goal and the last value, so it neither overshoots nor turns back.
            var next = Easing.Follow(value, 100, ref speed, 0.3f, (float)frame);
            Assert.InRange(next, 100, value);
            value = next;
        }

        Assert.InRange(value, 400, 500); // two time constants have passed, after which 41 % of the way are left
    }
}
