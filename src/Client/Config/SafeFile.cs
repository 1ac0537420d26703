using System.Text;

namespace Mofeng.Client.Config;

/// <summary>Writes beside the old file and puts the new one in its place when it is whole: a crash leaves one or the other.</summary>
public static class SafeFile
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static void Write(string path, string text, bool secret = false) => Write(path, Encoding.UTF8.GetBytes(text), secret);

    public static void Write(string path, ReadOnlySpan<byte> content, bool secret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string aside = Aside(path);
        File.Delete(aside); // left by a crash, it would keep its old rights
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        // On Windows the folder itself belongs to the user alone.
        if (secret && !OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        using (var stream = new FileStream(aside, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        File.Move(aside, path, overwrite: true);
    }

    /// <summary>
    /// Writes files that belong together: none takes its place before all are written. This happens often during play, so
    /// nobody waits for the disk. After a power cut one may be damaged; whoever reads it has to notice.
    /// </summary>
    public static void Write(IReadOnlyDictionary<string, byte[]> files)
    {
        foreach (var (path, content) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(Aside(path), content);
        }

        foreach (string path in files.Keys) File.Move(Aside(path), path, overwrite: true);
    }

    private static string Aside(string path) => path + ".new";
}
