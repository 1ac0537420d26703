using System.Security.Cryptography;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// Tells this installation from others. The name is made by chance and says nothing about the machine. The accounts without a
/// password hang on it, with all their roles, so it is written down twice.
/// </summary>
public static class Installation
{
    private const int Length = 32;
    private static readonly Lock Gate = new();

    public static string Id
    {
        get
        {
            string file = StResource.GetInstance().GetPersistentDataPath("installation"), copy = file + ".copy";
            lock (Gate)
            {
                try
                {
                    string? first = Read(file), second = Read(copy);
                    var id = first ?? second ?? RandomNumberGenerator.GetHexString(Length, lowercase: true);
                    if (first is null)
                        SafeFile.Write(file, id);
                    if (second is null)
                        SafeFile.Write(copy, id);
                    return id;
                }
                catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
                {
                    Log.Error($"{file}: {failure.Message}");
                    return "";
                }
            }
        }
    }

    private static string? Read(string file) =>
        File.Exists(file) && File.ReadAllText(file) is { Length: Length } text && text.All(char.IsAsciiHexDigitLower) ? text : null;
}
