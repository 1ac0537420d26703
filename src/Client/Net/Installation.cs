using System.Security.Cryptography;
using Mofeng.Client.Config;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>Tells this installation from others. The name is made by chance and says nothing about the machine.</summary>
public static class Installation
{
    private const int Length = 32;
    private static readonly Lock Gate = new();

    public static string Id
    {
        get
        {
            string file = StResource.GetInstance().GetPersistentDataPath("installation");
            lock (Gate)
            {
                try
                {
                    if (File.Exists(file) && File.ReadAllText(file) is { Length: Length } known) return known;
                    string made = RandomNumberGenerator.GetHexString(Length, lowercase: true);
                    SafeFile.Write(file, made);
                    return made;
                }
                catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
                {
                    Log.Error($"{file}: {failure.Message}");
                    return "";
                }
            }
        }
    }
}
