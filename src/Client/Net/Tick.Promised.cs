namespace Mofeng.Client.Net;

// The game itself does not use these members. Pages that are written elsewhere may need them.
public sealed partial class Tick
{
    public void Stop() => TickManage.End(this);

    public void Destroy()
    {
        Stop();
        _schedule.Clear();
    }
}
