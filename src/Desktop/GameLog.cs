using System.Text;

namespace Mofeng.Desktop;

/// <summary>Writes the game's log into a file in the player's folder. Only errors also go to the terminal.</summary>
internal sealed class GameLog(string folder) : IDisposable
{
    public const string FileName = "game.log";

    /// <summary>The file begins anew with each start, or it would grow for ever.</summary>
    private readonly StreamWriter? _file = Open(Path.Combine(folder, FileName));

    public void Take(string line, bool isError)
    {
        if (isError)
            Console.Error.WriteLine(line);
        Write(file => file.WriteLine(line));
    }

    public void Dispose() => Write(static file => file.Dispose());

    private static StreamWriter? Open(string path)
    {
        try
        {
            return new StreamWriter(path, append: false, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false)) { AutoFlush = true };
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return null; // the game can be played without it
        }
    }

    /// <summary>Writes a line. If the disk is full, the line is lost and the game goes on.</summary>
    private void Write(Action<StreamWriter> write)
    {
        try
        {
            if (_file is not null)
                write(_file);
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException)
        {
            // The disk may have room for the next line, or the game has ended and the file is closed.
        }
    }
}
