namespace Mofeng.Rules.Files;

/// <summary>A folder with a player's heroes and keys, which other users of the machine cannot open.</summary>
public static class PrivateFolder
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>
    /// Makes the folder. If it is there and open to others, it is closed to them: this happens when a player has copied it back by hand.
    /// </summary>
    public static void Make(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path); // in a player's own folder, Windows keeps other users out anyway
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
            // The folder belongs to another user, or its disk knows no such rights. The player has chosen this place, so it is used as it is.
        }
    }
}
