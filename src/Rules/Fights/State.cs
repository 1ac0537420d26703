namespace Mofeng.Rules.Fights;

/// <summary>What lies on a fighter for a while. Each has one for every slot, from the beginning to the end.</summary>
public sealed class State(int slot)
{
    public int Slot => slot;

    /// <summary>Above 0 while it is active.</summary>
    public int Layers { get; internal set; }

    /// <summary>Its picture is "buff_" and this.</summary>
    public int Icon { get; internal set; }

    /// <summary>What one layer does.</summary>
    public float Amount { get; internal set; }
}
