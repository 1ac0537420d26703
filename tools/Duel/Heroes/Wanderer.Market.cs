using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Duels.Heroes;

// How the hero spends his money.
public sealed partial class Wanderer
{
    private const int Likes = 5;

    private readonly HashSet<DataNPC> _friends = [];
    private readonly HashSet<int> _practised = [];
    private readonly Dictionary<BpBagData, int> _rerolled = new(ReferenceEqualityComparer.Instance);
    private Dictionary<int, int> _things = [];

    // Two people may sell the same thing for the same price, so the entries are told apart by reference.
    private Dictionary<Goods, int> _sold = new(ReferenceEqualityComparer.Instance);

    private Market _market = null!;
    private double[] _full = [], _purse = [];
    private int _exchanges;

    /// <summary>How much true qi he gains on one day with all pills that he can get.</summary>
    public double Pills(Market market)
    {
        GoTo(market);
        _purse[(int)Money.Gold] = 0; // gold is not counted, since it buys these pills only once a week
        var sum = 0.0;
        while (Refill() is > 0 and var gain)
            sum += gain;
        return sum;
    }

    /// <returns>Whether he could do all that is on the list.</returns>
    private bool Shop(Shopping shopping)
    {
        GoTo(shopping.Market, shopping.Share);
        foreach (var offer in shopping.List)
            if (offer(this) is { } bought)
                shopping.Bought.Add(bought);
            else if (shopping.IsTrial)
                return false;
        shopping.Spent = _full.Zip(_purse, (full, left) => full > 0 ? 1 - left / full : 0).Sum();
        shopping.Paid = [.. _full.Zip(_purse, (full, left) => full - left)];
        _coins += (long)(_purse[(int)Money.Coin] - shopping.Share * _coins);
        _experience += (long)(_purse[(int)Money.Lilian] - shopping.Share * _experience);
        return true;
    }

    private void GoTo(Market market, double share = 1)
    {
        _market = market;
        _purse = [.. market.Purse];
        _purse[(int)Money.Coin] += _coins;
        _purse[(int)Money.Lilian] += _experience;
        if (_ofSchool.Count == 0)
            _purse[(int)Money.Gongxian] = 0;
        _purse = [.. _purse.Select(money => share * money)];
        _full = [.. _purse];
        market.Things.ForEach(Keep);
    }

    internal string? Dress(DataEquipment row)
    {
        var piece = New(row);
        if (!Get(piece.Id, 1))
            return null;
        Wear(piece, row);
        return _worn.ContainsValue(piece) ? piece.Name : null;
    }

    internal string? Strengthen(string place)
    {
        if (!_worn.TryGetValue(place, out var piece) || !Pay(_tables.data_equipment[$"{piece.Id}"].GetData(DataEquipment.DataHeader.growcost)))
            return null;
        var before = piece.StrengthenCount;
        Strengthen(piece, 1);
        return piece.StrengthenCount > before ? $"{piece.Name}+1" : null;
    }

    /// <summary>Rolls the random attributes of a worn piece again, for a stone or for gold. He keeps the new values when they are better.</summary>
    internal string? Reroll(string place)
    {
        if (!_worn.TryGetValue(place, out var piece) || _tables.data_equipment[$"{piece.Id}"] is var row && row.GetInt(DataEquipment.DataHeader.can_xilian) != 1
            || _rerolled.GetValueOrDefault(piece) + 1 is var times && times >= Luck.Length
            || !Pay(row.GetData(DataEquipment.DataHeader.xilian_cost1)) && !Pay(row.GetData(DataEquipment.DataHeader.xilian_cost2)))
            return null;
        _rerolled[piece] = times;
        _attributes.Apply(Piece.Changes(piece, -1, _tables));
        piece.Randomatt.Clear();
        piece.Randomatt.AddRange(Affixes.Average(row, _tables, Luck[times]).Select(random => random.ToString()));
        _attributes.Apply(Piece.Changes(piece, 1, _tables));
        return $"洗{piece.Name}";
    }

    /// <summary>Uses a thing that raises an attribute for good. Pills for true qi are left out, since true qi is used up again.</summary>
    internal string? Swallow(DataItem thing)
    {
        var effect = ListCell.Single(thing.GetData(DataItem.DataHeader.EFFECT));
        if (!ItemEffects.IsAttribute(effect.Int(0)) || effect.Int(0) == (int)BpAttributeName.Zhenqizhi || !Get(thing.GetInt(DataItem.DataHeader.SERIAL), 1))
            return null;
        _attributes.Apply(ItemGain.Of((BpAttributeName)effect.Int(0), effect.Float(1), 1, _attributes, _tables));
        return thing.GetData(DataItem.DataHeader.NAME);
    }

    internal string? Befriend(DataNPC person)
    {
        if (!_tables.data_gift.TryGetValue(person.GetData(DataNPC.DataHeader.QUEST), out var gift) || gift.GetData(DataGift.DataHeader.attr_add).Length == 0
            || !_friends.Add(person) || !Please(gift))
            return null;
        Gain(gift.GetData(DataGift.DataHeader.attr_add));
        foreach (var thanks in ListCell.Entries(person.GetData(DataNPC.DataHeader.LIKEREWARD)))
            foreach (var thing in PriceBag.Of(thanks[1], _tables).Item)
                Keep(thing);
        return person.GetData(DataNPC.DataHeader.NAME);
    }

    /// <summary>Gives a person what he likes until they are best friends, first the gifts that bring the most favour for their price.</summary>
    private bool Please(DataGift gift)
    {
        var (level, points) = (1, 0);
        var likes = Enumerable.Range(0, Likes).Select(place => DataGift.DataHeader.ITEM1 + 2 * place)
            .Select(place => (Thing: gift.GetInt(place), Joy: ListCell.Single(gift.GetData(place + 1), ';').Int(0))).Where(like => like.Joy > 0);
        foreach (var (thing, joy) in likes.OrderBy(like => Cheapest(like.Thing) / like.Joy).ToList())
        {
            var given = points;
            while (FavourLevels.After(level, given, _tables).Level < FavourLevels.Best && Get(thing, 1))
                given += joy;
            (level, points) = FavourLevels.After(level, given, _tables);
        }

        return level == FavourLevels.Best;
    }

    internal string? Study(DataSkill art)
    {
        var id = art.GetInt(DataSkill.DataHeader.SERIAL);
        if (_arts.ContainsKey(id) || IsTooMuch(art) || !Pay(art.GetData(DataSkill.DataHeader.BUY_NEED)))
            return null;
        Learn(id);
        return art.GetData(DataSkill.DataHeader.NAME);
    }

    private void Gain(string cell)
    {
        foreach (var gain in RoleAttributes.Read(cell))
            _attributes.Apply(Growth.Gain(gain.Name, gain.Value, _tables));
    }

    /// <summary>Opens all points of a meridian's next layer, if the hero can pay for them.</summary>
    internal string? Breathe(string meridian)
    {
        var layer = _layers.GetValueOrDefault(meridian) + 1;
        if (layer > 1 && !Pay(_tables.data_jingmaitupo.Values.Last(step => step.GetData(DataJingmaiTupo.DataHeader.type) == meridian && step.GetInt(DataJingmaiTupo.DataHeader.RANK) == layer - 1)
                .GetData(DataJingmaiTupo.DataHeader.COST)))
            return null;
        var held = _attributes[(int)BpAttributeName.Zhenqizhi];
        foreach (var cost in Points(meridian, layer).Select(point => point.GetInt(DataJingmai.DataHeader.COST)))
        {
            while (held.Value < cost)
                if (cost > _attributes.Of(BpAttributeName.Zhengqi) || Refill() == 0)
                    return null;
            held.Value -= cost;
        }

        Open(meridian);
        return _tables.data_jingmaiType[meridian].GetData(DataJingmaiType.DataHeader.NAME);
    }

    /// <summary>Buys and takes the cheapest pill for true qi.</summary>
    /// <returns>How much true qi the pill gives; 0 when he can get none.</returns>
    private double Refill()
    {
        var (pill, gives) = _tables.data_item.Values.Select(thing => (Id: thing.GetInt(DataItem.DataHeader.SERIAL), Effect: ListCell.Single(thing.GetData(DataItem.DataHeader.EFFECT))))
            .Where(thing => thing.Effect.Int(0) == (int)BpAttributeName.Zhenqizhi).OrderBy(thing => Cheapest(thing.Id)).FirstOrDefault(thing => Get(thing.Id, 1));
        if (pill == 0)
            return 0;
        var (most, held) = (_attributes.Of(BpAttributeName.Zhengqi), _attributes[(int)BpAttributeName.Zhenqizhi]);
        held.Value = Math.Min(most, held.Value + gives.Float(1));
        return Math.Min(most, gives.Float(1));
    }

    /// <summary>Practises an art on this evening, in one of the rooms and with the best food that he can get.</summary>
    internal string? Practise(int place)
    {
        if (Loadout.ElementAtOrDefault(place) is not (> 0 and var art) || !_practised.Add(art))
            return null;
        var terms = _tables.data_Liangong["1"];
        if (_practised.Count > 1 && !(_tables.date_liangongunlock.TryGetValue($"{_practised.Count}", out var room) && Pay(room.GetData(DataLiangongUnlock.DataHeader.cost)))
            || !Enumerable.Range(0, Habits.HoursOfEvening).All(_ => Pay(terms.GetData(DataLiangong.DataHeader.COST))))
            return null;
        var food = ListCell.Entries(terms.GetData(DataLiangong.DataHeader.food)).Reverse().FirstOrDefault(food => Get(food.Int(0), 1), new([]));
        var before = _arts[art];
        Train(art, Practice.Gain(Habits.HoursOfEvening, food.Int(1), _attributes.Of(BpAttributeName.Com), _tables));
        return _arts[art] == before ? null : $"练{_tables.data_skill[$"{art}"].GetData(DataSkill.DataHeader.NAME)}";
    }

    internal string? BreakThrough(int place)
    {
        if (Loadout.ElementAtOrDefault(place) is not (> 0 and var art))
            return null;
        var (row, stage) = (_tables.data_skill[$"{art}"], _stages.GetValueOrDefault(art));
        if (_arts[art].Level < Breakthrough.LevelCap(stage, _tables) || stage >= row.GetInt(DataSkill.DataHeader.MAXTUPO) || !Pay(Breakthrough.CostBag(row, stage, _tables)))
            return null;
        _stages[art] = stage + 1;
        return $"突破{row.GetData(DataSkill.DataHeader.NAME)}";
    }

    /// <summary>Breaks through with an art and practises it on the same evening. The breakthrough alone brings nothing yet.</summary>
    internal string? BreakThroughAndPractise(int place) => BreakThrough(place) is { } broken && Practise(place) is { } practised ? $"{broken}、{practised}" : null;

    /// <summary>Learns an art and practises it on the same evening. At its first level it wins nothing yet.</summary>
    internal string? StudyAndPractise(Market.Offer lesson)
    {
        var learnt = lesson(this);
        if (learnt is not null)
            Practise(Array.IndexOf(Loadout, _arts.Keys.Last()));
        return learnt;
    }

    /// <summary>Practises the art in his loadout that has the lowest level. A second one on the same evening needs a second room.</summary>
    internal string? PractiseLeastKnown() =>
        Practise(Array.IndexOf(Loadout, Loadout.Where(art => !IsAtCap(art) && !_practised.Contains(art)).OrderBy(art => _arts[art].Level).FirstOrDefault()));

    private int Best => Array.IndexOf(Loadout, Loadout.MaxBy(art => _arts[art].Level));

    /// <summary>
    /// Raises his best art to the level from which it can be broken through, as every second hero has it in the fourth chapter. This costs
    /// him nothing.
    /// </summary>
    internal string? MasterBest()
    {
        Rise(Loadout[Best], Breakthrough.LevelCap(_stages.GetValueOrDefault(Loadout[Best]), _tables));
        return null;
    }

    internal string? BreakThroughBest() => BreakThroughAndPractise(Best);

    private bool Pay(string bag)
    {
        var price = PriceBag.Of(bag, _tables);
        return Pay((int)Money.Coin, price.Coin) && Pay((int)Money.Gold, price.Gold) && Pay((int)Money.Lilian, price.Lilian) && Pay((int)Money.Gongxian, price.Gongxian)
            && price.Item.All(thing => Get(thing.Id, thing.NumBag));
    }

    /// <summary>Pays, and buys coins with gold if he has too few.</summary>
    private bool Pay(int purse, double price)
    {
        while (purse == (int)Money.Coin && _purse[purse] < price && _tables.data_BuyCoin.TryGetValue($"{_exchanges + 1}", out var exchange)
            && Pay((int)Money.Gold, exchange.GetInt(DataBuyCoin.DataHeader.price)))
        {
            _exchanges++;
            _purse[purse] += exchange.GetInt(DataBuyCoin.DataHeader.coin);
        }

        if (_purse[purse] < price)
            return false;
        _purse[purse] -= price;
        return true;
    }

    private int Held(int thing) => _things.GetValueOrDefault(thing);

    private void Keep(BpItem thing) => _things[thing.Id] = Held(thing.Id) + thing.NumBag;

    /// <summary>Gets so many of a thing, in the cheapest way: from his bag, by making it, or by buying it.</summary>
    private bool Get(int thing, int count)
    {
        while (Held(thing) < count)
        {
            var shelf = _market.For(thing).Where(IsLeft).MinBy(Share);
            if (_market.Makes(thing) && (shelf is null || Making(thing) < Share(shelf)) && Make(thing))
                _things[thing] = Held(thing) + 1;
            else if (shelf is not null && Pay(shelf.Purse, shelf.Price))
                (_sold[shelf], _things[thing]) = (_sold.GetValueOrDefault(shelf) + 1, Held(thing) + shelf.Pack);
            else
                return false;
        }

        _things[thing] -= count;
        return true;
    }

    /// <summary>Gets all materials for a thing. If one of them cannot be had, he gives back everything that he has bought for this thing.</summary>
    private bool Make(int thing)
    {
        var (purse, things, sold, exchanges) = (_purse.ToArray(), new Dictionary<int, int>(_things), new Dictionary<Goods, int>(_sold, ReferenceEqualityComparer.Instance), _exchanges);
        if (Recipe.Of(thing, _tables)!.Item.All(material => Get(material.Id, material.NumBag)))
            return true;
        (_purse, _things, _sold, _exchanges) = (purse, things, sold, exchanges);
        return false;
    }

    private bool IsLeft(Goods goods) => _sold.GetValueOrDefault(goods) < goods.ADay;

    /// <summary>The share of the hero's money (0 to 1) that one such thing costs.</summary>
    private double Share(Goods goods) => _full[goods.Purse] > 0 ? goods.Each / _full[goods.Purse] : double.PositiveInfinity;

    private double Making(int thing) => Recipe.Of(thing, _tables) is { } recipe ? recipe.Item.Sum(material => material.NumBag * Cheapest(material.Id)) : double.PositiveInfinity;

    private double Cheapest(int thing) => Held(thing) > 0 ? 0
        : Math.Min(_market.Makes(thing) ? Making(thing) : double.PositiveInfinity, _market.For(thing).Where(IsLeft).Select(Share).DefaultIfEmpty(double.PositiveInfinity).Min());
}
