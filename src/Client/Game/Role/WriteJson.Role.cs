using Mofeng.Client.Resources;

namespace Mofeng.Client.Game;

public sealed partial class WriteJson
{
    /// <summary>Writes the files of a role, each in the form in which it would go to the server.</summary>
    public void WriteRole(FileSet role, IEnumerable<(string Name, ClientData Part)> files) =>
        role.Write(files.ToDictionary(file => PathOf(file.Name), file => Wire.Write(new C2GS { ClientData = file.Part })));
}
