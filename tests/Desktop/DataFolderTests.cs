using Mofeng.Desktop;

namespace Mofeng.Tests.Desktop;

public sealed class DataFolderTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("mofeng-home-").FullName;

    [Fact]
    public void A_second_copy_of_the_game_has_a_folder_of_its_own_until_the_first_has_ended()
    {
        var wanted = Path.Combine(_home, "mofeng");
        using (var first = DataFolder.Claim(wanted))
        using (var second = DataFolder.Claim(wanted))
        {
            Assert.Equal(wanted, first.Path);
            Assert.NotEqual(wanted, second.Path);
        }

        using var later = DataFolder.Claim(wanted);
        Assert.Equal(wanted, later.Path);
    }

    /// <summary>
    /// A virus scanner or a backup may open files here for a moment. If the game then took another folder, the player would not find his
    /// heroes.
    /// </summary>
    [Fact]
    public void A_program_that_looks_into_the_folder_for_a_moment_does_not_drive_the_game_out()
    {
        var wanted = Path.Combine(_home, "mofeng");
        DataFolder.Claim(wanted).Dispose();
        var looker = new FileStream(Path.Combine(wanted, "in-use"), FileMode.Open, FileAccess.Read, FileShare.None);
        var other = new Thread(() => // a thread of its own, because one of the pool might start too late
        {
            Thread.Sleep(50);
            looker.Dispose();
        });
        other.Start();

        using var folder = DataFolder.Claim(wanted);

        Assert.Equal(wanted, folder.Path);
        other.Join();
    }

    /// <summary>
    /// The folder may come from a backup that has not kept its access rights. Then other users of the machine could block the game, or read
    /// the key to the heroes.
    /// </summary>
    [Fact]
    public void A_folder_that_was_put_back_open_is_closed_to_other_users()
    {
        if (OperatingSystem.IsWindows())
            return;
        var wanted = Path.Combine(_home, "mofeng");
        Directory.CreateDirectory(wanted);
        File.SetUnixFileMode(wanted, (UnixFileMode)0x1FF);
        using var folder = DataFolder.Claim(wanted);
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(wanted));
    }

    public void Dispose() => Directory.Delete(_home, recursive: true);
}
