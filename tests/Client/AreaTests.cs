using System.Text.RegularExpressions;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>
/// Each area of the client can be read, built and changed alone. Areas open each other's pages by name; what several areas need lies in the
/// folders below them.
/// </summary>
public sealed partial class AreaTests
{
    /// <summary>Folders that every area may use. The main scene lies above all areas and may use them too.</summary>
    private static readonly string[] Below = ["Game", "Map", "Net", "Resources"], Above = ["World"];

    [Fact]
    public void No_area_knows_another()
    {
        var root = Path.Combine(GameContent.Repository, "src", "Client");
        var folders = Directory.EnumerateDirectories(root).Select(path => Path.GetFileName(path)!).Where(name => name is not ("bin" or "obj")).ToList();
        var areas = folders.Except(Below).ToList();
        var slips =
            from folder in folders.Except(Above)
            from file in Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            from Match use in Use().Matches(line)
            where areas.Contains(use.Groups[1].Value) && use.Groups[1].Value != folder
            select $"{Path.GetRelativePath(root, file)}: {line.Trim()}";
        Assert.Empty(slips);
    }

    /// <summary>Only the game keeps the role: a change that a scene kept for itself would be lost when the scene closes.</summary>
    [Fact]
    public void Only_the_game_changes_the_role()
    {
        var writers = RoleWriters.Outside("Mofeng.Client.Game").Distinct().ToList();
        Assert.True(writers.Count == 0, "Let a method of StGame or StTask do this, so that it is saved with all that belongs to it:\n" + string.Join('\n', writers));
    }

    /// <summary>The whole client is one program, so the compiler would let a page use what a room keeps internal for the game.</summary>
    [Fact]
    public void No_page_uses_what_is_internal_to_the_game()
    {
        var intruders = RoleWriters.Intruders(Below.Select(static home => $"Mofeng.Client.{home}")).Distinct().ToList();
        Assert.True(intruders.Count == 0, "This is for the game alone; what a page needs is public:\n" + string.Join('\n', intruders));
    }

    /// <summary>Whoever reads the game would take an old name for a sample, and look in vain for what it does.</summary>
    [Fact]
    public void The_game_does_without_promised_names()
    {
        var users = RoleWriters.UsersOfPromisedNames().Distinct().ToList();
        Assert.True(users.Count == 0, "These names are for pages written elsewhere; the file in which one stands says what the game uses:\n" + string.Join('\n', users));
    }

    [GeneratedRegex(@"\bMofeng\.Client\.(\w+)")]
    private static partial Regex Use();
}
