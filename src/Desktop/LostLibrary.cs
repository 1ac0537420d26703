using System.Reflection;

namespace Mofeng.Desktop;

/// <summary>Names the library of the game that is gone, when a fault comes from that. Mostly a virus scanner has taken it away.</summary>
internal static class LostLibrary
{
    /// <returns>The name of its file; null when the fault has another reason.</returns>
    public static string? NameIn(Exception? fault) => fault switch
    {
        null => null,
        FileNotFoundException { FileName: { } name } when name.Split(", Version=") is [var library, _] => $"{library}.dll",
        DllNotFoundException when fault.Message.Split('\'') is [_, var library, ..] => library,
        ReflectionTypeLoadException types => types.LoaderExceptions.Select(NameIn).FirstOrDefault(static name => name is not null),
        _ => NameIn(fault.InnerException),
    };
}
