namespace Mofeng.Rules.Fights;

/// <summary>What a tapped card does.</summary>
public enum PressAnswer
{
    /// <summary>An empty card, a duel that is over, or a hero who fights by himself.</summary>
    Nothing,

    Used,

    /// <summary>Also out of turn.</summary>
    TooDear,

    /// <summary>An art is still playing in the hero's turn.</summary>
    StillPlaying,

    NotHisTurn
}
