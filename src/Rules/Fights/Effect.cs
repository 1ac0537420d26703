namespace Mofeng.Rules.Fights;

/// <summary>A row of Skilleffect.csv: one step of an art, or of a state that answers or ends.</summary>
internal sealed class Effect
{
    public const int Blow = 1, State = 2, Special = 3;

    public required string Id { get; init; }
    public int Kind { get; init; }

    /// <summary>1 the acting side, 2 its opponent, 3 both.</summary>
    public int Target { get; init; }

    /// <summary>
    /// Like <see cref="Target"/>, but 0 unless the cell holds exactly "1", "2" or "3". States and special effects use this number, blows
    /// use <see cref="Target"/>.
    /// </summary>
    public int PlainTarget { get; init; }

    public int ConditionTarget { get; init; }
    public int Condition { get; init; }
    public int ConditionKind { get; init; }
    public int ConditionValue { get; init; }
    public int ConditionLimit { get; init; }

    public int Subkind { get; init; }
    public int Value { get; init; }
    public int Layers { get; init; }

    /// <summary>The state that this row lays on a fighter.</summary>
    public StateRule? Places { get; internal set; }

    public StateClass Class { get; init; }

    public int Force { get; init; }
    public float ForceByLevel { get; init; }
    public int Inner { get; init; }
    public float InnerByLevel { get; init; }
    public int Damage { get; init; }
    public float DamageByLevel { get; init; }
    public int Spread { get; init; }

    /// <summary>0 no blow, 1 a blow, 2 a blow struck back: states can answer one of them only.</summary>
    public int AttackType { get; init; }
}

/// <summary>The classes of states that an art can clear together.</summary>
internal enum StateClass { None, Good, Bad, Other }
