using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Art = Mofeng.Rules.Tables.DataSkill.DataHeader;
using Buff = Mofeng.Rules.Tables.DataSkillBuff.DataHeader;
using Effect = Mofeng.Rules.Tables.DataSkillEffect.DataHeader;
using static Data.Playerinfo.BpAttribute.Types;

namespace Mofeng.Content.Check;

/// <summary>What a card can tell in numbers.</summary>
internal enum Deed
{
    /// <summary>Points of a pool that the art costs or takes.</summary>
    Spends,

    /// <summary>Points that it brings into a pool.</summary>
    Gains,

    /// <summary>Points that the pool must have before the art does more.</summary>
    Counts,

    /// <summary>Layers of a state that it lays at once, that must lie there already, and that there can be.</summary>
    Lays, AsksFor, Holds,

    /// <summary>Blows, and how often a state acts.</summary>
    Repeats,

    /// <summary>Percent: of health, of damage, of what is there.</summary>
    Shares,
}

/// <summary>All numbers that follow from an art or a state, through whatever states and answers it sets off.</summary>
internal sealed class Deeds
{
    private const int Blow = 1, State = 2;
    private const int Compares = 3, CountsPoints = 5, AsksForLayers = 7, Chance = 9;
    private const int Lifesteal = 1, ShareOfItself = 5, ShareOfCasters = 7, FillsPool = 9;
    private const int Holds = 2, ByTime = 1, AtOnce = 3, Raises = 1;

    private readonly GameTables _tables;
    private readonly HashSet<IRow> _seen = [];
    private readonly List<(Deed Deed, int Pool, int Number)> _all = [];

    private Deeds(GameTables tables) => _tables = tables;

    public static Deeds Of(DataSkill art, GameTables tables)
    {
        var deeds = new Deeds(tables);
        if (ListCell.Single(art.GetData(Art.COST)) is { Count: 2 } cost)
            deeds.Add(Deed.Spends, cost.Int(1), cost.Int(0));
        var sure = ListCell.Ids(art.GetData(Art.EFFECT)).Select(tables.date_skillEffect.GetValueOrDefault).OfType<DataSkillEffect>().Where(IsSure).ToList();
        deeds.Add(Deed.Repeats, sure.Count(static step => step.GetInt(Effect.EFFECTTYPE) == Blow));
        foreach (var layers in sure.Where(static step => step.GetInt(Effect.EFFECTTYPE) == State).GroupBy(static step => step.GetData(Effect.EFFECT_VALUE)))
            if (tables.date_skillBuff.GetValueOrDefault(layers.Key)?.GetInt(Buff.MAX) > 1)
                deeds.Add(Deed.Lays, layers.Sum(static step => step.GetInt(Effect.EFFECT_VALUE2)));
        foreach (var step in ListCell.Ids(art.GetData(Art.EFFECT)))
            deeds.Act(step);
        return deeds;
    }

    public static Deeds Of(DataSkillBuff state, GameTables tables)
    {
        var deeds = new Deeds(tables);
        deeds.Lie(state);
        return deeds;
    }

    /// <summary>What is true instead of the number that was told; null when that is true.</summary>
    /// <param name="pools">If any are named, the number must be true of each.</param>
    public string? Instead(Deed deed, int told, List<int> pools)
    {
        var real = _all.Where(one => one.Deed == deed).ToList();
        var isOfPools = deed is Deed.Spends or Deed.Gains or Deed.Counts;
        if (isOfPools && pools.Count > 0 ? pools.TrueForAll(pool => real.Contains((deed, pool, told))) : real.Exists(one => one.Number == told))
            return null;
        var numbers = real.Where(one => !isOfPools || pools.Count == 0 || pools.Contains(one.Pool)).Select(static one => one.Number).Distinct().Order().ToList();
        return numbers.Count > 0 ? "is " + string.Join(" or ", numbers) + (deed == Deed.Shares ? " %" : "")
            : isOfPools ? "never happens"
            : null; // a number in passing
    }

    private static bool IsSure(DataSkillEffect step) => step.GetInt(Effect.COND_TYPE) is <= 0 or 4 or 5 or 6 or 8;

    private void Add(Deed deed, int number, int pool = 0)
    {
        if (number > 0)
            _all.Add((deed, pool, number));
    }

    private void Act(string id)
    {
        if (!_tables.date_skillEffect.TryGetValue(id, out var step) || !_seen.Add(step))
            return;
        var limit = step.GetInt(Effect.COND_VALUE2);
        switch (step.GetInt(Effect.COND_TYPE))
        {
            case Compares or Chance: Add(Deed.Shares, limit); break;
            case AsksForLayers: Add(Deed.AsksFor, limit); break;
            case CountsPoints when limit > 1:
                Add(Deed.Counts, limit, step.GetInt(Effect.COND_VALUE));
                Add(Deed.Shares, 100 / limit);
                break;
        }

        if (step.GetInt(Effect.EFFECTTYPE) == State && _tables.date_skillBuff.TryGetValue(step.GetData(Effect.EFFECT_VALUE), out var state))
            Lie(state);
    }

    private void Lie(DataSkillBuff state)
    {
        if (!_seen.Add(state))
            return;
        var (value, value2, way) = (state.GetInt(Buff.BUFF_VALUE), state.GetInt(Buff.BUFF_VALUE2), state.GetInt(Buff.BUFF_EFFECT2));
        switch (state.GetInt(Buff.BUFF_EFFECT))
        {
            case Lifesteal: Add(Deed.Shares, value); break;
            case ShareOfItself: Add(Deed.Shares, value2); break;
            case ShareOfCasters when (value, value2) == ((int)BpAttributeName.Chp, (int)BpAttributeName.Hp): Add(Deed.Shares, state.GetInt(Buff.BUFF_VALUE3)); break;
            case FillsPool: Add(way == Raises ? Deed.Gains : Deed.Spends, value2, value); break;
        }

        if (state.GetInt(Buff.MAX) is > 1 and var layers)
            Add(Deed.Holds, layers);
        var ticking = state.GetInt(Buff.DOT_TYPE2);
        if (ticking != AtOnce && (state.GetInt(Buff.DOT_TYPE), ticking) != (Holds, ByTime))
            Add(Deed.Repeats, state.GetInt(Buff.DOT_VALUE2));
        Act(state.GetData(Buff.DOT_END));
        Act(state.GetData(Buff.BUFF_END));
    }
}
