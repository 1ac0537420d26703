using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Files;
using Msg.Fight;

namespace Mofeng.Client.Game;

/// <summary>Until the server has the loadouts they also lie in a file: the game may be killed before it can send them.</summary>
public sealed partial class StGame
{
    private const string UnsentLoadouts = "loadouts";

    private static string LoadoutFile(int role) => WriteJson.PathOf(KeyOf(role) + UnsentLoadouts);

    /// <param name="role">Whose they are.</param>
    /// <param name="unsent">Nothing once the server has them.</param>
    private static void StoreLoadouts(int role, ChangeTaoLu? unsent)
    {
        var file = LoadoutFile(role);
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

    private static ChangeTaoLu? ReadLoadouts(int role)
    {
        var file = LoadoutFile(role);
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
