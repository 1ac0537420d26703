using System.Text.RegularExpressions;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>
/// Each area of the game can be read, built and changed alone. They open each other's pages by name; what several need lies below them.
/// </summary>
public sealed partial class AreaTests
{
    /// <summary>Rooms that every area may use. The main scene lies above all areas and may use them too.</summary>
    private static readonly string[] Below = ["Game", "Map", "Net", "Resources"], Above = ["World"];

    [Fact]
    public void No_area_knows_another()
    {
        var root = Path.Combine(GameContent.Repository, "src", "Client");
        var rooms = Directory.EnumerateDirectories(root).Select(folder => Path.GetFileName(folder)!).Where(name => name is not ("bin" or "obj")).ToList();
        var areas = rooms.Except(Below).ToList();
        var slips =
            from room in rooms.Except(Above)
            from file in Directory.EnumerateFiles(Path.Combine(root, room), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            from Match use in Use().Matches(line)
            where areas.Contains(use.Groups[1].Value) && use.Groups[1].Value != room
            select $"{Path.GetRelativePath(root, file)}: {line.Trim()}";
        Assert.Empty(slips);
    }

    /// <summary>Where a scene books what the hero does, it is lost with the scene.</summary>
    [Fact]
    public void Only_the_game_changes_the_role()
    {
        var writers = RoleWriters.Outside("Mofeng.Client.Game").Distinct().ToList();
        Assert.True(writers.Count == 0, "Let a method of StGame or StTask do this, so that it is saved with all that belongs to it:\n" + string.Join('\n', writers));
    }

    [GeneratedRegex(@"\bMofeng\.Client\.(\w+)")]
    private static partial Regex Use();
}
