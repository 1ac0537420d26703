using Mofeng.Rules.Files;

namespace Mofeng.Server.Store;

/// <summary>
/// Keeps a database's files open while SQLite opens them. On Windows a virus scanner may be reading them at that moment: then SQLite opens
/// the database for reading only, and it looks damaged.
/// </summary>
internal sealed class Reserved : IDisposable
{
    private static readonly FileStreamOptions Shared = new()
    {
        Mode = FileMode.OpenOrCreate,
        Access = FileAccess.ReadWrite,
        Share = FileShare.ReadWrite | FileShare.Delete,
        BufferSize = 0,
    };

    private readonly List<FileStream> _files = [];

    public Reserved(string database)
    {
        if (!OperatingSystem.IsWindows())
            return; // only Windows needs it, and closing the file once more would undo SQLite's locks
        try
        {
            _files.Add(HeldFile.Create(database, Shared));
            foreach (var part in DatabaseFile.Parts.Select(part => database + part).Where(File.Exists))
                _files.Add(HeldFile.Create(part, Shared));
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public void Dispose() => _files.ForEach(static file => file.Dispose());
}
