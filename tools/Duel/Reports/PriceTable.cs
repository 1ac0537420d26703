using Mofeng.Duels.Heroes;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Bag = Mofeng.Rules.Tables.DataItemBag.DataHeader;

namespace Mofeng.Duels.Reports;

/// <summary>
/// What a player earns with an hour a day after the story, and how many days he saves for the best thing that each kind of money buys.
/// </summary>
public sealed class PriceTable(GameTables tables, ServerTables server)
{
    /// <summary>In days. The best thing of each purse must take at least a month and at most half a year.</summary>
    public const int Shortest = 30, Longest = 183;

    /// <summary>
    /// What he does in this hour: he climbs the tower up to this floor, wins half of his contests, does errands, and for a quarter of the
    /// hour fights people who always come back. The content check allows none of those to give more coins than this.
    /// </summary>
    private const int Floor = 40, ContestScore = 1500, Errands = 6, Hunts = 45, CoinsOfHunt = 85;

    private const int Coin = 30000, Gold = 30001, Mastery = 31073, Places = 6, BestRank = 4, BestArt = 5, WholeArt = 70, PracticeHours = 12;
    private const double Week = 7, Month = 30;

    /// <param name="Income">How much he earns in a day.</param>
    /// <param name="Shelf">How many days it takes to buy so much, when the shop has only some of it a day.</param>
    public sealed record Line(string Purse, double Income, string Thing, double Price, double Shelf = 0)
    {
        public double Days => Math.Max(Price / Income, Shelf);
    }

    public static void Write(GameTables tables, ServerTables server, TextWriter output)
    {
        output.WriteLine("| purse | a day | the best thing | costs | days |");
        output.WriteLine("|---|--:|---|--:|--:|");
        foreach (var line in new PriceTable(tables, server).Read())
            output.WriteLine(FormattableString.Invariant($"| {line.Purse} | {line.Income:0} | {line.Thing} | {line.Price:0} | {line.Days:0} |"));
    }

    public IReadOnlyList<Line> Read()
    {
        var masteries = tables.data_itembag.Keys.Where(bag => bag.StartsWith($"320{BestArt}", StringComparison.Ordinal)).Sum(bag => Things(bag, Mastery));
        var income = Day(CoinsOfHunt, ContestScore, Floor, climbsAgain: true);
        var best = tables.data_equipment.Values.First(row => row.GetInt(DataEquipment.DataHeader.RANK) == BestRank);
        return
        [
            new("铜币", income[(int)Money.Coin], "六件上品强化到头", Places * best.GetInt(DataEquipment.DataHeader.growcnt) * Of(best.GetData(DataEquipment.DataHeader.growcost), Bag.COIN)),
            new("元宝", income[(int)Money.Gold], "珍宝阁四件名器", Pieces()),
            new("历练", income[(int)Money.Lilian], "学全江湖武学", Lessons() - Story(Bag.LILIAN)),
            new("贡献", income[(int)Money.Gongxian], "一派六门武学，一门绝学的宗师心得", Enumerable.Range(1, Habits.Schools).Average(School) + masteries * OfSchool(Mastery), masteries),
            new("勇气", income[(int)Money.Yongqi], "一门绝学的宗师心得", masteries * Shelf(), masteries),
            new("比武积分", income[(int)Money.Jingji], "一门绝学的宗师心得",
                masteries * server.RankShop.Values.First(row => row.GetInt(DataRankShop.DataHeader.goods) == Mastery).GetInt(DataRankShop.DataHeader.price)),
            new("真气", TrueQi(), "打通二十条经脉", tables.data_jingmai.Values.Sum(point => point.GetInt(DataJingmai.DataHeader.COST))),
            new("练功", 3 * Practice.Gain(PracticeHours, 0, 10, tables), "一派六门武学到顶",
                6 * Enumerable.Range(1, WholeArt - 1).Sum(level => tables.date_skillLv[$"{level}"].GetInt(DataSkillLv.DataHeader.EXP))),
        ];
    }

    /// <summary>What the player earns with his hour on one day, for each kind of <see cref="Money"/>.</summary>
    /// <param name="hunt">The coins for one duel with a person who always comes back.</param>
    /// <param name="score">His contest points; null before the story has opened the contests.</param>
    /// <param name="floors">How many floors of the tower he climbs.</param>
    /// <param name="climbsAgain">Whether he spends the gold of the day on climbing the tower again.</param>
    public double[] Day(double hunt, int? score, int floors, bool climbsAgain = false)
    {
        var income = new double[(int)Money.Shengwang + 1];
        var errands = tables.data_task.Values.Where(task => task.GetData(DataQuest.DataHeader.SERIAL).StartsWith("106", StringComparison.Ordinal))
            .Select(task => task.GetData(DataQuest.DataHeader.REWARD)).ToList();
        income[(int)Money.Gold] = Packs() + SignIn(Gold) + Rests();
        income[(int)Money.Coin] = Hunts * hunt + SignIn(Coin) + Of("50001", Bag.COIN) + Errands * errands.Average(bag => Of(bag, Bag.COIN));
        income[(int)Money.Lilian] = Errands * errands.Average(bag => Of(bag, Bag.LILIAN));
        income[(int)Money.Gongxian] = Of("50001", Bag.GONGXIAN);
        if (server.RivalGroup.Values.LastOrDefault(row => row.GetInt(DataRivalGroup.DataHeader.score) <= score) is { } contest)
        {
            var contests = tables.data_parameter.GetInt(DataParameter.DataHeader.biwu_cnt);
            income[(int)Money.Gold] += Of(contest.GetData(DataRivalGroup.DataHeader.mail), Bag.GOLD);
            income[(int)Money.Coin] += contests * Half(contest, DataRivalGroup.DataHeader.win_coin, DataRivalGroup.DataHeader.lose_coin);
            income[(int)Money.Jingji] = contests * Half(contest, DataRivalGroup.DataHeader.win_jingji, DataRivalGroup.DataHeader.lose_jingji);
        }

        var climbs = climbsAgain ? 1 + Resets(income[(int)Money.Gold]) : 1;
        income[(int)Money.Coin] += climbs * Tower(Bag.COIN, floors);
        income[(int)Money.Yongqi] = climbs * Tower(Bag.yongqi, floors);
        return income;
    }

    private double Of(string bag, Bag purse) => tables.data_itembag.GetValueOrDefault(bag)?.GetInt(purse) ?? 0;

    private double Things(string bag, int thing) =>
        tables.data_itembag.TryGetValue(bag, out var row) && tables.data_dropGroup.TryGetValue(row.GetData(Bag.DROPITEM), out var group)
            ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).Where(entry => entry.Int(0) == thing).Sum(entry => entry.Int(1)) : 0;

    private double Tower(Bag purse, int floors) => tables.data_tower.Values.Take(floors).Sum(floor => Of(floor.GetData(DataTower.DataHeader.REWARD), purse));

    private static double Half(DataRivalGroup group, DataRivalGroup.DataHeader won, DataRivalGroup.DataHeader lost) => (group.GetInt(won) + group.GetInt(lost)) / 2.0;

    private double SignIn(int purse) => server.SignIn.Values.SelectMany(day => ListCell.Entries(day.GetData(DataSignIn.DataHeader.rewards), ':'))
        .Where(entry => entry.Int(0) == purse).Sum(entry => entry.Int(1)) / Month;

    /// <summary>The free packs of a week, and the card of a month.</summary>
    private double Packs() => tables.data_Charge.Values.Sum(pack => pack.GetInt(DataCharge.DataHeader.firstfree)) / Week
        + tables.data_Charge.Values.Sum(card => card.GetInt(DataCharge.DataHeader.dailyget) is > 0 and var daily ? daily + card.GetInt(DataCharge.DataHeader.firstget) / Month : 0);

    /// <summary>The gold from the adverts of a day. In this game an advert is only a short pause.</summary>
    private double Rests() => ListCell.Ids(server.Advert.Values.Last().GetData(DataAdvert.DataHeader.amounts)).Sum(double.Parse);

    /// <summary>How often the gold of a day pays for another climb.</summary>
    private int Resets(double gold) => tables.data_BuyTower.Values.Select(row => row.GetInt(DataBuyTower.DataHeader.price))
        .TakeWhile(price => (gold -= price) >= 0).Count();

    private double Pieces() => server.PremiumShop.Values.Where(goods => tables.data_equipment.ContainsKey(goods.GetData(DataPremiumShop.DataHeader.goods)))
        .Sum(goods => goods.GetInt(DataPremiumShop.DataHeader.price) * goods.GetInt(DataPremiumShop.DataHeader.discount) / 10.0);

    private double Lessons() => tables.data_skill.Values.Sum(art => Of(art.GetData(DataSkill.DataHeader.BUY_NEED), Bag.LILIAN));

    private double Story(Bag purse) => tables.data_task.Values.Where(task => task.GetInt(DataQuest.DataHeader.TYPE) == 1)
        .Sum(task => Of(task.GetData(DataQuest.DataHeader.REWARD), purse));

    /// <summary>The contribution that all arts of a school cost, less what its first errands have brought.</summary>
    private double School(int school) => tables.data_skill.Values.Where(art => art.GetInt(DataSkill.DataHeader.SCHOOL) == school)
        .Sum(art => Of(art.GetData(DataSkill.DataHeader.BUY_NEED), Bag.GONGXIAN)) - FirstErrands;

    private const int FirstErrands = 190;

    private double Shelf() => tables.data_TowerShop.Values.First(row => row.GetData(DataTowerShop.DataHeader.item).StartsWith($"{Mastery}:", StringComparison.Ordinal))
        .GetInt(DataTowerShop.DataHeader.price);

    private int OfSchool(int thing) => (int)Shelves(Money.Gongxian).First(goods => goods.Thing == thing).Price;

    /// <summary>A hero uses up his pool of true qi once a day, and once more for each pill that he can buy, make or win.</summary>
    private double TrueQi()
    {
        var hero = Wanderer.Travel(tables).Last().Hero;
        return hero.Attributes[(int)BpAttributeName.Zhengqi] + hero.Pills(new(tables, server, Ages.AfterStory));
    }

    /// <summary>What people sell for one kind of money.</summary>
    private IEnumerable<Goods> Shelves(Money money) => tables.data_sell.Values.SelectMany(Goods.Of).Where(goods => goods.Purse == (int)money);
}
