using System.Text;
using Mofeng.Rules.Files;

namespace Mofeng.Client.Resources;

/// <summary>
/// Writes a new file beside the old one, and puts it in its place when it is whole. So a crash leaves either the old file or the new one.
/// For several files that belong together there is <see cref="FileSet"/>.
/// </summary>
public static class SafeFile
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static void Write(string path, string text, bool secret = false) => Write(path, Encoding.UTF8.GetBytes(text), secret);

    public static void Write(string path, ReadOnlySpan<byte> content, bool secret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var aside = Aside(path);
        HeldFile.Delete(aside); // a file left by a crash would keep its old access rights
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        // On Windows only the user himself can read this folder, so the file needs no rights of its own.
        if (secret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = OwnerOnly;
        using (var stream = HeldFile.Create(aside, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        HeldFile.Move(aside, path);
    }

    /// <summary>The path of a new file until it is whole.</summary>
    internal static string Aside(string path) => path + ".new";
}
