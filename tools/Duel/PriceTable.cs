/*
 * Works out from the game tables what comes into each of eight purses in a day and what a goal of
 * that purse costs, and writes both, with the days between them, as a Markdown table. Write makes
 * an instance and prints what Read returns. Read first looks up the rows that several purses share
 * and then builds one Line for each purse, while the small methods after it each sum one source of
 * income or one price. The tables have to be loaded beforehand and are only read here. A reward
 * bag that is missing counts as nothing, but a missing contest or errand ends Read with an
 * exception.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Bag = Mofeng.Rules.Tables.DataItemBag.DataHeader;

namespace Mofeng.Duels;

/// <summary>What an hour a day brings somebody who has finished the story, and how long he saves for the best thing of each purse.</summary>
public sealed class PriceTable(GameTables tables, ServerTables server)
{
    /// <summary>No purse shall be worthless, and none a wall: a week to half a year.</summary>
    public const int Shortest = 7, Longest = 183;

    /// <summary>What he does in his hour: climbs the tower again up to here, wins half of his contests, and runs errands.</summary>
    private const int Floor = 40, ContestScore = 1500, Errands = 6;

    private const int Coin = 30000, Gold = 30001, Mastery = 31073, Places = 6, BestRank = 4, BestArt = 5, WholeArt = 70, PracticeHours = 12;
    private const double Week = 7, Month = 30;

    /// <param name="Income">A day.</param>
    public sealed record Line(string Purse, double Income, string Thing, double Price)
    {
        /// <summary>
        /// Both are doubles, so a price of 450 at 60 a day gives 7.5, which only Write rounds, and
        /// a price without income gives infinity rather than an exception.
        /// </summary>
        public double Days => Price / Income;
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
        // Exactly one group may have this score: with none or with two, Single throws.
        var contest = server.RivalGroup.Values.Single(row => row.GetInt(DataRivalGroup.DataHeader.score) == ContestScore);
        var contests = tables.data_parameter.GetInt(DataParameter.DataHeader.biwu_cnt);
        // The first digits of the serial tell an errand. A bag that two errands share stays in the
        // list twice, so the averages below count it once for each errand.
        var errands = tables.data_task.Values.Where(task => task.GetData(DataQuest.DataHeader.SERIAL).StartsWith("106", StringComparison.Ordinal))
            .Select(task => task.GetData(DataQuest.DataHeader.REWARD)).ToList();
        // With BestArt at 5 this takes the bags whose keys begin with 3205. The sum is how many
        // pieces the goal needs, and two purses below multiply it by the price in their own shop.
        var masteries = tables.data_itembag.Keys.Where(bag => bag.StartsWith($"320{BestArt}", StringComparison.Ordinal)).Sum(bag => Things(bag, Mastery));
        var best = tables.data_equipment.Values.First(row => row.GetInt(DataEquipment.DataHeader.RANK) == BestRank);
        // In the last line the range runs from 1 to 69, because whoever has reached level 70 has
        // nothing left to pay.
        return
        [
            new("铜币",
                Tower(Bag.COIN) + contests * Half(contest, DataRivalGroup.DataHeader.win_coin, DataRivalGroup.DataHeader.lose_coin) + SignIn(Coin) + Of("50001", Bag.COIN)
                    + Errands * errands.Average(bag => Of(bag, Bag.COIN)),
                "六件上品强化到头", Places * best.GetInt(DataEquipment.DataHeader.growcnt) * Of(best.GetData(DataEquipment.DataHeader.growcost), Bag.COIN)),
            new("元宝", Packs() + SignIn(Gold) + Of(contest.GetData(DataRivalGroup.DataHeader.mail), Bag.GOLD), "珍宝阁四件名器", Pieces()),
            new("历练", Errands * errands.Average(bag => Of(bag, Bag.LILIAN)), "学全江湖武学", Lessons() - Story(Bag.LILIAN)),
            new("贡献", Of("50001", Bag.GONGXIAN), "一派六门武学", Enumerable.Range(1, Habits.Schools).Average(School)),
            new("勇气", Tower(Bag.yongqi), "一门绝学的宗师心得", masteries * Shelf()),
            new("比武积分", contests * Half(contest, DataRivalGroup.DataHeader.win_jingji, DataRivalGroup.DataHeader.lose_jingji), "一门绝学的宗师心得",
                masteries * server.RankShop.Values.First(row => row.GetInt(DataRankShop.DataHeader.goods) == Mastery).GetInt(DataRankShop.DataHeader.price)),
            new("真气", TrueQi(), "打通二十条经脉", tables.data_jingmai.Values.Sum(point => point.GetInt(DataJingmai.DataHeader.COST))),
            new("练功", 3 * Mofeng.Rules.Sums.Practice.Gain(PracticeHours, 0, 10, tables), "一派六门武学到顶",
                6 * Enumerable.Range(1, WholeArt - 1).Sum(level => tables.date_skillLv[$"{level}"].GetInt(DataSkillLv.DataHeader.EXP))),
        ];
    }

    private double Of(string bag, Bag purse) => tables.data_itembag.GetValueOrDefault(bag)?.GetInt(purse) ?? 0;

    /// <summary>
    /// Follows the bag to its drop group, whose entries hold a thing and its number: entries of 2
    /// and 3 for the thing asked for give 5. If the bag or the group is missing, the result is 0.
    /// </summary>
    private double Things(string bag, int thing) =>
        tables.data_itembag.TryGetValue(bag, out var row) && tables.data_dropGroup.TryGetValue(row.GetData(Bag.DROPITEM), out var group)
            ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).Where(entry => entry.Int(0) == thing).Sum(entry => entry.Int(1)) : 0;

    /// <summary>
    /// Take keeps the order of the table, so the rows have to lie from the lowest floor upwards.
    /// </summary>
    private double Tower(Bag purse) => tables.data_tower.Values.Take(Floor).Sum(floor => Of(floor.GetData(DataTower.DataHeader.REWARD), purse));

    /// <summary>
    /// As many contests are won as lost, so one brings the mean: 5 and 2 give 3.5, which a division
    /// by a whole 2 would cut to 3.
    /// </summary>
    private static double Half(DataRivalGroup group, DataRivalGroup.DataHeader won, DataRivalGroup.DataHeader lost) => (group.GetInt(won) + group.GetInt(lost)) / 2.0;

    private double SignIn(int purse) => server.SignIn.Values.SelectMany(day => ListCell.Entries(day.GetData(DataSignIn.DataHeader.rewards), ':'))
        .Where(entry => entry.Int(0) == purse).Sum(entry => entry.Int(1)) / Month;

    /// <summary>The free packs of a week, and the card of a month.</summary>
    private double Packs() => tables.data_Charge.Values.Sum(pack => pack.GetInt(DataCharge.DataHeader.firstfree)) / Week
        + tables.data_Charge.Values.Sum(card => card.GetInt(DataCharge.DataHeader.dailyget) is > 0 and var daily ? daily + card.GetInt(DataCharge.DataHeader.firstget) / Month : 0);

    /// <summary>
    /// Goods that are no equipment are left out. The discount is in tenths of the price, so 500
    /// with a discount of 8 costs 400.
    /// </summary>
    private double Pieces() => server.PremiumShop.Values.Where(goods => tables.data_equipment.ContainsKey(goods.GetData(DataPremiumShop.DataHeader.goods)))
        .Sum(goods => goods.GetInt(DataPremiumShop.DataHeader.price) * goods.GetInt(DataPremiumShop.DataHeader.discount) / 10.0);

    private double Lessons() => tables.data_skill.Values.Sum(art => Of(art.GetData(DataSkill.DataHeader.BUY_NEED), Bag.LILIAN));

    /// <summary>
    /// Read takes this off the price of all lessons, since somebody who has finished the story has
    /// already been given it.
    /// </summary>
    private double Story(Bag purse) => tables.data_task.Values.Where(task => task.GetInt(DataQuest.DataHeader.TYPE) == 1)
        .Sum(task => Of(task.GetData(DataQuest.DataHeader.REWARD), purse));

    /// <summary>The contribution that all arts of a school cost, less what its first errands have brought.</summary>
    private double School(int school) => tables.data_skill.Values.Where(art => art.GetInt(DataSkill.DataHeader.SCHOOL) == school)
        .Sum(art => Of(art.GetData(DataSkill.DataHeader.BUY_NEED), Bag.GONGXIAN)) - FirstErrands;

    private const int FirstErrands = 190;

    /// <summary>
    /// The colon keeps out a longer number that merely begins with the same digits.
    /// </summary>
    private double Shelf() => tables.data_TowerShop.Values.First(row => row.GetData(DataTowerShop.DataHeader.item).StartsWith($"{Mastery}:", StringComparison.Ordinal))
        .GetInt(DataTowerShop.DataHeader.price);

    /// <summary>A hero uses up his pool of true qi once a day.</summary>
    private double TrueQi() => Wanderer.Travel(tables).Last().Hero.Attributes[(int)BpAttributeName.Zhengqi];
}
