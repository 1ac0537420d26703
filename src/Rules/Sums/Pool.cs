namespace Mofeng.Rules.Sums;

/// <summary>An amount that grows again with time: true qi or vitality.</summary>
/// <param name="Value">The amount at the time of <paramref name="Stamp"/>.</param>
/// <param name="Stamp">In Unix seconds: the time up to which growth has been added.</param>
public readonly record struct Pool(int Value, long Stamp)
{
    /// <summary>
    /// The pool at a later time: <paramref name="amount"/> more for each whole <paramref name="step"/> seconds. A part of a step counts
    /// towards the next one. While the pool is full, no time is saved up.
    /// </summary>
    public Pool At(long now, int cap, int step, int amount)
    {
        if (Value >= cap || now < Stamp)
            return this with { Stamp = now };
        if (step < 1 || amount < 1)
            return this;

        var steps = (now - Stamp) / step;
        var stepsToFull = ((long)cap - Value + amount - 1) / amount;
        return steps >= stepsToFull
            ? new(cap, now)
            : new(Value + (int)(steps * amount), Stamp + steps * step);
    }
}
