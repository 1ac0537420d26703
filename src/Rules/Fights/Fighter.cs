namespace Mofeng.Rules.Fights;

/// <summary>One side of a duel, as the screen may read it at any time.</summary>
public sealed class Fighter
{
    internal Fighter(bool isHero, Contestant who) => IsHero = isHero;

    public bool IsHero { get; }

    public Fighter Opponent { get; internal set; } = null!;

    /// <summary>Entry n is the attribute with number n, with all that states do to it.</summary>
    public IReadOnlyList<float> Attributes => [];

    public float Health => 0;

    /// <summary>What a full health bar stands for.</summary>
    public float FullHealth => 0;

    /// <summary>Entries 1 to 6 of what arts are paid with.</summary>
    public IReadOnlyList<int> Pools => [];

    /// <summary>In the order of the table, each with one icon.</summary>
    public IReadOnlyList<State> States => [];

    /// <summary>Seconds from turn to turn.</summary>
    public float Interval { get; }

    /// <summary>Seconds until the next turn. They stand still while a turn is open or an art plays.</summary>
    public float Wait { get; }

    /// <summary>False for somebody who never has a turn: his icons stand still.</summary>
    public bool Acts { get; }

    public bool IsDead { get; }

    public bool HasTurn { get; }

    public bool CanPay(Art art) => false;
}
