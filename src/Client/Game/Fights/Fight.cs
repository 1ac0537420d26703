using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

public enum FightKind
{
    /// <summary>Against a person on the map.</summary>
    Duel,

    /// <summary>For a floor of the tower.</summary>
    Tower,

    /// <summary>Against a master of the ladder.</summary>
    Master,

    /// <summary>Against another role, for points of the contests.</summary>
    Contest,
}

/// <summary>
/// One fight, from the challenge until one of the two falls or the hero leaves. Then its <see cref="Outcome"/> takes its place.
/// </summary>
public sealed class Fight
{
    public const string UsualMusic = SoundNames.MusicOfFights;

    public required FightKind Kind { get; init; }

    /// <summary>The opponent's record, of which number, name and face are used.</summary>
    public required BpUser Opponent { get; init; }

    /// <summary>The opponent's attributes and arts, as the rules of fights need them.</summary>
    public required Contestant Contestant { get; init; }

    /// <summary>The opponent's row in the table of people; null if he is another role.</summary>
    public DataNPC? Person { get; init; }

    /// <summary>In a duel on the map: the hero's record of the opponent.</summary>
    public BpNPC? Npc { get; init; }

    /// <summary>The master's place on the ladder, from 0.</summary>
    public int? Rung { get; init; }

    /// <summary>The other role's standing in the contests.</summary>
    public RoleInfo? Rival { get; init; }

    public string Music { get; init; } = UsualMusic;

    public Hindsight Hindsight { get; } = new();

    /// <summary>
    /// If the link to the server is lost during the fight, the player has to log in again. Only duels on the map go on without the server.
    /// </summary>
    public bool BreaksWithLink => Kind != FightKind.Duel;
}
