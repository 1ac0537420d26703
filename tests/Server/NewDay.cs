using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Server;

/// <summary>At midnight a server tells everybody of the new day, also in front of the reply that a test is waiting for.</summary>
internal static class NewDay
{
    private static readonly TimeSpan LongestTest = TimeSpan.FromMinutes(1);

    /// <summary>Lets a midnight pass that would fall into the test.</summary>
    public static async Task LetPass()
    {
        var left = TimeSpan.FromDays(1) - GameDate.Of(DateTimeOffset.UtcNow.ToUnixTimeSeconds()).TimeOfDay;
        if (left < LongestTest)
            await Task.Delay(left + TimeSpan.FromSeconds(1));
    }
}
