using System.Runtime.CompilerServices;

namespace Mofeng.Tests.Server;

/// <summary>
/// Sets a time zone for all tests. Test machines often run on Greenwich time, where a wrong conversion to local time would not show.
/// </summary>
internal static class TestZone
{
    [ModuleInitializer]
    internal static void Travel()
    {
        Environment.SetEnvironmentVariable("TZ", "Asia/Shanghai");
        TimeZoneInfo.ClearCachedData();
    }
}
