using Mofeng.Content.Generate;

namespace Mofeng.Tests.Server;

/// <summary>The game's finished tables as files. They are made once for all tests.</summary>
internal static class GameContent
{
    private static readonly Lazy<string> Folder = new(Make);

    public static string Tables => Folder.Value;

    /// <summary>
    /// The folder with all sources. It is the one in which these tests are now, which may not be the one where they were compiled.
    /// </summary>
    public static string Repository { get; } = FolderOfSources();

    private static string Make()
    {
        var folder = Directory.CreateTempSubdirectory("mofeng-tables-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        foreach (var (name, text) in TableSources.Build(Path.Combine(Repository, "content", "tables")))
        {
            var file = Path.Combine(folder, name);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        return folder;
    }

    private static string FolderOfSources()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "content", "package.json")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests belong inside the game's folder: there is no content/ above them.");
        return folder;
    }
}
