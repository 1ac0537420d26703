using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>Keeps the shared timers going. Lives on the game-state object.</summary>
public sealed class TickManage : Component
{
    private static readonly List<Tick> Playing = [];

    private static Tick? _default;

    private readonly Queue<TimeAction> _due = new();

    /// <summary>Speed 10: a delay of 800 units passes in 80 ms.</summary>
    public static Tick DeaultTick
    {
        get
        {
            if (_default is not null)
                return _default;
            _default = new Tick(10, 10);
            _default.Play();
            return _default;
        }
    }

    internal static void Begin(Tick tick)
    {
        if (!Playing.Contains(tick))
            Playing.Add(tick);
    }

    internal static void End(Tick tick) => Playing.Remove(tick);

    /// <summary>A new game object begins without the timers of the one before it.</summary>
    protected override void Wake()
    {
        Playing.Clear();
        _default = null;
    }

    protected override void EachFrame()
    {
        for (var i = 0; i < Playing.Count; i++)
            Playing[i].Advance(Stage.Clock.RealDelta * 1000.0, _due);
        while (_due.TryDequeue(out var action))
            Apply(action);
    }

    private static void Apply(TimeAction action)
    {
        try
        {
            action.Apply();
        }
        catch (Exception failure)
        {
            Log.Error($"A timed action failed: {failure}");
        }
    }
}
