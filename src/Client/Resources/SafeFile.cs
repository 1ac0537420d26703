using System.Text;
using Mofeng.Rules.Files;

namespace Mofeng.Client.Resources;

/// <summary>
/// Writes beside the old file and puts the new one in its place when it is whole: a crash leaves one or the other. Several
/// that belong together are a <see cref="FileSet"/>.
/// </summary>
public static class SafeFile
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static void Write(string path, string text, bool secret = false) => Write(path, Encoding.UTF8.GetBytes(text), secret);

    public static void Write(string path, ReadOnlySpan<byte> content, bool secret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var aside = Aside(path);
        HeldFile.Delete(aside); // left by a crash, it would keep its old rights
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        // On Windows the folder itself belongs to the user alone.
        if (secret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = OwnerOnly;
        using (var stream = HeldFile.Create(aside, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        HeldFile.Move(aside, path);
    }

    /// <summary>Where a new file waits until it is whole.</summary>
    internal static string Aside(string path) => path + ".new";
}
