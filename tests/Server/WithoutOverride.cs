using System.Runtime.InteropServices;

namespace Mofeng.Tests.Server;

/// <summary>
/// The administrator can write files that are write-protected, so a test would not see what happens to other users. Until this is disposed,
/// he cannot do so in this thread. For other users nothing changes.
/// </summary>
internal sealed partial class WithoutOverride : IDisposable
{
    private const uint ThirdVersion = 0x20080522, OverridesProtection = 1 << 1;

    /// <summary>The version of these two system calls, and the thread; 0 means this one.</summary>
    private readonly uint[] _head = [ThirdVersion, 0];

    /// <summary>
    /// Three masks of rights: those that are in force, those that are allowed, and those that are passed on. The last three numbers are
    /// their upper 32 bits.
    /// </summary>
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
