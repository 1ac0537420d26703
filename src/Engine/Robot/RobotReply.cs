/*
 * Writes a reply as unindented JSON, where line breaks in the text are escaped, and reads it back;
 * the encoder matters only for writing, so reading needs no options.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Mofeng.Engine.Robot;

/// <summary>The answer to one command, sent as one line.</summary>
public sealed record RobotReply(bool Held, string Text)
{
    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public string ToLine() => JsonSerializer.Serialize(this, Readable);

    public static RobotReply FromLine(string line) =>
        JsonSerializer.Deserialize<RobotReply>(line) ?? throw new FormatException("an empty answer");
}
