using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Mofeng.Paint.Ink;

namespace Mofeng.Content.Build;

/// <summary>The work of other people that is part of the game, as its package describes it.</summary>
/// <param name="Licence">The short name of the licence whose text the package lacks, or several with "AND" and "OR" between them.</param>
public sealed partial record ForeignWork(string Name, string Folder, string Makers, string Licence)
{
    /// <summary>Facts that are missing in a package, though its makers give them elsewhere.</summary>
    private static readonly Dictionary<string, Func<ForeignWork, ForeignWork>> Unsaid = new()
    {
        ["@iconify-json/game-icons"] = static work => work with { Makers = "Icons by Lorc, Delapouite and contributors, https://game-icons.net. Here they are painted in ink." },
        ["MonoGame.Library.OpenAL"] = static work => work with { Makers = "OpenAL Soft by Chris Robinson and contributors, with its source at https://openal-soft.org", Licence = "LGPL-2.0-or-later" },
        ["StbTrueTypeSharp"] = static work => work with { Licence = "Unlicense" },
    };

    [GeneratedRegex("^(licen[cs]e|copying)", RegexOptions.IgnoreCase)]
    private static partial Regex IsLicence { get; }

    [GeneratedRegex("^(notice|third.?party)", RegexOptions.IgnoreCase)]
    private static partial Regex IsNotice { get; }

    /// <summary>Files of the package that are to be passed on with it.</summary>
    public IEnumerable<string> OwnTexts => [.. Files(Folder, IsLicence), .. Files(Folder, IsNotice)];

    public bool HasLicence => Licence.Length > 0 || Files(Folder, IsLicence).Any();

    /// <param name="programs">The lists of parts that the compiler leaves beside programs.</param>
    public static IReadOnlyList<ForeignWork> In(IEnumerable<string> programs)
    {
        var content = Packages.Content();
        var libraries = Read(Path.Combine(content, "..", "src", "Desktop", "obj", "project.assets.json"))
            .GetProperty("project").GetProperty("restore").GetProperty("packagesPath").GetString()!;
        return
        [
            .. programs.SelectMany(Libraries).Distinct().Select(library => Library(Path.Combine(libraries, library))),
            .. Read(Path.Combine(content, "package.json")).GetProperty("dependencies").EnumerateObject()
                .Where(static package => package.Name != Licences.Texts)
                .Select(package => Drawings(Path.Combine(content, "node_modules", package.Name))),
        ];
    }

    public static ForeignWork Library(string folder)
    {
        var about = XDocument.Load(Directory.GetFiles(folder, "*.nuspec").Single()).Root!.Elements().First();
        var makers = Of("copyright") is { Length: > 0 } right ? right : $"Copyright (c) {Of("authors")}";
        var isNamed = about.Elements().Any(static part => part.Name.LocalName == "license" && part.Attribute("type")?.Value == "expression");
        return Complete(new(Of("id"), folder, makers, isNamed ? Of("license") : ""));

        string Of(string part) => about.Elements().FirstOrDefault(element => element.Name.LocalName == part)?.Value.Trim() ?? "";
    }

    private static ForeignWork Drawings(string folder)
    {
        var about = Read(Path.Combine(folder, "package.json"));
        return Complete(new(Of("name"), folder, Of("homepage"), Of("license")));

        string Of(string part) => about.TryGetProperty(part, out var said) ? said.ToString() : "";
    }

    private static ForeignWork Complete(ForeignWork work)
    {
        var told = Files(work.Folder, IsLicence).Any() ? work with { Licence = "" } : work;
        return Unsaid.GetValueOrDefault(work.Name)?.Invoke(told) ?? told;
    }

    private static IEnumerable<string> Files(string folder, Regex name) =>
        Directory.GetFiles(folder).Where(file => name.IsMatch(Path.GetFileName(file))).Order(StringComparer.Ordinal);

    /// <summary>The folders of all packages in a program, below the one that holds all packages.</summary>
    private static IEnumerable<string> Libraries(string program) =>
        from library in Read(program).GetProperty("libraries").EnumerateObject()
        where library.Value.GetProperty("type").GetString() is "package" or "runtimepack"
        select library.Name.Replace("runtimepack.", "").ToLowerInvariant();

    private static JsonElement Read(string file) => JsonDocument.Parse(File.ReadAllBytes(file)).RootElement;
}
