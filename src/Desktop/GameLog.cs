using System.Text;

namespace Mofeng.Desktop;

/// <summary>
/// What the game writes down lies in a file beside the heroes, for whoever looks for a fault. The terminal belongs to the player and
/// only hears what has gone wrong.
/// </summary>
internal sealed class GameLog(string folder) : IDisposable
{
    public const string FileName = "game.log";

    /// <summary>Begins anew with each start: the folder must not grow for ever.</summary>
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

    /// <summary>A full disk must not end the game.</summary>
    private void Write(Action<StreamWriter> write)
    {
        try
        {
            if (_file is not null)
                write(_file);
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException)
        {
            // The next line may find room again, or the game has ended and this is its last word.
        }
    }
}
