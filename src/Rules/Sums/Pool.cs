namespace Mofeng.Rules.Sums;

/// <summary>Something that fills up again by itself: true qi and vitality.</summary>
/// <param name="Value">What is there.</param>
/// <param name="Stamp">When it was last counted, in Unix seconds.</param>
public readonly record struct Pool(int Value, long Stamp)
{
    /// <summary>
    /// The pool at a later time: <paramref name="amount"/> more for every whole <paramref name="step"/> seconds. The part
    /// of a step that has passed is not lost, and no time is saved up while the pool is full.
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
