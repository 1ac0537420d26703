/*
 * Checks which file paths a manifest may name, by writing one entry and reading it back.
 */
using System.Text.Json;
using Mofeng.Client.Config;

namespace Mofeng.Tests.Client.Config;

public sealed class ManifestTests
{
    [Theory]
    [InlineData("data/data.mossbin", true)]
    [InlineData("a..b/c.d", true)]
    [InlineData("../x", false)]
    [InlineData("audio/../../x", false)]
    [InlineData("/etc/x", false)]
    [InlineData("audio//x", false)]
    [InlineData("C:/x", false)]
    [InlineData("audio\\..\\x", false)]
    [InlineData("", false)]
    public void Only_plain_paths_below_the_folder_are_taken(string url, bool taken)
    {
        // Writing happens outside the expected failure, so it must accept bad paths too, and only
        // reading may refuse them. Two dots inside a name, as in "a..b", are allowed.
        string text = Manifest.Write(new() { ["file"] = new ConfigFile("file", "audio", "1", url, 1) });
        if (taken) Assert.Equal(url, Manifest.Read(text)["file"].url);
        else Assert.Throws<JsonException>(() => Manifest.Read(text));
    }
}
