namespace Mofeng.Engine.Motion;

public enum Ease
{
    Linear,

    /// <summary>Slow at first.</summary>
    In,

    /// <summary>Quick at first, then slower, like a brush stroke. Used for everything that comes into view.</summary>
    Out,

    InOut,

    /// <summary>Goes a little too far and comes back.</summary>
    Over,
}

public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>Which share of the way a value has made after a share <paramref name="t"/> of the time.</summary>
    public static float Of(Ease ease, float t) => ease switch
    {
        Ease.In => t * t * t,
        Ease.Out => 1 - Cube(1 - t),
        Ease.InOut => t < 0.5f ? 4 * Cube(t) : 1 - (4 * Cube(1 - t)),
        Ease.Over => 1 + ((Overshoot + 1) * Cube(t - 1)) + (Overshoot * (t - 1) * (t - 1)),
        _ => t,
    };

    /// <summary>
    /// Follows a goal that may move, like a spring that never swings back. The time is roughly what it takes to arrive;
    /// the velocity belongs to the caller and starts at 0.
    /// </summary>
    public static float Follow(float current, float goal, ref float velocity, float time, float seconds)
    {
        float stiffness = 2 / Math.Max(0.0001f, time), decay = MathF.Exp(-stiffness * seconds);
        float distance = current - goal, push = (velocity + (stiffness * distance)) * seconds;
        velocity = (velocity - (stiffness * push)) * decay;
        var next = goal + ((distance + push) * decay);
        if (distance * (next - goal) >= 0)
            return next;
        velocity = 0;
        return goal;
    }

    private static float Cube(float x) => x * x * x;
}
