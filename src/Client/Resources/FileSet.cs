namespace Mofeng.Client.Resources;

/// <summary>
/// Files that belong together and change all at once. New ones are written beside the old. When all of them are whole, an empty file is
/// made as a mark, and only then do they take their places. After a sudden end the next start finishes a change that has its mark, and
/// throws away one that has none.
/// </summary>
public sealed class FileSet(Disk disk, params IReadOnlyList<string> paths)
{
    private readonly string _mark = paths[0] + ".whole";

    /// <summary>Writes only files that differ: the game saves often, and most of the files have not changed since.</summary>
    public void Write(IReadOnlyDictionary<string, byte[]> contents)
    {
        Settle();
        Directory.CreateDirectory(Path.GetDirectoryName(_mark)!);
        var changed = contents.Where(file => !Holds(file.Key, file.Value)).ToList();
        if (changed.Count == 0)
            return;
        foreach (var (path, content) in changed)
            disk.Write(SafeFile.Aside(path), content);
        disk.Write(_mark, []);
        TakePlaces();
    }

    /// <summary>Finishes or throws away a change that was interrupted. To be called before the files are read or deleted.</summary>
    public void Settle()
    {
        if (File.Exists(_mark))
            TakePlaces();
        foreach (var left in paths.Select(SafeFile.Aside).Where(File.Exists))
            disk.Delete(left);
    }

    private void TakePlaces()
    {
        foreach (var path in paths.Where(path => File.Exists(SafeFile.Aside(path))))
            disk.Move(SafeFile.Aside(path), path);
        disk.Delete(_mark);
    }

    private static bool Holds(string path, byte[] content) => File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(content);
}
