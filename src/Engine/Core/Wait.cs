namespace Mofeng.Engine.Core;

/// <summary>
/// What a timed routine may yield: null for the next frame, one of these, another <see cref="Routine"/>, or an enumerator that runs in place.
/// </summary>
public abstract record Wait
{
    public static readonly Wait Frame = new NextFrame();
    public static readonly Wait FixedStep = new NextFixedStep();

    /// <summary>Waits for so many seconds of the stage's time. While that time stands still, the wait does not end.</summary>
    public static Wait Seconds(double seconds) => new Scaled(seconds);

    public static Wait RealSeconds(double seconds) => new Real(seconds);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    internal sealed record NextFrame : Wait;

    internal sealed record NextFixedStep : Wait;

    internal sealed record Scaled(double Amount) : Wait;

    internal sealed record Real(double Amount) : Wait;

    internal sealed record Condition(Func<bool> Holds) : Wait;
}
