namespace Mofeng.Rules.Files;

/// <summary>
/// Changes files that another program may have open. Virus scanners and backups open each new file for a moment, and on Windows such a file
/// cannot be written, moved or deleted meanwhile. So each change is tried again for two seconds.
/// </summary>
public static class HeldFile
{
    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(2), Pause = TimeSpan.FromMilliseconds(15);

    /// <summary>Replaces a file that is already there.</summary>
    public static void Move(string from, string to) => Change(() => File.Move(from, to, overwrite: true));

    /// <summary>Nothing happens when there is no such file.</summary>
    public static void Delete(string path) => Change(() => File.Delete(path));

    public static FileStream Create(string path) => Change(() => File.Create(path));

    public static FileStream Create(string path, FileStreamOptions options) => Change(() => new FileStream(path, options));

    /// <summary>Whether the failure only means that another program has the file open, so that trying again may help.</summary>
    public static bool IsHeld(Exception failure)
    {
        const int SharingViolation = 32, LockViolation = 33, LinuxLocked = 11, MacLocked = 35;
        var code = failure.HResult & 0xFFFF;
        // Windows also answers "access denied" for a file that is open, or that is deleted as soon as it is closed.
        return OperatingSystem.IsWindows()
            ? failure is UnauthorizedAccessException || (failure is IOException && code is SharingViolation or LockViolation)
            : failure is IOException && code is LinuxLocked or MacLocked;
    }

    private static void Change(Action step) => Change<object?>(() =>
    {
        step();
        return null;
    });

    private static T Change<T>(Func<T> step)
    {
        var end = Environment.TickCount64 + (long)Longest.TotalMilliseconds;
        while (true)
        {
            try
            {
                return step();
            }
            catch (Exception failure) when (IsHeld(failure) && Environment.TickCount64 < end)
            {
                Thread.Sleep(Pause);
            }
        }
    }
}
