namespace Mofeng.Client.Map;

/// <summary>A mark on the small map, at a cell.</summary>
public readonly record struct MINIMAPICON((int x, int y) V2, SubScriptType subScriptType);
