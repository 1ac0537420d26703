using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Duels.Heroes;

/// <summary>
/// The hero with whom the story's duels are measured. He does the main tasks in their order, wears what they bring if it is better, reads
/// manuals, and learns from people whom he meets in the tasks, as far as he can pay. His arts grow with each duel that he wins. In the
/// first two chapters he only learns arts of which a person has <see cref="Hear">told</see> him. What he does besides the tasks is in his
/// <see cref="Habits"/>; he forges and buys only what they say.
/// </summary>
public sealed partial class Wanderer
{
    private const int MainTask = 1, Outer = 1, Inner = 2, Places = 5, FavourOfStrangers = 1, ArtsOfSchool = 6, PlaceOfInner = 2;

    private readonly GameTables _tables;
    private readonly Random? _dice;
    private readonly RepeatedField<BpAttribute> _attributes = [];
    private readonly Dictionary<int, Progress> _arts = [];
    private readonly Dictionary<string, BpBagData> _worn = [];
    private readonly List<int> _sets = [];
    private readonly List<int> _ofSchool = [];
    private readonly List<DataSkill> _toldOf = [];
    private long _coins, _experience;
    private int _chapter = 1;

    /// <summary>The loadout that he has chosen, and how many arts he knew then. With a new art he chooses again.</summary>
    private (int Known, int[] Arts) _loadout = (0, []);

    /// <summary>Physique, muscle, comprehension and luck of a hero without a plan.</summary>
    public static readonly int[] EvenTalents = [10, 10, 10, 10];

    private Wanderer(GameTables tables, int[] talents, int dice)
    {
        _tables = tables;
        _dice = dice == 0 ? null : new Random(dice);
        _attributes.AddRange(NewRole.Attributes(talents[0], talents[1], talents[2], talents[3], tables));
        foreach (var art in ListCell.Ids(tables.data_defaultuser.GetData(DataDefaultUser.DataHeader.SKILL)))
            Learn(int.Parse(art));
    }

    /// <summary>The main tasks in their order, each with the hero as he is when he takes it on.</summary>
    public static IEnumerable<(DataQuest Task, Wanderer Hero)> Travel(GameTables tables, int[]? talents = null, Habits? habits = null)
    {
        habits ??= new(0);
        var hero = new Wanderer(tables, talents ?? EvenTalents, habits.Dice);
        foreach (var task in tables.data_task.Values.Where(task => task.GetInt(Quest.TYPE) == MainTask))
        {
            hero.Hear(task.GetData(Quest.START));
            hero.TakeLessons(task);
            yield return (task, hero);
            hero.Finish(task);
            hero.Hear(task.GetData(Quest.COMPLETE));
            if (ListCell.Single(task.GetData(Quest.chapter)) is not { Count: > 1 } card)
                continue;
            hero._chapter = card.Int(0);
            if (!hero.Rest(hero._chapter, habits))
                yield break;
        }
    }

    /// <summary>The hero as he comes to this task.</summary>
    public static Wanderer? At(string task, GameTables tables, int[]? talents = null) =>
        Travel(tables, talents).FirstOrDefault(stop => stop.Task.GetData(Quest.SERIAL) == task).Hero;

    /// <summary>
    /// Teaches him arts of a school and puts them into his loadout in their order. Each gets the given level, or that of his best art.
    /// </summary>
    public void Join(int school, int arts = ArtsOfSchool, int? level = null)
    {
        var best = level ?? _arts.Values.Max(art => art.Level);
        foreach (var art in _tables.data_skill.Values.Where(art => art.GetInt(DataSkill.DataHeader.SCHOOL) == school).Take(arts))
        {
            var id = art.GetInt(DataSkill.DataHeader.SERIAL);
            Learn(id);
            Rise(id, best);
            if (art.GetInt(DataSkill.DataHeader.TYPE) <= 2)
                _ofSchool.Add(id);
        }
    }

    /// <summary>Lets him know every art that needs no school.</summary>
    public void LearnAll()
    {
        foreach (var art in _tables.data_skill.Values.Where(art => art.GetInt(DataSkill.DataHeader.SCHOOL) == 0 && art.GetInt(DataSkill.DataHeader.is_show) == 1))
            Learn(art.GetInt(DataSkill.DataHeader.SERIAL));
    }

    public IEnumerable<BpBagData> Worn => _worn.Values;

    /// <summary>The coins and the experience that he has not spent.</summary>
    public (long Coins, long Experience) Purse => (_coins, _experience);

    public float[] Attributes => [.. _attributes.Select(attribute => attribute.Value)];

    public IReadOnlyDictionary<int, int> Arts => _arts.ToDictionary(art => art.Key, art => art.Value.Level);

    /// <summary>
    /// The opponents whom a task wants him to fight, and how often. After some of these duels the story also goes on if he has lost.
    /// </summary>
    public static IEnumerable<(DataMapEvent Stand, int Times, bool MustWin)> Duels(DataQuest task, GameTables tables) =>
        from goal in Goals(task, tables)
        let kind = goal.GetInt(Goal.TYPE)
        where kind is 1 or 7
        select (tables.data_mapEvemt[goal.GetData(Goal.TARGETID)], goal.GetInt(Goal.COUNT), kind == 1);

    private static IEnumerable<DataTARGET> Goals(DataQuest task, GameTables tables) =>
        ListCell.Ids(task.GetData(Quest.TARGET), ':').Select(id => tables.data_target.GetValueOrDefault(id)).OfType<DataTARGET>();

    private void TakeLessons(DataQuest task)
    {
        var stands = Goals(task, _tables).Select(goal => goal.GetData(Goal.TARGETNPC)).Append(task.GetData(Quest.ENDNPC));
        foreach (var art in stands.SelectMany(TaughtBy).Where(art => _chapter >= Habits.Market || !_tables.data_itembag.ContainsKey(art.GetData(DataSkill.DataHeader.BUY_NEED))))
            Buy(art);
    }

    /// <summary>People in a talk may name an art that they teach. He learns it as soon as he can pay.</summary>
    private void Hear(string lines)
    {
        foreach (var line in lines.Split(';').Select(id => _tables.data_talk_0.GetValueOrDefault(id)).OfType<DataTalk>())
            _toldOf.AddRange(TaughtBy(line.GetData(DataTalk.DataHeader.NPCID))
                .Where(art => line.GetData(DataTalk.DataHeader.TEXT_MAN).Contains(art.GetData(DataSkill.DataHeader.NAME))));
        _toldOf.ForEach(Buy);
    }

    private IEnumerable<DataSkill> TaughtBy(string stand) =>
        _tables.data_mapEvemt.TryGetValue(stand, out var place) && _tables.data_npc.TryGetValue(place.GetData(Event.NPCID), out var person)
        && _tables.data_teach.TryGetValue(person.GetData(DataNPC.DataHeader.TEACH), out var lessons)
        && lessons.GetInt(DataTeach.DataHeader.LIMIT_HAOGAN) <= FavourOfStrangers
            ? SkillLearning.Taught(lessons).Select(art => _tables.data_skill.GetValueOrDefault(art)).OfType<DataSkill>()
            : [];

    private void Buy(DataSkill art)
    {
        var price = _tables.data_itembag.GetValueOrDefault(art.GetData(DataSkill.DataHeader.BUY_NEED));
        var coins = price?.GetInt(DataItemBag.DataHeader.COIN) ?? 0;
        var experience = price?.GetInt(DataItemBag.DataHeader.LILIAN) ?? 0;
        // Arts that cost contribution are only for pupils of a school.
        if (coins > _coins || experience > _experience || price?.GetInt(DataItemBag.DataHeader.GONGXIAN) > 0 || _arts.ContainsKey(art.GetInt(DataSkill.DataHeader.SERIAL))
            || IsTooMuch(art))
            return;
        _coins -= coins;
        _experience -= experience;
        Learn(art.GetInt(DataSkill.DataHeader.SERIAL));
    }

    /// <summary>Whether an art needs a higher attribute than he has.</summary>
    private bool IsTooMuch(DataSkill art) => ListCell.Single(art.GetData(DataSkill.DataHeader.LEARN_NEED), ':') is { Count: 4 } need
        && need[0] == "6" && _attributes.Of((BpAttributeName)need.Int(1)) < need.Int(3);

    /// <summary>
    /// How many turns he needs to win: about half of the story's duels take less, half of them more. The first are very short, the last
    /// ones long.
    /// </summary>
    private int Turns => _chapter switch { 1 => 4, < 7 => 7, _ => 11 };

    private void Finish(DataQuest task)
    {
        foreach (var (stand, times, _) in Duels(task, _tables))
        {
            // He plays his cards in turn. A duel is seldom long enough to use one of them a fourth time.
            var loadout = Loadout;
            for (var use = 0; use < Math.Min(Turns, 3 * loadout.Length); use++)
                Train(loadout[use % loadout.Length], times * _tables.data_parameter.GetInt(DataParameter.DataHeader.skillexp_per_use));
            for (var i = 0; i < times; i++)
                Take(stand.GetData(Event.DROP));
        }

        Take(task.GetData(Quest.REWARD));
    }

    /// <summary>
    /// The arts that he uses. A pupil of a school uses its arts. Anyone else takes one inner art, and the best blows that together cost no
    /// more stamina than comes back in as many turns, so that he never has to wait. What he can pay in his first turns comes first. The
    /// inner art is the third: by then there is something to heal, and the duel is long enough to come to it twice.
    /// </summary>
    public int[] Loadout
    {
        get
        {
            if (_ofSchool.Count > 0)
                return [.. _ofSchool];
            if (_loadout.Known == _arts.Count)
                return _loadout.Arts;
            var known = _arts.Keys.Select(id => _tables.data_skill[$"{id}"]).ToLookup(art => art.GetInt(DataSkill.DataHeader.TYPE));
            var inner = known[Inner].OrderBy(Stamina).ThenByDescending(art => art.GetInt(DataSkill.DataHeader.QUALITY)).Take(1).ToArray();
            var most = Places - inner.Length;
            var blows = Sets([.. known[Outer]], most).Where(set => set.Sum(Stamina) <= most).MaxBy(set => set.Sum(Worth))!
                .OrderBy(art => Stamina(art) switch { 0 => 1, 1 => 0, var more => more }).ToList();
            _loadout = (_arts.Count, [.. blows.Take(PlaceOfInner).Concat(inner).Concat(blows.Skip(PlaceOfInner)).Select(art => art.GetInt(DataSkill.DataHeader.SERIAL))]);
            return _loadout.Arts;
        }
    }

    private static int Stamina(DataSkill art) => ListCell.Single(art.GetData(DataSkill.DataHeader.COST)).Int(1);

    /// <summary>A step of quality is worth a twelfth, a point of stamina two thirds of a free blow.</summary>
    private static int Worth(DataSkill art) => (3 + 2 * Stamina(art)) * (11 + art.GetInt(DataSkill.DataHeader.QUALITY));

    private static IEnumerable<DataSkill[]> Sets(DataSkill[] arts, int most)
    {
        yield return [];
        for (var i = 0; i < arts.Length && most > 0; i++)
            foreach (var rest in Sets(arts[(i + 1)..], most - 1))
                yield return [arts[i], .. rest];
    }

    private void Train(int art, int exp)
    {
        var before = _arts[art];
        var row = _tables.data_skill[$"{art}"];
        _arts[art] = Proficiency.Add(before, exp, Breakthrough.LevelCap(_stages.GetValueOrDefault(art), _tables), _tables);
        _attributes.Apply(SkillLearning.PassiveGain(row, _arts[art].Level - before.Level, _tables));
    }

    private void Learn(int art)
    {
        if (!_arts.TryAdd(art, new(1, 0)))
            return;
        _attributes.Apply(SkillLearning.PassiveGain(_tables.data_skill[$"{art}"], 1, _tables));
        foreach (var set in ArtSets.Finish(_sets, _arts.Keys, _tables))
            _attributes.Apply(ArtSets.Gain(set, _tables));
    }

    /// <summary>Raises an art to this level, if it is still below it.</summary>
    private void Rise(int art, int level)
    {
        var before = _arts[art].Level;
        if (level <= before)
            return;
        _arts[art] = new(level, 0);
        _attributes.Apply(SkillLearning.PassiveGain(_tables.data_skill[$"{art}"], level - before, _tables));
    }

    private void Take(string bag)
    {
        if (!_tables.data_itembag.TryGetValue(bag, out var row))
            return;
        _coins += row.GetInt(DataItemBag.DataHeader.COIN);
        _experience += row.GetInt(DataItemBag.DataHeader.LILIAN);
        foreach (var id in ListCell.Entries(_tables.data_dropGroup.GetValueOrDefault(row.GetData(DataItemBag.DataHeader.DROPITEM))
            ?.GetData(DataDropGroup.DataHeader.ITEM) ?? "").Select(entry => entry[0]))
            if (_tables.data_item.TryGetValue(id, out var item))
                Use(item);
            else if (_tables.data_equipment.TryGetValue(id, out var piece))
                Wear(New(piece), piece);
    }

    private void Use(DataItem item)
    {
        var effect = ListCell.Single(item.GetData(DataItem.DataHeader.EFFECT));
        if (effect.Int(0) == ItemEffects.Manual)
            Learn(effect.Int(1));
    }

    private void Wear(BpBagData piece, DataEquipment row, bool hasMastery = false)
    {
        var place = row.GetData(DataEquipment.DataHeader.POSITION);
        var old = _worn.GetValueOrDefault(place);
        if (!hasMastery && !Piece.CanWear(row, _attributes) || old is not null && Piece.Score(old, _tables) >= Piece.Score(piece, _tables))
            return;
        if (old is not null)
            _attributes.Apply(Piece.Changes(old, -1, _tables));
        _attributes.Apply(Piece.Changes(piece, 1, _tables));
        _worn[place] = piece;
    }
}
