namespace Mofeng.Rules.Fights;

/// <summary>What the screen shows over a figure.</summary>
public enum Texiaotype
{
    /// <summary>Health gained.</summary>
    cqixueadd = 1,

    /// <summary>Health lost.</summary>
    cqixuedec,

    /// <summary>Taken by a shield.</summary>
    xishou,

    /// <summary>Nothing gets through.</summary>
    wudi,

    /// <summary>Thrown back.</summary>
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
