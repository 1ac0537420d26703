using Mofeng.Rules.Files;

namespace Mofeng.Client.Resources;

/// <summary>The steps in which files that belong together are changed. A test can let the program end at any of them.</summary>
public class Disk
{
    /// <summary>Returns only when the content is on the disk itself, so that a power cut does not lose it.</summary>
    public virtual void Write(string path, ReadOnlySpan<byte> content)
    {
        using var stream = HeldFile.Create(path);
        stream.Write(content);
        // An empty file has no content to lose: it only marks something by its name. File systems write changes of names in the order in
        // which they were made, so such a file needs no flush.
        if (content.Length > 0)
            stream.Flush(flushToDisk: true);
    }

    public virtual void Move(string from, string to) => HeldFile.Move(from, to);

    public virtual void Delete(string path) => HeldFile.Delete(path);
}
