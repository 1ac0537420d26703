/*
 * Holds Licences.WordsFor against the works that ForeignWork reads from the built desktop program,
 * and against a tiny package that each case writes into its own temporary folder.
 */
using Mofeng.Content.Build;
using Mofeng.Paint.Ink;

namespace Mofeng.Tests.Content.Build;

/// <summary>The packed game contains work of others. Their licences have to be in the package.</summary>
public sealed class LicencesTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so no case finds the nuspec or licence file of
    /// another, and Dispose clears the folder afterwards.
    /// </summary>
    private readonly string _package = Directory.CreateTempSubdirectory("mofeng-package-").FullName;

    [Fact]
    public void Every_part_of_the_game_comes_with_a_licence()
    {
        // The Release build has to exist before this test runs, as GetFiles throws if the folder
        // is missing.
        var program = Path.Combine(Packages.Content(), "..", "src", "Desktop", "bin", "Release", "net10.0");
        var works = ForeignWork.In(Directory.GetFiles(program, "Mofeng.*.deps.json", SearchOption.AllDirectories));
        // Without these known names, an empty list of works would pass the next assertion.
        Assert.All(["Google.Protobuf", "Microsoft.Data.Sqlite", "@iconify-json/game-icons"], name => Assert.Contains(works, work => work.Name == name));
        Assert.Empty(works.Where(static work => Licences.WordsFor(work) is null).Select(static work => work.Name));
    }

    [Theory]
    [InlineData("""<license type="expression">(MIT)</license>""", "", "Copyright (c) 张三", "Permission is hereby granted")]
    [InlineData("""<license type="expression">MIT</license>""", "LICENSE.txt", "in his own words")]
    [InlineData("""<license type="file">LICENSE.txt</license>""", "LICENSE.txt", "in his own words")]
    [InlineData("""<license type="expression">Nobodys-1.0</license>""", "")]
    [InlineData("<licenseUrl>https://nowhere.example</licenseUrl>", "THIRD-PARTY-NOTICES.txt")] // this file only speaks of other programs' licences
    [InlineData("", "")]
    public void A_package_brings_its_licence_or_names_it_or_has_none(string said, string file, params string[] words)
    {
        File.WriteAllText(Path.Combine(_package, "brush.nuspec"), $"<package><metadata><id>Brush</id><authors>张三</authors>{said}</metadata></package>");
        if (file.Length > 0)
            File.WriteAllText(Path.Combine(_package, file), "in his own words");

        var text = Licences.WordsFor(ForeignWork.Library(_package));

        Assert.Equal(words.Length == 0, text is null);
        // For a case without words there is nothing to go through, so a null text never reaches
        // Contains.
        Assert.All(words, word => Assert.Contains(word, text));
        // A text that is filled in from a pattern must not keep its blank for the year.
        Assert.DoesNotContain("<year>", text ?? "");
    }

    public void Dispose() => Directory.Delete(_package, recursive: true);
}
