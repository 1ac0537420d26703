/*
 * Checks that timers of a separate Tick wait for Play and end with Stop, while the shared one runs
 * by itself.
 */
using Mofeng.Client.Net;

namespace Mofeng.Tests.Client.Net;

[Collection(GameCollection.Name)]
public sealed class TickTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Timers_of_ones_own_run_beside_the_shared_ones_while_they_play()
    {
        var told = new List<string>();
        var own = new Tick(1, 10);
        var slow = own.Invoke(_ => told.Add("slow"), 200, null);
        // Added second but due first, so the order of adding cannot explain the results.
        var quick = own.Invoke(_ => told.Add("quick"), 100, null);
        TickManage.DeaultTick.Invoke(_ => told.Add("shared"), 0, null);
        Assert.True(quick < slow && slow >= quick);

        Pass(0.5);
        Assert.Equal(["shared"], told);
        own.Play();
        Pass(0.5);
        Assert.Equal(["shared", "quick", "slow"], told);

        // Due at once, but Stop comes before the next frame.
        own.Invoke(_ => told.Add("never"), 0, null);
        own.Stop();
        Pass(0.5);
        Assert.Equal(3, told.Count);
    }

    private void Pass(double seconds)
    {
        // Half a second is about 15 frames, enough for both delays.
        for (var past = 0.0; past < seconds; past += 1 / 30.0)
            _game.Tick();
    }
}
