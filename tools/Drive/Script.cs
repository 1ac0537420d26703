using Mofeng.Engine.Robot;

namespace Mofeng.Drive;

/// <summary>A command with the place it was written at.</summary>
public sealed record ScriptLine(string File, int Number, string Text, RobotCommand Command)
{
    public override string ToString() => $"{Path.GetFileName(File)}:{Number}: {Text}";
}

/// <summary>Reads a script with all files that it includes before the first command is played, so that a typing error is reported at once.</summary>
public static class Script
{
    public static IReadOnlyList<ScriptLine> Read(string file)
    {
        var lines = new List<ScriptLine>();
        Read(Path.GetFullPath(file), [], lines);
        return lines;
    }

    /// <summary>Reads a line that somebody has typed, and all that it includes.</summary>
    public static IReadOnlyList<ScriptLine> ReadTyped(string line, int number)
    {
        var lines = new List<ScriptLine>();
        Read(Path.GetFullPath("typed"), number, line, [], lines);
        return lines;
    }

    private static void Read(string file, List<string> open, List<ScriptLine> lines)
    {
        if (open.Contains(file))
            throw new ScriptException($"{file} includes itself");
        if (!File.Exists(file))
            throw new ScriptException($"{file} does not exist");
        open.Add(file);
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            Read(file, number, line, open, lines);
        }

        open.Remove(file);
    }

    private static void Read(string file, int number, string line, List<string> open, List<ScriptLine> lines)
    {
        try
        {
            if (RobotCommand.Parse(line) is not { } command)
                return;
            if (command.Name == "include")
                Read(Path.GetFullPath(command.Text, Path.GetDirectoryName(file)!), open, lines);
            else
                lines.Add(new ScriptLine(file, number, line.Trim(), command));
        }
        catch (FormatException fault)
        {
            throw new ScriptException($"{file}:{number}: {fault.Message}");
        }
    }
}

public sealed class ScriptException(string message) : Exception(message);
