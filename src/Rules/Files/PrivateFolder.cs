namespace Mofeng.Rules.Files;

/// <summary>A folder with a player's heroes and keys. Other users of the machine have no business there.</summary>
public static class PrivateFolder
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>Makes it, or closes it to others: one that was put back by hand is often open to everybody.</summary>
    public static void Make(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path); // nobody else can read it there anyway
            return;
        }

        Directory.CreateDirectory(path, OwnerOnly);
        if (File.GetUnixFileMode(path) == OwnerOnly)
            return;
        try
        {
            File.SetUnixFileMode(path, OwnerOnly);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // It belongs to somebody else, or lies on a disk without such rights: the player has chosen it himself.
        }
    }
}
