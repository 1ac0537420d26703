using System.Security.Cryptography;
using System.Text;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// A random name for this installation, which says nothing about the machine. The accounts without a password belong to it, with all their
/// roles. So it is written into two files, each with a few digits that show whether the copy is damaged.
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

    /// <summary>The name in this copy; null when the copy is damaged.</summary>
    private static string? Read(string text) =>
        text.Length == Length + ProofLength && text[..Length] is var id && IsId(id) && text[Length..] == Proof(id) ? id : null;

    private static bool IsId(string text) => text.Length == Length && text.All(char.IsAsciiHexDigitLower);

    private static string Proof(string id) => Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(id)))[..ProofLength];
}
