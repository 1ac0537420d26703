namespace Mofeng.Sound;

/// <summary>A fault in a source text, worded so that an editor can jump to it.</summary>
public sealed class SourceException(string file, int line, int column, string fault)
    : Exception($"{file}({line},{column}): {fault}");
