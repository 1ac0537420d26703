using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Files;
using Msg.Fight;

namespace Mofeng.Client.Game;

/// <summary>Until the server has the changed loadouts they are also kept in a file, in case the game ends before it can send them.</summary>
public sealed partial class Loadouts
{
    internal const string Unsent = "loadouts";

    private static string FileOf(int role) => WriteJson.PathOf(KeyOf(role) + Unsent);

    /// <param name="role">The role to which they belong.</param>
    /// <param name="unsent">The loadouts; null when the server has them, which deletes the file.</param>
    private static void Store(int role, ChangeTaoLu? unsent)
    {
        var file = FileOf(role);
        try
        {
            if (unsent is null)
                HeldFile.Delete(file);
            else
                SafeFile.Write(file, Wire.Write(unsent));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The loadouts are only in memory: {failure.Message}");
        }
    }

    private static ChangeTaoLu? ReadUnsent(int role)
    {
        var file = FileOf(role);
        try
        {
            return File.Exists(file) ? Wire.Read<ChangeTaoLu>(File.ReadAllBytes(file)) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The loadouts of the last time are lost: {failure.Message}");
            return null;
        }
    }
}
