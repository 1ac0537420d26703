using Mofeng.Duels.Reports;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Duels.Heroes;

/// <summary>
/// Everything that can make a hero stronger on one evening before a chapter, and what he can pay with. It is all read from the tables, so
/// new rows need no change here.
/// </summary>
public sealed class Market
{
    public enum Way { Piece, Strengthening, Rerolling, Pill, Friend, Lesson, Meridian, Practice, Breakthrough }

    private const int Roamer = 102, Weeks = 4, Cards = 5;

    // Pages that open with a task, as Unlock.csv counts them.
    private const string Forge = "5", Contests = "6", Tower = "8", Trials = "9", Gems = "10";

    private readonly ILookup<int, Goods> _goods;
    private readonly HashSet<int> _made;

    /// <summary>A purchase or another step that makes the hero stronger.</summary>
    /// <returns>What it was; nothing when he cannot pay it or has no use for it.</returns>
    public delegate string? Offer(Wanderer hero);

    /// <param name="chapter">The evening is before this chapter. What opens during the chapter is open already.</param>
    public Market(GameTables tables, ServerTables server, int chapter)
    {
        Chapter = chapter;
        var pilgrim = new Pilgrim(tables, chapter);
        var around = (from stand in tables.data_mapEvemt.Values
                      where pilgrim.Reaches(stand.GetData(Event.MAPID)) && Condition.Holds(stand.GetData(Event.COME), pilgrim) && Condition.Holds(stand.GetData(Event.COME2), pilgrim)
                      let person = tables.data_npc.GetValueOrDefault(stand.GetData(Event.NPCID))
                      where person is not null
                      select (Stand: stand, Person: person)).ToList();
        var people = around.Select(one => one.Person).Distinct().ToList();

        var floors = IsOpen(Tower) ? LadderTable.Reached(chapter) : 0;
        var hunts = around.Where(one => one.Stand.GetInt(Event.SORT) == Roamer).Select(one => PriceBag.Of(one.Stand.GetData(Event.DROP), tables).Coin).DefaultIfEmpty().Max();
        Purse = new PriceTable(tables, server).Day(hunts, IsOpen(Contests) ? 0 : null, floors);
        Purse[Goods.Vigour] = tables.data_parameter.GetInt(DataParameter.DataHeader.huoli_max);
        Purse[(int)Money.Gold] += tables.data_defaultuser.GetInt(DataDefaultUser.DataHeader.GOLD);
        foreach (var reward in pilgrim.Rewards.Select(bag => PriceBag.Of(bag, tables)))
        {
            Purse[(int)Money.Gold] += reward.Gold;
            Things.AddRange(reward.Item);
        }

        var places = tables.data_equipment.Values.Select(piece => piece.GetData(DataEquipment.DataHeader.POSITION)).Distinct().ToList();
        _goods = people.Select(person => tables.data_sell.GetValueOrDefault(person.GetData(DataNPC.DataHeader.SELL))).OfType<DataSell>().SelectMany(Goods.Of)
            .Concat(IsOpen(Gems) ? Goods.Gems(server, 1 + chapter % Weeks) : []).Concat(IsOpen(Contests) ? Goods.Points(server) : []).Concat(IsOpen(Tower) ? Goods.Courage(tables, floors) : [])
            .Concat(around.Select(one => one.Stand.GetData(Event.MAPID)).Distinct().SelectMany(map => Goods.Region(tables, map)))
            .Concat(around.SelectMany(one => Goods.Around(tables, one.Stand, one.Person))).ToLookup(goods => goods.Thing);
        _made = [.. people.SelectMany(person => ListCell.Ids(tables.data_npcmake.GetValueOrDefault(person.GetData(DataNPC.DataHeader.make))?.GetData(DataNPCMake.DataHeader.make) ?? "")).Select(int.Parse)];

        if (IsOpen(Trials))
            Things.AddRange(Enumerable.Repeat(Tried(tables), tables.data_parameter.GetInt(DataParameter.DataHeader.trial_free)).SelectMany(left => left));

        Offers = ((Way Way, IEnumerable<Offer> Offers)[])
        [
            (Way.Piece, tables.data_equipment.Values.Where(piece => IsThere(piece.GetInt(DataEquipment.DataHeader.SERIAL))).Select(piece => (Offer)(hero => hero.Dress(piece)))),
            (Way.Strengthening, At(Forge, places.Select(place => (Offer)(hero => hero.Strengthen(place))))),
            (Way.Rerolling, At(Forge, places.Select(place => (Offer)(hero => hero.Reroll(place))))),
            (Way.Pill, tables.data_item.Values.Where(thing => IsThere(thing.GetInt(DataItem.DataHeader.SERIAL))).Select(thing => (Offer)(hero => hero.Swallow(thing)))),
            (Way.Friend, people.Select(person => (Offer)(hero => hero.Befriend(person)))),
            (Way.Lesson, people.Select(person => tables.data_teach.GetValueOrDefault(person.GetData(DataNPC.DataHeader.TEACH))).OfType<DataTeach>().SelectMany(SkillLearning.Taught)
                .Select(art => tables.data_skill.GetValueOrDefault(art)).OfType<DataSkill>().Distinct().Select(art => (Offer)(hero => hero.Study(art)))),
            (Way.Meridian, tables.data_jingmaiType.Keys.Select(meridian => (Offer)(hero => hero.Breathe(meridian)))),
            (Way.Practice, Enumerable.Range(0, Cards).Select(seat => (Offer)(hero => hero.Practise(seat)))),
            (Way.Breakthrough, Enumerable.Range(0, Cards).SelectMany(seat => (Offer[])[hero => hero.BreakThrough(seat), hero => hero.BreakThroughAndPractise(seat)])),
        ];

        IEnumerable<Offer> At(string page, IEnumerable<Offer> offers) => IsOpen(page) ? offers : [];

        bool IsOpen(string page) => Condition.Holds(tables.data_Unlock[page].GetData(DataUnlock.DataHeader.need), pilgrim);
    }

    public int Chapter { get; }

    /// <summary>What he can spend on this evening, by the kind of money. Coins and experience are not in here: the hero himself keeps them.</summary>
    public double[] Purse { get; }

    /// <summary>What the story has put into his bag, and what the free trials of the day leave there.</summary>
    public List<BpItem> Things { get; } = [];

    public IReadOnlyList<(Way Way, IEnumerable<Offer> Offers)> Offers { get; }

    public IEnumerable<Goods> For(int thing) => _goods[thing];

    public bool Makes(int thing) => _made.Contains(thing);

    /// <summary>
    /// The things that the first keeper of a trial drops. Of all trials the hero chooses the one that gives most for the second layer of a
    /// meridian, since those things cannot be bought on one evening.
    /// </summary>
    private static List<BpItem> Tried(GameTables tables)
    {
        var needed = PriceBag.Of(tables.data_jingmaitupo.Values.First().GetData(DataJingmaiTupo.DataHeader.COST), tables).Item.Select(thing => thing.Id).ToHashSet();
        return (from trial in tables.data_trial.Values
                let keeper = ListCell.Ids(trial.GetData(DataTrial.DataHeader.BOSS))[0]
                let stand = tables.data_mapEvemt.Values.First(stand => stand.GetData(Event.NPCID) == keeper)
                select PriceBag.Of(stand.GetData(Event.DROP), tables).Item.ToList()).MaxBy(left => left.Where(thing => needed.Contains(thing.Id)).Sum(thing => thing.NumBag))!;
    }

    private bool IsThere(int thing) => _goods.Contains(thing) || _made.Contains(thing);
}
