using System.Xml;
using System.Xml.Linq;

namespace Mofeng.Engine.Templates;

/// <summary>Something in a template that a page could not be built with.</summary>
public sealed record Fault(string File, int Line, string Message)
{
    public override string ToString() => $"{File}:{Line}: {Message}";

    internal static Fault At(XObject place, string file, string message) =>
        new(file, place is IXmlLineInfo info && info.HasLineInfo() ? info.LineNumber : 0, message);
}
