using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>A kind of art that answers something.</summary>
public enum Answer
{
    None,
    Shield,
    Breaking,
    Healing,
}

public static class Answers
{
    public static bool IsGivenBy(this Answer wanted, DataSkill art, GameTables tables) => wanted switch
    {
        Answer.Shield => SkillLearning.IsShield(art, tables),
        Answer.Breaking => SkillLearning.IsBreaking(art, tables),
        Answer.Healing => SkillLearning.IsHealing(art, tables),
        _ => false,
    };
}

/// <summary>What the page after a defeat says.</summary>
/// <param name="Needs">The kind of art that the player needs to do so.</param>
/// <param name="Idle">The number of an art that he had better leave at home; 0 for none.</param>
public sealed record Advice(string Line, Answer Needs = Answer.None, int Idle = 0);

/// <summary>
/// What a fight has taught. It listens to the duel and chooses what the page after a defeat says: of all that could have been answered,
/// what has cost most. Whoever has answered it is not told to, and whoever lets the hero fight by himself hears what that cannot do.
/// </summary>
public sealed partial class Hindsight : IDuelWatcher
{
    /// <summary>What announced blows have cost a hero without a shield.</summary>
    private readonly Dictionary<Wound, float> _wounds = [];

    private Duel? _duel;

    /// <summary>The hero's turns that he has played by himself, less those that the player has.</summary>
    private int _turnsByHimself;

    /// <summary>The hero's health and shield before the art that plays.</summary>
    private float _health, _shield;

    private Art? _art;

    private Wound? _fatal;

    /// <summary>How the opponent awaits the next blow, by its row in the table of states; and how he did when the hero made nothing of it.</summary>
    private string? _stance, _ignored;

    /// <summary>A plain blow has taken the shield that would have held a great one. That explains more than whatever came last.</summary>
    private bool _isLaidBare;

    private bool _wasThreatened, _wasWarned, _shieldHasHeld, _hasHealed, _hasAnswered;

    /// <summary>A shield awaited the blow that comes next, until the hero's own card took it away.</summary>
    private bool _hasGivenUp;

    /// <summary>The hero has raised a shield against the stance that still stands, and is not told to, even if he strikes before the opponent does.</summary>
    private bool _hasAwaited;

    /// <summary>
    /// Shields raised when something was to come, less those raised for nothing. Only such count as are gone with the hero's next blow:
    /// the others lose nothing by waiting.
    /// </summary>
    private int _shieldsInTime;

    /// <summary>The art that has raised the last of those for nothing.</summary>
    private int _idle;

    private Wound? Worst => _fatal ?? (_wounds.Count == 0 ? null : _wounds.MaxBy(static wound => wound.Value).Key);

    /// <summary>Plain blows take every shield away, and there is no great one that it could be kept for.</summary>
    private bool IsShieldUseless => _duel is { FoeTakesShields: true } duel && !duel.Threats.Any();

    /// <summary>The hero has played most of the fight by himself, so he has looked at no sign.</summary>
    public bool IsByHimself => _turnsByHimself > 0;

    /// <summary>A duel is made with its listeners, so they get to know it only afterwards.</summary>
    public void Follow(Duel duel) => _duel = duel;

    public void TurnOpened(Fighter side)
    {
        _stance = _duel?.Stance?.Row;
        if (side.IsHero && !_hasAwaited)
            _ignored = _stance ?? _ignored; // unless he answers
    }

    public void TurnClosed(Fighter side)
    {
        if (side.IsHero)
            _turnsByHimself += _duel is { Auto: true } ? 1 : -1;
    }

    public void ArtUsed(Fighter side, Art art)
    {
        var hero = side.IsHero ? side : side.Opponent;
        (_art, _health, _shield) = (art, hero.Health, hero.Shield);
        (_wasThreatened, _wasWarned) = (_duel?.Threat is not null, _duel is { IsWarning: true });
        _hasAwaited &= side.IsHero;
    }

    public void ArtPlays(Fighter side, string timeline)
    {
        if (side.IsHero)
            SeeAnswer(side);
        else if (_duel is { IsGreat: true })
            SeeGreatBlow(side.Opponent, _art!);
    }

    public void ShieldTaken(Fighter side) => _isLaidBare |= side.IsHero && !_shieldHasHeld && _duel is { FoeTakesShields: true } duel && duel.Threats.Any();

    /// <summary>For whoever has lost. Null when the fight has shown nothing that he could have done.</summary>
    public Advice? Advise(GameTables tables) =>
        IsByHimself ? OnFightingByHimself(tables)
        : _isLaidBare ? new("他两指一掐，护体就灭。下回等他蓄势再用。", Answer.Shield)
        : Worst is { } wound ? On(wound, tables)
        : _ignored is not null ? On(_ignored)
        : IsShieldUseless && !_hasHealed ? new("护体挡不住他。要靠回气血的功夫，伤重了再用。", Answer.Healing)
        : _shieldsInTime < 0 ? new("护身也费一轮。他没蓄势，就该你出手。")
        : _hasAnswered || _hasHealed ? new("该做的都做了，输在功夫。下一场从这里开始：")
        : null;

    /// <summary>No art that answers a sign is of use to him: he plays it when its turn comes.</summary>
    private Advice OnFightingByHimself(GameTables tables) =>
        _shieldsInTime < 0 ? new($"自动不看蓄势，“{NameOf(_idle, tables)}”多半白费。换下它，或自己出手。", Answer.Healing, _idle)
        : new("自动不看蓄势，全凭功夫。从这里长进，或自己出手：");

    /// <summary>A stance is answered when it is gone, or when a shield awaits the blow after it; a great blow when he cannot strike it any more.</summary>
    private void SeeAnswer(Fighter hero)
    {
        if (hero.Shield > _shield)
        {
            _shieldHasHeld = false;
            if (hero.ShieldState is { IsUntilNextBlow: true })
                (_shieldsInTime, _idle) = _wasWarned ? (_shieldsInTime + 1, _idle) : (_shieldsInTime - 1, _art!.Id);
        }

        _hasGivenUp = hero.Shield == 0 && (_hasGivenUp || _shield > 0) && _duel is { Threat: not null };
        _hasHealed |= _health < hero.FullHealth / 2 && hero.Health > _health;
        _hasAnswered |= _wasThreatened && _duel is { IsOver: false, Threat: null };
        if (_stance is null || _duel?.Stance is { } stance && (stance.Grows || hero.Shield == 0))
            return;
        _ignored = null;
        _hasAnswered = true;
        _hasAwaited = _duel?.Stance is not null;
    }

    private void SeeGreatBlow(Fighter hero, Art blow)
    {
        var wound = new Wound(blow, _hasGivenUp);
        _fatal = _shield == 0 && hero.Health <= 0 ? wound : null;
        if (_shield > 0)
            _shieldHasHeld = _hasAnswered = true;
        else if (_health > hero.Health)
            _wounds[wound] = _wounds.GetValueOrDefault(wound) + _health - hero.Health;
        _hasGivenUp = false;
    }

    private Advice On(Wound wound, GameTables tables)
    {
        var (blow, name) = (wound.Blow, NameOf(wound.Blow.Id, tables));
        if (wound.HasGivenUp)
            return new($"护体还等着“{name}”，你一出招就散了。下回蓄力等他。");
        var canBeBroken = blow.CostAmount > 2; // half of one point is nothing, and his turn brings the second
        return new((wound == _fatal ? $"败给“{name}”。" : $"“{name}”伤你最重。") + $"下回见他蓄势，护身{(canBeBroken ? "、拍散" : "")}或抢攻。", Answer.Shield);
    }

    private static Advice? On(string stance) => stance switch
    {
        "191" => new("他站稳了，打也白打。那一轮，用来护身。", Answer.Shield),
        "192" => new("利钱越滚越重，拖不得。下回快些打完。"),
        "193" => new("下回见他憋足了劲，拍散最好，护身也行。", Answer.Breaking),
        _ => null,
    };

    private static string? NameOf(int art, GameTables tables) => tables.data_skill.GetValueOrDefault($"{art}")?.GetData(DataSkill.DataHeader.NAME);

    /// <param name="HasGivenUp">The hero had a shield for it, and his own card took that away.</param>
    private readonly record struct Wound(Art Blow, bool HasGivenUp);
}
