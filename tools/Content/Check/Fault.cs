namespace Mofeng.Content.Check;

/// <summary>A fault in the content, described for the person who writes the content.</summary>
/// <param name="Stops">Whether the fault stops the build. False for something that only looks wrong.</param>
/// <param name="File">The table or map grid.</param>
/// <param name="Row">The key of the row, or empty when the whole file is meant.</param>
public sealed record Fault(bool Stops, string File, string Row, string Column, string What)
{
    public override string ToString() =>
        string.Join(' ', new[] { File, Row, Column }.Where(part => part.Length > 0)) + ": " + What + (Stops ? "" : " (warning)");
}
