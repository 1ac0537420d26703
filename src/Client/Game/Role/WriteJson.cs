using System.Text.Json;
using Mofeng.Client.Resources;
using Mofeng.Rules.Cipher;

namespace Mofeng.Client.Game;

/// <summary>Saves what this machine keeps of the player, in the folder "Json" of the data folder.</summary>
public sealed partial class WriteJson
{
    private static readonly WriteJson Instance = new();

    public static WriteJson GetInstance() => Instance;

    internal static string PathOf(string name) => Path.Combine(StResource.GetInstance().GetPersistentDataPath(), "Json", name);

    public void WriteDicToJson(StGame.Account account, string name)
    {
        var key = new KeyText(StResource.GetInstance().Settings).Own();
        SafeFile.Write(PathOf(name), new TextCipher(key).Encrypt_url(JsonSerializer.Serialize(account)), secret: true);
    }
}
