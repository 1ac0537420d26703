using System.Globalization;

namespace Mofeng.Rules.Texts;

/// <summary>
/// The parts of one entry of a cell that holds a list. A part that is missing, or is no number, is read as an empty text or 0: the content
/// check reports such cells, and the game plays on.
/// </summary>
public readonly struct Entry(string[] parts)
{
    public int Count => parts.Length;

    public string this[int part] => part < parts.Length ? parts[part] : "";

    public int Int(int part) =>
        int.TryParse(this[part], NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public float Float(int part) =>
        float.TryParse(this[part], NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
