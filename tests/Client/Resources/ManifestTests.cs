/*
 * Checks which archive paths Manifest.Read accepts. Manifest.Write puts each one into a text
 * without complaint, so a refusal comes from reading.
 */
using System.Text.Json;
using Mofeng.Client.Resources;

namespace Mofeng.Tests.Client.Resources;

public sealed class ManifestTests
{
    /// <summary>
    /// Two dots are refused only as a whole step of the path: "a..b" is a plain folder name.
    /// Backslashes, drives, empty steps and other file endings are refused too.
    /// </summary>
    [Theory]
    [InlineData("data/data.mossbin", true)]
    [InlineData("a..b/c.mossbin", true)]
    [InlineData("../x.mossbin", false)]
    [InlineData("audio/../../x.mossbin", false)]
    [InlineData("/etc/x.mossbin", false)]
    [InlineData("audio//x.mossbin", false)]
    [InlineData("C:/x.mossbin", false)]
    [InlineData("audio\\..\\x.mossbin", false)]
    [InlineData("server/mofeng.db", false)]
    [InlineData("", false)]
    public void Only_archives_below_the_folder_are_taken(string url, bool taken)
    {
        var text = Manifest.Write(new() { ["file"] = new ConfigFile("file", "audio", "1", url, 1) });
        if (taken)
            Assert.Equal(url, Manifest.Read(text)["file"].url);
        else
            Assert.Throws<JsonException>(() => Manifest.Read(text));
    }
}
