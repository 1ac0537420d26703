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
    public void AnArrivalIsQuickThenSettlesAndIsOverInAFifthOfASecond()
    {
        int arrived = 0;
        _box.MoveTo(new Vector2(100, 0)).Then(() => arrived++);

        _play.Play(0.1);
        Assert.InRange(_box.Position.X, 60, 99);
        _play.Play(0.15);

        Assert.Equal((100f, 1), (_box.Position.X, arrived));
    }

    [Fact]
    public void AKillStopsWhereItIsOrAtTheGoal()
    {
        var ends = new List<string>();
        var first = _box.TurnTo(90, 1).Then(() => ends.Add("arrived")).Finally(() => ends.Add("ended"));
        _play.Play(0.5);
        first.Kill();
        float there = _box.Rotation;
        _play.Play(1);
        Assert.Equal(there, _box.Rotation);
        Assert.Equal(["ended"], ends);

        _box.TurnTo(90, 1).Then(() => ends.Add("arrived")).Kill(complete: true);
        Assert.Equal(90, _box.Rotation);
        Assert.Equal(["ended", "arrived"], ends);
    }

    [Fact]
    public void ThereAndBackEndsWhereItBegan()
    {
        _box.FadeTo(0, 0.5f).ThereAndBack();

        _play.Play(0.5);
        Assert.InRange(_box.Alpha, 0, 0.1f);
        _play.Play(0.6);
        Assert.Equal(1, _box.Alpha);
    }

    [Fact]
    public void TheLaterOfTwoMovesWins()
    {
        var first = _box.MoveTo(new Vector2(100, 0), 1);
        _box.MoveTo(new Vector2(-100, 0), 0.5f);

        _play.Play(2);

        Assert.True(first.Ended);
        Assert.Equal(-100, _box.Position.X);
    }

    [Fact]
    public void FrozenTimeHoldsAllButThoseInRealTime()
    {
        _play.Stage.Clock.Scale = 0;
        _box.ScaleTo(2);
        _box.MoveTo(new Vector2(5, 5)).InRealTime();

        _play.Play(1);

        Assert.Equal(Vector2.One, _box.Scale);
        Assert.Equal(new Vector2(5, 5), _box.Position);
    }

    [Fact]
    public void ATweenEndsWithItsElementWithoutAWord()
    {
        int calls = 0;
        var tween = _box.Count(0, 10, 0.5f, _ => calls++).Finally(() => calls = 1000);
        _play.Play(0.1);
        int before = calls;

        _box.Destroy();
        _play.Play(1);

        Assert.True(before > 0 && tween.Ended);
        Assert.Equal(before, calls);
    }

    [Theory]
    [InlineData(1 / 30.0)]
    [InlineData(1 / 240.0)]
    public void FollowingArrivesWithoutSwingingBackAtAnyFrameRate(double frame)
    {
        float value = 1000, speed = 0;
        for (double time = 0; time < 0.3; time += frame)
        {
            float next = Easing.Follow(value, 100, ref speed, 0.3f, (float)frame);
            Assert.InRange(next, 100, value);
            value = next;
        }

        Assert.InRange(value, 400, 500); // 2 · 0.3 / 0.3 time constants: 41 % of the way are left
    }
}
