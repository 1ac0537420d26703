using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Content.Build;
using Mofeng.Tests.Content.Generate;

namespace Mofeng.Tests.Content.Build;

/// <summary>Some content is built from several sources. It has to be built anew when any of them has changed.</summary>
public sealed class ContentSourcesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// In a scene at the ferry, day breaks with a certain line of a talk. If a writer adds a line before it, the hour must still change
    /// with the same words.
    /// </summary>
    [Fact]
    public void An_hour_moves_with_the_line_that_begins_it()
    {
        const string Talk = "tables/tasks/side-5-after.txt", Dawn = "我｜鸡叫了。\n";
        var content = Path.Combine(_folder, "content");
        Copy(TableSourcesTests.Content, content, "*");
        Copy(Path.Combine(TableSourcesTests.Content, "..", "tools"), Path.Combine(_folder, "tools"), "*.cs");
        var before = Life(content);
        Assert.Equal(before, Life(content));

        var talk = Path.Combine(content, Talk);
        var words = File.ReadAllText(talk);
        Assert.Contains(Dawn, words);
        File.WriteAllText(talk, words.Replace(Dawn, "我｜……\n" + Dawn));
        Assert.NotEqual(before, Life(content));
    }

    /// <summary>A game that is running keeps the last content without faults.</summary>
    [Theory]
    [InlineData("tables/sell.csv", "1,nobody sells this,,99999 1")]
    [InlineData("maps/20011.txt", "light mornin")]
    public void A_slip_stops_the_build_and_leaves_sound_content_alone(string file, string slip)
    {
        var (content, output) = (Path.Combine(_folder, "content"), Directory.CreateDirectory(Path.Combine(_folder, "build")).FullName);
        Copy(TableSourcesTests.Content, content, "*");
        foreach (var code in new[] { "tools", "src" })
            Copy(Path.Combine(TableSourcesTests.Content, "..", code), Path.Combine(_folder, code), "*.cs");
        File.AppendAllText(Path.Combine(content, file), slip + "\n");
        File.WriteAllText(Path.Combine(output, Manifest.FileName), "sound");
        Assert.False(new ContentBuild(content, output).Run());
        Assert.Equal([Path.Combine(output, Manifest.FileName)], Directory.GetFileSystemEntries(output));
    }

    private static string Life(string content) => new ContentSources(content).Products().First(static product => product.Url == MapLife.Pictures).Recipe;

    private static void Copy(string from, string to, string files)
    {
        foreach (var file in Directory.EnumerateFiles(from, files, SearchOption.AllDirectories))
        {
            var name = Path.GetRelativePath(from, file);
            if (name.Split(Path.DirectorySeparatorChar).Intersect(["node_modules", "bin", "obj"]).Any())
                continue;
            var copy = Path.Combine(to, name);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
