using System.Text;

namespace Mofeng.Desktop;

/// <summary>Writes the game's log into a file in the player's folder. Only errors also go to the terminal.</summary>
internal sealed class GameLog(string folder) : IDisposable
{
    /// <summary>
    /// The log of this start, and of the one before: whoever has lost the game by a fault starts it again first, and only then looks for the
    /// reason.
    /// </summary>
    public const string FileName = "game.log", EarlierName = "game-before.log";

    private readonly StreamWriter? _file = Open(Path.Combine(folder, FileName));

    public void Take(string line, bool isError)
    {
        if (isError)
            Write(Console.Error, line);
        Write(_file, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {line}");
    }

    public void Dispose()
    {
        try
        {
            _file?.Dispose();
        }
        catch (IOException)
        {
            // The disk is full.
        }
    }

    private static StreamWriter? Open(string path)
    {
        try
        {
            if (File.Exists(path))
                File.Move(path, Path.Combine(Path.GetDirectoryName(path)!, EarlierName), overwrite: true);
            return new StreamWriter(path, append: false, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false)) { AutoFlush = true };
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return null; // the game can be played without it
        }
    }

    /// <summary>If the disk is full or the terminal was closed, the line is lost and the game goes on.</summary>
    private static void Write(TextWriter? target, string line)
    {
        try
        {
            target?.WriteLine(line);
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException)
        {
            // The disk may have room for the next line, or the game has ended and the file is closed.
        }
    }
}
