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

    public void Dispose() => Directory.Delete(_home, recursive: true);
}
