using Mofeng.Rules.Files;

namespace Mofeng.Desktop;

/// <summary>
/// Holds a player's folder for one running copy of the program. A second copy gets a folder of its own,
/// so that neither writes over the other's roles.
/// </summary>
internal sealed class DataFolder : IDisposable
{
    private const int MostCopies = 16;

    private static readonly FileStreamOptions Alone = new() { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, Share = FileShare.None };

    private readonly FileStream _lock;

    private DataFolder(string path, FileStream held, bool isSecond)
    {
        (Path, IsSecond) = (path, isSecond);
        _lock = held;
    }

    public string Path { get; }

    /// <summary>The folder that the player wanted, with all his heroes, is in use by a game that already runs.</summary>
    public bool IsSecond { get; }

    public static DataFolder Claim(string wanted)
    {
        for (var copy = 1; copy <= MostCopies; copy++)
        {
            var path = System.IO.Path.GetFullPath(copy == 1 ? wanted : $"{wanted}-{copy}");
            PrivateFolder.Make(path);
            try
            {
                return new DataFolder(path, HeldFile.Create(System.IO.Path.Combine(path, "in-use"), Alone), isSecond: copy > 1);
            }
            catch (IOException failure) when (HeldFile.IsHeld(failure))
            {
                // The file is still locked after two seconds of tries. A virus scanner would have let go by now, so another game uses this
                // folder, and the next folder is tried.
            }
        }

        throw new IOException("打开的游戏太多了");
    }

    public void Dispose() => _lock.Dispose();
}
