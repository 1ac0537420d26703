using System.Globalization;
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
    /// Roles from before there were seals count as sound, and seals from before there were editions do not cover one.
    /// </summary>
    public bool IsSound(string seal, IEnumerable<string> names, string edition)
    {
        if (!File.Exists(WriteJson.PathOf(seal)))
            return true;
        var files = names.Select(WriteJson.PathOf).ToList();
        if (File.Exists(WriteJson.PathOf(edition)))
            files.Add(WriteJson.PathOf(edition));
        return files.TrueForAll(File.Exists)
            && WriteJson.SealOver(files.Select(File.ReadAllBytes)).AsSpan().SequenceEqual(File.ReadAllBytes(WriteJson.PathOf(seal)));
    }

    /// <summary>0 for a role from before there were editions.</summary>
    public int ReadEdition(string name)
    {
        var file = WriteJson.PathOf(name);
        return File.Exists(file) && int.TryParse(File.ReadAllText(file), CultureInfo.InvariantCulture, out var edition) ? edition : 0;
    }

    public void DelateRoleJson(string name) => HeldFile.Delete(WriteJson.PathOf(name));
}
