using System.Text.RegularExpressions;
using Mofeng.Client.Game;

namespace Mofeng.Content.Build;

/// <summary>Finds sounds and music that the game asks for but that do not exist. For those named in tables see <see cref="KnownAssets"/>.</summary>
public static partial class SoundCheck
{
    private const string Code = "src/Client/Game/Sound/" + nameof(SoundNames) + ".cs";

    /// <summary>The names that are missing, each with its file and line.</summary>
    public static IEnumerable<string> Run(string folder, IEnumerable<string> recordings)
    {
        var known = recordings.ToHashSet();
        var askers = new[] { "reels", "maps" }.SelectMany(kind => Directory.EnumerateFiles(Path.Combine(folder, kind), "*.txt").Order(StringComparer.Ordinal))
            .Select(static file => (file, Music())).Append((Path.Combine(folder, "..", Code), Constant()));
        return from asker in askers
               from line in File.ReadLines(asker.Item1).Index()
               from Match name in asker.Item2.Matches(line.Item)
               where !known.Contains(name.Groups[1].Value)
               select $"{Path.GetRelativePath(".", asker.Item1)}:{line.Index + 1}: there is no sound or music called '{name.Groups[1].Value}'";
    }

    /// <summary>"music Bg06" of a map, "music | Bg07" of a film.</summary>
    [GeneratedRegex(@"^music[ |]+(.*?)\s*$")]
    private static partial Regex Music();

    [GeneratedRegex("\"(.*?)\"")]
    private static partial Regex Constant();
}
