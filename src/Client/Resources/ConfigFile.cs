using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mofeng.Client.Resources;

/// <summary>One resource file of a manifest.</summary>
/// <param name="tag">Its folder. Files of many folders are loaded together, and then the tag is the name of their kind.</param>
/// <param name="md5">The file's digest: see <see cref="Engine.Archives.Digest"/>.</param>
/// <param name="url">Its path below each of the roots: packaged folder, data folder, download address.</param>
/// <param name="KB">Its size, which only the player reads before a download.</param>
public sealed record ConfigFile(string name, string tag, string md5, string url, int KB)
{
    /// <summary>
    /// Whether the path leads to an archive of the game below its root. A manifest comes from outside, and must reach neither other files
    /// of the player nor his roles, which lie in the same data folder.
    /// </summary>
    [JsonIgnore]
    public bool IsHarmless => url is not null && url.EndsWith(".mossbin", StringComparison.Ordinal) &&
        url.Split('/').All(part => part is not ("" or "." or "..") && part.AsSpan().IndexOfAny('\\', ':', '\0') < 0);
}

/// <summary>The document "config.text": every resource file by its key, in the order in which they are loaded.</summary>
public static class Manifest
{
    public const string FileName = "config.text";

    private static readonly JsonSerializerOptions Form = new()
    {
        WriteIndented = true,
        NewLine = "\n",
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <exception cref="JsonException">The text is no manifest, or one of its files is not an archive of the game.</exception>
    public static OrderedDictionary<string, ConfigFile> Read(string text)
    {
        var files = JsonSerializer.Deserialize<OrderedDictionary<string, ConfigFile>>(text, Form) ?? throw new JsonException("The manifest is empty");
        foreach (var (key, file) in files)
            if (file is not { IsHarmless: true })
                throw new JsonException($"The manifest has a wrong path under \"{key}\"");
        return files;
    }

    public static string Write(OrderedDictionary<string, ConfigFile> files) => JsonSerializer.Serialize(files, Form);
}
