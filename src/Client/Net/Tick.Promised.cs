namespace Mofeng.Client.Net;

// The game itself does not use these names, but pages that are written elsewhere may.
public sealed partial class Tick
{
    public void Stop() => TickManage.End(this);

    public void Destroy()
    {
        Stop();
        _schedule.Clear();
    }
}
