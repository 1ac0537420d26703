using Mofeng.Desktop;

namespace Mofeng.Tests.Desktop;

public class OptionsTests
{
    [Theory]
    [InlineData("--date", "2030-13-45")]
    [InlineData("--luck", "7.5")]
    [InlineData("--size", "1600")]
    [InlineData("--page")]
    [InlineData("--nowhere")]
    public void What_cannot_be_meant_is_refused_before_anything_opens(params string[] words) =>
        Assert.Contains(words[^1], Assert.Throws<ArgumentException>(() => Options.Parse(words)).Message);

    /// <summary>
    /// Otherwise the heroes would be saved in the folder from which the game was started, and the player would not find them the next time.
    /// </summary>
    [Fact]
    public void Heroes_live_in_a_fresh_home_too()
    {
        const string Name = "XDG_DATA_HOME";
        if (!OperatingSystem.IsLinux())
            return;
        var home = Environment.GetEnvironmentVariable(Name);
        Environment.SetEnvironmentVariable(Name, "/nowhere/yet");
        try
        {
            Assert.Equal("/nowhere/yet/mofeng", new Options().Data);
        }
        finally
        {
            Environment.SetEnvironmentVariable(Name, home);
        }
    }
}
