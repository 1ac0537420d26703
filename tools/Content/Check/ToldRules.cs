using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Gear = Mofeng.Rules.Tables.DataEquipment.DataHeader;
using Gift = Mofeng.Rules.Tables.DataGift.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Item = Mofeng.Rules.Tables.DataItem.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>What the game says about things must be true: what they are good for, what they do, and which skill it takes to pick them.</summary>
internal static class ToldRules
{
    private const int LastAttribute = 49;
    private const string Tenth = "成";

    /// <summary>The true qi that the hero has is called so in the tables, to tell it from its cap. No pill says this word.</summary>
    private const string Present = "当前";

    public static void Check(GameContent content)
    {
        CheckUses(content);
        CheckAmounts(content);
        CheckSkills(content);
    }

    /// <summary>If a thing is said to be of use for something, there must be something that uses it.</summary>
    private static void CheckUses(GameContent content)
    {
        var tables = content.Tables;
        var medicine = Materials(tables.data_item.Values.Select(static item => item.GetData(Item.recipe)));
        var work = Materials(tables.data_equipment.Values.Select(static piece => piece.GetData(Gear.RECIPE)));
        (string Words, HashSet<string> Things)[] uses =
        [
            ("入药", medicine),
            ("材料", [.. medicine, .. work]),
            ("喜欢", [.. tables.data_gift.Values.SelectMany(static gift => Enumerable.Range(0, 5).Select(place => gift.GetData(Gift.ITEM1 + (2 * place))))]),
            ("强化装备", Prices(tables.data_equipment.Values.Select(static piece => piece.GetData(Gear.growcost)))),
            ("洗练装备", Prices(tables.data_equipment.Values.Select(static piece => piece.GetData(Gear.xilian_cost1)))),
            ("重铸装备", Prices(tables.data_equipment.Values.Select(static piece => piece.GetData(Gear.remake_cost)))),
            ("武学突破", Prices(tables.data_skillcost.Values.SelectMany(static row => ListCell.Ids(row.GetData(DataSkillCost.DataHeader.Cost))))),
            ("经脉突破", Prices(tables.data_jingmaitupo.Values.Select(static row => row.GetData(DataJingmaiTupo.DataHeader.COST)))),
        ];
        foreach (var (id, item) in tables.data_item)
            foreach (var (words, _) in uses.Where(use => item.GetData(Item.use).Contains(use.Words, StringComparison.Ordinal) && !use.Things.Contains(id)))
                content.Report.Stop(item, Item.use, $"is not so: nothing and nobody takes it for '{words}'.");

        HashSet<string> Prices(IEnumerable<string> bags) => [.. bags.Distinct().SelectMany(bag => tables.ItemsOf(bag)).Select(static thing => thing[0])];
    }

    private static HashSet<string> Materials(IEnumerable<string> recipes) =>
        [.. recipes.SelectMany(static cell => ListCell.Entries(cell)).Select(static material => material[0])];

    /// <summary>
    /// Checks the descriptions of things: what a pill raises and by how much, and how much faster the hero practises after a meal.
    /// </summary>
    private static void CheckAmounts(GameContent content)
    {
        foreach (var item in content.Tables.data_item.Values)
        {
            var use = item.GetData(Item.use);
            if (ListCell.Single(item.GetData(Item.EFFECT)) is { Count: > 1 } effect && effect.Int(0) <= LastAttribute)
            {
                Compare(Numerals.In(use).Select(static told => told.Number), effect.Int(1));
                if (content.Tables.data_attribute.TryGetValue(effect[0], out var raised)
                    && raised.GetData(DataAttribute.DataHeader.NAME).Replace(Present, "") is var name && !use.Contains(name, StringComparison.Ordinal))
                    content.Report.Stop(item, Item.use, $"does not tell that it raises {name}.");
            }
            if (Practice.FoodPercent(item.GetInt(Item.SERIAL), content.Tables) is { } percent)
                Compare(Numerals.Before(Tenth, use).Select(static told => 10 * told.Number), percent);

            void Compare(IEnumerable<int> told, int real)
            {
                if (told.ToList() is { Count: > 0 } numbers && !numbers.Contains(real))
                    content.Report.Stop(item, Item.use, $"is not so: it is {real}.");
            }
        }
    }

    /// <summary>A task that sends the hero for a herb must say which skill he needs to pick it, so that he does not learn it only there.</summary>
    private static void CheckSkills(GameContent content)
    {
        var tables = content.Tables;
        foreach (var goal in tables.data_target.Values)
            foreach (var stand in ListCell.Ids(goal.GetData(Goal.TARGETID), '|').Select(tables.data_mapEvemt.GetValueOrDefault).OfType<DataMapEvent>())
                Compare(stand, goal, Goal.DESC);
        foreach (var stand in tables.data_mapEvemt.Values)
            foreach (var thing in Sources.Inside(tables, [stand.GetData(Event.DROP)]))
                if (tables.data_item.TryGetValue(thing, out var item))
                    Compare(stand, item, Item.address);

        void Compare<TColumn>(DataMapEvent stand, Row<TColumn> row, TColumn column) where TColumn : struct, Enum
        {
            if (tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var plant) && tables.data_workSkill.TryGetValue(plant.GetData(Person.caijitype), out var craft)
                && ListCell.Single(plant.GetData(Person.caiji)).Int(0) is > 1 and var level
                && $"{craft.GetData(DataWorkSkill.DataHeader.name)}{level}级" is var told && !row.GetData(column).Contains(told, StringComparison.Ordinal))
                content.Report.Stop(row, column, $"does not tell what it takes: {told}.");
        }
    }
}
