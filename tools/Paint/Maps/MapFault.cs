namespace Mofeng.Paint.Maps;

/// <summary>Something wrong in a map's source. Row and column count from 1, as editors show them.</summary>
public readonly record struct MapFault(string File, int Row, int Column, string Text)
{
    public override string ToString() => $"{File}({Row},{Column}): {Text}";
}
