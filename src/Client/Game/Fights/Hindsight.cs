using Mofeng.Rules.Fights;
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

/// <summary>
/// What a fight has taught. It listens to the duel and chooses what the page after a defeat says: of all that could have been answered,
/// what has cost most. Whoever has answered it is not told to.
/// </summary>
public sealed partial class Hindsight : IDuelWatcher
{
    /// <summary>What announced blows have cost a hero without a shield.</summary>
    private readonly Dictionary<Art, float> _wounds = [];

    private Duel? _duel;

    /// <summary>The hero's health and shield before the art that plays.</summary>
    private float _health, _shield;

    private Art? _art, _fatal;

    /// <summary>How the opponent awaits the next blow, by its row in the table of states; and how he did when the hero made nothing of it.</summary>
    private string? _stance, _ignored;

    /// <summary>A plain blow has taken the shield that would have held a great one. That explains more than whatever came last.</summary>
    private bool _isLaidBare;

    private bool _wasThreatened, _shieldHasHeld, _hasHealed, _hasAnswered;

    /// <summary>
    /// Shields raised when something was to come, less those raised for nothing. Only such count as are gone with the hero's next blow:
    /// the others lose nothing by waiting.
    /// </summary>
    private int _shieldsInTime;

    private Art? Worst => _fatal ?? (_wounds.Count == 0 ? null : _wounds.MaxBy(static wound => wound.Value).Key);

    /// <summary>Plain blows take every shield away, and there is no great one that it could be kept for.</summary>
    private bool IsShieldUseless => _duel is { FoeTakesShields: true } duel && !duel.Threats.Any();

    /// <summary>A duel is made with its listeners, so they get to know it only afterwards.</summary>
    public void Follow(Duel duel) => _duel = duel;

    public void TurnOpened(Fighter side)
    {
        _stance = _duel?.Stance?.Row;
        if (side.IsHero)
            _ignored = _stance ?? _ignored; // unless he answers
    }

    public void ArtUsed(Fighter side, Art art)
    {
        var hero = side.IsHero ? side : side.Opponent;
        (_art, _health, _shield, _wasThreatened) = (art, hero.Health, hero.Shield, _duel?.Threat is not null);
    }

    public void ArtPlays(Fighter side, string timeline)
    {
        if (side.IsHero)
            SeeAnswer(side);
        else if (_duel is { IsGreat: true })
            SeeGreatBlow(side.Opponent, _art!);
    }

    public void ShieldTaken(Fighter side) => _isLaidBare |= side.IsHero && !_shieldHasHeld && _duel is { FoeTakesShields: true } duel && duel.Threats.Any();

    /// <summary>For whoever has lost: a line, and the art that he needs to do what it says. Null when the fight has shown nothing that he could have done.</summary>
    public (string Line, Answer Needs)? Advise(GameTables tables) =>
        _isLaidBare ? ("他两指一掐，护体就灭。下回等他蓄势再用。", Answer.Shield)
        : Worst is { } blow ? (On(blow, tables), Answer.Shield)
        : _ignored is not null ? On(_ignored)
        : IsShieldUseless && !_hasHealed ? ("护体挡不住他。要靠回气血的功夫，伤重了再用。", Answer.Healing)
        : _shieldsInTime < 0 ? ("护身也费一轮。他没蓄势，就该你出手。", Answer.None)
        : _hasAnswered || _hasHealed ? ("该做的都做了，输在功夫。下一场从这里开始：", Answer.None)
        : null;

    /// <summary>A stance is answered when it is gone, or when a shield awaits the blow after it; a great blow when he cannot strike it any more.</summary>
    private void SeeAnswer(Fighter hero)
    {
        if (hero.Shield > _shield)
        {
            _shieldHasHeld = false;
            _shieldsInTime += hero.ShieldState is not { IsUntilNextBlow: true } ? 0 : _wasThreatened || _stance is not null ? 1 : -1;
        }

        _hasHealed |= _health < hero.FullHealth / 2 && hero.Health > _health;
        _hasAnswered |= _wasThreatened && _duel is { IsOver: false, Threat: null };
        if (_stance is null || _duel?.Stance is { } stance && (stance.Grows || hero.Shield == 0))
            return;
        _ignored = null;
        _hasAnswered = true;
    }

    private void SeeGreatBlow(Fighter hero, Art blow)
    {
        _fatal = _shield == 0 && hero.Health <= 0 ? blow : null;
        if (_shield > 0)
            _shieldHasHeld = _hasAnswered = true;
        else if (_health > hero.Health)
            _wounds[blow] = _wounds.GetValueOrDefault(blow) + _health - hero.Health;
    }

    private string On(Art blow, GameTables tables)
    {
        var name = tables.data_skill.GetValueOrDefault($"{blow.Id}")?.GetData(DataSkill.DataHeader.NAME);
        var canBeBroken = blow.CostAmount > 2; // half of one point is nothing, and his turn brings the second
        return (blow == _fatal ? $"败给“{name}”。" : $"“{name}”伤你最重。") + $"下回见他蓄势，护身{(canBeBroken ? "、拍散" : "")}或抢攻。";
    }

    private static (string, Answer)? On(string stance) => stance switch
    {
        "191" => ("他站稳了，打也白打。那一轮，用来护身。", Answer.Shield),
        "192" => ("利钱越滚越重，拖不得。下回快些打完。", Answer.None),
        "193" => ("下回见他憋足了劲，拍散最好，护身也行。", Answer.Breaking),
        _ => null,
    };
}
