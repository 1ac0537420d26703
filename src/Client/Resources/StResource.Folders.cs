using Mofeng.Engine.Archives;

namespace Mofeng.Client.Resources;

/// <summary>Where a resource file is: in the package, in the player's data folder, or at the download address.</summary>
public sealed partial class StResource
{
    /// <summary>The address below which the update manifest and all downloaded files are found.</summary>
    public string downPath { get; private set; } = "";

    public void SetDownPath(string path) => downPath = path;

    public string GetDownPath(string file) => downPath + "/" + file;

    public string GetPath(string file) => Settings.PackageFolder + "/" + file;

    public string GetPersistentDataPath() => Settings.DataFolder;

    public string GetPersistentDataPath(string file) => Settings.DataFolder + "/" + file;

    /// <summary>False also when the file cannot be read.</summary>
    public bool CheckMD5(string filePath, string md5) => Digest.Matches(filePath, md5);
}
