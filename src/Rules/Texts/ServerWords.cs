namespace Mofeng.Rules.Texts;

/// <summary>What the server says to a player and the game understands as well.</summary>
public static class ServerWords
{
    /// <summary>The server could not do it, through nobody's fault but its own. Nothing of it was done.</summary>
    public const string Busy = "服务器繁忙，请稍后再试！";
}
