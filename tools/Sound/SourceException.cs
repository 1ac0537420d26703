namespace Mofeng.Sound;

/// <summary>A fault in a source text. The message has the form that editors need to jump to the place.</summary>
public sealed class SourceException(string file, int line, int column, string fault)
    : Exception($"{file}({line},{column}): {fault}");
