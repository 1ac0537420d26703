namespace Mofeng.Content.Check;

/// <summary>Something wrong in the content, in words for its writer.</summary>
/// <param name="Stops">False for what only looks wrong.</param>
/// <param name="File">The table or map grid.</param>
/// <param name="Row">The key of the row, or empty when the whole file is meant.</param>
public sealed record Fault(bool Stops, string File, string Row, string Column, string What)
{
    public override string ToString() =>
        string.Join(' ', new[] { File, Row, Column }.Where(part => part.Length > 0)) + ": " + What + (Stops ? "" : " (warning)");
}
