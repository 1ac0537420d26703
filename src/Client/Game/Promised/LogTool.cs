using System.Text.Json;

namespace Mofeng.Client.Game;

public static class LogTool
{
    /// <summary>Any value as JSON, for a line in the log.</summary>
    public static string ToString<T>(T value) => JsonSerializer.Serialize(value);
}
