namespace Mofeng.Engine.Draw;

/// <summary>Colours by name, for templates and for tags in texts. Content adds its own names and may redefine these.</summary>
public static class Palette
{
    private static Dictionary<string, Rgba> _colours = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Rgba.White,
        ["black"] = new(0, 0, 0),
        ["clear"] = Rgba.Clear,
        ["red"] = new(200, 50, 40),
        ["green"] = new(60, 140, 80),
        ["blue"] = new(60, 110, 170),
        ["yellow"] = new(225, 185, 60),
        ["orange"] = new(220, 130, 40),
        ["purple"] = new(130, 80, 150),
        ["grey"] = new(128, 128, 128),
        ["gray"] = new(128, 128, 128),
    };

    public static void Add(string name, Rgba colour) =>
        // Content can be loaded on another thread while a stage reads colours. So the dictionary is replaced, and never changed.
        _colours = new Dictionary<string, Rgba>(_colours, StringComparer.OrdinalIgnoreCase) { [name] = colour };

    /// <summary>Reads a name, "#RRGGBB" or "#RRGGBBAA"; null for anything else. Content can also replace such a code by another colour.</summary>
    public static Rgba? Read(ReadOnlySpan<char> text) =>
        _colours.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var colour) || Rgba.TryParse(text, out colour) ? colour : null;
}
