using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

public enum FightKind
{
    /// <summary>With somebody of the map.</summary>
    Duel,

    /// <summary>For a floor of the tower.</summary>
    Tower,

    /// <summary>With a master of the ladder.</summary>
    Master,

    /// <summary>With another role, for points.</summary>
    Contest,
}

/// <summary>One fight, from the challenge until somebody falls or the hero leaves. Its <see cref="Outcome"/> takes its place.</summary>
public sealed class Fight
{
    public const string UsualMusic = SoundNames.MusicOfFights;

    public required FightKind Kind { get; init; }

    /// <summary>The opponent's number, name and face.</summary>
    public required BpUser Opponent { get; init; }

    /// <summary>The opponent as the rules of a duel see him.</summary>
    public required Contestant Contestant { get; init; }

    /// <summary>The opponent's row in the table of people. Another role has none.</summary>
    public DataNPC? Person { get; init; }

    /// <summary>The hero's record of the opponent, in a duel.</summary>
    public BpNPC? Npc { get; init; }

    /// <summary>The master's place on the ladder, from 0.</summary>
    public int? Rung { get; init; }

    /// <summary>The other role's standing in the contests.</summary>
    public RoleInfo? Rival { get; init; }

    public string Music { get; init; } = UsualMusic;

    public Hindsight Hindsight { get; } = new();

    /// <summary>Whoever loses the link in such a fight has to log in again.</summary>
    public bool BreaksWithLink => Kind != FightKind.Duel;
}
