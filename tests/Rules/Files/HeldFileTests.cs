/*
 * Checks how HeldFile.Create meets a file it cannot open at first: a lock that goes away is waited
 * out, while a missing directory fails without a wait. Each test has its own temporary file, which
 * Dispose deletes.
 */
using Mofeng.Rules.Files;

namespace Mofeng.Tests.Rules.Files;

public sealed class HeldFileTests : IDisposable
{
    private readonly string _file = Path.GetTempFileName();

    public void Dispose() => File.Delete(_file);

    [Fact]
    public void A_file_that_another_program_holds_for_a_moment_is_written_a_moment_later()
    {
        var held = new FileStream(_file, FileMode.Open, FileAccess.Read, FileShare.None);
        var other = new Thread(() =>
        {
            Thread.Sleep(50);
            held.Dispose();
        });
        other.Start();

        using (var stream = HeldFile.Create(_file))
            stream.WriteByte(1);

        other.Join();
        Assert.Equal(1, new FileInfo(_file).Length);
    }

    [Fact]
    public void What_will_not_get_better_is_told_at_once()
    {
        var begin = Environment.TickCount64;
        for (var file = 0; file < 10; file++) // for each file the game would otherwise wait two seconds
            Assert.Throws<DirectoryNotFoundException>(() => HeldFile.Create(Path.Combine(_file + ".none", "file")));
        // Ten waits of two seconds would take 20, so the limit lies just below that sum.
        Assert.True(Environment.TickCount64 - begin < 19_000);
    }
}
