namespace Mofeng.Client.Game;

public sealed partial class ReadJson
{
    /// <summary>One file of a role; null when there is none.</summary>
    /// <exception cref="Google.Protobuf.InvalidProtocolBufferException">It is damaged.</exception>
    public ClientData? ReadRolePart(string name)
    {
        var file = WriteJson.PathOf(name);
        return File.Exists(file) ? Wire.Read<C2GS>(File.ReadAllBytes(file)).ClientData : null;
    }

    public void DelateRoleJson(string name) => File.Delete(WriteJson.PathOf(name));
}
