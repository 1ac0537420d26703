namespace Mofeng.Rules.Fights;

/// <summary>What a tapped card does.</summary>
public enum PressAnswer
{
    /// <summary>An empty card, a duel that is over, or a hero who fights by himself.</summary>
    Nothing,

    Used,

    /// <summary>The hero cannot pay the art. This answer comes also when it is not his turn.</summary>
    TooDear,

    /// <summary>An art is still playing in the hero's turn.</summary>
    StillPlaying,

    NotHisTurn
}
