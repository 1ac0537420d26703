using System.Collections.Concurrent;
using System.Text;
using Mofeng.Engine.Robot;

namespace Mofeng.Desktop.Robot;

/// <summary>Commands in from standard input, answers out on standard output, one line each. Everything else that is printed goes to the error stream.</summary>
internal sealed class CommandLine
{
    private readonly BlockingCollection<string> _lines = [];
    private readonly TextWriter _answers;

    public CommandLine()
    {
        var utf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
        _answers = new StreamWriter(Console.OpenStandardOutput(), utf8) { AutoFlush = true };
        Console.SetOut(Console.Error);
        var reader = new StreamReader(Console.OpenStandardInput(), utf8);
        new Thread(() => Read(reader)) { IsBackground = true, Name = "Robot commands" }.Start();
    }

    /// <summary>Standard input is closed: no more commands will come.</summary>
    public bool HasEnded => _lines.IsCompleted;

    public bool TryTake(out string? line, int milliseconds) => _lines.TryTake(out line, milliseconds);

    public void Answer(RobotReply reply) => _answers.WriteLine(reply.ToLine());

    private void Read(StreamReader reader)
    {
        while (reader.ReadLine() is { } line)
            _lines.Add(line);
        _lines.CompleteAdding();
    }
}
