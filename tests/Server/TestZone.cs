using System.Runtime.CompilerServices;

namespace Mofeng.Tests.Server;

/// <summary>Players live ahead of Greenwich, or behind it. Where these tests run, that is often the clock itself, and nobody would see a wrong hour.</summary>
internal static class TestZone
{
    [ModuleInitializer]
    internal static void Travel()
    {
        Environment.SetEnvironmentVariable("TZ", "Asia/Shanghai");
        TimeZoneInfo.ClearCachedData();
    }
}
