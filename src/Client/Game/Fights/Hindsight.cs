using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>The kind of art with which the hero can meet what an opponent does.</summary>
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

/// <summary>The advice on the page after a defeat.</summary>
/// <param name="Needs">The kind of art that the hero needs to follow it.</param>
/// <param name="Idle">The number of an art that the hero had better take out of his loadout; 0 for none.</param>
public sealed record Advice(string Line, Answer Needs = Answer.None, int Idle = 0);

/// <summary>
/// Finds out what the player could have done better in a lost fight. It listens to the duel, and advises on what has cost the hero most. If
/// he has already met it in the right way, it gives no advice on that; in auto-fight it tells what that cannot do.
/// </summary>
public sealed partial class Hindsight : IDuelWatcher
{
    /// <summary>The health that the hero has lost without a shield to each announced great blow, and to one that feeds on stamina.</summary>
    private readonly Dictionary<Wound, float> _wounds = [];

    private Duel? _duel;

    /// <summary>The hero's turns in auto-fight, less those that the player has played.</summary>
    private int _turnsByHimself;

    /// <summary>The hero's health and shield before the art that is being played.</summary>
    private float _health, _shield;

    private Art? _art;

    private Wound? _fatal;

    /// <summary>The opponent's stance, by its row in the table of states; and the last stance to which the hero has not reacted.</summary>
    private string? _stance, _ignored;

    /// <summary>
    /// A plain blow has taken the shield that would have held a great one. Then the advice is about that, and not about the last blow.
    /// </summary>
    private bool _isLaidBare;

    private bool _wasThreatened, _wasWarned, _shieldHasHeld, _hasHealed, _hasAnswered;

    /// <summary>The hero had a shield ready for the announced blow, but the player's next card ended it.</summary>
    private bool _hasGivenUp;

    /// <summary>
    /// The hero has raised a shield against the present stance. So it does not count as ignored, even if he strikes before the opponent does.
    /// </summary>
    private bool _hasAwaited;

    /// <summary>
    /// How many shields the hero has raised after a warning, less those that he has raised without one. Below 0, the advice tells him to
    /// wait for the warning. Only shields count that end with the hero's next blow: all others can as well be raised early.
    /// </summary>
    private int _shieldsInTime;

    /// <summary>
    /// One more for each free art that was played although the hero could pay for every other, one less for each that cost something; above 0
    /// the advice says so.
    /// </summary>
    private int _thrift;

    /// <summary>The art that has last raised a shield without a warning.</summary>
    private int _idle;

    private Wound? Worst => _fatal ?? (_wounds.Count == 0 ? null : _wounds.MaxBy(static wound => wound.Value).Key);

    /// <summary>The opponent's plain blows take every shield away, and he has no great blow for which a shield could be kept.</summary>
    private bool IsShieldUseless => _duel is { FoeTakesShields: true } duel && !duel.Threats.Any();

    /// <summary>The hero has played most of this fight in auto-fight, which does not look at signs.</summary>
    public bool IsByHimself => _turnsByHimself > 0;

    /// <summary>
    /// Called right after the duel was made. The duel takes its watchers in the constructor, so this watcher cannot get the duel in its
    /// own.
    /// </summary>
    public void Follow(Duel duel) => _duel = duel;

    public void TurnOpened(Fighter side)
    {
        _stance = _duel?.Stance?.Row;
        _isAwaited |= _stance == Waiting;
        if (side.IsHero && !_hasAwaited && _stance != Returning)
            _ignored = _stance ?? _ignored; // stays so unless the hero reacts in this turn
    }

    public void TurnClosed(Fighter side)
    {
        if (side.IsHero)
            _turnsByHimself += _duel is { Auto: true } ? 1 : -1;
    }

    public void ArtUsed(Fighter side, Art art)
    {
        var hero = side.IsHero ? side : side.Opponent;
        (_art, _health, _shield, _stamina) = (art, hero.Health, hero.Shield, hero.Pools[Stamina]);
        (_wasThreatened, _wasWarned) = (_duel?.Threat is not null, _duel is { IsWarning: true });
        _hasAwaited &= side.IsHero;
        if (side.IsHero)
            _thrift += art.CostPool != 0 ? -1 : SavesForNothing(side) ? 1 : 0;
    }

    public void ArtPlays(Fighter side, string timeline)
    {
        if (side.IsHero)
            SeeAnswer(side);
        else if (_duel is { IsGreat: true } || FeedsOnStamina)
            SeeGreatBlow(side.Opponent, _art!);
        if (!side.IsHero)
            SeeRobbery(side.Opponent);
    }

    public void ShieldTaken(Fighter side)
    {
        _isLaidBare |= side.IsHero && !_shieldHasHeld && _duel is { FoeTakesShields: true } duel && duel.Threats.Any();
        if (side.IsHero && _duel is { IsGreat: true })
            _shield = 0; // it has not held the blow for which it was raised
    }

    /// <summary>The advice after a defeat. Null when the fight has shown nothing that the player could have done better.</summary>
    public Advice? Advise(GameTables tables) =>
        IsByHimself ? OnFightingByHimself(tables)
        : _isLaidBare ? new("他两指一掐，护体就灭。下回等他蓄势再用。", Answer.Shield)
        : _isRobbed ? new("他连你攒的体力也收走。下回别攒，见他蓄势就护身。", Answer.Shield)
        : Worst is { } wound ? On(wound, tables)
        : _ignored is not null ? On(_ignored)
        : IsShieldUseless && !_hasHealed ? new("护体挡不住他。要靠回气血的功夫，伤重了再用。", Answer.Healing)
        : _shieldsInTime < 0 ? new(_isAwaited ? "护身也费一轮。等他出过手，没蓄势，再打。" : "护身也费一轮。他没蓄势，就该你出手。")
        : _thrift > 0 ? new("体力攒着不用，也是白攒。费体力的招，亮了就出。")
        : _hasAnswered || _hasHealed ? new("该做的都做了，输在功夫。下一场从这里开始：")
        : null;

    /// <summary>
    /// In auto-fight an art against an announced blow is of no use: it is played when its turn comes, and not when the sign is seen.
    /// </summary>
    private Advice OnFightingByHimself(GameTables tables) =>
        _shieldsInTime < 0 ? new($"自动不看蓄势，“{NameOf(_idle, tables)}”多半白费。换下它，或自己出手。", Answer.Healing, _idle)
        : new("自动不看蓄势，全凭功夫。从这里长进，或自己出手：");

    private bool SavesForNothing(Fighter hero) =>
        _duel is { } duel && duel.Cards.Any(static card => card is { CostPool: not 0 }) && duel.Cards.All(card => card is null || hero.CanPay(card));

    /// <summary>
    /// Called when the hero plays an art. Notes whether he has answered what the opponent was preparing. A stance is answered when it is gone,
    /// or, unless it grows with each layer, when the hero has a shield. A great blow is answered when the opponent can no longer pay for it; one
    /// that hits a shield is noted in <see cref="SeeGreatBlow"/>.
    /// </summary>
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
        var wound = new Wound(blow, _hasGivenUp, FeedsOnStamina);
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
        if (_duel is { } duel && !duel.Threats.Contains(blow)) // its price is all that he has saved by then
            return new(wound.HasFedOnStamina ? $"“{name}”专抽攒着体力的人。见链子要回来，先打出去。" : $"“{name}”越攒越重，拖不得。下回快些打完。");
        if (_duel?.TakesShield(blow) == true)
            return new($"体力空着，护体也压不住“{name}”。护身之后，也得剩一点。", Answer.Shield);
        // A breaking art halves the stamina that the opponent has saved. It does not prevent a great blow for two points: of two saved
        // points one is left, and the opponent gets another with his next turn.
        var canBeBroken = blow.CostAmount > 2;
        return new((wound == _fatal ? $"败给“{name}”。" : $"“{name}”伤你最重。") + $"下回见他蓄势，护身{(canBeBroken ? "、拍散" : "")}{(_isAwaited ? "都行" : "或抢攻")}。", Answer.Shield);
    }

    private static Advice? On(string stance) => stance switch
    {
        "191" => new("他站稳了，打也白打。那一轮，用来护身。", Answer.Shield),
        "192" => new("利钱越滚越重，拖不得。下回快些打完。"),
        "193" => new("下回见他憋足了劲，拍散最好，护身也行。", Answer.Breaking),
        Waiting => new("他停下来，是等你先动。那一轮，用来护身。", Answer.Shield),
        _ => null,
    };

    private static string? NameOf(int art, GameTables tables) => tables.data_skill.GetValueOrDefault($"{art}")?.GetData(DataSkill.DataHeader.NAME);

    /// <param name="HasGivenUp">The hero had a shield for this blow, but the player's own card ended it.</param>
    /// <param name="HasFedOnStamina">It was the heavier the more the hero had saved.</param>
    private readonly record struct Wound(Art Blow, bool HasGivenUp, bool HasFedOnStamina);
}
