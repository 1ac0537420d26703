using System.Globalization;
using Mofeng.Rules.Files;

namespace Mofeng.Client.Game;

public sealed partial class ReadJson
{
    /// <summary>Reads one file of a role; null when there is none.</summary>
    /// <exception cref="Google.Protobuf.InvalidProtocolBufferException">The file is damaged.</exception>
    public ClientData? ReadRolePart(string name)
    {
        var file = WriteJson.PathOf(name);
        return File.Exists(file) ? Wire.Read<C2GS>(File.ReadAllBytes(file)).ClientData : null;
    }

    /// <summary>
    /// Whether the role's files are those that were saved together. Without the seal, damage to a single digit would go unnoticed and
    /// change what the hero has done. Roles saved before there were seals count as sound; seals made before there were editions do not
    /// cover the edition's file.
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

    /// <summary>The edition of the saved role; 0 for a role from before there were editions.</summary>
    public int ReadEdition(string name)
    {
        var file = WriteJson.PathOf(name);
        return File.Exists(file) && int.TryParse(File.ReadAllText(file), CultureInfo.InvariantCulture, out var edition) ? edition : 0;
    }

    public void DelateRoleJson(string name) => HeldFile.Delete(WriteJson.PathOf(name));
}
