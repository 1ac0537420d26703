using Mofeng.Rules.Sums;

namespace Mofeng.Rules.Fights;

// All sums are in single precision and in this order: the last digit of a blow depends on it.
public sealed partial class Duel
{
    private const float Percent = 0.01f;

    private void Strike(Fighter side, Effect row)
    {
        if (!Holds(side, row))
            return;
        if (row.Target is 1 or 3)
            Strike(side, side, row);
        if (row.Target is 2 or 3)
            Strike(side, side.Opponent, row);
    }

    private void Strike(Fighter attacker, Fighter struck, Effect row)
    {
        var force = Math.Max(0, attacker.Now(Attribute.Force) - struck.Now(Attribute.Defence));
        var inner = Math.Max(0, attacker.Now(Attribute.Inner) - 0.4f * struck.Now(Attribute.Inner));
        float levels = _level - 1;
        var damage = row.DamageByLevel * levels + row.Damage
            + (row.ForceByLevel * levels + row.Force) * Percent * force
            + (row.InnerByLevel * levels + row.Inner) * Percent * inner;

        var element = _art?.Element is >= 1 and <= 5 and var known ? known : 0;
        if (_art?.Element is < 0 or > 5)
            Tell("无法到达的地区");
        var resistance = element == 0 ? 0 : struck.Now(Attribute.ElementResistance(element));
        // The hero's resistance counts twice: here as percent, and then as it is.
        var less = struck.Now(Attribute.LessDamage) + (struck.IsHero ? resistance : 0);
        var terms = new Terms(
            attacker.Now(Attribute.MoreDamage) * Percent,
            less * Percent,
            element == 0 ? 0 : attacker.Now(Attribute.ElementDamage(element)),
            resistance,
            row.Spread);

        var (blow, number) = Reckon(attacker, struck, damage, terms, row.Id);
        struck.LastBlow = blow;
        Land(struck, blow, number);
    }

    /// <summary>A state takes health from its bearer, reckoned like a blow of the opponent. It does not count as the last blow.</summary>
    private void StrikeByState(Fighter bearer, State state)
    {
        Hero.Refresh();
        Foe.Refresh();
        var terms = new Terms(
            bearer.Opponent.Now(Attribute.MoreDamage) * Percent,
            bearer.Now(Attribute.LessDamage) * Percent,
            0,
            0,
            state.PlacedBy!.Spread);
        var (blow, number) = Reckon(bearer.Opponent, bearer, Math.Abs(state.Amount), terms, null);
        Land(bearer, blow, number);
    }

    private (Blow Blow, int Damage) Reckon(Fighter attacker, Fighter struck, float damage, Terms terms, string? row)
    {
        var (rolled, factor) = (damage, 1f);
        var chance = attacker.Now(Attribute.Critical);
        var criticalRoll = _dice.Roll(1, 100);
        int? dodgeRoll = null;
        Blow blow;
        if (chance >= 100 || criticalRoll <= chance)
        {
            blow = new(true, false, false, false);
            factor = (attacker.Now(Attribute.CriticalDamage) + _tables.CriticalBonus) * Percent;
            rolled *= factor;
        }
        else
        {
            var roll = _dice.Roll(1, 100);
            dodgeRoll = roll;
            var dodge = struck.Now(Attribute.Dodge);
            var both = dodge + struck.Now(Attribute.Parry);
            var dodged = roll <= dodge;
            var parried = !dodged && (both > 100 || roll <= both);
            blow = new(false, dodged, parried, false);
            // A parry halves the damage. But if dodge and parry together exceed 100 %, every blow that is neither critical nor dodged is
            // parried, and its damage is not halved. Such a parry only sets off states that answer it, like the one that strikes back.
            if (parried && both <= 100)
                rolled *= 0.5f;
        }

        var more = rolled * (1 + terms.More);
        var less = more * (1 - terms.Less);
        var withElement = terms.Element + less;
        var resisted = withElement - terms.Resistance;
        var spreadRoll = _dice.Roll(100 - terms.Spread, 2);
        var spread = resisted * spreadRoll;
        var exact = spread * Percent;
        var number = Figures.Cut(exact);
        var sums = new BlowSums(
            row, criticalRoll, dodgeRoll, spreadRoll, damage, rolled, more, less, withElement, resisted, spread, exact, number);
        LogBlow(sums, blow, factor, terms);
        _watcher?.Struck(struck, sums);
        return (blow, number);
    }

    private void Land(Fighter struck, Blow blow, int damage)
    {
        if (struck.Invincible?.Layers >= 1)
        {
            Show(struck, Texiaotype.wudi, 0);
            return;
        }

        var word = blow.IsCritical ? Texiaotype.baoji
            : blow.IsParried ? Texiaotype.zhaojia
            : blow.IsDodged ? Texiaotype.duoshan
            : Texiaotype.putong;
        var shield = struck.Shield >= 1 && struck.ShieldState is { Layers: >= 1 } state ? state : null;
        var arrives = blow.IsDodged ? 0 : damage;
        var absorbed = shield is null ? 0 : Math.Min(arrives, struck.Shield);
        var wound = arrives - absorbed;
        if (struck.IsHero)
            struck.CapHealth(struck.Now(Attribute.MostHealth));
        struck.Add(Attribute.Health, -wound);

        // First the whole damage is shown, then what the shield has held of it. The health shown with both is already the new one.
        Show(struck, word, damage);
        if (shield is not null)
            Absorb(struck, shield, absorbed);
        _watcher?.AttributeWritten(struck, Attribute.Health);
        if (wound != 0)
            Return(struck, struck.Opponent, wound);
    }

    private void Absorb(Fighter struck, State shield, int absorbed)
    {
        struck.Shield -= absorbed;
        _watcher?.ShieldChanged(struck);
        if (struck.Shield == 0)
            SetLayers(struck, shield, 0);
        Show(struck, Texiaotype.xishou, absorbed);
    }

    /// <summary>What follows a wound: reflected damage, which is only shown and takes no health, and health that the attacker draws from it.</summary>
    private void Return(Fighter struck, Fighter opposite, int damage)
    {
        if (struck.Reflection is { Layers: >= 1 } reflection)
            Show(opposite, Texiaotype.fanshang, Figures.Cut(damage * reflection.Amount / 100));
        if (opposite.Lifesteal is not { Layers: >= 1 } lifesteal)
            return;

        var drawn = damage * lifesteal.Amount * Percent;
        opposite.Add(Attribute.Health, drawn);
        opposite.CapHealth(opposite.AtStart[Attribute.MostHealth]);
        _watcher?.AttributeWritten(opposite, Attribute.Health);
        Show(opposite, Texiaotype.xixue, drawn);
    }

    /// <summary>Hands a number or word over this fighter's head to the screen, with the health that he has now.</summary>
    private void Show(Fighter side, Texiaotype what, float value) => _watcher?.Shows(side, what, value, side.HealthToCome);

    private readonly record struct Terms(float More, float Less, float Element, float Resistance, int Spread);
}
