using Mofeng.Desktop;

namespace Mofeng.Tests.Desktop;

public sealed class DataFolderTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("mofeng-home-").FullName;

    [Fact]
    public void ASecondCopyOfTheGameHasAFolderOfItsOwnUntilTheFirstHasEnded()
    {
        string wanted = Path.Combine(_home, "mofeng");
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
