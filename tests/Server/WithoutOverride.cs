using System.Runtime.InteropServices;

namespace Mofeng.Tests.Server;

/// <summary>
/// Root may write what is write-protected, and would never see what happens to everybody else. Until this is disposed, he may not
/// on this thread. Whoever is not root has nothing to lose.
/// </summary>
internal sealed partial class WithoutOverride : IDisposable
{
    private const uint ThirdVersion = 0x20080522, OverridesProtection = 1 << 1;

    /// <summary>The version of these two calls, and this thread.</summary>
    private readonly uint[] _head = [ThirdVersion, 0];

    /// <summary>What the thread may do now, might do, and hands on; and the same for what no longer fits into 32 bits.</summary>
    private readonly uint[] _rights = new uint[6];

    public WithoutOverride()
    {
        if (!OperatingSystem.IsLinux())
            return;
        Assert.Equal(0, Read(_head, _rights));
        Assert.Equal(0, Write(_head, [_rights[0] & ~OverridesProtection, .. _rights[1..]]));
    }

    public void Dispose()
    {
        if (OperatingSystem.IsLinux())
            Assert.Equal(0, Write(_head, _rights));
    }

    [LibraryImport("libc", EntryPoint = "capget")]
    private static partial int Read(uint[] head, [Out] uint[] rights);

    [LibraryImport("libc", EntryPoint = "capset")]
    private static partial int Write(uint[] head, uint[] rights);
}
