using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Mofeng.Content.Build;

/// <summary>
/// Finds out which sources belong to a painter or musician. A picture is painted anew only when the source of its own painter has changed,
/// or of another one that this painter uses. Sources are compared and not compiled programs, since those differ in each folder.
/// </summary>
internal sealed partial class Makers(string tools)
{
    private readonly Dictionary<string, string> _painters = Sources(Path.Combine(tools, "Paint"))
        .ToLookup(source => source.Folder, source => source.Text)
        .ToDictionary(folder => folder.Key, folder => string.Join('\n', folder));

    /// <summary>The answers so far. Hundreds of archives ask for the same painters.</summary>
    private readonly Dictionary<string, string> _known = [];

    public string Musicians => field ??= Key(Sources(Path.Combine(tools, "Sound")).Select(source => source.Text));

    /// <param name="folders">Folders of painters, such as "Maps".</param>
    public string Painters(params string[] folders)
    {
        var names = string.Join(' ', folders);
        return _known.TryGetValue(names, out var key) ? key : _known[names] = KeyOf(folders);
    }

    private string KeyOf(string[] folders)
    {
        var found = new SortedSet<string>(StringComparer.Ordinal) { "" };
        var open = new Queue<string>(folders);
        while (open.TryDequeue(out var folder))
            if (found.Add(folder))
                foreach (var used in _painters.Keys.Where(other => other.Length > 0 && Regex.IsMatch(_painters[folder], $@"\b{other}(\.[A-Z]|;)")))
                    open.Enqueue(used);
        return Key(found.Select(folder => _painters[folder]));
    }

    private static IEnumerable<(string Folder, string Text)> Sources(string root) =>
        from file in Directory.EnumerateFiles(root, "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        let folder = Path.GetDirectoryName(Path.GetRelativePath(root, file))!
        where !Compiled().IsMatch(folder)
        select (folder, File.ReadAllText(file).ReplaceLineEndings("\n"));

    private static string Key(IEnumerable<string> texts) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\u0001', texts))));

    [GeneratedRegex(@"^(bin|obj)\b")]
    private static partial Regex Compiled();
}
