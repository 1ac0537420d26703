using System.Text.Json;

namespace Mofeng.Client.Game;

public static class LogTool
{
    /// <summary>Writes any value as JSON, for the log.</summary>
    public static string ToString<T>(T value) => JsonSerializer.Serialize(value);
}
