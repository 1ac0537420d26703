namespace Mofeng.Client.Net;

// The game does without these names. Pages that are written elsewhere may count on them.
public sealed partial class Tick
{
    public void Stop() => TickManage.End(this);

    public void Destroy()
    {
        Stop();
        _schedule.Clear();
    }
}
