using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Mofeng.Client.Resources;

namespace Mofeng.Client.Game;

public sealed partial class WriteJson
{
    /// <summary>
    /// Writes the files of a role, each in the form of the message that goes to the server, with their edition and the seal over all of
    /// them. The list of owed requests is saved at the same moment.
    /// </summary>
    /// <returns>Runs while the game goes on. Changes of the role from now on are not in these files.</returns>
    public Task WriteRole(
        FileSet role, string seal, IReadOnlyList<(string Name, ClientData Part)> files, (string Name, int Number) edition, (string Name, byte[] Requests) owed)
    {
        var contents = files.ToDictionary(file => PathOf(file.Name), file => Wire.Write(new C2GS { ClientData = file.Part }));
        var number = Encoding.ASCII.GetBytes(edition.Number.ToString(CultureInfo.InvariantCulture));
        contents.Add(PathOf(seal), SealOver(files.Select(file => contents[PathOf(file.Name)]).Append(number)));
        contents.Add(PathOf(edition.Name), number);
        if (owed.Requests.Length > 0 || File.Exists(PathOf(owed.Name)))
            contents.Add(PathOf(owed.Name), owed.Requests);
        return Task.Run(() => role.Write(contents));
    }

    internal static byte[] SealOver(IEnumerable<byte[]> files)
    {
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in files)
            sum.AppendData(SHA256.HashData(file));
        return sum.GetHashAndReset();
    }
}
