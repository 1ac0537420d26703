using System.Security.Cryptography;
using System.Text;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// Tells this installation from others. The name is made by chance and says nothing about the machine. The accounts without a
/// password hang on it, with all their roles, so it is written down twice, each time with what tells a spoilt copy from a sound one.
/// </summary>
public static class Installation
{
    private const int Length = 32, ProofLength = 8;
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
                    string[] places = [file, copy];
                    string[] written = [.. places.Select(static place => File.Exists(place) ? File.ReadAllText(place) : "")];
                    var id = written.Select(Read).FirstOrDefault(static id => id is not null)
                        ?? Array.Find(written, IsId) // earlier versions wrote the name without a proof
                        ?? RandomNumberGenerator.GetHexString(Length, lowercase: true);
                    foreach (var place in places.Where((_, i) => written[i] != id + Proof(id)))
                        SafeFile.Write(place, id + Proof(id));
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

    /// <summary>The name in a sound copy.</summary>
    private static string? Read(string text) =>
        text.Length == Length + ProofLength && text[..Length] is var id && IsId(id) && text[Length..] == Proof(id) ? id : null;

    private static bool IsId(string text) => text.Length == Length && text.All(char.IsAsciiHexDigitLower);

    private static string Proof(string id) => Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(id)))[..ProofLength];
}
