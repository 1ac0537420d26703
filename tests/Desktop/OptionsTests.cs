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
}
