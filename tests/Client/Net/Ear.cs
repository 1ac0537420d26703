using Mofeng.Client.Net;

namespace Mofeng.Tests.Client.Net;

/// <summary>Listens to these kinds of answers, like a page, and keeps them. It can do something when one comes.</summary>
internal sealed class Ear(params int[] slots) : IMessageObserver
{
    public List<GS2C> Heard { get; } = [];

    public Action<GS2C>? Then { get; set; }

    public bool Read(GS2C message)
    {
        if (!slots.Contains(message.Field))
            return false;
        Heard.Add(message);
        Then?.Invoke(message);
        return true;
    }
}
