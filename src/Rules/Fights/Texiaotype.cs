namespace Mofeng.Rules.Fights;

/// <summary>The kinds of numbers and words that are shown over a fighter.</summary>
public enum Texiaotype
{
    /// <summary>Health gained.</summary>
    cqixueadd = 1,

    /// <summary>Health lost.</summary>
    cqixuedec,

    /// <summary>Damage that a shield has absorbed.</summary>
    xishou,

    /// <summary>The fighter is invincible and loses nothing.</summary>
    wudi,

    /// <summary>Damage that the fighter who was hit throws back.</summary>
    fanshang,

    /// <summary>Health drawn from the opponent.</summary>
    xixue,

    /// <summary>A critical blow.</summary>
    baoji,

    /// <summary>A parried blow.</summary>
    zhaojia,

    /// <summary>A dodged blow.</summary>
    duoshan,

    /// <summary>A plain blow.</summary>
    putong,

    /// <summary>Death.</summary>
    shiwang
}
