/*
 * Turns the text cells of the game's tables into arts, effects and state rules that refer to each
 * other as objects, so that a duel needs no parsing. The constructor does all of this, in an order
 * that the references dictate: states, effects, the links from states back to effects, then arts.
 * Fighters take their slots and turn interval from here, and the duel its arts and pool limits.
 * Cells are read through Text, Int and Float, which give an empty text or 0 where a cell is
 * missing or unreadable.
 */
using System.Globalization;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataSkillBuff.DataHeader;
using static Mofeng.Rules.Tables.DataSkillEffect.DataHeader;
using Parameter = Mofeng.Rules.Tables.DataParameter.DataHeader;
using Qi = Mofeng.Rules.Tables.DataSkillQi.DataHeader;
using Skill = Mofeng.Rules.Tables.DataSkill.DataHeader;

namespace Mofeng.Rules.Fights;

/// <summary>The tables of martial arts with their cells read once. Made once for all duels.</summary>
public sealed class FightTables
{
    private readonly Dictionary<int, Art> _arts = [];
    private readonly Dictionary<string, Effect> _effects = [];
    private readonly Dictionary<string, StateRule> _states = [];
    /// <summary>
    /// Kept after the constructor only for Person, which reads its row at each call.
    /// </summary>
    private readonly GameTables _tables;
    /// <summary>
    /// The index is the pool's number, so entry 0 stays null.
    /// </summary>
    private readonly int?[] _mostInPool = new int?[Fighter.PoolCount];

    public FightTables(GameTables tables)
    {
        _tables = tables;
        // States come first, because ReadEffect looks up the state that a row places. The other
        // way round, Places would be null in each effect.
        foreach (var (id, row) in tables.date_skillBuff)
            _states.Add(id, ReadState(id, row));
        foreach (var (id, row) in tables.date_skillEffect)
            _effects.Add(id, ReadEffect(id, row));
        // States and effects refer to each other, so the links from a state to its effects need a
        // second pass, when both dictionaries are full.
        foreach (var (id, row) in tables.date_skillBuff)
        {
            _states[id].Answer = Link(Text(row, DOT_END));
            // Only "-1" means that nothing follows the state's end. Any other text becomes a link,
            // even if no effect has that id.
            if (Text(row, BUFF_END) is not "-1" and var end)
                _states[id].End = Link(end);
        }

        // An id that is no whole number is left out. If two ids give the same number, like "7" and
        // "07", the first one stays.
        foreach (var (id, row) in tables.data_skill)
            if (int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                _arts.TryAdd(number, ReadArt(number, row));
        // A pool without a row gets null, not 0: ChangePool then fills it without a limit, while a
        // limit of 0 would keep it empty.
        for (var pool = 1; pool < Fighter.PoolCount; pool++)
            _mostInPool[pool] = tables.data_skillQi.TryGetValue($"{pool}", out var row) ? Int(row, Qi.MAX) : null;
        // Several rules may share a slot: rules with the slots 20, 20 and 25 give 20 and 25. Each
        // fighter makes one state for each entry, and Duel relies on finding one for any rule.
        Slots = [.. _states.Values.Select(state => state.Slot).Distinct()];

        CriticalBonus = Float(tables.data_parameter, Parameter.C_CRIDMG);
        Interval = Float(tables.data_parameter, Parameter.AUTO_ATK_INTERVAL);
        SwiftnessForHaste = Float(tables.data_parameter, Parameter.DEX_TO_HASTE);
    }

    internal IReadOnlyList<int> Slots { get; }

    internal float CriticalBonus { get; }

    /// <summary>Seconds between two turns of a fighter without swiftness.</summary>
    internal float Interval { get; }

    /// <summary>
    /// The swiftness that adds one whole turn rate. With 100 here and an interval of 4 seconds, a
    /// swiftness of 50 gives 4 / 1.5, about 2.7 seconds. At 0 or less, swiftness has no effect.
    /// </summary>
    internal float SwiftnessForHaste { get; }

    /// <summary>The most that a state can fill a pool up to.</summary>
    internal int? MostIn(int pool) => pool >= 0 && pool < _mostInPool.Length ? _mostInPool[pool] : null;

    /// <summary>
    /// Null for an unknown number. A card then stays empty, and a fighter's rotation leaves the art
    /// out.
    /// </summary>
    public Art? Art(int id) => _arts.GetValueOrDefault(id);

    /// <summary>The person with this number in the tables; null if there is none, or if he has no health and cannot fight.</summary>
    public Contestant? Person(string id) =>
        _tables.data_npc.TryGetValue(id, out var row) ? Contestant.Of(row) is { HasHealth: true } person ? person : null : null;

    private Art ReadArt(int id, DataSkill row)
    {
        // Only a cell with exactly two entries is a price, pool first: 1 and 3 mean three points
        // of pool 1. Anything else makes the art free, with pool and amount 0, which CanPay
        // accepts.
        var cost = ListCell.Single(Text(row, Skill.COST));
        var (pool, amount) = cost.Count == 2 ? (cost.Int(0), cost.Int(1)) : (0, 0);
        return new(id, Int(row, Skill.TYPE), Int(row, Skill.ELEMENT), pool, amount)
        {
            IsFree = cost.Count != 2,
            IsOfSchool = Int(row, Skill.SCHOOL) != 0,
            Effects = [.. ListCell.Ids(Text(row, Skill.EFFECT)).Where(effect => effect.Length > 0).Select(Link)]
        };
    }

    /// <summary>
    /// An unknown id still gives a link, with the id but no row, so readers have to check Row for
    /// null. Works only once the effects have been read.
    /// </summary>
    private EffectLink Link(string id) => new(id, _effects.GetValueOrDefault(id));

    private Effect ReadEffect(string id, DataSkillEffect row)
    {
        // Target accepts what int parsing accepts, PlainTarget only the bare digit: "01" gives 1
        // and 0. The effect value is read twice, as a number and as the id of a state, whatever
        // the kind of the row.
        return new Effect
        {
            Id = id,
            Kind = Of(EFFECTTYPE),
            Target = Of(TARGET),
            PlainTarget = Text(row, TARGET) switch { "1" => 1, "2" => 2, "3" => 3, _ => 0 },
            ConditionTarget = Of(COND_TARGET),
            Condition = Of(COND_TYPE),
            ConditionKind = Of(COND_TYPE2),
            ConditionValue = Of(COND_VALUE),
            ConditionLimit = Of(COND_VALUE2),
            Subkind = Of(EFFECTTYPE2),
            Value = Of(EFFECT_VALUE),
            Layers = Of(EFFECT_VALUE2),
            Places = _states.GetValueOrDefault(Text(row, EFFECT_VALUE)),
            Class = (StateClass)Of(BUFF_TYPE),
            Force = Of(BASE_WU),
            ForceByLevel = Float(row, ADD_WU),
            Inner = Of(BASE_NEI),
            InnerByLevel = Float(row, ADD_NEI),
            Damage = Of(BASE_DMG),
            DamageByLevel = Float(row, ADD_DMG),
            Spread = Of(DMG_RND),
            AttackType = Of(ATK_TYPE)
        };

        int Of(DataSkillEffect.DataHeader column) => Int(row, column);
    }

    /// <summary>
    /// The casts to enums check nothing, so a number without a name passes through; Duel.Place
    /// refuses unknown kinds later. Answer and End are still unset here.
    /// </summary>
    private static StateRule ReadState(string id, DataSkillBuff row)
    {
        return new StateRule
        {
            Id = id,
            Slot = Of(BUFF_ID),
            MostLayers = Of(MAX),
            Icon = Of(ICON),
            Kind = (StateKind)Of(BUFF_EFFECT),
            Direction = Of(BUFF_EFFECT2),
            Value = Of(BUFF_VALUE),
            Value2 = Of(BUFF_VALUE2),
            Value3 = Of(BUFF_VALUE3),
            Extra = Of(EXTRA_VALUE),
            Lasting = (Lasting)Of(DOT_TYPE),
            Ticking = (Ticking)Of(DOT_TYPE2),
            TickValue = Of(DOT_VALUE),
            Ticks = Of(DOT_VALUE2),
            Answers = Of(DOT_VALUE3)
        };

        int Of(DataSkillBuff.DataHeader column) => Int(row, column);
    }

    // A row of the table may have too few cells. The missing ones count as empty, so that the duel goes on.
    private static string Text<TColumn>(Row<TColumn> row, TColumn column) where TColumn : struct, Enum =>
        row.data.Length > Convert.ToInt32(column, CultureInfo.InvariantCulture) ? row.GetData(column) : "";

    /// <summary>
    /// A fraction or a number too large for int also counts as 0, so "2.5" gives 0.
    /// </summary>
    private static int Int<TColumn>(Row<TColumn> row, TColumn column) where TColumn : struct, Enum =>
        int.TryParse(Text(row, column), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// The invariant culture keeps the point as decimal sign on any system: "2.5" is read as 2.5,
    /// while "2,5" gives 0.
    /// </summary>
    private static float Float<TColumn>(Row<TColumn> row, TColumn column) where TColumn : struct, Enum =>
        float.TryParse(Text(row, column), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
