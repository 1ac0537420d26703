namespace Mofeng.Rules.Texts;

/// <summary>Texts that the server sends to the player and by which the game also recognises the case.</summary>
public static class ServerWords
{
    /// <summary>The server could not carry out the request, through no fault of the player. Nothing was changed.</summary>
    public const string Busy = "服务器繁忙，请稍后再试！";
}
