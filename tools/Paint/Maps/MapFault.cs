namespace Mofeng.Paint.Maps;

/// <summary>A fault in a map's source. Rows and columns count from 1, as in an editor.</summary>
public readonly record struct MapFault(string File, int Row, int Column, string Text)
{
    public override string ToString() => $"{File}({Row},{Column}): {Text}";
}
