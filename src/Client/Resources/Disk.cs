using Mofeng.Rules.Files;

namespace Mofeng.Client.Resources;

/// <summary>The steps by which files that belong together change. A test can let the program end at any of them.</summary>
public class Disk
{
    /// <summary>Returns when the content lies on the disk itself, safe from a power cut.</summary>
    public virtual void Write(string path, ReadOnlySpan<byte> content)
    {
        using var stream = HeldFile.Create(path);
        stream.Write(content);
        // Empty files only mark something by their name. The disk keeps the order of names by itself, so they need no flush.
        if (content.Length > 0)
            stream.Flush(flushToDisk: true);
    }

    public virtual void Move(string from, string to) => HeldFile.Move(from, to);

    public virtual void Delete(string path) => HeldFile.Delete(path);
}
