using Mofeng.Rules.Files;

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

    /// <summary>
    /// Whether the files are those that were sealed together. One changed digit would else be a hero who has done other things.
    /// Roles from before there were seals count as sound.
    /// </summary>
    public bool IsSound(string seal, IEnumerable<string> names) =>
        !File.Exists(WriteJson.PathOf(seal)) || names.Select(WriteJson.PathOf).ToList() is var files && files.TrueForAll(File.Exists)
        && WriteJson.SealOver(files.Select(File.ReadAllBytes)).AsSpan().SequenceEqual(File.ReadAllBytes(WriteJson.PathOf(seal)));

    public void DelateRoleJson(string name) => HeldFile.Delete(WriteJson.PathOf(name));
}
